// What the lobby does when others tell it something: the bus, the server, and features by name.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/activities/bonuses/AddChallengCountManager.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/activities/gifts/ShareGiftMgr.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/activities/lots/LuckyCatSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/ChargeSignSys.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/login/XSDKMgr.h"
#include "game/minigames/fishing/TimeLimitedFishingSys.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/native/config/FamilyData.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using Type = LobbyBtnType;

namespace {

constexpr float warButtonSeconds = 180;
constexpr int familyShop = 6;

}  // namespace

void LobbySys::ShowLobbyBtn(LobbyBtnType type, bool show) {
  if (m_lobbySysUi) m_lobbySysUi->ShowLobbyBtn(type, show);
}

bool LobbySys::IsHasHandlerImpl(Ref<GameEvent>) {
  return true;
}

bool LobbySys::HandleMessageImpl(Ref<GameEvent> evt) {
  if (!m_lobbySysUi) return false;
  if (SubSysBase::HandleMessageImpl(evt)) return true;
  const Value& para = evt->Para;
  switch (evt->EvtType) {
    case EventMainType::SystemMessageEvent:
      HandleSystemMessage(para);
      break;
    case EventMainType::FromServer:
      if (auto data = para.As<Ref<FromServerData>>()) HandleServerCommand(*data);
      break;
    case EventMainType::ClickFuncModelEvent:
      m_clickHitObj = para.As<Text>();
      if (LobbySceneMgr::m_curIdx == LevelIdx::LOBBY &&
          LobbySceneMgr::GetInstance()->CheckNeedOpenAndMove(m_clickHitObj)) {
        m_movehitObjName = m_clickHitObj;
      }
      OprClickOpenSys();
      break;
    case EventMainType::HitLocalPlayerEvent:
      m_movehitObjName = para.As<Text>();
      OprClickOpenSys();
      break;
    case EventMainType::UserOprMoveEvent:  // he changed his mind; in a lesson he can't
      if (m_isLobbyGuideFinish) m_specifiedTargetName = m_clickHitObj = "";
      break;
    case EventMainType::LobbyDialogGoEvent:
      HaveTaskEvent(para.As<int>());
      break;
    case EventMainType::LobbyRefreshRedTip:
      CheckRedTip();
      break;
    case EventMainType::LobbyRefreshNewMark:
      CheckNewTip();
      break;
    case EventMainType::LobbyRefreshPlayerInfo:
      SetPlayerBasicInfo();
      break;
    case EventMainType::LobbyRefreshOpenInfo:
      LobbySceneMgr::GetInstance()->CheckTwoShopOpen();
      ShowLobbyBtn(Type::Groupon, GrouponSysMrg::getInstance()->isShow);
      ShowLobbyBtn(Type::LuckyCat, LuckyCatSys::isShow);
      ShowLobbyBtn(Type::Indiana, IndianaSys::isShow);
      break;
    case EventMainType::RefreshSortitionEnter:
      ShowLobbyBtn(Type::Sortition, SortitionSys::GetIns()->IsOpenSortition());
      break;
    case EventMainType::Joypad:
      ShowJoypad(para.As<bool>());
      CheckMailShow();
      break;
    case EventMainType::XSDKEvent:
      HandleSdk(para);
      break;
    case EventMainType::GuideEvent:
      HandleGuide(para);
      break;
    case EventMainType::MultiplayerEvent:
      HandleClickedPlayer(para);
      break;
    case EventMainType::CommonAlertWinEvent:
      HandlePray(para);
      break;
    case EventMainType::LobbyNPCGuide:
      HandleNpcGuide(para.As<Text>());
      break;
    default:
      return false;
  }
  return true;
}

void LobbySys::HandleSdk(const Value& para) {
  auto answer = para.As<Ref<XSDKPara>>();
  if (answer->EventType == XSDKEvent::Error) {
    auto error = answer->Para.As<Ref<Xsdk::ECorvelMsgError>>();
    if (error) Toast(error->Msg());
  } else if (answer->EventType == XSDKEvent::BindUser) {
    Toast(1667);
    m_lobbySysUi->SetBindUserState();
  }
}

void LobbySys::HandleGuide(const Value& para) {
  auto lesson = para.Is<Ref<GuideEventData>>() ? para.As<Ref<GuideEventData>>() : nullptr;
  if (!lesson || lesson->SysType != ESubSys::LOBBY) return;
  bool isOver = lesson->Type == EGuideState::FinishGuide;
  m_lobbySysUi->SetForceHideTips(!isOver);
  if (!isOver) m_lobbySysUi->ShowBulletin(false);
  if (lesson->Type == EGuideState::UIGuide) {  // it may point at any button
    if (!std::exchange(m_menuOpen, true)) m_lobbySysUi->ShowMenuBtn(true, true);
    if (!std::exchange(m_openTask, true)) m_lobbySysUi->SetTaskState(true, true);
  } else if (isOver || lesson->Type == EGuideState::StartGuide) {
    m_isLobbyGuideFinish = isOver;
    ShowJoypad(isOver);
  }
}

void LobbySys::HandleClickedPlayer(const Value& para) {
  auto data = para.Is<Ref<MultiplayerEventData>>() ? para.As<Ref<MultiplayerEventData>>() : nullptr;
  if (!data || !data->playerInfo || data->opreateType != VNEnum::OpreatePlayerEnum::ClickScenePlayer) return;
  m_curClickPlayer = data->playerInfo;
  m_showClickPlayerStartTime = m_stateTime;
  int head = m_curClickPlayer->headIconId;
  m_lobbySysUi->ShowClickPlayer(PubMethod::GetPlayerIconMaterialById(head, false), head);
}

// The player agreed to begin the family's prayer.
void LobbySys::HandlePray(const Value& para) {
  auto answer = para.Is<Values>() ? para.As<Values>() : nullptr;
  if (!answer || answer.Count() < 2 || !answer[0].As<bool>() || !(answer[1].As<Text>() == "familyInitPray"))
    return;
  auto family = game_client_->family_data_;
  auto active = game_client_->family_active_;
  auto cost = FamilySysChamber::Getinstance()->m_paryCell;
  if (!family || !active || !cost || !getFamilyPrayCell(family->lev_)) return;
  if (active->stone_ >= cost->open_stone_cost_) return VornCore::HandleGMCmd("familyInitPray");
  auto toWarehouse = [](DialogEventType button, Value) {
    if (button == DialogEventType::RightBtn) FamilyWareHouseSys::GetInstance()->Enter();
  };
  PublicDialogSys::GetInstance()->ShowTextDialog(Lang(1670), {this, toWarehouse});
}

void LobbySys::HandleNpcGuide(Text name) {
  if (name.Contains("Button_")) {
    ChangeSystem(name);
  } else if (name.Contains("Npc_")) {
    m_specifiedTargetName = name;
    GuideToSpecified();
    AddChallengCountManager::getInstance()->Close();
    ShareGiftMgr::getInstance()->Close();
  }
}

// --- What features ask to be refreshed.

struct LobbySys::SystemMessage {
  static const auto& All() {
    static const std::map<std::string_view, void (*)(LobbySys&)> all = {
        {"CarnivalStateChange",
         [](LobbySys& lobby) {
           lobby.SetBtnShow();
           lobby.ShowLobbyBtn(Type::OpenActivity, CarnivalSysManager::getInstance()->systemOpen());
         }},
        {"FestiCarnivalStateChange",
         [](LobbySys& lobby) {
           lobby.SetBtnShow();
           lobby.ShowLobbyBtn(Type::OpenFestiActivity, FestiCarnivalSysManager::getInstance()->systemOpen());
         }},
        {"BackFlowStateChange",
         [](LobbySys& lobby) {
           lobby.SetBtnShow();
           lobby.ShowLobbyBtn(Type::BtnRegressPack, RegressPackSysManager::getInstance()->systemOpen());
           lobby.ShowLobbyBtn(Type::WelcomeBack, BackFlowBulletinDialogMgr::GetInstance()->ShowBtn());
         }},
        {"HideLazyUpIcon", [](LobbySys& lobby) { lobby.ShowLobbyBtn(Type::Upgrade, false); }},
        {"ShowLazyUpIcon", [](LobbySys& lobby) { lobby.ShowLobbyBtn(Type::Upgrade, true); }},
        {"RefreshFightRankBtnInLobby",
         [](LobbySys& lobby) {
           lobby.ShowLobbyBtn(Type::FightRank, !FightRankDialogMgr::GetInstance()->isOver);
         }},
        {"LobbySysUIRePosTop2Parent", [](LobbySys& lobby) { lobby.m_lobbySysUi->RePosTop2Parent(); }},
        {"RefreshRedTipsForFightRank",
         [](LobbySys& lobby) {
           lobby.m_lobbySysUi->SetRedTipActived(Type::FightRank,
                                                FightRankDialogMgr::GetInstance()->CheckShowRedTips());
         }},
        {"RefreshLobbyBeautyActive",
         [](LobbySys& lobby) {
           lobby.ShowLobbyBtn(Type::Beauty, LobbyBeautyMgr::GetInstance()->m_isActive);
         }},
        {"LobbyOnPveEnterBtn", [](LobbySys& lobby) { lobby.OnPveEnterBtn(nullptr); }},
        {"RefreshRedTipForBackFlow", [](LobbySys& lobby) { lobby.CheckRedTip(); }},
        {"LobbyBubbleRefresh", [](LobbySys& lobby) { lobby.CheckBubbles(); }},
        {"LobbyRouletteBtnRefesh",
         [](LobbySys& lobby) {
           lobby.ShowLobbyBtn(Type::RouletteSys,
                              CommonActivityMgr::GetInstance()->CheckActivityOpen(ActivityType_Roulette));
         }},
        {"LobbyRouletteRedTipRefresh", [](LobbySys& lobby) { lobby.CheckRedTip(); }},
        {"ChargeSignRedTipRefresh", [](LobbySys& lobby) {
           lobby.m_lobbySysUi->SetRedTipActived(Type::ChargeSign,
                                                ChargeSignSys::GetInstance()->CheckRedPoint());
         }}};
    return all;
  }
};

void LobbySys::HandleSystemMessage(const Value& para) {
  if (!para.Is<Text>()) return;
  auto message = SystemMessage::All().find(para.As<Text>().View());
  if (message != SystemMessage::All().end()) message->second(*this);
}

// --- What the server says. Others that it says are no affair of the lobby.

struct LobbySys::ServerCommand {
  using Data = const FromServerData&;
  using Call = void (*)(LobbySys& lobby, Data data);

  // Button and field of a feature, which says whether it runs.
  template <class Field>
  static void Switch(LobbySys& lobby, Type button, Field& field, bool on) {
    lobby.ShowLobbyBtn(button, on);
    field = on;
  }
  static void RedTips(LobbySys& lobby, Data) { lobby.CheckRedTip(); }
  static void Tasks(LobbySys& lobby, Data) {
    lobby.ShowTask();
    lobby.CheckRedTip();
  }
  static void FirstCharge(LobbySys& lobby, Data) {
    lobby.CheckFirstChargeShow();
    lobby.CheckRedTip();
  }

  static const auto& All() {
    static const std::map<std::string_view, Call> all = {
        {"handleDailyUpdateProp", &RedTips},
        {"HandleAddChatMessage", &RedTips},
        {"handleWelfareLotteryTicketRecvResponse", &RedTips},
        {"handleWelfareLotteryTicketBuyResponse", &RedTips},
        {"HandleAddQuestCmd", &Tasks},
        {"HandleRemoveQuestCmd", &Tasks},
        {"HandleQuestStateCmd", &Tasks},
        {"HandleQuestCountCmd", &Tasks},
        {"HandleBranchCmd", &Tasks},
        {"handlePlayerFirstChargeData", &FirstCharge},
        {"handlePlayerFirstChargeAward", &FirstCharge},
        {"HandleNetworkDrop", [](LobbySys& lobby, Data) { lobby.SendTeamInfoMsg = true; }},
        {"HandleFinishQuestCmd",
         [](LobbySys& lobby, Data data) {
           lobby.FinishQuest(data.Get<Ref<PlayerQuest>>(0));
           lobby.CheckRedTip();
         }},
        {"HandlePlayerLevelUpCmd",
         [](LobbySys& lobby, Data) {
           lobby.SetPlayerBasicInfo();
           if (lobby.m_lobbySysUi) lobby.SetBtnShow();
         }},
        {"HandleNewMailCmd", [](LobbySys& lobby, Data) { lobby.CheckMailShow(); }},
        {"HandleVipChangeCmd",
         [](LobbySys& lobby, Data) {
           LobbySceneMgr::GetInstance()->SetMoneyAndMysicShopShow();
           lobby.SetPlayerBasicInfo();
         }},
        {"handleReportPvpMatch", [](LobbySys&, Data) { PVPNew::PVPSys::InitPvpOpenInfo(); }},
        {"handleFamilyObtainSalaryRsp",
         [](LobbySys& lobby, Data data) { lobby.OnSalary(data.Get<int>(0), data.Get<int>(1)); }},
        {"handleGrouponSimpleInfo",
         [](LobbySys& lobby, Data data) {
           Switch(lobby, Type::Groupon, GrouponSysMrg::getInstance()->isShow, data.Get<int>(0) == 1);
         }},
        {"handleFortueCateSimpleInfo",
         [](LobbySys& lobby, Data data) {
           Switch(lobby, Type::LuckyCat, LuckyCatSys::isShow, data.Get<bool>(2));
         }},
        {"handleSnatchSimpleInfoRespone",
         [](LobbySys& lobby, Data data) {
           Switch(lobby, Type::Indiana, IndianaSys::isShow, data.Get<bool>(5));
         }},
        {"handleSnatchAwardInfoRespone",
         [](LobbySys& lobby, Data data) {
           auto info = data.Get<Ref<SnatchAwardInfo>>(0);
           if (info->endTime > info->currentTime) lobby.ChangeSysOpr(ELimitSystemType_Snatch);
         }},
        {"handleFortueCateDetailInfo",
         [](LobbySys& lobby, Data data) {
           auto info = data.Get<Ref<FontuneCatInfo>>(0);
           if (info->endTime > info->currentTime) lobby.ChangeSysOpr(ELimitSystemType_FortuneCat);
         }},
        {"handleRedPacketRebate",
         [](LobbySys& lobby, Data data) {
           int stage = data.Get<int>(0);
           lobby.ShowLobbyBtn(Type::RedPacketRebate, stage == 1 || stage == 2);
           lobby.CheckRedTip();
         }},
        {"handleDropRankActivityInfo",
         [](LobbySys& lobby, Data data) {
           Switch(lobby, Type::DropItemRanking, CollectionItemActivitySys::GetInstance()->isShow,
                  data.Get<int>(0) == 1);
         }},
        {"handleFamilyActiveOrder",
         [](LobbySys&, Data data) {
           FamilySysChamber::Getinstance()->m_orderList = data.Get<List<Ref<FamilyActiveOrder>>>(0);
         }},
        {"handleChangeHeadIcon",
         [](LobbySys& lobby, Data data) {
           if (data.Get<int>(1) != 1) return;
           Toast(1669);
           lobby.m_lobbySysUi->RefreshHeadIcon(data.Get<int>(0));
         }},
        {"handleDungeonQueryRsp",
         [](LobbySys&, Data data) {
           if (data.Get<int>(0) != 0) return;
           if (game_client_->team_info_) return TeamMatchPveSys::ChangeToMatchPveSys();
           EngineLog(LogLevel::Error, "Debug : teamInfoが空です");
         }},
        {"HandleEnterShopCmd",
         [](LobbySys&, Data) { PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Shop, familyShop)); }},
        {"handleUpdatePvpReceiveList", [](LobbySys& lobby, Data) { lobby.CheckShowPkBtn(); }},
        {"handleFamilyActiveData", [](LobbySys& lobby, Data) { lobby.OnSlots(); }},
        {"handleRequestMsgBoardRedResp",
         [](LobbySys& lobby, Data data) {
           if (!data.Get<bool>(0)) return;
           FamilySysChamber::Getinstance()->m_familyRed = true;
           lobby.ShowFamilyBtnRedPoint(true);
         }},
        {"handleTimeLimitGodCardInfo",
         [](LobbySys& lobby, Data data) {
           auto info = data.Get<Ref<STimeLimitGodCardInfo>>(0);
           Switch(lobby, Type::TimeGod, TimeGodSys::GetInstance()->m_isOpen, info->open_ != 0);
         }},
        {"HandleLoadOnlineRewardStatusCmd", [](LobbySys& lobby, Data data) { lobby.OnOnlineReward(data); }},
        {"handleSelectGiveActivity", [](LobbySys& lobby, Data data) { lobby.OnSelectGive(data); }},
        {"HandleKWEMForbidden", [](LobbySys& lobby, Data) { lobby.CheckZeroBtn(); }},
        {"handleAllWarSoulState",
         [](LobbySys& lobby, Data) {
           lobby.m_lobbySysUi->SetRedTipActived(Type::PlayerSysTip,
                                                PubMethod::CheckRetTips(ELimitSystemType_PlayerSystem));
         }},
        {"handleResetRealNameFlag",
         [](LobbySys&, Data) { RealNameAuthenticationDialog::getInstance()->SetBtnLabel(); }},
        {"handleCdKeyStatus", [](LobbySys&, Data data) { showCdKey = data.Get<int>(0); }},
        {"handleGatherFishStatusCmd",
         [](LobbySys& lobby, Data) {
           LobbySceneMgr::GetInstance()->SetTimeLimitNPCShowByType(NpcData::ENpcType::TimeLimitFishing);
           lobby.ShowLobbyBtn(Type::TimeLimitedFishing, TimeLimitedFishingSys::GetTimeLimitFishingState() ==
                                                            ETimeLimitFishingState::eRunning);
         }},
        {"handleTimeLimitedLoginStatusCmd",
         [](LobbySys& lobby, Data data) { lobby.ShowLobbyBtn(Type::TimeLimitLogin, data.Get<int>(0) == 1); }},
        {"handleDropItemsActivityInfo",
         [](LobbySys& lobby, Data data) {
           lobby.ShowLobbyBtn(Type::DropItemsExchange, data.Get<std::int64_t>(0) > 0);
         }},
        {"handleGlobalWelfareLotteryInfo",
         [](LobbySys& lobby, Data) {
           lobby.ShowLobbyBtn(Type::ScratchSys, ScratchSys::GetInstance()->CheckSysStateOpen());
           lobby.CheckRedTip();
         }},
        {"FamilyBigWarStageSync",
         [](LobbySys& lobby, Data) { lobby.m_showFamBigWarStartTime = warButtonSeconds; }},
        {"PSC_FamCrossWar_Stage_Sync",
         [](LobbySys& lobby, Data) { lobby.m_showCrossWarStartTime = warButtonSeconds; }},
        {"handleChargeSignStatusCmd", [](LobbySys& lobby, Data data) {
           auto sign = ChargeSignSys::GetInstance();
           Switch(lobby, Type::ChargeSign, sign->m_open, data.Get<int>(0) == 1);
           lobby.m_lobbySysUi->SetRedTipActived(Type::ChargeSign,
                                                sign->CheckRedPoint(data.Get<Map<int, int>>(3)));
         }}};
    return all;
  }
};

void LobbySys::HandleServerCommand(const FromServerData& data) {
  auto command = ServerCommand::All().find(data.m_cmd.View());
  if (command != ServerCommand::All().end()) command->second(*this, data);
}

void LobbySys::OnSalary(int result, int amount) {
  constexpr int paid = 0, paidAlready = 104;
  if (result == paidAlready) Toast(1668);
  if (result != paid) return;
  auto reward = New<PlayerReward>();
  reward->reward_type_ = ERewardType_Coin;
  reward->reward_count_ = static_cast<float>(amount);
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(List<Ref<PlayerReward>>{reward}, false, nullptr, "Plan1");
  PubMethod::PlaySound(AudioType::CostDefault);
  FamilySysChamber::Getinstance()->CheckShowRedPoint();
}

// Plays are left at the family's slot machine.
void LobbySys::OnSlots() {
  auto active = game_client_->family_active_;
  if (!active || !PubMethod::CheckSysOpen(ELimitSystemType_Slot, true)) return;
  int allowed = 0, resets = 0, played = 0, usedResets = 0;
  getSlotMaxNum(active->GetBuildLev(enum_family_build_slot), allowed, resets);
  getSlotNum(played, usedResets);
  if (played >= allowed) return;
  FamilySysChamber::Getinstance()->m_familyRed = true;
  ShowFamilyBtnRedPoint(true);
}

void LobbySys::OnOnlineReward(const FromServerData& data) {
  constexpr int received = 2;
  auto status = data.Get<Ref<OnlineRewardData>>(0);
  auto manager = OnLineTimeSysManager::getInstance();
  bool isLeft = false;
  for (auto item : status->online_items_.Values()) isLeft |= item->rec_status_ != received;
  manager->m_sysStatus = status->online_sys_status_ == 1 && isLeft;
  ShowLobbyBtn(Type::OnLineReward, manager->m_sysStatus);
  if (!manager->m_sysStatus) manager->closeMsg();
}

void LobbySys::OnSelectGive(const FromServerData& data) {
  constexpr int notChosen = -1;
  auto gifts = SelectRewardGaveYouSys::GetInstance();
  gifts->m_sysStatue = data.Get<int>(0) == 1;
  ShowLobbyBtn(Type::SelectRewardGive, gifts->m_sysStatue);
  if (!gifts->m_sysStatue) return;
  gifts->m_sysRedStatue = data.Get<int>(6) == notChosen || data.Get<int>(7) == notChosen;
  m_lobbySysUi->SetRedTipActived(Type::SelectRewardGive, gifts->m_sysRedStatue);
}
