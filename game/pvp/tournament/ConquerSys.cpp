/*
 * Runs the tournament's screens: it sends requests through ConquerSystem, and the handlers at the
 * end open or redraw a screen when the answer comes. What the player waits for is held in m_wish,
 * a single slot, so a newer request replaces an older one and a late answer opens nothing. Answers
 * without a wish just refresh what is open. The main screen is hidden, not destroyed, behind
 * line-ups and the ranking, and the stage noted then tells whether it can return as it was. Two
 * more notes, m_stored and m_picked, keep the saved line-up apart from the one being chosen.
 */
#include "game/pvp/tournament/ConquerSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/config/LanguageMap.h"
#include "game/core/DestroyOne.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/Client.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/Player.h"
#include "game/pvp/tournament/ConquerEmbattleUI.h"
#include "game/pvp/tournament/ConquerRankingSysUI.h"
#include "game/pvp/tournament/ConquerSelectEmbattleUI.h"
#include "game/pvp/tournament/ConquerSysExchangePanelScript.h"
#include "game/pvp/tournament/ConquerSysUI.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/social/players/RoleClickManager.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// A hero's rebirth lies behind the same door.
const RedTip redTip(ELimitSystemType_Conquer, &ConquerSys::CheckShowRedTips);
const RedTip rebirthRedTip(ELimitSystemType_CardReborn, &ConquerSys::CheckShowRedTips);

constexpr float patience = 15;  // seconds for the first answer

// Doesn't test the pointer. Code that may run before the system exists, such as CheckShowRedTips,
// has to do that first.
ConquerSystem& Tournament() {
  return *game_client_->conquer_system_;
}

// Creates a screen at its first use and otherwise keeps the present one, so callers follow up with
// its own Show.
template <class Screen>
void Open(Ref<Screen>& screen, ConquerSys& system) {
  if (!screen) screen = New<Screen>(Ref<IConquerSys>(&system));
}

void ShowRewards(const List<Ref<PlayerReward>>& rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

}  // namespace

ConquerSys::ConquerSys() : SubSysBase(ESubSys::Conquer) {}

// During the sign-up the tip is for those who haven't joined; in the elimination and the peak it
// is shown whether the player takes part or not.
bool ConquerSys::CheckShowRedTips() {
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Conquer) || !game_client_->conquer_system_) return false;
  EConquerStage stage = Tournament().getStage();
  bool canJoin = stage == EConquerStage_Join && !Tournament().getSelfJoined();
  return canJoin || stage == EConquerStage_Elimination || stage == EConquerStage_Peak;
}

// For a record "abc" the command is "requestBattleReplay 1 abc".
void ConquerSys::ShowAgain(const Text& record) {
  constexpr int ofTournament = 1;
  WatchBattle(Str("requestBattleReplay ", ofTournament, " ", record));
}

// --- Coming and leaving.

void ConquerSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  // Coming anew starts at the stage's tab. Coming back keeps the tab that ExitSys noted, which
  // OnSyncInfo uses if the stage is still the same.
  if (changeSysPara->m_bForward) m_tabLeft = ConquerSysUI::OfStage;
  // The wish and the timer are set before the request, so the answer finds both: the wish lets it
  // open the main screen, and the timer is what it has to stop.
  m_wish = Wish::State;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  m_loadingTimer = TimerHelper::SetTimer({this, &ConquerSys::OnNoAnswer}, patience);
  AskForState();
  VornCore::EnterCheckSys(ELimitSystemType_Conquer);
}

// Takes the wish as well as testing it, so one request opens one screen. A wish for something else
// is left alone: while the diagram is awaited, Grants(Wish::Log) is false and the diagram can
// still come.
bool ConquerSys::Grants(Wish wish) {
  if (m_wish != wish) return false;
  m_wish = Wish::Nothing;
  return true;
}

// Nobody has to look at the loading screen for ever.
void ConquerSys::OnNoAnswer() {
  EndLoading();
  Toast(3528);  // "The tournament is being prepared"
  OnBackBtn();
}
void ConquerSys::EndLoading() {
  // The timer stands for the loading screen, so this does nothing when no loading was begun. It is
  // called on each way out of waiting: an answer, no answer, or leaving.
  if (!m_loadingTimer) return;
  m_loadingTimer.Stop();
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
}

void ConquerSys::ExitSys() {
  SubSysBase::ExitSys();
  EndLoading();
  // An answer that comes after leaving must not open a screen again.
  m_wish = Wish::Nothing;
  // The tab is read from the screen, so this has to happen before it is destroyed below.
  if (m_ConquerSysUI) m_tabLeft = m_ConquerSysUI->OpenTab();
  m_stageLeft = Tournament().getStage();
  DestroyOne(m_ConquerSysUI);
  CloseLineUps();
  DestroyOne(m_ConquerSysExchangePanelScript);
  DestroyOne(m_ConquerRankingSysUI);
}

void ConquerSys::OnBackBtn() {
  VornCore::LeaveCheckSys(ELimitSystemType_Conquer);
  VornCore::LeaveScene();
  PubMethod::NormalBackToLastSysCall();
}

// --- The main screen.

// The diagram and the log are asked for first, and shown when they have come.
void ConquerSys::Show(int id) {
  Open(m_ConquerSysUI, *this);
  DestroyOne(m_ConquerRankingSysUI);
  // Just the stage's own tab may need data from the server. For the others the stage is taken as
  // idle, which leads straight to drawing.
  EConquerStage stage = id == ConquerSysUI::OfStage ? Tournament().getStage() : EConquerStage_Idle;
  if (stage == EConquerStage_Peak) {
    m_wish = Wish::Diagram;
    ConquerSystem::sendSyncPeakInfoMessage();
  } else if (stage == EConquerStage_Elimination && MustAskForLog()) {
    m_wish = Wish::Log;
    ConquerSystem::sendConquerLogMessage(0, ConquerSysUI::linesOfPage);
  } else {
    // Drops a wish for the diagram or the log, so that its answer no longer counts as awaited once
    // the player has gone to another tab.
    m_wish = Wish::Nothing;
    Draw(id);
  }
}

void ConquerSys::Draw(int id) {
  m_ConquerSysUI->Show(id, m_log, m_logRound);
}

// While a round is prepared, the log of the last one stays.
bool ConquerSys::MustAskForLog() {
  // Tells whether the log is out of date and at the same time notes the round it will be for, so
  // it is called once for each showing. In round 4, while it is prepared, the log should be that
  // of round 3; if m_logRound is already 3, nothing is asked. Once round 4 runs, told equals round
  // and the log is fetched every time, as it may grow.
  int round = Tournament().getRound();
  bool isPrepared = Tournament().StatusOfRound() == EConquerBattleStatus_Prepare;
  // In the first round there is no earlier one, so told stays at that round and the log is asked
  // for. The plus turns the enum value into an int, as std::max needs two equal types.
  int told = isPrepared ? std::max(round - 1, +EConquerElimRound_1) : round;
  bool isKnown = told < round && m_logRound == told;
  m_logRound = static_cast<std::uint8_t>(told);
  return !isKnown;
}

bool ConquerSys::IsMainShown() const {
  return m_ConquerSysUI && m_ConquerSysUI->IsEnabled();
}
void ConquerSys::HideMain() {
  // The stage is noted just when the main screen goes from shown to hidden. A second call, with a
  // line-up already in front, keeps the first note.
  if (IsMainShown()) m_stageBehind = Tournament().getStage();
  if (m_ConquerSysUI) m_ConquerSysUI->Enable(false);
}
bool ConquerSys::IsAsBefore() const {
  return m_ConquerSysUI && m_stageBehind == Tournament().getStage();
}
// As it was left, unless the tournament has gone on meanwhile.
void ConquerSys::ReturnToMain(int otherwise) {
  // If the stage has changed, the old panel may have nothing to show any more, so the given tab is
  // opened anew.
  if (!IsAsBefore()) return Show(otherwise);
  m_ConquerSysUI->Enable(true);
  // Events that came while the screen was hidden were skipped by RefreshOpenPanel, so it is caught
  // up here, after the screen is enabled.
  RefreshOpenPanel();
}

// What is still to come will show all that is new.
void ConquerSys::RefreshOpenPanel() {
  if (!IsMainShown() || m_wish != Wish::Nothing) return;
  EConquerStage stage = Tournament().getStage();
  // A diagram that is open outside the peak is a look back at an earlier tournament and isn't
  // replaced by news of the present one.
  bool isReview = m_ConquerSysUI->IsOpen(ConquerSysUI::Diagram) && stage != EConquerStage_Peak;
  if (m_ConquerSysUI->IsOpen(ConquerSysUI::Fight)) {
    Show(ConquerSysUI::OwnFights);
  } else if (stage >= EConquerStage_Elimination && !isReview) {
    Show(ConquerSysUI::OfStage);  // also in place of the sign-up
  }
}

// bSelect is true for the tab that is already chosen; touching it again does nothing.
void ConquerSys::ChangeTab(int id, bool bSelect) {
  if (!bSelect) Show(id);
}
// OnGetBetInfo noted the stage as the bets opened, so the tab behind them is shown again unless
// the tournament has moved on.
void ConquerSys::BetBsck() {
  Show(IsAsBefore() ? m_ConquerSysUI->OpenTab() : ConquerSysUI::OfStage);
}
void ConquerSys::RankBack() {
  DestroyOne(m_ConquerRankingSysUI);
  ReturnToMain(ConquerSysUI::OfStage);
}

void ConquerSys::OnSyncInfo() {
  // No wish is set for this formation, so its answer updates what is open but doesn't bring up a
  // line-up.
  if (Tournament().getSelfJoined() && Tournament().getStage() == EConquerStage_Join)
    ConquerSystem::sendGetFormationMessage();
  bool isEntering = Grants(Wish::State);
  // News that nobody waits for is ignored while the main screen is hidden or closed.
  if (!isEntering && !IsMainShown()) return;
  bool isBack = isEntering && m_stageLeft == Tournament().getStage();
  EndLoading();
  Show(isBack ? m_tabLeft : ConquerSysUI::OfStage);
  // The player left in the middle of choosing heroes. This comes after Show because it sets the
  // wish for the line-up, which Show would otherwise overwrite.
  if (isBack && m_picked.IsAsLeft() && Tournament().CanChangeLineUp()) ShowKnockoutEmbattle();
}

void ConquerSys::OnSyncBattleInfo(int ret) {
  if (!ShowErrrorCode(ret)) RefreshOpenPanel();
}
void ConquerSys::OnBattleBegins() {
  // Asks without a wish, so the answer redraws an open panel but doesn't pull the player away from
  // another one.
  if (Tournament().getSelfJoined() && Tournament().getStage() == EConquerStage_Peak) AskForPeak();
}
void ConquerSys::AskForPeak() {
  ConquerSystem::sendSyncPeakInfoMessage();
}
void ConquerSys::AskForState() {
  ConquerSystem::sendSyncInfoMessage(Tournament().sys_token_, Tournament().getStage());
}

void ConquerSys::OnSyncPeakInfo(int ret) {
  // Taken before the error is tested, so a failed answer doesn't leave the wish behind.
  bool isWished = Grants(Wish::Diagram);
  // The state is asked for anew, and its answer goes through OnSyncInfo.
  if (ret != EConquerErrorCode_OK) return AskForState();
  auto isOpen = [this](ConquerSysUI::Panel panel) { return IsMainShown() && m_ConquerSysUI->IsOpen(panel); };
  bool isPeak = Tournament().getStage() == EConquerStage_Peak;
  // An open log counts too, since the elimination it belongs to is over once the peak's data
  // comes. An open diagram is redrawn during the peak alone, so that a look back stays.
  if (isWished || isOpen(ConquerSysUI::Log) || (isOpen(ConquerSysUI::Diagram) && isPeak)) {
    // Draw and not Show: in the peak, Show would ask for this same data again, without end.
    Draw(ConquerSysUI::OfStage);
  } else if (isOpen(ConquerSysUI::Fight)) {
    Draw(ConquerSysUI::OwnFights);
  }
}

// It comes in pages, and is shown with the last one.
void ConquerSys::OnLogInfo(int log_begin_index, Lines lines) {
  while (m_log.Count() > log_begin_index) m_log.RemoveAt(m_log.Count() - 1);
  // The log has just been cut back to the page's first index, so a page that comes again replaces
  // its lines. With 40 lines held, a page from index 20 keeps the first 20; one from 0 starts the
  // log anew.
  if (lines) m_log.AddRange(lines);
  // A full page means there may be more. If the log's length is an exact multiple of the page, one
  // further, empty answer ends it. The wish isn't touched until then.
  if (lines && lines.Count() == ConquerSysUI::linesOfPage) {
    return ConquerSystem::sendConquerLogMessage(m_log.Count(), ConquerSysUI::linesOfPage);
  }
  bool isOpen = IsMainShown() && m_ConquerSysUI->IsOpen(ConquerSysUI::Log);
  // Grants stands first so that the wish is taken even when the log is already open.
  if (Grants(Wish::Log) || isOpen) Draw(ConquerSysUI::OfStage);
}

// --- Signing up, and line-ups.

void ConquerSys::OnApplyBtn() {
  ConquerSystem::sendJoinMessage();
}
void ConquerSys::OnJoin(int ret) {
  if (ShowErrrorCode(ret)) return;
  ShowKnockoutEmbattle();
  Toast(3478);  // "Signed up! Now choose your line-up"
}

// The line-up opens with the answer.
void ConquerSys::ShowKnockoutEmbattle() {
  // Used for the peak as well, despite the name: OnGetFormation picks the screen by the stage.
  m_wish = Wish::LineUp;
  ConquerSystem::sendGetFormationMessage();
}
void ConquerSys::OnBackBtn_ConquerSelectEmbattle() {
  // Called for its message alone. The changes go in any case, as the choice is forgotten and the
  // stored formation is asked for again.
  LosesChanges();
  m_picked.Forget();
  ShowKnockoutEmbattle();
}

void ConquerSys::OnGetFormation(int ret) {
  bool isWished = Grants(Wish::LineUp);
  if (ShowErrrorCode(ret) || !m_ConquerSysUI) return;
  // Has to come before m_picked is put back below: at this point the formation is the one from the
  // server, and later it may hold changes that aren't saved.
  m_stored.Note(OwnLineUp());
  // Nobody takes the heroes away from whom the player is just choosing.
  if (!isWished && m_ConquerSelectEmbattleUI) return Tournament().setMyFormation(m_picked);
  DestroyOne(m_ConquerSelectEmbattleUI);
  bool isPeak = Tournament().getStage() == EConquerStage_Peak;
  if (isWished) {
    // Changes may have been closed between the request and this answer.
    if (!Tournament().CanChangeLineUp()) return Show(TabToReturnTo());
    HideMain();
    // A choice that was left unfinished is put over the server's formation, and the player
    // continues on the screen for choosing.
    if (m_picked.IsAsLeft()) {
      Tournament().setMyFormation(m_picked);
      return ShowConquerSelectEmbattleUI(0);
    }
    // From here on: a wish opens the line-up that fits the stage; without one, the player's own
    // line-up is redrawn if it is open, and otherwise the main screen.
    isPeak ? ShowFinalEightEmbattleUI() : ShowKnockoutEmbattleUI();
  } else if (m_ConquerKnockoutEmbattleUI && m_ConquerKnockoutEmbattleUI->IsOwn()) {
    ShowKnockoutEmbattleUI();
  } else if (m_ConquerFinalEightEmbattleUI && m_ConquerFinalEightEmbattleUI->IsOwn()) {
    ShowFinalEightEmbattleUI();
  } else {
    RefreshOpenPanel();
  }
}

void ConquerSys::OnGetConqueror(int ret, EConquerStage stage, Ref<ConquerorInfo> player,
                                Ref<ConquerFormation> lineUp) {
  bool isElimination = stage == EConquerStage_Elimination;
  // The idle stage uses the screen of the final eight too. The stage is the one told with the
  // answer; any other than these three shows nothing.
  bool isFinal = stage == EConquerStage_Peak || stage == EConquerStage_Idle;
  if (ShowErrrorCode(ret) || (!isElimination && !isFinal)) return;
  HideMain();
  isFinal ? ShowFinalEightEmbattleUI(player, lineUp) : ShowKnockoutEmbattleUI(player, lineUp);
}

// Without a player it is the own line-up, which is what the screen's first argument says.
void ConquerSys::ShowKnockoutEmbattleUI(Ref<ConquerorInfo> player, Ref<ConquerFormation> lineUp) {
  Open(m_ConquerKnockoutEmbattleUI, *this);
  m_ConquerKnockoutEmbattleUI->Show(!player, player, lineUp);
  OpensAgain(*m_ConquerKnockoutEmbattleUI, player);
}
void ConquerSys::ShowFinalEightEmbattleUI(Ref<ConquerorInfo> player, Ref<ConquerFormation> lineUp) {
  Open(m_ConquerFinalEightEmbattleUI, *this);
  m_ConquerFinalEightEmbattleUI->Show(!player, player, lineUp);
  OpensAgain(*m_ConquerFinalEightEmbattleUI, player);
}
void ConquerSys::OpensAgain(const ConquerEmbattleUI& lineUp, const Ref<ConquerorInfo>& player) {
  // Just the id is kept, and 0 stands for the player himself. When the screen is opened again, the
  // line-up is asked for anew and not shown from old data.
  std::int64_t other = player ? player->id_ : 0;
  Visit::OpensAgain(lineUp.GetRoot(), {this, [=, this] {
                                         if (other) return ConquerSystem::sendGetConquerorMessage(other);
                                         ShowKnockoutEmbattle();
                                       }});
}
void ConquerSys::ShowConquerSelectEmbattleUI(int id) {
  // Remembers the formation being worked on, so that OnGetFormation can put it back if an answer
  // replaces it meanwhile.
  m_picked = Tournament().getMyFormation();
  Open(m_ConquerSelectEmbattleUI, *this);
  m_ConquerSelectEmbattleUI->Show(id);
}
void ConquerSys::ConquerSelectChangeTab(int id, bool bSelect) {
  if (!bSelect) ShowConquerSelectEmbattleUI(id);
}

void ConquerSys::CloseLineUps() {
  DestroyOne(m_ConquerKnockoutEmbattleUI);
  DestroyOne(m_ConquerSelectEmbattleUI);
  DestroyOne(m_ConquerFinalEightEmbattleUI);
}

// One that has something to show, also when another stage has begun meanwhile.
int ConquerSys::TabToReturnTo() const {
  // Relies on the order of the enum: stages below the sign-up lie between two tournaments. There
  // the last battles are shown if any are known; after that, the own fights for those who joined,
  // and the stage's tab for everybody else.
  bool isBetween = Tournament().getStage() < EConquerStage_Join;
  if (isBetween && Tournament().battles_.Count()) return ConquerSysUI::LastTime;
  return !isBetween && Tournament().getSelfJoined() ? ConquerSysUI::OwnFights : ConquerSysUI::OfStage;
}

// From somebody else's line-up back to where he was touched.
template <class LineUp>
void ConquerSys::LeaveLineUp(Ref<LineUp>& lineUp) {
  // Read first, because the screen is gone when the way back is chosen.
  bool isOwn = lineUp && lineUp->IsOwn();
  // Exchanged places were changed in the formation itself. Asking for it again brings back the
  // stored order.
  if (isOwn && LosesChanges()) ConquerSystem::sendGetFormationMessage();
  DestroyOne(lineUp);
  // After the own line-up the tab is built anew, as the battles show the heroes that may have
  // changed. After somebody else's, the hidden main screen returns as it was.
  isOwn ? Show(TabToReturnTo()) : ReturnToMain(TabToReturnTo());
}

void ConquerSys::OnBackBtn_KnockoutEmbattle() {
  LeaveLineUp(m_ConquerKnockoutEmbattleUI);
}
void ConquerSys::OnBackBtn_FinalEightEmbattle() {
  LeaveLineUp(m_ConquerFinalEightEmbattleUI);
}

StoredLineUp::Heroes ConquerSys::OwnLineUp() {
  StoredLineUp::Heroes heroes;
  for (const auto& card : Tournament().getMyFormation()->cards_) heroes.push_back(card->card_sid_);
  return heroes;
}

// Besides answering, it tells the player about the loss, so one way out should call it once.
bool ConquerSys::LosesChanges() const {
  constexpr int save = 3451;
  bool loses = !m_stored.Is(OwnLineUp());
  if (loses) StoredLineUp::TellLoss(Lang(save));
  return loses;
}

void ConquerSys::OnSaveEmbattleBtn() {
  auto heroes = List<int>::New();
  for (int hero : OwnLineUp()) heroes.Add(hero);
  ConquerSystem::sendEmbattleMessage(heroes);
}
void ConquerSys::OnEmbattle(int ret) {
  if (ShowErrrorCode(ret)) return;
  // The server has accepted the heroes, so from now on they count as stored and leaving tells of
  // no loss.
  m_stored.Note(OwnLineUp());
  Toast(3479);  // "Line-up saved"
  // Has to be found out before CloseLineUps empties all three.
  bool isOpen = m_ConquerKnockoutEmbattleUI || m_ConquerFinalEightEmbattleUI || m_ConquerSelectEmbattleUI;
  CloseLineUps();
  m_picked.Forget();
  if (isOpen) Show(ConquerSysUI::OwnFights);
}

// Who has fought stays in his place.
bool ConquerSys::Exchange(const Ref<ConquerEmbattleUI>& screen, int index0, int index1) {
  auto cards = Tournament().getMyFormation()->cards_;
  // Other players' line-ups, a hero dropped on his own place and a closed line-up are refused.
  if (!screen || !screen->IsOwn() || index0 == index1 || !Tournament().CanChangeLineUp()) return false;
  for (int index : {index0, index1}) {
    // Both places need a hero who hasn't fought. With five cards, index 5 is empty and the
    // exchange is refused.
    if (index >= cards.Count() || cards[index]->status_ != EConquerUnitStatus_Default) return false;
  }
  // Changes the formation on this machine alone; OnSaveEmbattleBtn sends it.
  std::swap(cards[index0], cards[index1]);
  return true;
}
void ConquerSys::OnKEDragEquipFashion(int index0, int index1) {
  if (Exchange(m_ConquerKnockoutEmbattleUI, index0, index1)) ShowKnockoutEmbattleUI();
}
void ConquerSys::OnFEDragEquipFashion(int index0, int index1) {
  if (Exchange(m_ConquerFinalEightEmbattleUI, index0, index1)) ShowFinalEightEmbattleUI();
}

void ConquerSys::OnKEClickFashionItems(int) {
  bool isOwn = m_ConquerKnockoutEmbattleUI && m_ConquerKnockoutEmbattleUI->IsOwn();
  // Other heroes can be chosen during the sign-up alone; in later stages the entered ones can
  // merely change places.
  if (!isOwn || Tournament().getStage() != EConquerStage_Join || !Tournament().CanChangeLineUp()) return;
  DestroyOne(m_ConquerKnockoutEmbattleUI);
  ShowConquerSelectEmbattleUI(0);
}

// --- Battles: their rewards, and how they are shared and shown again.

void ConquerSys::GetBox(int id) {
  ConquerSystem::sendDrawBattleReward(id);
}
void ConquerSys::OnDrawReward(int ret, int, Rewards rewards) {
  if (ShowErrrorCode(ret)) return;
  // The rewards are shown even if the main screen is hidden by now; just the redrawing below needs
  // it.
  if (rewards) ShowRewards(rewards);
  if (!IsMainShown()) return;
  // Someone who looks at his last tournament stays there and isn't taken to the present one.
  m_ConquerSysUI->ShowsOwnFightsOfLastTime() ? m_ConquerSysUI->ShowOwnFightsOfLastTime()
                                             : Show(ConquerSysUI::OwnFights);
}

void ConquerSys::ShareUI(std::int64_t id) {
  if (id > 0 && m_ConquerSysUI) m_ConquerSysUI->ShowShareUI(id);
}
void ConquerSys::OnShareVideo(int ret) {
  if (ShowErrrorCode(ret)) return;
  Toast(3481);  // "Battle shared"
  if (IsMainShown()) m_ConquerSysUI->CloseShareUI();
}

// --- Bets.

void ConquerSys::ShowConquerBetUI() {
  m_wish = Wish::Bets;
  ConquerSystem::sendBetInfoMessage();
}
void ConquerSys::OnGetBetInfo(int ret) {
  bool isWished = Grants(Wish::Bets);
  if (ShowErrrorCode(ret) || !m_ConquerSysUI) return;
  bool isOpen = m_ConquerSysUI->IsOpen(ConquerSysUI::Bet);
  // Noted for BetBsck when the bets open. A refresh of open bets keeps the first note, so a stage
  // that changed meanwhile is still noticed.
  if (!isOpen) m_stageBehind = Tournament().getStage();
  if (isWished || isOpen) m_ConquerSysUI->OpenConquerBetUI();
}
void ConquerSys::OnBetIn(int ret) {
  if (!ShowErrrorCode(ret)) Toast(3480);  // "Your bet is placed"
  // Asked for again after a refusal too, so the panel shows the present state of the bets either
  // way.
  ShowConquerBetUI();
}

// --- The ranking.

void ConquerSys::OnRankingList(int ret) {
  if (!ShowErrrorCode(ret) && IsMainShown()) ShowRankingUI();
}

void ConquerSys::ShowRankingUI() {
  Open(m_ConquerRankingSysUI, *this);
  auto own = Tournament().rank_info_;
  // A player who isn't in the ranking gets a row made up from his name and level. The level goes
  // into billboard_prop1_, because that is the value the row shows as the level.
  if (!own || !own->db_player_id_) {
    own = New<SconquerRankList>();
    own->playerName_ = game_client_->player_->playerName_;
    own->billboard_prop1_ = game_client_->player_->player_level_;
  }
  auto rows = List<Ref<RankingListItemData>>::New();
  for (const auto& row : Tournament().rank_infos_) {
    // Empty entries are left out, as the conversion reads each row.
    if (row) rows.Add(GetRankingListItemData(*row));
  }
  HideMain();
  m_ConquerRankingSysUI->Show(GetRankingListItemData(*own), rows);
}

void ConquerSys::ClickRankingPlayer(Ref<RankingListItemData> itemData) {
  // An own row comes here as well, since it shares the handler of the list; it is recognized by
  // the name and gets a message instead of the menu.
  if (!itemData) return;
  if (itemData->m_name == game_client_->player_->playerName_) return Toast(3482);  // "That's you"
  RoleClickManager::GetInstance()->showFunctionUI(itemData->player, VNEnum::PlayerSceneEnum::RankingList);
}

// --- The shop.

void ConquerSys::ShowExchangeUI() {
  ConquerSystem::sendConquerShopInfo();
}
void ConquerSys::OnShopInfo(int ret) {
  if (ShowErrrorCode(ret)) return;
  // If the shop is already open, it is kept and merely filled again.
  Open(m_ConquerSysExchangePanelScript, *this);
  m_ConquerSysExchangePanelScript->show(Tournament().shop_infos_);
}

void ConquerSys::OnClickExchangeBtn(int id) {
  ConquerSystem::sendConquerShopBuy(id);
}
void ConquerSys::OnShopBuy(int ret, int item_sid) {
  if (ShowErrrorCode(ret)) return;
  // The answer names just the item, so its rewards are taken from the shop's list that was told
  // before. An item that is no longer in it shows no dialog.
  auto row = Tournament().shop_infos_.Find([=](auto& one) { return one->item_sid_ == item_sid; });
  if (!row) return;
  auto rewards = Rewards::New();
  rewards.Add(row->reward_items_);
  ShowRewards(rewards);
}

// --- Events.

bool ConquerSys::ShowErrrorCode(int ret) {
  // Returns true for an error that has been shown, so handlers can leave at once; an OK shows
  // nothing.
  if (ret == EConquerErrorCode_OK) return false;
  // Lacking money also opens the dialog about ways to get coins, and the message follows in any
  // case.
  if (ret == EConquerErrorCode_NotEnoughMoney)
    PublicDialogSys::GetInstance()->ShowGetPathDialog(ECostType_Coin, nullptr);
  // The text is found by the name of the enum value, so renaming a value changes which text is
  // looked up.
  Toast(LanguageMap::Named(NameOf(EConquerErrorCode(ret))));
  return true;
}

// Connects the server's events with the handlers above. The begin of the peak asks for its data,
// its end for the whole state, and a new round or battle goes to the same handler, as both matter
// just to those who take part in the peak. The end of a round merely redraws from what is already
// known.
void ConquerSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleConquerSyncInfo, &ConquerSys::OnSyncInfo);
  On(ServerEvents::handleConquerJoin, &ConquerSys::OnJoin);
  On(ServerEvents::handleConquerGetFormation, &ConquerSys::OnGetFormation);
  On(ServerEvents::handleConquerGetConqueror, &ConquerSys::OnGetConqueror);
  On(ServerEvents::handleConquerEmbattle, &ConquerSys::OnEmbattle);
  On(ServerEvents::handleConquerBeginPeak, &ConquerSys::AskForPeak);
  On(ServerEvents::handleConquerEndPeak, &ConquerSys::AskForState);
  On(ServerEvents::handleConquerBeginRound, &ConquerSys::OnBattleBegins);
  On(ServerEvents::handleConquerStartBattle, &ConquerSys::OnBattleBegins);
  On(ServerEvents::handleConquerEndRound, &ConquerSys::RefreshOpenPanel);
  On(ServerEvents::handleConquerSyncBattleInfo, &ConquerSys::OnSyncBattleInfo);
  On(ServerEvents::handleConquerSyncPeakInfo, &ConquerSys::OnSyncPeakInfo);
  On(ServerEvents::handleConquerDrawReward, &ConquerSys::OnDrawReward);
  On(ServerEvents::handleConquerLogInfo, &ConquerSys::OnLogInfo);
  On(ServerEvents::handleConquerGetBetInfo, &ConquerSys::OnGetBetInfo);
  On(ServerEvents::handleConquerBetIn, &ConquerSys::OnBetIn);
  On(ServerEvents::handleConquerRankList, &ConquerSys::OnRankingList);
  On(ServerEvents::handleConquerShareVideo, &ConquerSys::OnShareVideo);
  On(ServerEvents::handleConquerShopInfo, &ConquerSys::OnShopInfo);
  On(ServerEvents::handleConquerShopBuy, &ConquerSys::OnShopBuy);
}
