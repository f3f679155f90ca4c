#include "game/pvp/tournament/ConquerSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/config/LanguageMap.h"
#include "game/core/GameEvent.h"
#include "game/core/TimerHelper.h"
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
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// A hero's rebirth lies behind the same door.
const RedTip redTip(ELimitSystemType_Conquer, &ConquerSys::CheckShowRedTips);
const RedTip rebirthRedTip(ELimitSystemType_CardReborn, &ConquerSys::CheckShowRedTips);

constexpr float patience = 15;  // seconds for the first answer

ConquerSystem& Tournament() {
  return *game_client_->conquer_system_;
}

template <class Screen>
void Close(Ref<Screen>& screen) {
  if (auto closed = std::exchange(screen, nullptr)) closed->Destroy();
}

template <class Screen>
void Open(Ref<Screen>& screen, ConquerSys& system) {
  if (!screen) screen = New<Screen>(Ref<IConquerSys>(&system));
}

void ShowRewards(const List<Ref<PlayerReward>>& rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

}  // namespace

ConquerSys::ConquerSys() : SubSysBase(ESubSys::Conquer) {}
ConquerSys::~ConquerSys() = default;

bool ConquerSys::CheckShowRedTips() {
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Conquer) || !game_client_->conquer_system_) return false;
  EConquerStage stage = Tournament().getStage();
  bool canJoin = stage == EConquerStage_Join && !Tournament().getSelfJoined();
  return canJoin || stage == EConquerStage_Elimination || stage == EConquerStage_Peak;
}

void ConquerSys::ShowAgain(const Text& record) {
  constexpr int ofTournament = 1;
  WatchBattle(Str("requestBattleReplay ", ofTournament, " ", record));
}

// --- Coming and leaving.

void ConquerSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  if (changeSysPara->m_bForward) m_tabLeft = ConquerSysUI::OfStage;
  m_lock = true;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  AskForState();
  VornCore::EnterCheckSys(ELimitSystemType_Conquer);
  m_loadingTimer = TimerHelper::SetTimer({this, &ConquerSys::OnNoAnswer}, patience);
}

// Nobody has to look at the loading screen for ever.
void ConquerSys::OnNoAnswer() {
  EndLoading();
  Toast(3528);
  OnBackBtn();
}
void ConquerSys::EndLoading() {
  if (std::exchange(m_lock, false)) LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  TimerHelper::KillTimer(std::exchange(m_loadingTimer, -1));
}

void ConquerSys::ExitSys() {
  SubSysBase::ExitSys();
  EndLoading();
  if (m_ConquerSysUI) m_tabLeft = m_ConquerSysUI->OpenTab();
  m_stageLeft = Tournament().getStage();
  Close(m_ConquerSysUI);
  CloseLineUps();
  Close(m_ConquerSysExchangePanelScript);
  Close(m_ConquerRankingSysUI);
}

void ConquerSys::OnBackBtn() {
  VornCore::LeaveCheckSys(ELimitSystemType_Conquer);
  VornCore::LeaveScene();
  PubMethod::NormalBackToLastSysCall();
}

// --- The main screen.

void ConquerSys::Show(int id) {
  Open(m_ConquerSysUI, *this);
  Close(m_ConquerRankingSysUI);
  if (MustAskFor(id)) return;
  m_lockDiagramUI = m_lockLogUI = false;
  m_ConquerSysUI->Show(id, m_log, m_logRound);
}

// The diagram and the log are shown when they have come. While the next round is prepared, the log of the
// last one stays.
bool ConquerSys::MustAskFor(int id) {
  EConquerStage stage = Tournament().getStage();
  if (id != ConquerSysUI::OfStage) return false;
  if (stage == EConquerStage_Peak && !std::exchange(m_lockDiagramUI, true)) {
    ConquerSystem::sendSyncPeakInfoMessage();
    return true;
  }
  if (stage != EConquerStage_Elimination || std::exchange(m_lockLogUI, true)) return false;
  int round = Tournament().getRound();
  auto battle = Tournament().getElimBattles().Find([=](auto& one) { return one->round() == round; });
  bool isPrepared = battle && battle->status() == EConquerBattleStatus_Prepare;
  if (m_logRound && round == m_logRound + 1 && isPrepared) return false;
  m_logRound = static_cast<std::uint8_t>(round);
  ConquerSystem::sendConquerLogMessage(0, ConquerSysUI::linesOfPage);
  return true;
}

bool ConquerSys::IsMainShown() const {
  return m_ConquerSysUI && m_ConquerSysUI->IsEnabled();
}
void ConquerSys::HideMain() {
  if (m_ConquerSysUI) m_ConquerSysUI->Enable(false);
}

void ConquerSys::RefreshOpenPanel() {
  if (!IsMainShown()) return;
  if (m_ConquerSysUI->IsOpen(ConquerSysUI::Fight)) {
    Show(ConquerSysUI::OwnFights);
  } else if (m_ConquerSysUI->IsOpen(ConquerSysUI::Log) || (m_ConquerSysUI->IsOpen(ConquerSysUI::Diagram) &&
                                                           Tournament().getStage() == EConquerStage_Peak)) {
    Show(ConquerSysUI::OfStage);
  }
}

void ConquerSys::ChangeTab(int id, bool bSelect) {
  if (!bSelect) Show(id);
}
void ConquerSys::BetBsck() {
  Show(ConquerSysUI::OfStage);
}
void ConquerSys::RankBack() {
  Show(ConquerSysUI::OfStage);
}

void ConquerSys::OnSyncInfo() {
  if (Tournament().getSelfJoined() && Tournament().getStage() == EConquerStage_Join)
    ConquerSystem::sendGetFormationMessage();
  if (!m_lock && !IsMainShown()) return;
  bool isBack = m_lock && m_stageLeft == Tournament().getStage();
  EndLoading();
  Show(isBack ? m_tabLeft : ConquerSysUI::OfStage);
}

void ConquerSys::OnSyncBattleInfo(int ret) {
  if (!ShowErrrorCode(ret)) RefreshOpenPanel();
}
void ConquerSys::OnBattleBegins() {
  if (Tournament().getSelfJoined() && Tournament().getStage() == EConquerStage_Peak) AskForPeak();
}
void ConquerSys::AskForPeak() {
  ConquerSystem::sendSyncPeakInfoMessage();
}
void ConquerSys::AskForState() {
  ConquerSystem::sendSyncInfoMessage(Tournament().sys_token_, Tournament().getStage());
}

void ConquerSys::OnSyncPeakInfo(int ret) {
  if (ret != EConquerErrorCode_OK) {
    m_lockDiagramUI = false;
    return AskForState();
  }
  if (m_lockDiagramUI) return Show(ConquerSysUI::OfStage);
  m_lockDiagramUI = IsMainShown() && m_ConquerSysUI->IsOpen(ConquerSysUI::Diagram);
  RefreshOpenPanel();
}

// It comes in pages, and is shown with the last one.
void ConquerSys::OnLogInfo(int log_begin_index, Lines lines) {
  while (m_log.Count() > log_begin_index) m_log.RemoveAt(m_log.Count() - 1);
  if (lines) m_log.AddRange(lines);
  if (lines && lines.Count() == ConquerSysUI::linesOfPage) {
    return ConquerSystem::sendConquerLogMessage(m_log.Count(), ConquerSysUI::linesOfPage);
  }
  bool isOpen = IsMainShown() && m_ConquerSysUI->IsOpen(ConquerSysUI::Log);
  if (!m_lockLogUI && !isOpen) return;
  m_lockLogUI = true;
  Show(ConquerSysUI::OfStage);
}

// --- Signing up, and line-ups.

void ConquerSys::OnApplyBtn() {
  ConquerSystem::sendJoinMessage();
}
void ConquerSys::OnJoin(int ret) {
  if (ShowErrrorCode(ret)) return;
  ShowKnockoutEmbattle();
  Toast(3478);
}

// The line-up opens with the answer.
void ConquerSys::ShowKnockoutEmbattle() {
  m_lockConquerJoin = true;
  ConquerSystem::sendGetFormationMessage();
}
void ConquerSys::OnBackBtn_ConquerSelectEmbattle() {
  ShowKnockoutEmbattle();
}

void ConquerSys::OnGetFormation(int ret) {
  Close(m_ConquerSelectEmbattleUI);
  if (ret != EConquerErrorCode_OK) m_lockConquerJoin = false;
  if (ShowErrrorCode(ret) || !m_ConquerSysUI) return;
  bool isPeak = Tournament().getStage() == EConquerStage_Peak;
  if (std::exchange(m_lockConquerJoin, false)) {
    if (!Tournament().CanChangeLineUp()) return Show(TabToReturnTo());
    HideMain();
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
  bool isFinal = stage == EConquerStage_Peak || stage == EConquerStage_Idle;
  if (ShowErrrorCode(ret) || (!isElimination && !isFinal)) return;
  HideMain();
  isFinal ? ShowFinalEightEmbattleUI(player, lineUp) : ShowKnockoutEmbattleUI(player, lineUp);
}

void ConquerSys::ShowKnockoutEmbattleUI(Ref<ConquerorInfo> player, Ref<ConquerFormation> lineUp) {
  Open(m_ConquerKnockoutEmbattleUI, *this);
  m_ConquerKnockoutEmbattleUI->Show(!player, player, lineUp);
}
void ConquerSys::ShowFinalEightEmbattleUI(Ref<ConquerorInfo> player, Ref<ConquerFormation> lineUp) {
  Open(m_ConquerFinalEightEmbattleUI, *this);
  m_ConquerFinalEightEmbattleUI->Show(!player, player, lineUp);
}
void ConquerSys::ShowConquerSelectEmbattleUI(int id) {
  Open(m_ConquerSelectEmbattleUI, *this);
  m_ConquerSelectEmbattleUI->Show(id);
}
void ConquerSys::ConquerSelectChangeTab(int id, bool bSelect) {
  if (!bSelect) ShowConquerSelectEmbattleUI(id);
}

void ConquerSys::CloseLineUps() {
  Close(m_ConquerKnockoutEmbattleUI);
  Close(m_ConquerSelectEmbattleUI);
  Close(m_ConquerFinalEightEmbattleUI);
}

// One that has something to show, also when another stage has begun meanwhile.
int ConquerSys::TabToReturnTo() const {
  bool isBetween = Tournament().getStage() < EConquerStage_Join;
  if (isBetween && Tournament().battles_.Count()) return ConquerSysUI::LastTime;
  return !isBetween && Tournament().getSelfJoined() ? ConquerSysUI::OwnFights : ConquerSysUI::OfStage;
}

// What wasn't saved is dropped.
void ConquerSys::OnBackBtn_KnockoutEmbattle() {
  if (Tournament().getStage() == EConquerStage_Join) ConquerSystem::sendGetFormationMessage();
  Close(m_ConquerKnockoutEmbattleUI);
  Show(TabToReturnTo());
}
void ConquerSys::OnBackBtn_FinalEightEmbattle() {
  Close(m_ConquerFinalEightEmbattleUI);
  Show(TabToReturnTo());
}

void ConquerSys::OnSaveEmbattleBtn() {
  auto heroes = List<int>::New();
  for (const auto& card : Tournament().getMyFormation()->cards_) heroes.Add(card->card_sid_);
  ConquerSystem::sendEmbattleMessage(heroes);
}
void ConquerSys::OnEmbattle(int ret) {
  if (ShowErrrorCode(ret)) return;
  Toast(3479);
  bool isOpen = m_ConquerKnockoutEmbattleUI || m_ConquerFinalEightEmbattleUI || m_ConquerSelectEmbattleUI;
  CloseLineUps();
  if (isOpen) Show(ConquerSysUI::OwnFights);
}

// Who has fought stays in his place.
bool ConquerSys::Exchange(const Ref<ConquerEmbattleUI>& screen, int index0, int index1) {
  auto cards = Tournament().getMyFormation()->cards_;
  if (!screen || !screen->IsOwn() || index0 == index1 || !Tournament().CanChangeLineUp()) return false;
  for (int index : {index0, index1}) {
    if (index >= cards.Count() || cards[index]->status_ != EConquerUnitStatus_Default) return false;
  }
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
  if (!isOwn || Tournament().getStage() != EConquerStage_Join || !Tournament().CanChangeLineUp()) return;
  Close(m_ConquerKnockoutEmbattleUI);
  ShowConquerSelectEmbattleUI(0);
}

// --- Battles: their rewards, and how they are shared and shown again.

void ConquerSys::GetBox(int id) {
  ConquerSystem::sendDrawBattleReward(id);
}
void ConquerSys::OnDrawReward(int ret, int, Rewards rewards) {
  if (ShowErrrorCode(ret)) return;
  if (rewards) ShowRewards(rewards);
  if (!IsMainShown()) return;
  m_ConquerSysUI->ShowsOwnFightsOfLastTime() ? m_ConquerSysUI->ShowOwnFightsOfLastTime()
                                             : Show(ConquerSysUI::OwnFights);
}

void ConquerSys::ShareUI(std::int64_t id) {
  if (id > 0 && m_ConquerSysUI) m_ConquerSysUI->ShowShareUI(id);
}
void ConquerSys::OnShareVideo(int ret) {
  if (ShowErrrorCode(ret)) return;
  Toast(3481);
  if (IsMainShown()) m_ConquerSysUI->CloseShareUI();
}

// --- Bets.

void ConquerSys::ShowConquerBetUI() {
  m_lockBetUI = true;
  ConquerSystem::sendBetInfoMessage();
}
void ConquerSys::OnGetBetInfo(int ret) {
  bool isAskedFor = std::exchange(m_lockBetUI, false);
  if (ShowErrrorCode(ret) || !m_ConquerSysUI) return;
  if (isAskedFor || m_ConquerSysUI->IsOpen(ConquerSysUI::Bet)) m_ConquerSysUI->OpenConquerBetUI();
}
void ConquerSys::OnBetIn(int ret) {
  if (!ShowErrrorCode(ret)) Toast(3480);
  ShowConquerBetUI();
}

// --- The ranking.

void ConquerSys::OnRankingList(int ret) {
  if (!ShowErrrorCode(ret) && IsMainShown()) ShowRankingUI();
}

void ConquerSys::ShowRankingUI() {
  Open(m_ConquerRankingSysUI, *this);
  auto own = Tournament().rank_info_;
  auto rows = List<Ref<RankingListItemData>>::New();
  for (const auto& row : Tournament().rank_infos_) {
    if (row) rows.Add(GetRankingListItemData(*row));
  }
  HideMain();
  m_ConquerRankingSysUI->Show(own && own->db_player_id_ ? GetRankingListItemData(*own) : nullptr, rows);
}

void ConquerSys::ClickRankingPlayer(Ref<RankingListItemData> itemData) {
  if (!itemData) return;
  if (itemData->m_name == game_client_->player_->playerName_) return Toast(3482);
  RoleClickManager::getInstance()->showFunctionUI(itemData->player, VNEnum::PlayerSceneEnum::RankingList);
}

// --- The shop.

void ConquerSys::ShowExchangeUI() {
  ConquerSystem::sendConquerShopInfo();
}
void ConquerSys::OnShopInfo(int ret) {
  if (ShowErrrorCode(ret)) return;
  Open(m_ConquerSysExchangePanelScript, *this);
  m_ConquerSysExchangePanelScript->show(Tournament().shop_infos_);
}

void ConquerSys::OnClickExchangeBtn(int id) {
  ConquerSystem::sendConquerShopBuy(id);
}
void ConquerSys::OnShopBuy(int ret, int item_sid) {
  if (ShowErrrorCode(ret)) return;
  auto row = Tournament().shop_infos_.Find([=](auto& one) { return one->item_sid_ == item_sid; });
  if (!row) return;
  auto rewards = Rewards::New();
  rewards.Add(row->reward_items_);
  ShowRewards(rewards);
}

// --- Events.

bool ConquerSys::ShowErrrorCode(int ret) {
  if (ret == EConquerErrorCode_OK) return false;
  if (ret == EConquerErrorCode_NotEnoughMoney)
    PublicDialogSys::GetInstance()->ShowGetPathDialog(ECostType_Coin, nullptr);
  Toast(LanguageMap::Named(NameOf(EConquerErrorCode(ret))));
  return true;
}

void ConquerSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleConquerSyncInfo, &ConquerSys::OnSyncInfo);
  On(ServerEvents::handleConquerJoin, &ConquerSys::OnJoin);
  On(ServerEvents::handleConquerGetFormation, &ConquerSys::OnGetFormation);
  Handle("handleConquerGetConqueror", &ConquerSys::OnGetConqueror);
  On(ServerEvents::handleConquerEmbattle, &ConquerSys::OnEmbattle);
  On(ServerEvents::handleConquerBeginPeak, &ConquerSys::AskForPeak);
  On(ServerEvents::handleConquerEndPeak, &ConquerSys::AskForState);
  for (const char* event : {"handleConquerBeginRound", "handleConquerStartBattle"})
    Handle(event, &ConquerSys::OnBattleBegins);
  Handle("handleConquerEndRound", &ConquerSys::RefreshOpenPanel);
  Handle("handleConquerSyncBattleInfo", &ConquerSys::OnSyncBattleInfo);
  On(ServerEvents::handleConquerSyncPeakInfo, &ConquerSys::OnSyncPeakInfo);
  On(ServerEvents::handleConquerDrawReward, &ConquerSys::OnDrawReward);
  On(ServerEvents::handleConquerLogInfo, &ConquerSys::OnLogInfo);
  On(ServerEvents::handleConquerGetBetInfo, &ConquerSys::OnGetBetInfo);
  Handle("handleConquerBetIn", &ConquerSys::OnBetIn);
  Handle("handleConquerSyncRankingList", &ConquerSys::OnRankingList);
  On(ServerEvents::handleConquerShareVideo, &ConquerSys::OnShareVideo);
  Handle("handleConquerShopInfo", &ConquerSys::OnShopInfo);
  On(ServerEvents::handleConquerShopBuy, &ConquerSys::OnShopBuy);
}
