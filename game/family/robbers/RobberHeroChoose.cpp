/*
 * Lets the player choose heroes against one robber while a countdown runs. EnterSys marks the
 * time, sets up the panel with its one-second timer and shows the robber's armies as enemy heroes.
 * StartBattleImpl saves the line-up and starts the fight, asking first if more heroes could be
 * placed. When time runs out, BackToLastSysImpl leads to the lobby. The number of fights left
 * comes from RobberCoutdate, which is also told here that a fight begins.
 */
#include "game/family/robbers/RobberHeroChoose.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/pvp/liveduels/PVPHeroChooseSysUI.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

// How many are left is told after this one, whatever was fought before.
static void StartFight() {
  auto count = RobberCoutdate::GetInstance();
  count->m_RobberEnter = true;
  count->m_exitfighted = false;
  auto battle = New<FieldSysPara>();
  battle->m_formationId = EArmyForm_Expedition;
  // The battle is announced before the command that starts it, so that its line-up is known when
  // it comes.
  ExpectBattle(battle);
  VornCore::HandleGMCmd("familyStartFightRobber ");
}

void RobberHeroChoose::RegisterInfo(Ref<ChangeSysPara> para) {
  m_uiType = EFormationUiType::PVP;
  m_armyForm = EArmyForm_Expedition;
  // The para has to be a RobberPara; the cast is used without a check, here and in EnterSys.
  m_enterType = para.As<RobberPara>()->m_enterType;
}

void RobberHeroChoose::EnterSys(double time, Ref<ChangeSysPara> para) {
  FormationSysBase::EnterSys(time, para);
  VornCore::HandleGMCmd("requestScene FamilyRobberScene");
  // Set before ChooseInit starts the timer, which counts from this mark.
  m_timeMark = std::floor(Clock::UnscaledTime());
  ChooseInit();
  SetEnemyHeroPanel(para.As<RobberPara>()->robberinfo);
}

void RobberHeroChoose::ExitSys() {
  FormationSysBase::ExitSys();
  m_timerId.Stop();
  // FamilyRobberSys left the event before this screen opened, so leaving the screen asks to enter
  // it again.
  VornCore::HandleGMCmd(Str("familyEnterActive ", int{FamilyEvent::Robbers}));
}

void RobberHeroChoose::ChooseInit() {
  auto counts = RobberCoutdate::GetInstance();
  m_pvpHeroChooseSysUI->Enable(true);
  // Blank until the first tick, a second later.
  m_pvpHeroChooseSysUI->setLeftTime("");
  m_timerId = TimerHelper::SetRepeatTimer({this, &RobberHeroChoose::RepearTimer}, 1);
  m_pvpHeroChooseSysUI->SetNextBtnState(ENextBtnState::Normal);
  m_pvpHeroChooseSysUI->ShowTogetherCoin();
  // "Fights left: {0}/{1}"
  m_pvpHeroChooseSysUI->SetRemainCount(Lang(662, {counts->Left(), counts->m_guid_count}));
}

void RobberHeroChoose::SetEnemyHeroPanel(const Ref<SFamily_RobberInfo>& robber) {
  auto heroes = List<Ref<FormationHeroInfoData>>::New();
  auto field = robber ? getFieldData(robber->node_id) : nullptr;
  // A missing robber, field or army list ends in an empty list, which still replaces whatever
  // enemies the panel showed before.
  auto armies = field ? getSFightFieldArmysDatas(field->scene_data_id_, field->scene_node_id_) : nullptr;
  for (const auto& army : armies ? armies : List<Ref<SFightFieldArmysData>>::New()) {
    auto row = getCardData(army->army_id_);
    auto more = getAIExData(army->army_id_);
    // An army without a card can't be drawn and is left out; one without the extra data counts as
    // level 1.
    if (!row) continue;
    auto hero = New<FormationHeroInfoData>();
    hero->cardLevel = more ? more->level_ : 1;
    hero->m_cardData = PubMethod::GetNormalCardHeadData(row, army->card_star_level_,
                                                        army->card_official_rank_, hero->cardLevel);
    heroes.Add(hero);
  }
  m_pvpHeroChooseSysUI->SetEnemyHeroInfo(heroes);
  m_pvpHeroChooseSysUI->ShowQuesttionPanel(false);
}

void RobberHeroChoose::RepearTimer() {
  constexpr double seconds = 20;
  // The mark is rounded down and the rest is cut to whole seconds. Someone who came at 100.7 has
  // the mark 100: at 118.7 the rest is 1.3 and shows 1, at 119.7 it is 0.3, becomes 0 and ends the
  // choice.
  int left = static_cast<int>(seconds - (Clock::UnscaledTime() - m_timeMark));
  if (left < 1) {
    Toast(663);  // "Time is up; the robber can be challenged again"
    return BackToLastSysImpl();
  }
  if (m_pvpHeroChooseSysUI) m_pvpHeroChooseSysUI->setLeftTime(Lang(664, {left}));  // "{0} seconds left"
}

// --- The start.

void RobberHeroChoose::StartBattleImpl() {
  int placed = m_formationLogic->SelectedHeroCount();
  if (!placed) {
    Toast(665);  // "Place at least one hero"
    return GuideSys::ExcuteNextGuide();
  }
  // Saved before either way to start, because StartFight names only the formation and not its
  // heroes. It stays saved if the player then declines.
  m_formationLogic->EquipCardToCardFormation(true);
  // Asks only if there is both a free place and a hero to fill it. With 3 placed of 5 and nobody
  // left to pick, the fight starts at once.
  if (placed < m_formationLogic->GetSelectLimit() && m_formationLogic->HasCanPickHero()) {
    auto answer = [](DialogEventType button, Value) {
      // Another button just closes the question; the countdown has been running all along.
      if (button != DialogEventType::LeftBtn) return;
      StartFight();
      PubMethod::PlaySound(AudioType::GoForFight);
    };
    // "There is room for more heroes. Go all the same?"
    PublicDialogSys::GetInstance()->ShowTextDialog(Lang(666), {this, answer}, TextDialogType::TwoBtn, 100,
                                                   true);
  } else {
    StartFight();
  }
  // Stands outside the answer, so the guide moves on whichever branch was taken.
  GuideSys::ExcuteNextGuide();
}

// The countdown ends here too. The flag has to be cleared before ToLobby, since the arrival there
// reads it.
void RobberHeroChoose::BackToLastSysImpl() {
  VornCore::HandleGMCmd("familyOverTime");
  FamilyRobberSys::GetInstance()->m_isOnlyEnter = false;  // the lobby enters the event again
  PubMethod::ToLobby();
}
