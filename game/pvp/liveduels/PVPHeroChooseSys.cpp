/*
 * Leads the choice of heroes through steps, moved by events and one repeating timer. EnterSys
 * resets the state, ChooseInit derives the sizes of the steps in m_picks, and StartChoose sets the
 * clock going once the opening is over. BeginStep opens a step, SendPickCmd closes it, and
 * OnRivalPicked moves m_step on. Meanwhile m_isWait shuts out touches, and m_stopTicktack keeps
 * the clock idle until OnPickEndTime. SendFormation then hands in the line-up, and OnReady starts
 * the countdown that ends in GoForFight.
 */
#include "game/pvp/liveduels/PVPHeroChooseSys.h"

#include "abi/BattleEnums.h"
#include "abi/DuelResults.h"
#include "abi/EnumNames.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/pvp/liveduels/PVPHeroChooseSysPara.h"
#include "game/pvp/liveduels/PVPHeroChooseSysUI.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr int secondsToBattle = 5;

// A null record or a card without a row gives blank data instead of null, so the screen gets one
// entry for each hero told.
Ref<FormationHeroInfoData> HeroOfRival(const Ref<SCardDisplayInfo>& shown) {
  auto data = New<FormationHeroInfoData>();
  auto row = shown ? getCardData(shown->card_sid_) : nullptr;
  if (!row) return data;
  auto rival = getPvpTargetData();
  data->m_cardData =
      PubMethod::InTeamOf(rival ? rival->name_ : Text(""),
                          PubMethod::GetNormalCardHeadData(row, shown->star_, shown->rank_, shown->level_));
  data->cardLevel = shown->level_;
  data->attriStr = NameOf(static_cast<ECardArrtibuteType>(row->attribute_id_));
  return data;
}

Ref<ChangeSysPara> BackToDuels() {
  auto duel = PVPNew::PVPSys::m_pvpOpenInfo;
  return New<PVPNew::PVPSysPara>(false, duel ? ToInt(duel->type) : 0, PVPNew::EPVPEnterState::Normal);
}

}  // namespace

Text PVPHeroChooseSys::BlackTimeTips() {
  // The fraction is cut off before a whole division by 60, so 659.9 becomes 659 and then 10.
  return Lang(2786, {TruncateToInt(getGlobalVar("GV_BlackTime")) / 60});  // "Who leaves can't duel for..."
}

void PVPHeroChooseSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleShowFormationReady, &PVPHeroChooseSys::OnReady);
  On(ServerEvents::handlePickEndTime, &PVPHeroChooseSys::OnPickEndTime);
  On(ServerEvents::handleEnterFormation, &PVPHeroChooseSys::SendFormation);
  On(ServerEvents::handleRivalLeave, &PVPHeroChooseSys::OnRivalLeave);
  On(ServerEvents::handleShowPvpPickList, &PVPHeroChooseSys::OnRivalPicked);
}

void PVPHeroChooseSys::RegisterInfo(Ref<ChangeSysPara> para) {
  m_uiType = EFormationUiType::PVP;
  m_sysPara = Cast<PVPHeroChooseSysPara>(para);
  // Without a fitting request the form and the enter type keep their old values, and EnterSys
  // stops before the choice is set up.
  if (!m_sysPara) return;
  m_armyForm = static_cast<EArmyForm>(m_sysPara->m_formationId);
  m_enterType = m_sysPara->m_enterType;
}

void PVPHeroChooseSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  FormationSysBase::EnterSys(time, para);
  if (!m_sysPara) return;
  m_formationSaved = m_isReady = m_hold = false;
  m_isWait = true;
  m_pickEndTime = -1;
  ChooseInit();
}

// Whoever is called away, as by his team, gives up.
void PVPHeroChooseSys::ExitSys() {
  FormationSysBase::ExitSys();
  m_timerId.Stop();
  // Nothing is given up once the battle was ordered or the rival has left. m_isOver is true at
  // first, so leaving before ChooseInit sends nothing either.
  if (!m_isOver && !m_hasSendAttackUser) VornCore::HandleGMCmd("giveUpPvp");
}

// --- Who begins.

void PVPHeroChooseSys::ChooseInit() {
  m_togetherPick = m_sysPara->m_pickFlag == Duel::Together;
  m_isFirst = m_sysPara->m_pickFlag == Duel::PlayerFirst;
  if (m_togetherPick) {
    m_picks = {FormationLogic::MAXSLOTNUM};
  } else if (m_isFirst) {
    m_picks = {2, 4};
  } else {
    m_picks = {4, 2};
  }
  auto screen = m_pvpHeroChooseSysUI;
  screen->Enable(true);
  screen->ShowQuesttionPanel(m_togetherPick);
  if (!m_togetherPick) screen->SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>>::New());
  screen->setLeftTime("");
  // From here on, leaving counts as giving up.
  m_hasSendAttackUser = m_isOver = false;
  // This may run when the screen has already been replaced. The lambda holds the screen it was
  // made for and does nothing if that isn't the current one.
  auto begin = [this, screen] {
    if (!(m_pvpHeroChooseSysUI == screen)) return;
    if (!m_togetherPick) return screen->FlipTheCoin(m_isFirst, {this, &PVPHeroChooseSys::StartChoose});
    screen->ShowTogetherCoin();
    StartChoose();
  };
  PublicDialogSys::GetInstance()->OutVSDialog({this, begin});
}

void PVPHeroChooseSys::StartChoose() {
  VornCore::HandleGMCmd("inPvpPick");
  if (m_enterType == FieldEnterType::PVP_Ai) return;
  if (m_enterType == FieldEnterType::PVP_Player || m_enterType == FieldEnterType::PK) return PlayWithPlayer();
}

void PVPHeroChooseSys::PlayWithPlayer() {
  bool begins = m_isFirst || m_togetherPick;
  // Step -1 has no entry in m_picks. The rival's first picks raise it to 0, and only then does
  // BeginStep ask for the first four.
  m_step = begins ? 0 : -1;
  Clock({this, &PVPHeroChooseSys::RepeatForPlayer});
  if (begins) return BeginStep();
  m_stopTicktack = m_isWait = true;
  m_formationLogic->GetRecordPick().Clear();
  m_formationLogic->SetSelectLimit(0);
  m_pvpHeroChooseSysUI->ShowSelectShelter(Lang(2780));  // "The opponent picks first"
  m_pvpHeroChooseSysUI->SetNextBtnState(ENextBtnState::Gray);
}

void PVPHeroChooseSys::Clock(Callback<> tick) {
  m_timerId = TimerHelper::SetRepeatTimer(tick, 1);
}

// --- Steps.

int PVPHeroChooseSys::GetNeedSelectNum(int step) const {
  // A step outside the list needs nobody, so callers may ask at -1 or after the last step.
  if (step >= 0 && step < m_picks.Count()) return m_picks[step];
  return 0;
}

void PVPHeroChooseSys::BeginStep() {
  m_stopTicktack = true;
  m_isWait = false;
  // HasPickedEnough, AutoPick and SendPickCmd count this record, so it must hold the picks of the
  // current step alone.
  m_formationLogic->GetRecordPick().Clear();
  m_formationLogic->SetSelectLimit(GetNeedSelectNum(m_step));
  m_pvpHeroChooseSysUI->ShowSelectShelter("");
  m_pvpHeroChooseSysUI->ShowEnemyTips(false);
  m_pvpHeroChooseSysUI->SetNextBtnState(ENextBtnState::Normal);
  Redraw();
}

void PVPHeroChooseSys::Redraw() {
  SelectBtn(m_curBtnName, false);
  NameStep();
}

// The button tells when it is about to choose by itself.
void PVPHeroChooseSys::NameStep() {
  if (!m_isWait) m_pvpHeroChooseSysUI->NameNextStep(Lang(HasPickedEnough() ? 2790 : 10703));
}

bool PVPHeroChooseSys::HasPickedEnough() const {
  // In a duel of friends one hero is enough to go on by hand. When the time runs out AutoPick
  // still aims at the full number: with one of four picked, a touch sends one, while the clock
  // tries to add three.
  return m_formationLogic->GetRecordPick().Count() >= (IsDuelOfFriends() ? 1 : GetNeedSelectNum(m_step));
}

void PVPHeroChooseSys::RepeatForPlayer() {
  if (m_stopTicktack) return m_pvpHeroChooseSysUI->setLeftTime("");
  double left = m_pickEndTime - getDateSec();
  if (left > 0) {
    m_pvpHeroChooseSysUI->setLeftTime(GetLeftTimeStr(static_cast<int>(left)));
    m_hold = false;
  } else if (!m_isWait && !m_hold) {
    // Set before the picks go out, so that one end of time acts once. A later tick with time left
    // clears it.
    m_hold = true;
    AutoPick();
    SendPickCmd();
  }
}

Text PVPHeroChooseSys::GetLeftTimeStr(int seconds) const {
  // "Opponent's turn: {0} seconds left", "{0} seconds left: pick {1} heroes"
  return m_isWait ? Lang(2782, {seconds}) : Lang(2783, {seconds, GetNeedSelectNum(m_step)});
}

// Whoever stands in the campaign's line-up comes first, and to the same place.
void PVPHeroChooseSys::AutoPick() {
  // Counted anew before each card, so one that isn't taken uses up no place. With four needed and
  // one picked, up to three come from the campaign's line-up, and the formation logic fills what
  // is still missing.
  auto missing = [this] { return GetNeedSelectNum(m_step) - m_formationLogic->GetRecordPick().Count(); };
  for (auto [slot, card] : getArmyFormation(EArmyForm_Normal)) {
    if (missing() > 0) m_formationLogic->EquipCard(card->card_data_->card_sid_, slot, false);
  }
  if (missing() > 0) m_formationLogic->AutoPick(missing());
}

// What was picked once stays in its place.
void PVPHeroChooseSys::SendPickCmd() {
  LockHero();
  int last = m_picks.Count() - 1;
  // The command holds the count, the cards and a mark for the last step: with m_picks {2, 4}, step
  // 0 sends "PickPvpCard 2 11 12 0" and step 1 ends in 1. Picking together has a single step,
  // which is also the last.
  if (m_step >= 0 && m_step <= last) {
    auto picked = m_formationLogic->GetRecordPick();
    Text command = Str("PickPvpCard ", picked.Count());
    for (int card : picked) command = Str(command, " ", card);
    VornCore::HandleGMCmd(Str(command, " ", m_step == last ? 1 : 0));
  }
  m_isWait = true;
  m_pvpHeroChooseSysUI->SetNextBtnState(ENextBtnState::Gray);
  // In turns the clock now rests until the next end is told. Picking together it runs on, and
  // m_isWait makes it show the waiting text.
  if (!m_togetherPick) {
    m_pvpHeroChooseSysUI->ShowSelectShelter(Lang(2781));  // "The opponent is picking"
    m_pvpHeroChooseSysUI->ShowEnemyTips(true);
    m_formationLogic->SetSelectLimit(0);
    m_stopTicktack = true;
  }
  Redraw();
}

void PVPHeroChooseSys::StartBattleImpl() {
  if (m_isWait || m_stopTicktack) return;
  if (!HasPickedEnough()) AutoPick();
  SendPickCmd();
}

void PVPHeroChooseSys::ClickHeroImpl(int cardId) {
  if (m_isWait) return;
  FormationSysBase::ClickHeroImpl(cardId);
  // After the base call, because the touch may have changed the number of picks by which the
  // button is named.
  NameStep();
}
void PVPHeroChooseSys::ClickSlotImpl(std::uint8_t slotId) {
  if (m_isWait) return;
  FormationSysBase::ClickSlotImpl(slotId);
  NameStep();
}
void PVPHeroChooseSys::ClickOutImpl(std::uint8_t slotId) {
  if (m_isWait) return;
  FormationSysBase::ClickOutImpl(slotId);
  NameStep();
}

void PVPHeroChooseSys::OnRivalPicked(List<Ref<SCardDisplayInfo>> heroes, std::uint8_t) {
  if (m_togetherPick) return;
  auto shown = List<Ref<FormationHeroInfoData>>::New();
  for (const auto& hero : heroes) shown.Add(HeroOfRival(hero));
  m_pvpHeroChooseSysUI->SetEnemyHeroInfo(shown);
  // Who begins goes from 0 to 1 and then to 2, past the end of m_picks; who comes second goes from
  // -1 to 0 and 1.
  if (++m_step >= m_picks.Count()) return;  // both line-ups stand
  BeginStep();
  // With no hero left to pick, the empty step is sent at once instead of waiting for its time to
  // run out.
  if (!m_formationLogic->HasCanPickHero()) SendPickCmd();
}

void PVPHeroChooseSys::OnPickEndTime(std::int64_t end) {
  // The end is compared with getDateSec, so it must be on the same scale. Zero or less leaves the
  // clock as it is.
  if (end <= 0) return;
  m_pickEndTime = static_cast<double>(end);
  m_stopTicktack = false;
}

// --- The line-up stands.

void PVPHeroChooseSys::SendFormation() {
  // The line-up goes out once, and not while it is empty. It is stored before readyFormation tells
  // that it stands.
  if (m_formationSaved || !m_formationLogic->SelectedHeroCount()) return;
  m_formationLogic->EquipCardToCardFormation(true);
  m_formationSaved = m_isWait = true;
  VornCore::HandleGMCmd("readyFormation");
  m_pvpHeroChooseSysUI->SetNextBtnState(ENextBtnState::Gray);
}

void PVPHeroChooseSys::OnReady(std::uint8_t rivalReady, std::uint8_t attackFlag) {
  // Kept even if the rival isn't ready yet, as GoForFight needs it after the countdown.
  m_attackFlag = attackFlag;
  if (rivalReady == Duel::RivalIsReady) AllReady();
}

void PVPHeroChooseSys::AllReady() {
  m_isReady = true;
  m_roundTime = secondsToBattle;
  m_pvpHeroChooseSysUI->ShowEnemyTips(false);
  // A single blank isn't empty: the shelter covers the heroes, but without a text or its
  // background.
  m_pvpHeroChooseSysUI->ShowSelectShelter(" ");
  Clock({this, &PVPHeroChooseSys::ReadyTicktack});
}

// Counts down before showing, so from 5 the ticks show 4, 3, 2, 1 and 0, and the sixth starts the
// battle.
void PVPHeroChooseSys::ReadyTicktack() {
  // "Battle in {0} seconds"
  if (m_roundTime > 0) return m_pvpHeroChooseSysUI->setLeftTime(Lang(2785, {--m_roundTime}));
  if (m_isReady) GoForFight();
}

void PVPHeroChooseSys::GoForFight() {
  // The timer goes on ticking until ExitSys, so later calls must do nothing. The flag also keeps
  // ExitSys from giving up the duel.
  if (std::exchange(m_hasSendAttackUser, true)) return;
  PubMethod::PlaySound(AudioType::GoForFight);
  auto battle = New<FieldSysPara>();
  battle->m_formationId = m_armyForm;
  // Somebody whom the player challenged in town may have come while he was at the live duels.
  if (m_enterType == FieldEnterType::PVP_Player) battle->m_specialExitSysPara = BackToDuels();
  ExpectBattle(battle);
  // Both sides expect the battle, but only the one told to attack asks for it.
  if (m_attackFlag == Duel::PlayerAttacks) VornCore::HandleGMCmd(Str("attackUser ", m_sysPara->m_playerId));
}

// --- Leaving.

void PVPHeroChooseSys::BackToLastSysImpl() {
  // Friends give up without being asked, while a PVP_Player duel first shows what leaving costs.
  // Neither changes the screen here.
  if (IsDuelOfFriends()) return VornCore::HandleGMCmd("giveUpPvp");
  if (m_enterType != FieldEnterType::PVP_Player) return;
  Ask(BlackTimeTips(), {this, [] { VornCore::HandleGMCmd("giveUpPvp"); }});
}

void PVPHeroChooseSys::OnRivalLeave(std::uint8_t isWin) {
  // Must come before the change of system, or ExitSys would still send giveUpPvp.
  m_isOver = true;
  if (IsDuelOfFriends()) return PubMethod::NormalBackToLastSysCall();
  if (m_enterType != FieldEnterType::PVP_Player) return;
  if (isWin == 1) Toast(2784);  // "The opponent left: you win!"
  PubMethod::ChangeSys(BackToDuels());
}
