/*
 * Takes the player through the live duels: from the server's data to the loaded place, the
 * opening, the search for an opponent and the move to the picking of heroes. m_pvpStage ties this
 * together: clicks, timers and server events come at their own times, and many of them first ask
 * it whether they still apply. SetPVPStage does the work that goes with a stage, while PVPSceneMgr
 * shows it in the scene and PVPSysUI on the screen. EnterSys must come first, as it fills the data
 * that the rest reads; ExitSys withdraws a pending search.
 */
#include "game/pvp/liveduels/PVPSys.h"

#include <cmath>

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/DuelResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/Seen.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/pvp/liveduels/PVPHeroChooseSysPara.h"
#include "game/pvp/liveduels/PVPMatchingTextMap.h"
#include "game/pvp/liveduels/PVPSceneMgr.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/pvp/liveduels/PVPSysUI.h"
#include "game/pvp/liveduels/PVPUiInfoMap.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace PVPNew {

namespace {

constexpr float textInterval = 1.5f, matchedShow = 2;
constexpr int duelLineUp = 103, duelShop = 5;

// Turns the server's number of a kind of duel into a type. The map is made at first use and not
// freed, so it doesn't depend on the order in which static objects are made or destroyed.
const Map<int, EPVPSysType>& m_typeS2CDict() {
  static auto* types = new Map<int, EPVPSysType>{
      {1, EPVPSysType::HuLao}, {2, EPVPSysType::FeastTheArmy}, {3, EPVPSysType::TopGenerals}};
  return *types;
}

// The three tips ask the same question, which looks at the duels held now and not at the tip that
// asks.
const RedTip tips[] = {{ELimitSystemType_HuLao, &PVPSys::PVPHasOpen},
                       {ELimitSystemType_KaoShangSanJun, &PVPSys::PVPHasOpen},
                       {ELimitSystemType_DianFeng, &PVPSys::PVPHasOpen}};

// A null m_pvpOpenInfo makes PVPHasOpen read the server's data anew, so nothing of the last login
// is carried on.
const AtReLogin forget([] {
  PVPSys::m_pvpOpenInfo = nullptr;
  PVPSys::m_pvpOpenNotice = false;
});

Ref<PVPUiInfoData> InfoOf(EPVPSysType type) {
  auto table = VNLocalDataManager::GetLocalDataMap<PVPUiInfoMap>();
  return table ? table->GetPVPUiInfoData(ToInt(type)) : New<PVPUiInfoData>();
}

}  // namespace

// --- What is held now.

void PVPSys::InitPvpOpenInfo() {
  std::uint8_t type = 0;
  std::int64_t begin = 0, end = 0;
  getNowMatchPvpData(type, begin, end);
  // The object is made once and then filled in place. With no row only the type changes, to None,
  // and TimeLeft then gives 0 for each place; a row whose number isn't in the dictionary changes
  // nothing.
  if (!m_pvpOpenInfo) m_pvpOpenInfo = New<PVPOpenInfo>();
  auto row = getPvpData(type, 0);
  if (!row) {
    m_pvpOpenInfo->type = EPVPSysType::None;
  } else if (m_typeS2CDict().Contains(row->pvp_type_)) {
    m_pvpOpenInfo->type = m_typeS2CDict()[row->pvp_type_];
    m_pvpOpenInfo->limitType = m_typeP2LDict[m_pvpOpenInfo->type];
    m_pvpOpenInfo->openTime = getDateTime(static_cast<double>(begin));
    m_pvpOpenInfo->closeTime = getDateTime(static_cast<double>(end));
    m_pvpOpenInfo->week = row->open_day_;
    m_pvpOpenInfo->exWinCount = row->ex_win_;
    m_pvpOpenInfo->rewardIndex[0] = row->drop_type1_;
    m_pvpOpenInfo->rewardIndex[1] = row->drop_type2_;
  }
}

bool PVPSys::PVPHasOpen() {
  if (!m_pvpOpenInfo) InitPvpOpenInfo();
  EPVPSysType type = m_pvpOpenInfo->type;
  // Closed duels also reset the notice, so that a later opening can be announced.
  if (!m_typeP2LDict.Contains(type) || !PubMethod::CheckSysOpen(m_typeP2LDict[type], true))
    return m_pvpOpenNotice = false;
  // The exchange lets only the first call after an opening go on to the news; later calls stop
  // here with the same answer.
  if (std::exchange(m_pvpOpenNotice, true)) return true;
  // Once for each time that it is held, however often the game is started.
  if (!Seen::Note("PvpAnnounced", Str(ToInt(type), m_pvpOpenInfo->openTime.ToText(" yyyy-MM-dd"))))
    return true;
  // As news: this is asked at any moment, and a dialog would take the place of a question. Whoever comes is
  // welcomed by one (BeIdle).
  VornCore::GetInstance()->GetSubSysMgr()->Announce(InfoOf(type)->welcome);
  return true;
}

// --- Coming and leaving.

PVPSys::PVPSys() : SubSysBase(ESubSys::PVPSystem) {}

void PVPSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleStartPvp, &PVPSys::OnStartPvp);
  On(ServerEvents::handleFailedMatch, &PVPSys::OnFailedMatch);
  On(ServerEvents::handleShowPvpBoardList, &PVPSys::OnBoardList);
  On(ServerEvents::handlePvpExReward, &PVPSys::OnExReward);
  On(ServerEvents::handleEnterPvpPick, &PVPSys::OnEnterPick);
  On(ServerEvents::handleReportPvpCampScore, &PVPSys::OnCampScore);
  On(ServerEvents::handleReportPvpRollRecord, &PVPSys::ShowRollRecord);
  On(ServerEvents::handleRivalLeave, &PVPSys::OnRivalLeave);
  On(ServerEvents::handleInitArenaSuccess, &PVPSys::OnInitSuccess);
  On(ServerEvents::HandleRandomName, &PVPSys::OnRandomName);
}

void PVPSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  if (!Cast<PVPSysPara>(para)) return;
  m_randomInterval = time + RandomIntIncl(3, 5);
  m_type = static_cast<EPVPSysType>(para->m_childSysType);
  if (m_type == EPVPSysType::FeastTheArmy) m_morale = RandomInt(20, 40);
  InitPvpOpenInfo();
  m_pvpUiInfoData = InfoOf(m_type);
  RefreshPvpInfoFromServer();
  m_exOp = false;
  if (m_type == EPVPSysType::HuLao && m_pvpInfo) {
    int fights = GetFightCount(), wanted = m_pvpOpenInfo->exWinCount;
    // With wanted at 10, a visit at exactly 10 fights asks for the opening of the fallen pass, and
    // m_hasShowExOp keeps it from being asked for again. At 11 m_exOp still holds, so the scenes
    // are those for old fighters, but no opening is asked for here.
    if (!m_hasShowExOp && fights == wanted) m_needShowOp = m_hasShowExOp = true;
    m_exOp = fights >= wanted;
  }
  if (TimeLeft() < 1) return SetPVPStage(EPVPStage::TimeOut);
  m_pvpStage = EPVPStage::None;
  SetPVPStage(EPVPStage::Loading);
  m_rankListGroupIndex = 0;
  m_isEnough4rankList = false;
}

// Whoever is called away, as by his team, leaves no opponent waiting and nothing on the screen.
void PVPSys::ExitSys() {
  // OnEnterPick takes m_forwardPara before it moves on to picking, so a matched duel counts as
  // given up only if the parameters are still here. Because of the short circuit they are dropped
  // here only in the stage Matched.
  bool isAwaited = m_pvpStage == EPVPStage::Matched && std::exchange(m_forwardPara, nullptr);
  if (isAwaited || m_pvpStage == EPVPStage::Matching) VornCore::HandleGMCmd("cancelMatch");
  if (isAwaited) PublicDialogSys::GetInstance()->OutVSDialog(nullptr);
  PVPSceneMgr::GetInstance()->DestroyOp();
  PVPSceneMgr::GetInstance()->DestroyRes();
  m_randomCount = 0;
  m_randomInterval = -1;
  m_needShowOp = m_exOp = false;
  m_pvpStage = EPVPStage::None;
  StopTimers();
  // The records outlive their panel in m_lastRollRecords, and OpStart puts them into the next one.
  if (auto ticker = std::exchange(m_rollRecords, nullptr)) {
    m_lastRollRecords = ticker->GetCurInfos();
    ticker->Destroy();
  }
  // The pointer is emptied before the panel is destroyed, and it is what late events check to see
  // whether there is still something to draw on.
  if (auto ui = std::exchange(m_pvpSysUi, nullptr)) ui->Destroy();
  if (auto ranking = std::exchange(m_rankingDialogUi, nullptr)) ranking->Destroy();
  m_rankNo1 = nullptr;
  RewardBoxDialogUIMgr::GetInstance()->HideUI();
  SubSysBase::ExitSys();
}

void PVPSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  AskForNames(time);
  if (m_rankingDialogUi) m_rankingDialogUi->Update();
}

// Ignored once an opponent is found. Otherwise the stage becomes None before the way back, so that
// a scene still loading is dropped by PVPSceneLoaded and a match that arrives late is cancelled by
// OnStartPvp.
void PVPSys::OnClickBack() {
  if (m_pvpStage == EPVPStage::Matched) return;
  if (m_pvpStage == EPVPStage::Matching) VornCore::HandleGMCmd("cancelMatch");
  m_pvpStage = EPVPStage::None;
  StopTimers();
  BackToLobby();
}

void PVPSys::BackToLobby() {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  VornCore::LeaveScene();
  auto leave = [](int) {
    LoadingUIMgr::GetInstance()->ShowLoading(false, true);
    PubMethod::NormalBackToLastSysCall();
  };
  PVPSceneMgr::GetInstance()->LoadLobbyLevel({this, leave});
}

void PVPSys::StopTimers() {
  for (Timer* timer : {&m_ticktackTimeId, &m_matchTextTimeId, &m_matchedHoldTimeId, &m_matchTimeTimeId})
    timer->Stop();
}

// --- Stages.

void PVPSys::SetPVPStage(EPVPStage stage) {
  // Set before the work begins, because that may lead on at once: at the feast without its speaker
  // LoadPVPOp calls OPEnd straight away, and OPEnd accepts only the stages OP and Loading.
  m_pvpStage = stage;
  auto scene = PVPSceneMgr::GetInstance();
  if (stage == EPVPStage::Loading) {
    LoadingUIMgr::GetInstance()->ShowLoading(true, true);
    scene->LoadPVPLevel(m_type, {this, &PVPSys::PVPSceneLoaded}, m_exOp);
  } else if (stage == EPVPStage::OP) {
    LoadingUIMgr::GetInstance()->ShowLoading(false, true);
    if (m_pvpSysUi) m_pvpSysUi->EnableSkipOpPanel(true);
    scene->LoadPVPOp({this, &PVPSys::OPEnd}, m_exOp);
  } else if (stage == EPVPStage::Idle) {
    BeIdle();
  } else if (stage == EPVPStage::Matching && m_pvpSysUi) {
    BeMatching();
  } else if (stage == EPVPStage::Matched && m_pvpSysUi) {
    m_pvpSysUi->EnableMatchTime(false);
    // m_matchedHoldTimeId may still hold the end of ShowFreshMeat, which would put the stage back
    // to Idle; OnStartPvp sets its own timer after this, where it needs one.
    for (Timer* timer : {&m_matchedHoldTimeId, &m_matchTextTimeId, &m_matchTimeTimeId}) timer->Stop();
    m_pvpSysUi->SetMatchBtnStage(stage);
    m_pvpSysUi->RefreshMatchText(MatchText(0));
  } else if (stage == EPVPStage::TimeOut) {
    if (m_pvpSysUi) m_pvpSysUi->EnableMatchTime(false);
    StopTimers();
    Toast(2794);  // "The time of duels is over"
    BackToLobby();
  }
}

void PVPSys::BeIdle() {
  if (!m_ticktackTimeId) m_ticktackTimeId = TimerHelper::SetRepeatTimer({this, &PVPSys::Ticktack}, 1);
  for (Timer* timer : {&m_matchTextTimeId, &m_matchTimeTimeId}) timer->Stop();
  if (!m_pvpSysUi) return;
  m_pvpSysUi->EnableSkipOpPanel(false);
  m_pvpSysUi->EnableMainPanel(true);
  m_pvpSysUi->SetMatchBtnStage(EPVPStage::Idle);
  m_pvpSysUi->RefreshMatchText("");
  m_pvpSysUi->EnableMatchBtn(BlackTime() < 1);
  m_pvpSysUi->SetBuffNum(m_buffNum);
  PVPSceneMgr::GetInstance()->ChangePlayersState(EPlayerState::Idle);
  // The time of opening marks one holding, so the welcome comes once for it and not at each return
  // to Idle.
  if (m_welcomed == m_pvpOpenInfo->openTime) return;
  m_welcomed = m_pvpOpenInfo->openTime;
  Notice(m_pvpUiInfoData->welcome);
}

void PVPSys::BeMatching() {
  m_pvpSysUi->EnableMatchTime(true);
  m_matchTime = 0;
  // Left over from an earlier search, it would make OnFailedMatch wait for meat that isn't coming.
  m_freshMeat = false;
  m_matchTimeTimeId = TimerHelper::SetRepeatTimer({this, &PVPSys::RefreshMatchTime}, 1);
  m_pvpSysUi->SetMatchBtnStage(EPVPStage::Matching);
  m_matchTextTimeId = TimerHelper::SetRepeatTimer({this, &PVPSys::RefreshMatchText}, textInterval);
  PVPSceneMgr::GetInstance()->ChangePlayersState(EPlayerState::Matching);
}

void PVPSys::PVPSceneLoaded(Text) {
  if (m_pvpStage != EPVPStage::Loading) return;  // left meanwhile
  VornCore::EnterScene("MatchPkScene");
  if (!m_pvpInfo) return;
  // With no camp yet, the loading screen stays until OnInitSuccess calls OpStart.
  if (m_pvpInfo->camp_flag_) OpStart();
  if (m_type == EPVPSysType::HuLao) VornCore::HandleGMCmd("requestCampScore");
}

void PVPSys::OnInitSuccess() {
  RefreshPvpInfoFromServer();
  if (m_pvpStage == EPVPStage::Loading) OpStart();
}

void PVPSys::OpStart() {
  if (!m_pvpSysUi) {
    auto data = GetPVPSysUiDataByType();
    m_myCamp = data->m_myCamp;
    m_pvpSysUi = New<PVPSysUI>(Ref<PVPSys>(this), m_type, m_myCamp);
    m_pvpSysUi->SetData(*data);
    Follow(m_pvpSysUi->MainPanel(), {this, &PVPSys::Fill});
    m_rollRecords = New<PVPRollRecordPanel>(m_pvpSysUi->MainPanel());
    m_pvpSysUi->EnableMainPanel(false);
    m_pvpSysUi->EnableSkipOpPanel(false);
  }
  if (m_needShowOp) {
    ChatDialogMgr::GetInstance()->Show(false);
    SetPVPStage(EPVPStage::OP);
  } else {
    OPEnd();
  }
  m_rollRecords->AddData(m_lastRollRecords, true);
  if (std::exchange(m_needGetNowRollRecord, false)) ShowRollRecord();
}

void PVPSys::OPEnd() {
  // The opening can end by its timer or by being skipped; after the first the stage is Idle, and a
  // second call is dropped.
  if (m_pvpStage != EPVPStage::OP && m_pvpStage != EPVPStage::Loading) return;
  if (m_needShowOp) {
    ChatDialogMgr::GetInstance()->Show(true);
    m_pvpSysUi->PlayCameraFade(1, 0, 1, nullptr);
    // Has to come before LoadPVPIdle, since it takes the player's figure out of the opening for
    // use there.
    PVPSceneMgr::GetInstance()->DestroyOp();
  } else {
    LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  }
  PVPSceneMgr::GetInstance()->LoadPVPIdle(m_exOp);
  SetPVPStage(EPVPStage::Idle);
}

// --- What shows.

void PVPSys::Fill() {
  RefreshPvpInfoFromServer();
  RefreshFWS();
  RefreshGifts();
  if (auto player = game_client_->player_) m_pvpSysUi->RefreshPCoin(Str(player->pvp_coin_));
  if (m_pvpStage == EPVPStage::Idle) m_pvpSysUi->EnableMatchBtn(BlackTime() < 1);
}

void PVPSys::RefreshPvpInfoFromServer() {
  m_pvpInfo = getHuLaoPvpInfo();
  if (!m_pvpInfo) return;
  m_buffNum = getEnhanceParama(ESceneType_MatchPvp);
}

Ref<PVPSysUIData> PVPSys::GetPVPSysUiDataByType() const {
  auto data = New<PVPSysUIData>();
  data->m_pvpSysType = m_type;
  data->m_timeLeft = PubMethod::Span(TimeLeft());
  data->m_matchText = "";
  for (int i = 0; i < 2; ++i) {
    data->m_giftLabels[i] = m_pvpUiInfoData->giftNames[i];
    data->m_giftStates[i] = GetGiftState(static_cast<EGiftIndex>(i));
  }
  if (auto player = game_client_->player_) data->m_pvpCoin = Str(player->pvp_coin_);
  if (m_pvpInfo) data->m_myCamp = m_pvpInfo->camp_flag_;
  return data;
}

int PVPSys::GetFightCount() const {
  return m_pvpInfo ? m_pvpInfo->win_count_ + m_pvpInfo->fail_count_ + m_pvpInfo->draw_count_ : 0;
}

void PVPSys::RefreshFWS() {
  if (!m_pvpInfo) return;
  if (m_type == EPVPSysType::FeastTheArmy) {
    // The score splits into whole pieces and a rest: with a meatFactor of 10, a score of 37 would
    // show 3 and 7.
    int score = m_pvpInfo->arena_score_;
    m_pvpSysUi->RefreshFWS(Str(score / meatFactor), Str(score % meatFactor), Str(m_morale, "%"));
  } else {
    m_pvpSysUi->RefreshFWS(Str(GetFightCount()), Str(m_pvpInfo->win_count_),
                           Str(std::max(m_pvpInfo->serial_win_count_, 0)));
  }
}

// Read from the clock at each moment, since the place takes its time to load.
int PVPSys::TimeLeft() const {
  bool isHeld = m_pvpOpenInfo->type == m_type;  // another one may have begun during the last duel
  return isHeld ? static_cast<int>((m_pvpOpenInfo->closeTime - server_time()).TotalSeconds()) : 0;
}
int PVPSys::BlackTime() const {
  // Rounded up, so 0.2 s of a ban still counts as 1 and bars the search; once it is over the
  // result is 0 or less, which is why callers compare with 1.
  return m_pvpInfo ? static_cast<int>(std::ceil(m_pvpInfo->black_time_ - getDateSec())) : 0;
}

void PVPSys::Ticktack() {
  int left = TimeLeft(), ban = BlackTime();
  if (left <= 0) {  // who has found somebody by now still fights
    // Sent before the stage changes: ExitSys cancels a search only while the stage is still
    // Matching, and TimeOut would hide it.
    if (m_pvpStage == EPVPStage::Matching) VornCore::HandleGMCmd("cancelMatch");
    if (m_pvpStage != EPVPStage::TimeOut && m_pvpStage != EPVPStage::Matched) SetPVPStage(EPVPStage::TimeOut);
    return;
  }
  if (!m_pvpSysUi) return;
  m_pvpSysUi->RefreshTime(PubMethod::Span(left));
  if (ban < 1) {
    if (m_pvpStage == EPVPStage::Idle) m_pvpSysUi->EnableMatchBtn(true);
  } else {
    m_pvpSysUi->RefreshMatchTime(Str(Lang(2795), PubMethod::Span(ban)));  // "Duels again in:"
  }
}

Text PVPSys::MatchText(int position) const {
  auto texts = VNLocalDataManager::GetLocalDataMap<PVPMatchingTextMap>();
  return texts ? texts->GetMatchingText(ToInt(m_type), position) : Text("");
}

// The first texts are for what has been found.
void PVPSys::RefreshMatchText() {
  auto texts = VNLocalDataManager::GetLocalDataMap<PVPMatchingTextMap>();
  if (!texts || !m_pvpSysUi) return;
  // At the feast positions 0 and 1 are kept for an opponent and for meat, elsewhere only 0. With 6
  // texts at the feast RandomInt(2, 6) gives 2 to 5; with 2 or fewer, position 2 isn't there and
  // the line is empty.
  int first = m_type == EPVPSysType::FeastTheArmy ? 2 : 1, count = texts->GetMatchingTextCount(ToInt(m_type));
  m_pvpSysUi->RefreshMatchText(MatchText(count > first ? RandomInt(first, count) : first));
}

void PVPSys::RefreshMatchTime() {
  if (!m_pvpSysUi) return;
  // At 0, 1, 2, 3 and 4 s this gives no dot, one, two, three and none again.
  Text dots = Text("...").Sub(0, m_matchTime % 4);
  m_pvpSysUi->RefreshMatchTime(Lang(2796, {dots, m_matchTime++}));  // "Looking for an opponent{0} {1} s"
}

// --- An opponent.

void PVPSys::OnClickMatch() {
  if (m_pvpStage != EPVPStage::Idle) return;
  if (BlackTime() >= 1) return OfferToClearBlackTime();
  VornCore::HandleGMCmd("startPvpMatch 0");
  SetPVPStage(EPVPStage::Matching);
}

void PVPSys::OnClickCancel() {
  // The stage isn't changed here: it becomes Idle when the server's answer reaches OnFailedMatch.
  if (m_pvpStage == EPVPStage::Matching) VornCore::HandleGMCmd("cancelMatch");
}

void PVPSys::OnFailedMatch() {
  if (m_pvpStage != EPVPStage::Matching) return;
  // A search that ended because meat was found isn't shown as a failure: the stage stays Matching
  // until the timer of ShowFreshMeat makes it Idle, and meanwhile only the button and the clock
  // look finished.
  if (!std::exchange(m_freshMeat, false)) return SetPVPStage(EPVPStage::Idle);
  m_pvpSysUi->EnableMatchTime(false);
  m_matchTimeTimeId.Stop();
  m_pvpSysUi->SetMatchBtnStage(EPVPStage::Matched);
}

void PVPSys::OnStartPvp(int rival, std::uint8_t pickFlag) {
  // Idle counts as well, since an opponent may be found just as the search is given up.
  bool isWaiting = m_pvpStage == EPVPStage::Matching || m_pvpStage == EPVPStage::Idle;
  if (!isWaiting) return VornCore::HandleGMCmd("cancelMatch");  // the player is on the way out
  // Comes before the timer below, because the stage Matched stops m_matchedHoldTimeId, and before
  // ShowVersus, which accepts no other stage.
  SetPVPStage(EPVPStage::Matched);
  m_enemyVSInfo = PubMethod::GetVSDialogData(getPvpTargetData());
  if (m_type == EPVPSysType::TopGenerals) {
    PVPSceneMgr::GetInstance()->LoadPVPMatched(m_enemyVSInfo, {this, &PVPSys::ShowVersus});
  } else {
    m_matchedHoldTimeId = TimerHelper::SetTimer({this, &PVPSys::ShowVersus}, matchedShow);
  }
  m_forwardPara = New<PVPHeroChooseSysPara>(true, pickFlag, rival, FieldEnterType::PVP_Player, duelLineUp);
}

void PVPSys::ShowVersus() {
  if (m_pvpStage != EPVPStage::Matched) return;
  PubMethod::ShowVSDialog(m_enemyVSInfo, {this, [] { VornCore::HandleGMCmd("endPvpAnimation"); }});
}

void PVPSys::OnEnterPick(std::uint8_t flag) {
  if (flag != Duel::BeginPicking) return;
  m_needGetNowRollRecord = true;
  // Nothing is prepared if the player was called away before, as ExitSys drops the parameters.
  if (!m_forwardPara) return;
  PVPSceneMgr::GetInstance()->LoadEmptyLevel(nullptr);
  // Emptied before the change of system, so that ExitSys doesn't take the duel for one given up.
  PubMethod::ChangeSys(std::exchange(m_forwardPara, nullptr));
}

void PVPSys::OnRivalLeave(std::uint8_t) {
  // Read first, because BeIdle decides by the ban whether the button can be used.
  RefreshPvpInfoFromServer();
  SetPVPStage(EPVPStage::Idle);
  m_matchedHoldTimeId.Stop();
  PublicDialogSys::GetInstance()->OutVSDialog(nullptr);
  if (BlackTime() < 1) Toast(2803);  // "The opponent is gone. Look for another"
}

// --- Who left a duel waits, or pays.

void PVPSys::OfferToClearBlackTime() {
  if (!m_pvpInfo) return;
  constexpr int question = 8;
  std::uint8_t paidWith = ECostType_Coin;
  int price =
      getPlayerBuyCurrencyCost(EBuyCurrenCyType_HuLaoRebornTime, m_pvpInfo->remain_reborn_time, 0, paidWith);
  Text icon = paidWith == ECostType_Money ? ResourcesLackSys::Icon_Diamond : ResourcesLackSys::Icon_Coin;
  // "lifting the ban on duels (a noun in the question of...", "Lift the ban"
  auto ask = ResourcesLackSys::Asks(question, {Str(price), Lang(2807)}, {icon}, Lang(2808), "ClearBlackTime",
                                    Lang(2809), Lang(2810));  // "Cancel", "Lift it"
  auto terms = Terms()
                   .NeedLeftToday(EBuyCurrenCyType_HuLaoRebornTime, EVipFuncType_HuLaoRebornTime)
                   .Take(static_cast<ECostType>(paidWith), price);
  // The method hands itself over to be called again, so the price and the means are then read
  // anew; the command goes out only when AskToSpend returns true.
  if (AskToSpend({"ban", ask}, terms, {this, &PVPSys::OfferToClearBlackTime}))
    VornCore::HandleGMCmd("clearPvpDeadFlag");
}

// --- Gifts.

EGiftState PVPSys::GetGiftState(EGiftIndex index) const {
  if (!m_pvpInfo) return EGiftState::Normal;
  if (index == EGiftIndex::FirstBlood) {
    if (m_pvpInfo->get_fb_flag_ == 1) return EGiftState::Empty;
    return m_pvpInfo->win_count_ > 0 ? EGiftState::Activate : EGiftState::Normal;
  }
  if (m_pvpInfo->finish_flag_ == 1) return EGiftState::Empty;
  // The feast counts whole pieces of meat, the other places fights of each outcome. With
  // exWinCount at 5, 4 leave the gift closed and 5 open it, while a VIP level with the right opens
  // it at once.
  int done = m_type == EPVPSysType::FeastTheArmy ? m_pvpInfo->arena_score_ / meatFactor : GetFightCount();
  auto player = game_client_->player_;
  bool isGranted = player && getVipFuncNum(player->player_vip_level_, EVipFuncType_MatchPvpExReward) > 0;
  return done >= m_pvpOpenInfo->exWinCount || isGranted ? EGiftState::Activate : EGiftState::Normal;
}

void PVPSys::RefreshGifts() {
  for (EGiftIndex gift : {EGiftIndex::FirstBlood, EGiftIndex::HolyShit})
    m_pvpSysUi->SetGiftState(gift, GetGiftState(gift));
}

void PVPSys::ClickGift(EGiftIndex index) {
  EGiftState state = GetGiftState(index);
  int gift = m_pvpOpenInfo->rewardIndex[ToInt(index)];
  if (state == EGiftState::Empty) return Toast(2801);  // "Taken already"
  // Nothing is opened here; the reward comes back through OnExReward. A gift not yet earned falls
  // through to the preview of its contents.
  if (state == EGiftState::Activate) return VornCore::HandleGMCmd(Str("getPvpExReward ", gift));
  RewardPanelData data;
  data.title = m_pvpUiInfoData->giftNames[ToInt(index)];
  data.describe = m_pvpUiInfoData->giftDescs[ToInt(index)];
  data.rewardDatas = PubMethod::GetItemNormalDataList(showHuLaoExReward(static_cast<std::uint8_t>(gift)));
  m_pvpSysUi->ShowRewardPanel(data);
}

void PVPSys::OnExReward(std::uint8_t dropType, Rewards rewards) {
  if (!rewards || !rewards.Count()) return;
  if (dropType == EPvpDropType_KaoShang_Meat) return ShowFreshMeat(rewards);
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
}

void PVPSys::ShowFreshMeat(Rewards rewards) {
  if (!m_pvpSysUi) return;
  // Has to be set before the server ends the search, so that OnFailedMatch leaves the line and the
  // scene alone for the two seconds until eat.
  m_freshMeat = true;
  // Otherwise the next random line would take the place of the one about the meat.
  m_matchTextTimeId.Stop();
  m_pvpSysUi->RefreshMatchText(MatchText(1));
  PVPSceneMgr::GetInstance()->ShowMeatFX();
  auto eat = [this, rewards] {
    if (!m_pvpSysUi) return;
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
    SetPVPStage(EPVPStage::Idle);
  };
  m_matchedHoldTimeId = TimerHelper::SetTimer({this, eat}, matchedShow);
}

// --- Others.

void PVPSys::OnCampScore(Map<int, int> scores) {
  if (m_type == EPVPSysType::HuLao && m_pvpSysUi) m_pvpSysUi->SetCampScore(scores);
}

// A search or a found opponent holds the player here, since going to the shop would make ExitSys
// cancel it.
void PVPSys::OnClickShop() {
  // "No shop while an opponent is looked for"
  if (m_pvpStage == EPVPStage::Matching || m_pvpStage == EPVPStage::Matched) return Toast(2802);
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Shop, duelShop));
}

}  // namespace PVPNew
