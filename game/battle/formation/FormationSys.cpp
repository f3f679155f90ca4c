/*
 * Runs a visit to the line-up screen, from the request that opens it to the battle or the way
 * back. RegisterInfo takes the mode and the army form out of the request; EnterSys relies on them
 * and keeps the request in m_para, which the later steps read. Clicks are worked out by
 * FormationSysBase and then move the tutorial on. StartBattleImpl stores the line-up held by
 * m_formationLogic, and before a battle CheckLineUp judges the stored one. Both ways lead to
 * Forward, which picks the exit by mode, and Forward_1 sends the command that starts a fight.
 */
#include "game/battle/formation/FormationSys.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/battle/formation/FormationInfo.h"
#include "game/battle/formation/FormationSysUI.h"
#include "game/battle/formation/FormationWarningDialog.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/pve/breakout/PlotDataManager.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/pve/preparation/BossIntroduceDialogMgr.h"
#include "game/pve/preparation/FullExpReminder.h"
#include "game/pve/valley/MysteryValleySys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr int expellingRune = 30162;  // whom it is used on leaves the line-up

// "Heroes of level 20 and above", as long as that means something.
Text LeastLevel(const char* variable, int before) {
  // The sentence is made of two neighbouring texts around the number: with before = 1265 and a
  // level of 20 it is text 1265, "20", text 1266. A level of 1 or less gives "", which EnterSys
  // treats as no tip.
  int level = TruncateToInt(getGlobalVar(variable));
  return level > 1 ? Str(Lang(before), level, Lang(before + 1)) : Text("");
}

}  // namespace

void FormationSys::RegisterHandler() {
  FormationSysBase::RegisterHandler();
  On(ServerEvents::handleDungeonRuneUseShow, &FormationSys::HandleRuneUseShow);
  On(ServerEvents::HandleRefreshSouthCmd, &FormationSys::HandleRefreshSouthCmd);
}

void FormationSys::RegisterInfo(Ref<ChangeSysPara> para) {
  auto request = Cast<FormationSysPara>(para);
  // A request of another type changes nothing here, so mode and army form stay as they were.
  if (!request) return;
  m_uiType = EFormationUiType::PVE;
  m_armyForm = static_cast<EArmyForm>(request->m_formationID);
  m_enterType = request->m_enterType;
}

void FormationSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  FormationSysBase::EnterSys(time, para);
  auto request = Cast<FormationSysPara>(para);
  if (!request) return;
  m_para = request;
  auto session = VornCore::GetInstance()->GetDataMgr();
  if (m_enterType == FieldEnterType::BarbarianbreakoutTeam) m_formationSysUI->ShowTeams(m_team);
  // This does more than fetch a text: in the Mystery Valley it also reads the limit that
  // CheckLineUp tests later and passes it on to m_formationLogic.
  Text tips = TipsOfMode();
  m_formationSysUI->ShowTips(tips);
  // Without a command Forward_1 has no battle to start, so the screen merely stores. The breakout
  // teams are excepted, because their checks in CheckLineUp are reached only by the other branch
  // of StartBattleImpl.
  bool isAttack = !m_para->m_cmdStr.IsEmpty() || m_enterType == FieldEnterType::BarbarianbreakoutTeam;
  if (!isAttack) OnlyStores();
  // A tip and the enemies exclude each other: with a tip the field isn't looked up, and the screen
  // gets an empty list.
  auto field = tips.IsEmpty() ? getFieldData(m_para->m_fieldId) : nullptr;
  m_formationSysUI->ShowEnemies(field ? EnemiesOf(*field) : List<Ref<FormationInfo>>::New());
  m_formationSysUI->SetHeroSkipCheckState(session->GetSkipHeroOp());
  GuideSys::CheckGuide(ESubSys::FORMATION, {this, &FormationSys::OnSpecialGuide}, false);
  if (m_para->m_waitingTime > 0) {
    m_formationSysUI->ShowRemainTime(m_para->m_waitingTime, &PubMethod::NormalBackToLastSysCall);
  }
  if (!m_para->m_warningStr.IsEmpty()) FormationWarningDialog::GetInstance()->Show(m_para->m_warningStr);
  IntroduceBoss();
  m_formationSysUI->EnableSkipHeroOpBtn(!session->ForceSkipOp(m_enterType));
  if (m_placed.IsAsLeft()) Place(m_placed);
}

// Of the scene that one fights in, whichever was looked at before.
void FormationSys::IntroduceBoss() {
  auto bosses = BossIntroduceDialogMgr::GetInstance();
  // RefreshData is skipped when the field has no data; without this, ShowOnce would then work on
  // the bosses of an earlier scene.
  bosses->ClearData();
  if (auto field = getFieldData(m_para->m_fieldId)) bosses->RefreshData(field->scene_data_id_);
  bosses->ShowOnce();
}

Text FormationSys::TipsOfMode() {
  switch (m_enterType) {
    case FieldEnterType::MysteryValley:
      ReadForceLimit();
      return m_content;
    case FieldEnterType::Mine_Defend:
      return LeastLevel("GV_MineCardMinLevel", 1265);
    case FieldEnterType::Expedition:
      return LeastLevel("GV_ExpeditionFightLevel", 1269);
    case FieldEnterType::BarbarianbreakoutTeam:
      return Lang(10745);  // "The numbers on heads: the city with that hero's story..."
    default:
      return "";
  }
}

void FormationSys::ReadForceLimit() {
  // Reset first, because the function returns early without a scene or a limit. With m_limitNum at
  // 0 the check in CheckLineUp lets any number of heroes pass.
  m_forceType = m_limitNum = 0;
  m_content = "";
  int scene = MysteryValleySys::RequestSceneID();
  auto limit = scene ? getSForceLimitData(scene, MysteryValleySys::RequestNodeID()) : nullptr;
  if (!limit) return;
  m_forceType = limit->force_type_;
  m_limitNum = limit->limit_num_;
  // A limit of 3 puts "3" in place of "%d". With a limit of 0 the text stays empty, so EnterSys
  // looks up the enemies instead.
  if (m_limitNum) m_content = limit->des_.Replace("%d", Str(m_limitNum));
  m_formationLogic->Want(m_forceType, m_limitNum);
}

// A team that is left for another one is stored.
void FormationSys::OnBarbarianTeamClick(int teamId) {
  FormationSysBase::OnBarbarianTeamClick(teamId);
  NoteStored();
  // What was remembered belongs to the team just left; EnterSys must not put it into another one.
  m_placed.Forget();
}

// --- Clicks go on with the tutorial.

void FormationSys::BackToLastSysImpl() {
  WarnOfChanges();
  PubMethod::NormalBackToLastSysCall();
}
void FormationSys::SelectCardTypeImpl(Text name) {
  // The tutorial moves after the click has been worked out, here and in the handlers below, so its
  // next step meets the screen as the click left it.
  FormationSysBase::SelectCardTypeImpl(name);
  GuideSys::ExcuteNextGuide();
}
void FormationSys::ClickHeroImpl(int cardId) {
  FormationSysBase::ClickHeroImpl(cardId);
  GuideSys::ExcuteNextGuide();
}
void FormationSys::ClickSlotImpl(std::uint8_t slotId) {
  FormationSysBase::ClickSlotImpl(slotId);
  GuideSys::ExcuteNextGuide();
}
void FormationSys::ClickOutImpl(std::uint8_t slotId) {
  FormationSysBase::ClickOutImpl(slotId);
  GuideSys::ExcuteNextGuide();
}
void FormationSys::ClickCancelImpl() {
  FormationSysBase::ClickCancelImpl();
  GuideSys::ExcuteNextGuide();
}
void FormationSys::OnSkipOpClickImpl() {
  FormationSysBase::OnSkipOpClickImpl();
  GuideSys::ExcuteNextGuide();
}

// --- The start.

// Before a battle the line-up is stored whatever comes of it, but none is never stored in place of one: only
// one of several teams may be empty.
void FormationSys::StartBattleImpl() {
  bool hasTeams = m_enterType == FieldEnterType::BarbarianbreakoutTeam;
  // An empty breakout team gets past this test, since CheckLineUp counts the three teams together.
  if (!hasTeams && !m_formationLogic->SelectedHeroCount()) {
    Toast(1274);  // "Place at least one hero"
  } else if (m_onlyStores) {
    // Storing waits inside the callback here: unless IfFull calls it, the line-up is neither
    // stored nor taken any further.
    IfFull({this, [this] {
              Store();
              Forward();
            }});
  } else {
    // This has to come first, because CheckLineUp reads the client's formation, which Store fills,
    // and not m_formationLogic.
    Store();
    CheckLineUp();
  }
  GuideSys::ExcuteNextGuide();
}

void FormationSys::Store() {
  m_formationLogic->EquipCardToCardFormation(true);
  NoteStored();
}

void FormationSys::CheckLineUp() {
  auto placed = game_client_->card_formation_->sid_cards_;
  bool hasTeams = m_enterType == FieldEnterType::BarbarianbreakoutTeam;
  if (!(hasTeams ? CountInTeams() : placed.Count())) return Toast(1274);  // "Place at least one hero"
  if (m_enterType == FieldEnterType::MysteryValley) {
    auto isWanted = [=, this](auto& slot) {
      return slot->game_card_->card_data_->force_type_ == m_forceType;
    };
    // With a limit of 3, two heroes of the wanted force are refused and three go forward. This
    // branch returns either way, so IfFull isn't reached in this mode.
    bool isEnough = placed.Values().FindAll(isWanted).Count() >= m_limitNum;
    return isEnough ? Forward() : Toast(Lang(1276, {m_content}));  // "The condition isn't met: {0}"
  }
  // If the team shown has no room left, the three are judged together and text 3717 is put before
  // the player when they fall short. Otherwise IfFull decides, so just one of the two checks runs.
  if (hasTeams && !HasRoom() && !HasFullTeams()) return AskFirst(3717, {this, &FormationSys::Forward});
  IfFull({this, &FormationSys::Forward});
}

// Those of the barbarian breakout, of which the one that is shown may be empty.
int FormationSys::CountInTeams() const {
  // m_team counts from 0, so 1 means the second team. That one is counted in the client's
  // formation, where Store has just put it, and the other two are fetched by their army form. The
  // sum relies on the three forms having consecutive values.
  int placed = 0, edited = EArmyForm_South_TEAM_1 + m_team;
  for (int team = EArmyForm_South_TEAM_1; team <= EArmyForm_South_TEAM_3; ++team) {
    placed +=
        team == edited ? game_client_->card_formation_->sid_cards_.Count() : getArmyFormation(team).Count();
  }
  return placed;
}

// All three, as far as there are living heroes.
bool FormationSys::HasFullTeams() const {
  constexpr int teams = 3;
  auto living = m_formationLogic->GetHeroDict().Values().FindAll([](auto& hero) { return !hero->isDead; });
  // With six places in a team and 14 living heroes, min(18, 14) makes 14 placed heroes enough;
  // with 20 living ones it takes 18.
  return CountInTeams() >= std::min(teams * m_formationLogic->GetSelectLimit(), living.Count());
}

void FormationSys::Forward() {
  PubMethod::DeleteResourcePathRegister_UIDotClear();
  PubMethod::DeleteResourcePathRegister_UITimingClear();
  if (m_enterType == FieldEnterType::BarbarianbreakoutTeam) {
    GoTo(New<ChangeSysPara>(true, ESubSys::Barbarianbreakout));
  } else if (m_enterType == FieldEnterType::Mine_Defend) {
    PubMethod::ChangeSys(m_para->m_specialExitSysPara);
  } else if (m_enterType == FieldEnterType::Scene) {
    // Forward_1 is handed over as a callback, so the battle command waits until the reminder calls
    // it.
    RemindOfFullExp(1273, {this, &FormationSys::Forward_1});
  } else {
    Forward_1();
    // Forward_1 has run by now; for a defence without a command it has played the sound and
    // nothing more, and the way leads on to the arena.
    if (m_enterType == FieldEnterType::JJC_Defend)
      PubMethod::ChangeSys(New<ChangeSysPara>(false, ESubSys::Arena));
  }
}

void FormationSys::Forward_1() {
  PubMethod::PlaySound(AudioType::GoForFight);
  if (m_para->m_cmdStr.IsEmpty()) return;
  auto battle = New<FieldSysPara>();
  battle->m_specialExitSysPara = m_para->m_specialExitSysPara;
  battle->m_getItemId = m_para->m_getItemId;
  battle->m_getItemCount = m_para->m_getItemCount;
  battle->m_formationId = m_armyForm;
  // The battle's data is handed over before the command goes out, so that it is in place for
  // whatever the command sets off.
  ExpectBattle(battle);
  VornCore::HandleGMCmd(m_para->m_cmdStr);
}

// --- What the native library tells.

void FormationSys::HandleRuneUseShow(Ref<FromServerData> data) {
  auto source = data->Get<std::int64_t>(0), target = data->Get<std::int64_t>(1);
  // Both must hold: this player is the target and the rune is the one that expels. Other runes,
  // and those used on somebody else, leave the screen as it is.
  if (target != getPlayerDBId() || data->Get<int>(2) != expellingRune) return;
  Toast(TeamMatchPveSys::GetRuneShowWarningStr(source, target, expellingRune));
  PubMethod::NormalBackToLastSysCall();
}

void FormationSys::HandleRefreshSouthCmd(Ref<FromServerData>) {
  // The handler is registered whatever the mode, so it has to sort out the visits that have
  // nothing to do with the breakout.
  if (m_enterType != FieldEnterType::BarbarianbreakoutTeam) return;
  auto city = PlotDataManager::GetDataByCityId();
  if (city) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(city->PlotRewards, false);
}

// --- The tutorial points at a hero.

void FormationSys::OnSpecialGuide(Ref<GuideStep> step) {
  if (step->SpecialId < 1) return GuideSys::WrongGuide();
  // Kept before SelectBtn is called, because ResetFinish needs the step and returns at once
  // without it.
  m_guideStep = step;
  SelectBtn(m_curBtnName, false, step->SpecialId, {this, &FormationSys::ResetFinish});
}

void FormationSys::ResetFinish(int position) {
  // Taking the step out also clears it, so a second call for the same step does nothing.
  auto step = std::exchange(m_guideStep, nullptr);
  if (!step) return;
  auto button = m_formationSysUI->GetSpecialBoxCollider(position, GuideSys::GetGuideObjPath(step));
  if (button) {
    GuideSys::ShowGuideDialog(button, step->Index);
  } else {
    GuideSys::WrongGuide();
  }
}
