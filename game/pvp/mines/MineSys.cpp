/*
 * Leads the player through the mines: the main screen, the level with its places of mining and
 * plunder, and the ways back from battle and line-up or out to the town. EnterSys builds the
 * interface and chooses the screen by the m_lastSys of the request; ExitSys takes it down again.
 * Requests go out as text commands, and their answers arrive later in the methods bound in
 * RegisterHandler, so code that runs late has to allow for m_ui being gone. UpdateSys brings what
 * is shown up to date about once a second.
 */
#include "game/pvp/mines/MineSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/import/Competition.h"
#include "game/native/model/Player.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pvp/mines/MineChangeSysPara.h"
#include "game/pvp/mines/MinePointManager.h"
#include "game/pvp/mines/MineRecordUI.h"
#include "game/pvp/mines/MineSceneUI.h"
#include "game/pvp/mines/MineUIManager.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/CommonUI.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using VNEnum::PlayerSceneEnum;

namespace {

const RedTip redTip(ELimitSystemType_Mine, &MineSys::CheckShowRedTips);

constexpr const char* mineScene = "Scene_Kuangdong02";
constexpr const char* sharedScene = "mine_scene";

int Food() {
  return ClientImport::getMineFoodNum(game_client_->local_client_id_);
}
int MostFood() {
  return static_cast<int>(getGlobalVar("GV_MineFoodMax"));
}
// To the place in the mines where the player was. Whoever was in none, or comes anew, begins at the main
// screen, as from the town.
bool LeadsBack(const ChangeSysPara& request) {
  ESubSys from = request.m_lastSys;
  // Going back always leads there; going forward does so only from the line-up or the field.
  // EnterSys also asks that the player was in a place.
  return !request.m_bForward || from == ESubSys::FORMATION || from == ESubSys::FIELD;
}
}  // namespace

MineSys::MineSys() : SubSysBase(ESubSys::MineSys) {}

bool MineSys::CheckShowRedTips() {
  // No tip shows while CheckOpen reports true; otherwise a finished mine or full food is reason
  // enough. Only global state is read, so the mines need not have been entered.
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Mine)) return false;
  return getMineCurState(getPlayerDBId()) == EMinePlayerStatus_Done || Food() >= MostFood();
}

EMinePlayerStatus MineSys::MyState() const {
  // Needs m_myMineInfoData, so callers have to make sure that it has arrived; ShowMainUI uses None
  // until then.
  return EMinePlayerStatus(getMineCurState(m_myMineInfoData->m_dbPlayerID));
}

// --- Coming and leaving.

// What the server tells while one is in a battle or at the line-up arrives all the same.
void MineSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  // The former index is kept for ExitSys to put back and for the way to the lobby.
  m_lastLevelIdx = std::exchange(LobbySceneMgr::m_curIdx, LevelIdx::LOBBY);
  SubSysBase::EnterSys(time, para);
  m_changeSysPara = Cast<MineChangeSysPara>(para);
  if (!m_changeSysPara) return;
  // From here on m_lastSys decides which way is taken. A request from the line-up counts as coming
  // from the lobby if the player was not in a place.
  if (!m_isInPlace || !LeadsBack(*m_changeSysPara)) m_changeSysPara->m_lastSys = ESubSys::LOBBY;
  if (m_changeSysPara->m_lastSys == ESubSys::LOBBY) People()->DestroyMyPlayer();  // stands in the town
  m_ui = New<MineUIManager>(Ref<IMineSystem>(this));
  People()->addMyPlayer(PlayerSceneEnum::MinePlayer, nullptr);
  People()->ShowCamera(true);
  m_commonUI = New<CommonUI>(Callback<CommonUIEventType>(this, &MineSys::CommonUIHandler));
  m_commonUI->ShowCommon(true);
  m_playerPosIndex = 0;
  // This may set m_lastSys to LOBBY, after an avenged raid for instance, so it has to come before
  // the branches below read it.
  ManageMainUI();
  Follow(m_ui->fatherObject, {this, &MineSys::Fill});
  m_inLoadingLobbyLevel = false;
  m_ui->mineMainUI->setUIEnabled(true);
  if (m_changeSysPara->m_lastSys == ESubSys::LOBBY) {
    People()->addMyPlayer(PlayerSceneEnum::MinePlayer, nullptr);
    VornCore::EnterScene(sharedScene);
    VornCore::HandleGMCmd(Str("mine_get_rob_logs ", getPlayerDBId()));
    VornCore::HandleGMCmd("mine_search_players 0");
    // SetRefreshCDTime is true when the wait is over. Otherwise the miners already known are kept,
    // unless there are none.
    if (SetRefreshCDTime() || !m_otherMinePlayers.Count()) RequestRefreshPlayer();
  } else if (m_changeSysPara->m_lastSys == ESubSys::FIELD) {
    m_ui->mineMainUI->Show(false);
    RequestRefreshPlayer();
  } else if (m_changeSysPara->m_lastSys == ESubSys::FORMATION) {
    m_ui->mineMainUI->Show(false);
  } else {
    VornCore::HandleGMCmd("mine_search_players 0");  // with what waits
  }
  VornCore::EnterCheckSys(ELimitSystemType_Mine);
}

void MineSys::ManageMainUI() {
  if (m_changeSysPara->m_lastSys == ESubSys::LOBBY || m_raid.avenged) {
    ShowMainUI();
  } else {
    m_ui->mineMainUI->Show(false);
    LoadScene(false);
  }
  GuideSys::CheckGuide(ESubSys::MineSys, nullptr, false);
}

void MineSys::ShowMainUI() {
  m_isInPlace = false;
  m_ui->mineMainUI->setUIInfo(m_myMineInfoData ? MyState() : EMinePlayerStatus_None);
  manageRobRewardUI();
  m_changeSysPara->m_lastSys = ESubSys::LOBBY;
  recordPlayerPos();
}

void MineSys::ExitSys() {
  People()->ShowCamera(false);
  if (!m_inLoadingLobbyLevel) {  // else those of the town are there already
    if (People()->getMyPlayer()) recordPlayerPos();
    People()->Uninitiate();
  }
  LobbySceneMgr::m_curIdx = m_lastLevelIdx;
  m_playerPosIndex = 0;
  m_isLoadingLevel = false;
  // The member is emptied before the interface is destroyed, so anything that runs meanwhile and
  // tests m_ui finds none.
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
  if (auto bar = std::exchange(m_commonUI, nullptr)) bar->Uninitiate();
}

void MineSys::OnBackBtn() {
  // During a load the screens are about to change, so going back is ignored. Otherwise it leads
  // one step: from the place to the main screen, from there to the lobby.
  if (m_isLoadingLevel || !m_ui) return;
  m_ui->mineMainUI->IsShown() ? LeaveForLobby() : LeaveScene();
}

void MineSys::LeaveScene() {
  m_isInPlace = false;
  m_ui->mineSceneUI->Show(false);
  m_ui->mineFinishUI->Show(false);
  m_ui->mineMainUI->setUIInfo(MyState());
  VornCore::LeaveScene();
  // The position is read from the people in the scene, so it has to be taken before Uninitiate.
  recordPlayerPos();
  if (auto scene = World::FindAny("Scene01")) Destroy(scene);
  People()->Uninitiate();
}

void MineSys::LeaveForLobby() {
  m_ui->mineMainUI->setUIEnabled(false);
  People()->Uninitiate();
  // A second press while the lobby loads must not start another load. EnterSys clears the flag,
  // and ExitSys reads it so as not to clear away the town's people.
  if (!std::exchange(m_inLoadingLobbyLevel, true)) {
    VornCore::LeaveCheckSys(ELimitSystemType_Mine);
    auto leave = [this](int) {
      LoadingUIMgr::GetInstance()->ShowLoading(false);
      PubMethod::ChangeSys(New<ChangeSysPara>(false, ESubSys::LOBBY));
    };
    LobbySceneMgr::LoadLobbyLevel({this, leave}, false, m_lastLevelIdx);
  }
  UnRegisterHandler();
  // With no miners known, the next visit from the lobby searches anew whatever the wait.
  m_otherMinePlayers.Clear();
}

// --- The scene.

void MineSys::OnRequestEnterMineBtn(EMineAreaType type) {
  GuideSys::ExcuteNextGuide();
  if (!m_myMineInfoData) return Toast(1819);  // "The mine is being surveyed. A moment please"
  m_currentAreaType = type;
  // EnterSys needs this to lead back here after a battle or a change of the line-up.
  m_isInPlace = true;
  m_ui->mineMainUI->Show(false);
  recordPlayerPos();
  People()->Uninitiate();
  // LeaveScene destroys Scene01 while the name of the loaded level may still match, so entering
  // from the main screen always loads.
  LoadScene(true);
}

void MineSys::LoadScene(bool always) {
  m_isLoadingLevel = true;
  Callback<> loaded = {this, [this] {
                         // LoadTargetLevelAsync answers later, and ExitSys may have dropped the
                         // interface by then; the task is therefore started only if there still is
                         // one.
                         if (m_ui)
                           m_ui->fatherObject->Get<Panel>()->StartTask({this, &MineSys::OnLevelLoaded});
                       }};
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  // If the level is still there nothing is loaded, but the same OnLevelLoaded runs, so both ways
  // end alike.
  if (!always && VornCore::GetInstance()->GetLevelMgr()->loadedLevelName == mineScene) return loaded();
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(mineScene,
                                                               {this, [loaded](Text) { loaded(); }});
}

Task MineSys::OnLevelLoaded() {
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  co_await NextFrame();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  m_isLoadingLevel = false;
  showMineScene();
  VornCore::EnterScene(sharedScene);
}

void MineSys::showMineScene() {
  if (!m_myMineInfoData) return;
  People()->setSecneData(false, nullptr, LevelIdx::TypeMax, "");
  m_ui->mineMainUI->Show(false);
  // The places must be read from the present level before the player and the others are put into
  // them, since records of a former one point at its objects.
  MinePointManager::GetInstance()->ResetPointDic();
  PutMyself();
  if (auto camp = World::FindAny("PlunderCamp")) camp->SetActive(IsInPlunderPlace());
  if (IsInPlunderPlace()) {
    m_ui->mineSceneUI->SetSceneName(Lang(1799), "nameBg4Warning");  // "Place of plunder"
    ShowRefreshTime();
    People()->SetLocalPlayerPosNoMove(m_lastPlayerPos);
    manageRobRewardUI();
  } else {
    m_ui->mineSceneUI->SetSceneName(Lang(1798), "NameBg");  // "Place of mining"
    ShowMiningPlace();
  }
  for (const auto& miner : m_otherMinePlayers.Values()) addSomeMiner(miner);
  freshPlayersShow();
  m_changeSysPara->m_lastSys = ESubSys::LOBBY;
}

void MineSys::ShowMiningPlace() {
  // Taken out and emptied in one step, so a waiting command is sent once only and not again on the
  // next showing.
  Text command = std::exchange(m_changeSysPara->command, "");
  if (!command.IsEmpty()) {
    VornCore::HandleGMCmd(command);
  } else if (MyState() == EMinePlayerStatus_None) {
    // Only a player who is not mining and has no command waiting goes back to where he stood.
    People()->SetLocalPlayerPosNoMove(m_lastPlayerPos);
  }
  managePlayerMiningUI();
}

void MineSys::recordPlayerPos() {
  m_lastPlayerPos = People()->GetMyPlace({});
}

// --- What shows, after each change and each second.

void MineSys::Fill() {
  refreshTopBarData();
  if (!m_myMineInfoData) return;
  EMinePlayerStatus state = MyState();
  if (m_ui->mineMainUI->IsShown()) {
    m_ui->mineMainUI->setUIInfo(state);
  } else if (!IsInPlunderPlace() && state != EMinePlayerStatus_None) {
    freshMiningUI();
  }
}

void MineSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  People()->Update(time);
  if (!m_myMineInfoData || !m_ui) return;
  if (auto title = getEuipSmartName()) m_myMineInfoData->titleName = title->smart_name_;
  // Adds up frames to a second: steps of 0.4 give 0.4, 0.8 and 1.2, so the third one refreshes.
  // The surplus is dropped, which can make the interval a little longer than a second.
  m_lastTimerCheck += m_deltaTime;
  if (m_lastTimerCheck < 1) return;
  m_lastTimerCheck = 0;
  Fill();
  if (m_ui->mineMainUI->IsShown()) return;
  freshPlayersShow();
  if (!IsInPlunderPlace()) return;
  if (m_ui->mineSceneUI->IsShown()) ShowRefreshTime();
}

void MineSys::ShowRefreshTime() {
  m_ui->mineSceneUI->refreshRefreshTime(m_untilRefresh.Left(),
                                        static_cast<int>(getGlobalVar("GV_MinerResetCdCost")));
}

void MineSys::LateUpdateSys(double time) {
  SubSysBase::LateUpdateSys(time);
  People()->LateUpdate(time);
}

// --- The bar with food.

Text MineSys::FoodInfo() const {
  int client = game_client_->local_client_id_;
  Text bought =
      Str(Lang(1803), getPlayerBuyCurrencyTime(EBuyCurrencyType_MineFood), "/",  // "Food purchases:"
          getAllBuyCurrencyTime(EVipFuncType_BuyMineFoodTime), "\n");
  if (Food() >= MostFood()) return Str(bought, Lang(1808));  // "Food is full"
  // The setting is in seconds: 1800 would show as 30, and part minutes are dropped.
  int minutes = static_cast<int>(getGlobalVar("GV_MineFoodIncElapsed")) / 60;
  // "Next food in:", "Full in:", "One food every"
  return Str(bought, Lang(1804), PubMethod::Span(ClientImport::getMineFoodRemainSec(client)), "\n",
             Lang(1805), PubMethod::Span(ClientImport::getMineFoodRemainTotalSec(client)), "\n", Lang(1806),
             minutes, Lang(1807));  // "minutes"
}

void MineSys::refreshTopBarData() {
  if (!m_commonUI) return;
  m_commonUI->SetPower(Str(Food(), "/", MostFood()), "bun");
  m_commonUI->ShowCoinAndDiamondBar(false);
  m_commonUI->ShowPowerParticle(false);
  // Made only while the bar is pressed. Since Fill comes by about each second, the countdowns go
  // on while it is held.
  if (m_showButtonInfo) m_commonUI->SetPowerInfo(FoodInfo());
}

void MineSys::CommonUIHandler(CommonUIEventType type) {
  if (type == CommonUIEventType::PowerBarPress) {
    m_showButtonInfo = true;
    refreshTopBarData();
  } else if (type == CommonUIEventType::PowerBarRelease) {
    m_showButtonInfo = false;
  } else if (type == CommonUIEventType::AddPlayerPoint) {
    OfferFood();
  }
}

void MineSys::OfferFood() {
  std::uint8_t paidWith = 0;
  int price = getPlayerBuyCurrencyCost(EBuyCurrencyType_MineFood, 0, 0, paidWith);
  int bought = getPlayerBuyCurrencyTime(EBuyCurrencyType_MineFood);
  // The question is not answered here: showBuyBaoUI is given the offer, and the consent waits in
  // m_buyFood until OnBuyPointBtn calls it. Price and count bought are copied, so nothing depends
  // on this call still running.
  auto ask = [=, this](const Callback<>& yes) {
    m_buyFood = yes;
    int count = static_cast<int>(getGlobalVar("GV_MineFoodBuyNum"));
    m_ui->minePointCheckUI->showBuyBaoUI(price, count, bought, true);
    Visit::OpensAgain(m_ui->minePointCheckUI->Window(), {this, &MineSys::OfferFood});
  };
  auto terms = Terms()
                   .Need(Food() < MostFood(), Lang(1817))  // "Food is full: none can be bought (result 2)"
                   .NeedLeftToday(EBuyCurrencyType_MineFood, EVipFuncType_BuyMineFoodTime)
                   .Take(ECostType_Money, price);
  if (Food() < m_minePrice) terms.For(Lack(Lang(10459), m_minePrice, Food()));  // "Not enough food"
  if (AskToSpend({"food", ask}, terms, {this, &MineSys::OfferFood})) VornCore::HandleGMCmd("mine_buy_food");
}

void MineSys::TellLack(int type) {
  ResourcesLackSys::ShowJumpOrTipWindow(static_cast<ETipWindownType>(type));
}

void MineSys::OnBuyPointBtn() {
  m_ui->minePointCheckUI->Show(false);
  // Emptied before the call, so a new question asked from within it is not wiped afterwards.
  std::exchange(m_buyFood, nullptr)();
}

void MineSys::handleMineBuyFoodRspCmd(int result) {
  if (result == MineFood::Full) Toast(1817);  // "Food is full: none can be bought (result 2)"
  if (result == MineFood::NoneLeft) TellLack(ToInt(ETipWindownType::VipLack));
}

// --- Looking for others.

void MineSys::RequestRefreshPlayer() {
  VornCore::HandleGMCmd("mine_search_players 1");
  // The wait counts from a time the server tells, so it is asked for along with the search; the
  // answer comes to HandleMineRequestCDTimeRspCmd.
  VornCore::HandleGMCmd("mine_request_CDTime");
  m_waitRequestPlayer = true;
}

bool MineSys::SetRefreshCDTime() {
  // With a start of 1000, an interval of 300 and the time 1100, 200 seconds are left and the
  // result is false.
  double end = static_cast<double>(m_cdStartTime) + getGlobalVar("GV_MinerCDInterval");
  m_untilRefresh.Start(end - getDateSec());
  return !m_untilRefresh.Left();
}

void MineSys::HandleMineRequestCDTimeRspCmd(int result, std::int64_t begin) {
  if (result != MineResult::Done) return;
  m_cdStartTime = begin;
  SetRefreshCDTime();
}

void MineSys::OnClearRefreshCoolDown() {
  int cost = static_cast<int>(getGlobalVar("GV_MinerResetCdCost"));
  auto ask = InWords(Lang(10540, {cost}));  // "End the wait for new opponents for {0} diamonds?"
  // Agreeing only sends the command; the wait ends when HandleMineResetCDRspCmd is told that it is
  // done.
  if (AskToSpend({"search", ask}, Terms().Take(ECostType_Money, cost),
                 {this, &MineSys::OnClearRefreshCoolDown}))
    VornCore::HandleGMCmd("mine_reset_cd");
}

void MineSys::HandleMineResetCDRspCmd(int result) {
  if (result == MineResult::Refused) TellLack(ToInt(ETipWindownType::DiamondLack));
  // The next ShowRefreshTime then finds nothing left and shows the button instead of the
  // countdown.
  if (result == MineResult::Done) m_untilRefresh.Start(0);
}

// --- Events.

void MineSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  // There are two ways in: these kinds of event pass through HandleMessageImpl, while the names
  // bound by On go straight to their methods.
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::ClickFuncModelEvent, EventMainType::HitLocalPlayerEvent,
             EventMainType::MultiplayerEvent});
  On(ServerEvents::handleSearchMinersRspCmd, &MineSys::HandlePlayerMineInfoCmd);
  On("HandleFreshMineRobPlayerResourceCmd", &MineSys::HandleFreshMineRobPlayerResourceCmd);
  On(ServerEvents::HandlePlayerBeginMiningCmd, &MineSys::HandlePlayerBeginMiningCmd);
  On(ServerEvents::handleMineGetRobLogsRspCmd, &MineSys::HandleMineRobLogsResultCmd);
  On(ServerEvents::handleUpdateMiningRspCmd, &MineSys::handleUpdateMiningRspCmd);
  On(ServerEvents::handleMineLockTargetRspCmd, &MineSys::handleMineLockTargetRspCmd);
  On(ServerEvents::handleMineRevengeRspCmd, &MineSys::handleMineRevengeRspCmd);
  On(ServerEvents::HandleMinePlayerMiningRewardCmd, &MineSys::HandleMinePlayerMiningRewardCmd);
  On(ServerEvents::handleMineMinerLottoryRsp, &MineSys::handleMineMinerLottoryRsp);
  On(ServerEvents::handleMineUpdateFoodCmd, &MineSys::handleMineBuyFoodRspCmd);
  On(ServerEvents::HandleMineResetCDRspCmd, &MineSys::HandleMineResetCDRspCmd);
  On(ServerEvents::HandleMineRequestCDTimeRspCmd, &MineSys::HandleMineRequestCDTimeRspCmd);
}

bool MineSys::IsHasHandlerImpl(Ref<GameEvent> evt) {
  return evt->EvtType == EventMainType::ClickFuncModelEvent ||
         evt->EvtType == EventMainType::HitLocalPlayerEvent || SubSysBase::IsHasHandlerImpl(evt);
}

bool MineSys::HandleMessageImpl(Ref<GameEvent> evt) {
  SubSysBase::HandleMessageImpl(evt);
  if (evt->EvtType == EventMainType::ClickFuncModelEvent) {
    Text name = evt->Para.As<Text>();
    // Touching a mining point matters only in the place of mining, and other objects are told
    // apart by their name. The event counts as handled either way.
    if (m_ui && !IsInPlunderPlace() && name.Contains("EMineralType")) clickMinePoint(name);
    return true;
  }
  if (evt->EvtType != EventMainType::MultiplayerEvent) return false;
  // The payload's type is tested before it is read; another payload or a figure that is no miner
  // gives null and is passed over.
  auto data = evt->Para.Is<Ref<MultiplayerEventData>>() ? evt->Para.As<Ref<MultiplayerEventData>>() : nullptr;
  auto miner = data ? Cast<PlayerMineInfoData>(data->playerInfo) : nullptr;
  if (m_ui && IsInPlunderPlace() && miner) clickMiner(miner);
  return true;
}
