// Arriving in the lobby. The order of the steps is that in which the player sees their windows.
#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/discounts/DailyDiscountSysManager.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/activities/hub/ActivityMixSysManager.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/activities/lots/LuckyCatSys.h"
#include "game/activities/lots/LuckyDayDialog.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/ChargeSignSys.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/config/PreserveSetting.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/prayer/FamilyFeteSysPredefine.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/guide/ForeshowMgr.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/NewSysOpenTalkDialog.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/items/shops/ShopOpenDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/login/SucceedGuideDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/minigames/fishing/FishingSys.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/native/model/Player.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pvp/debates/SwearingPkSys.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/ui/JewelBoxMgr.h"
#include "game/ui/NormalPlayerHeadUI.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using Type = LobbyBtnType;

namespace {

constexpr const char *m_lobbySystem = "LobbySys/LobbySystem", *m_LobbyTaskBox = "LobbySys/LobbyTaskBox";
constexpr float KeepFamBigWarDuring = 180;
constexpr LevelIdx noLevel = LevelIdx::TypeMax;

void Ask(Text command) {
  VornCore::HandleGMCmd(command);
}

}  // namespace

void LobbySys::EnterSys(double time, Ref<ChangeSysPara> para) {
  PublicDialogSys::GetInstance()->HideTextDialog();
  SubSysBase::EnterSys(time, para);
  PubMethod::DeleteResourcePathRegister_FightingDotClear();
  VornCore::LeaveScene();
  m_loadTextureCount = -1;
  MakeManagers();

  if (!para) para = New<LobbySysPara>(true, -1);
  ReadPara(para);
  LobbySceneMgr::GetInstance()->Init(time);
  LobbySceneMgr::GetInstance()->GetExitFamilyAction({this, &LobbySys::ShowExitFamilyBtn});
  BuildScreen();
  RequestFamily();
  m_clickHitObj = m_movehitObjName = "";
  CheckRedTip();
  CheckNewTip();
  CheckBubbles();
  m_lastSys = para->m_lastSys;
  m_waitingCheckRedTips = para->m_bForward;

  if (m_enterTaskId > 0) HaveTaskEvent(m_enterTaskId);
  PVPNew::PVPSys::InitPvpOpenInfo();
  SortitionSys::GetIns()->InitPartyLeftTime(false);
  float settles = m_lobbySysUi->ShowMenuBtn(m_menuOpen, true);  // as the player left it
  if (m_menuOpen) m_newSysOpenDelayTime = m_stateTime + settles;
  if (std::exchange(SendTeamInfoMsg, false)) TeamSysMgr::GetInstance()->SendTeamInfoMsg();
  ShowActivityButtons();
  CheckFirstChargeShow();
  SetPlayerBasicInfo();
  ShowTask();
  SetBtnShow();
  CheckMailShow();
  CheckShowPkBtn();

  RevealOnEntry();
  m_exitLoadingStartTime = -1;
  FamilySysChamber::Getinstance()->CheckFamilyInvite();
  FamilySysChamber::Getinstance()->GetCallBtnActive({this, &LobbySys::ShowFamilyBtnRedPoint},
                                                    {this, &LobbySys::OnFmailyGuideToNpc});
  WalkToFamilyNpc(para->m_bForward);
  ForeshowMgr::GetInstance()->Show();
  m_lobbySysUi->ShowBulletin(false);
  if (m_lastSys == ESubSys::LOGIN) {
    ShowBulletin();
    TimeLimitLoginSys::getInstance()->Show();
    m_showFamBigWarStartTime = m_showCrossWarStartTime = KeepFamBigWarDuring;
  }
  ChatDialogMgr::GetInstance()->RefreshMyId();
  ShowLimitedButtons();
  if (m_enterTaskId < 1) OnToLobbySpecifiedNpc(ShopOpenDialog::GetInstance()->GetMoveNpc(), LevelIdx::LOBBY);
  CheckTimeBoundBtn();
  CheckZeroBtn();

  auto session = VornCore::GetIntance()->GetDataMgr();
  session->isOpenForAddtimes = session->isOpenForRefreshStore = true;
  CheckFirstEnterLobby();
  if (!game_client_->war_soul_bag_) Ask("getAllWarSoulState");
  PracticedSys::RequestDataFromServer();
  RequestRobbers();
  ShowExitFamilyBtn();
  auto gifts = SelectRewardGaveYouSys::GetInstance();
  gifts->Init();
  ShowLobbyBtn(Type::SelectRewardGive, gifts->m_sysStatue);
  m_lobbySysUi->SetRedTipActived(Type::SelectRewardGive, gifts->m_sysRedStatue);
  ShowLobbyBtn(Type::WelcomeBack, BackFlowBulletinDialogMgr::GetInstance()->ShowBtn());
  ShowLobbyBtn(Type::RouletteSys, RouletteSys::GetInstance()->CheckSysStateOpen());
  if (auto friends = VornCore::GetIntance()->GetSubSysMgr()->GetSubSys<NewFriendSystem>()) friends->ReqMsg();
  session->m_currSceneType = ESceneType_Max;
  session->m_currSceneDataId = -1;
  RequestFishing();
  InitializeFamilyInfo();
  PubMethod::ShowAppRateMsgBoxWithSDK();
  Ask("familyRequestMsgBoardRed");
}

// Each asks the server for its state when it is made, or at its first Init.
void LobbySys::MakeManagers() {
  for (const WelfareTab& tab : WelfareTab::All()) tab.page();
  RedPacketRebateSysManager::getInstance()->Init();
  GrouponSysMrg::getInstance()->GetInfo();
  LuckyCatSys::GetInstance();
  IndianaSys::GetInstance();
  SwearingPkSys::GetInstance();
  CollectionItemActivitySys::GetInstance();
  TravelInChinaSys::GetInstance();
  FishingSys::GetInstance();
  ChaosFightSys::getInstance()->Init();
  JewelBoxMgr::GetInstance();
  DestinyActiveShowMgr::GetInstance();
  CommonActivityMgr::GetInstance()->Init();

  auto tournament = game_client_->conquer_system_;
  if (tournament && !NewSysOpenDialog::CheckOpen(ELimitSystemType_Conquer)) {
    tournament->sendSyncInfoMessage(tournament->sys_token_, tournament->getStage());
  }
  if (std::exchange(onceFishingData, false)) Ask("getFishPondConfigInfo");
}

// A request that stays on the back stack runs its task once only.
void LobbySys::ReadPara(const Ref<ChangeSysPara>& para) {
  m_newSysOpenDelayTime = m_showClickPlayerStartTime = -1;
  m_isLobbyGuideFinish = true;
  auto own = Cast<LobbySysPara>(para);
  m_enterTaskId = own ? std::exchange(own->m_taskId, -1) : -1;
  if (m_enterTaskId <= 0) return;
  LevelIdx level = GetEnterTaskNeedIdx();
  if (level == noLevel || LobbySceneMgr::GetInstance()->CheckLobbySceneGoExist()) return;
  LobbySceneMgr::m_curIdx = level;
  LobbySceneMgr::ReSetLocalPos();
}

void LobbySys::BuildScreen() {
  auto core = VornCore::GetIntance();
  if (!m_lobbySysUi) {
    auto root = PubMethod::GetInstanceGObyPath(m_lobbySystem, core->GetUICameraGO());
    auto taskBox = core->GetResourceMgr()->GetResourceByPath<GameObject>(m_LobbyTaskBox);
    m_lobbySysUi = New<LobbySysUI>(this, root, taskBox);
  }
  m_lobbySysUi->Show(true);
  m_lobbySysUi->BtnsShowOrHide(IsbtnsShow, true);
  CommonEventData::SendShowTopUIEvent(true);
  if (!m_talkDialog) {
    m_talkDialog = New<NewSysOpenTalkDialog>(Callback<>(this, &LobbySys::HideDialogUI));
    m_talkDialog->HideDialog();
  }
}

void LobbySys::RequestFamily() {
  if (!game_client_->family_player_) Ask("familyPlayerInfoRequest 0");
  if (!IsInFamily() || game_client_->family_player_activeset_) return;
  Ask("familyEnterPray");
  FamilyFeteSysPredefine::isGetData = true;
}

void LobbySys::ShowActivityButtons() {
  CarnivalSysManager::getInstance()->Init();
  ShowLobbyBtn(Type::OpenActivity, CarnivalSysManager::getInstance()->systemOpen());
  FestiCarnivalSysManager::getInstance()->Init();
  ShowLobbyBtn(Type::OpenFestiActivity, FestiCarnivalSysManager::getInstance()->systemOpen());
  ShowLobbyBtn(Type::BtnRegressPack, RegressPackSysManager::getInstance()->systemOpen());
  DailyDiscountSysManager::getInstance();
  auto online = OnLineTimeSysManager::getInstance();
  online->Init();
  online->GetOnlineTimeActive({m_lobbySysUi.Get(), &LobbySysUI::onlineRemainTimeActive},
                              {m_lobbySysUi.Get(), &LobbySysUI::ShowOnlineRemainTime});
  ShowLobbyBtn(Type::OnLineReward, online->m_sysStatus);
  ShowLobbyBtn(Type::FightRank, !FightRankDialogMgr::GetInstance()->isOver);
  for (Type hidden : {Type::FamilyRobber, Type::FamilyGodBless, Type::FamilyActiveElement})
    ShowLobbyBtn(hidden, false);
  ShowLobbyBtn(Type::Beauty, LobbyBeautyMgr::GetInstance()->m_isActive);
  ShowLobbyBtn(Type::Sortition, SortitionSys::GetIns()->IsOpenSortition());
  ShowLobbyBtn(Type::FamBigWarBattle, false);
  ShowLobbyBtn(Type::FamCrossWar, false);
  m_lobbySysUi->HidePKBtn();
}

void LobbySys::RevealOnEntry() {
  if (LobbySceneMgr::m_curIdx != LevelIdx::LOBBY) {  // nothing is presented in the family hall
    m_newSysOpenDelayTime = -1;
    return;
  }
  m_waitCameraFade = std::exchange(m_playCameraFade, false);
  if (!m_waitCameraFade) return ShowNewOpen();
  ShowJoypad(false);
  m_lobbySysUi->PlayCameraFade(1, 0, 1, {this, &LobbySys::EnterCameraFadeEnd});
}

// Once on each device, and never into a lesson.
void LobbySys::CheckDataSucceedShow() {
  auto settings = PreserveSetting::GetInstance();
  if (!m_isLobbyGuideFinish || settings->BDataSucceedGuide || Xsdk::ZGPlatform::CheckBindingState()) return;
  SucceedGuideDialog::GetInstance()->ShowSucceedGuide();
  settings->BDataSucceedGuide = true;
}

void LobbySys::WalkToFamilyNpc(bool forward) {
  if (!forward && !FamilySysChamber::m_npcName.IsEmpty()) OnFmailyGuideToNpc();
}

void LobbySys::ShowLimitedButtons() {
  auto god = TimeGodSys::GetInstance();
  ShowLobbyBtn(Type::TimeGod, false);
  god->Init();
  if (god->m_isOpen || NewSysOpenDialog::CheckOpen(ELimitSystemType_TimeLimitedGodCard)) {
    ShowLobbyBtn(Type::TimeGod, god->m_isOpen);
  } else {
    Ask("getGodCardActState");
  }
  ShowLobbyBtn(Type::LuckyCat, LuckyCatSys::isShow);
  ShowLobbyBtn(Type::Groupon, GrouponSysMrg::getInstance()->isShow);
  ShowLobbyBtn(Type::DropItemRanking, CollectionItemActivitySys::GetInstance()->isShow);
  ShowLobbyBtn(Type::Indiana, IndianaSys::isShow);
  int stage = RedPacketRebateSysManager::getInstance()->stage;
  ShowLobbyBtn(Type::RedPacketRebate, stage == 1 || stage == 2);
}

void LobbySys::CheckFirstEnterLobby() {
  auto session = VornCore::GetIntance()->GetDataMgr();
  if (std::exchange(session->isEnterLobby, true)) return;
  for (const char* command : {"dungeon_query", "reqestAddTimes", "reqestShopRefresh", "shakeStateOnActive",
                              "getTreasureSysInfo", "playerStrGiftStatus"}) {
    Ask(command);
  }
  ActivityMixSysManager::getInstance()->SendGetStatusCmd();
  LuckyDayDialog::Instance()->SendRequestLuckStatusCmd();
  Ask("loginAlready");
  Ask("getDoubleDropActivityInfo");
}

void LobbySys::RequestRobbers() {
  auto robbers = RobberCoutdate::GetInstance();
  if (robbers->m_guid_count != 0) return;
  robbers->SendRobberCoutdateCMd0();
  robbers->m_exitfighted = robbers->m_RobberEnter = false;
}

void LobbySys::RequestFishing() {
  auto isOpen = [](ELimitSystemType system) {
    return PubMethod::CheckSysOpenWithWarningString(system, true, true).IsEmpty();
  };
  if (isOpen(ELimitSystemType_WishTree) && !game_client_->m_homeWishTreeInfo) Ask("getWishingTreeInfo 0");
  ShowLobbyBtn(Type::TimeLimitedFishing, TimeLimitedFishingSys::CheckOpen());
  if (isOpen(ELimitSystemType_TimeLimitedFishing) && !game_client_->m_viewTimeLimitFishingData) {
    Ask("playerTimeLimitFishAct");
  }
  ShowLobbyBtn(Type::TimeLimitLogin, TimeLimitLoginSys::getInstance()->activityState);
  ShowLobbyBtn(Type::DropItemsExchange, ChaosFightSys::getInstance()->CheckOpen());
  ShowLobbyBtn(Type::ScratchSys, ScratchSys::GetInstance()->CheckSysStateOpen());
  auto sign = ChargeSignSys::GetInstance();
  ShowLobbyBtn(Type::ChargeSign, sign->m_open);
  if (!sign->m_award_state) sign->GetStatus();
}

void LobbySys::InitializeFamilyInfo() {
  FamilyExpelHandleMgr::GetInstance();
  auto robbers = FamilyRobberSys::getinstance();
  if (LobbySceneMgr::m_curIdx == LevelIdx::FAMILY && !robbers->m_isOnlyEnter) robbers->Enter(true);
  FamilySysChamber::Getinstance()->CheckFamilyInvite();  // a second one may wait
  RequestFamily();
  auto packets = FamilyRedpacketDataHelp::GetInstance();
  if (!packets->m_getPanelData || !packets->m_sendPanelData || !packets->m_systenPanelData)
    packets->RefreshSysInfo();
}
