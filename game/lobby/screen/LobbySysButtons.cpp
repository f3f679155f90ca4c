// What the lobby's buttons do. Most open a feature; its refusal shows as a toast.
#include "abi/EnumNames.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "engine/device/Application.h"
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/activities/gifts/LumoVipGiftSys.h"
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/ChargeSignSys.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/config/SmallTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListSys.h"
#include "game/family/prayer/FamilyFeteSysPredefine.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/guide/SpecialEnterSysDialog.h"
#include "game/items/runes/FuWenSys.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/lobby/screen/ZeroRewardDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/native/model/Player.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/social/players/InvitePKDialog.h"
#include "game/social/players/RoleClickManager.h"
#include "game/tools/SettingSysPara.h"
#include "game/ui/NormalPlayerHeadUI.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

constexpr const char* communityGuide =
    "https://community.example.com/guide";  // when the table names no other
constexpr int vipPage = 1, staminaPage = 1;

void Ask(Text command) {
  VornCore::HandleGMCmd(command);
}

}  // namespace

void LobbySys::ChangeSysOpr(ELimitSystemType limitType) {
  GoTo(limitType);
}
void LobbySys::ChangeSysWithPara(Ref<ChangeSysPara> para) {
  GoTo(para);
}

void LobbySys::WalkToNpcOf(ELimitSystemType limitType) {
  auto row = NewSysOpenDialog::GetSysInfo(limitType);
  if (row) OnToLobbySpecifiedNpc(row->npc_name_, LevelIdx::LOBBY);
}

VNEnum::PlayerSceneEnum LobbySys::GetPlayerSceneShowType() const {
  return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY ? VNEnum::PlayerSceneEnum::FamilyPlayer
                                                     : VNEnum::PlayerSceneEnum::LobbyPlayer;
}

// --- The way out, for m_limitType. Runes that are there by then count as seen.

void LobbySys::PlayerCameraFadeExit() {
  if (!FuWenSys::m_setNewRunes) {
    FuWenSys::SetCurHaveRunes();
    FuWenSys::SetCurEquipRunes();
    FuWenSys::m_setNewRunes = true;
  }
  auto para = PubMethod::GetChangeSysPara(m_limitType);
  if (!para || !m_playeCameraFadeSysList.Contains(para->m_targetSys)) return ExitCameraFadeEnd();
  m_lobbySysUi->ShowFadeCollider(true);
  m_playCameraFade = true;
  m_lobbySysUi->PlayCameraFade(0, 1, 1, {this, &LobbySys::ExitCameraFadeEnd});
}

void LobbySys::ExitCameraFadeEnd() {
  if (m_lobbySysUi) m_lobbySysUi->ShowFadeCollider(false);
  ChangeSysOpr(m_limitType);
}

// --- Parts of the screen.

void LobbySys::OnOpenMenuClick() {
  m_menuOpen = !m_menuOpen;
  m_lobbySysUi->ShowMenuBtn(m_menuOpen, false);
  CheckRedTip();
  CheckNewTip();
}

void LobbySys::ChangeTaskPanelState() {
  m_openTask = !m_openTask;
  m_lobbySysUi->SetTaskState(m_openTask, false);
}

void LobbySys::LeftBtnsShowOrHide(Clicked) {
  IsbtnsShow = !IsbtnsShow;
  m_lobbySysUi->BtnsShowOrHide(IsbtnsShow, false);
}

void LobbySys::OnSocialClick(Clicked) {
  m_lobbySysUi->ShowPopupBtnBox(true);
  GuideSys::ExcuteNextGuide();
}

void LobbySys::OnCommunityClick(Clicked) {
  m_lobbySysUi->ShowCommunityPopupBtnBox(true);
}
void LobbySys::OnBtnTLCenterClick(Clicked) {
  m_lobbySysUi->CreatTLcenterPrivilrgrPanel();
}

// --- Systems behind the gate.

void LobbySys::OnActivityClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_Schedule);
}
void LobbySys::OnChargeClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_Charge);
}
void LobbySys::OnBtnLotteryClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_Lottery);
}
void LobbySys::OnLotteryBoxClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_LotteryBox);
}
void LobbySys::OnFriendBtnClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_Friend);
}
void LobbySys::OnMailClick(Clicked) {
  ChangeSysOpr(ELimitSystemType_Mail);
}
void LobbySys::OnHeadClick() {
  ChangeSysWithPara(New<SettingSysPara>(false));
}
void LobbySys::OnShowSetting() {
  ChangeSysWithPara(New<SettingSysPara>(false));
}
void LobbySys::OnBtnBattleClick(Clicked) {
  ChangeSysWithPara(New<SceneSysPara>(true));
}
void LobbySys::OnHeroField(Clicked) {
  ChangeSysWithPara(New<ChangeSysPara>(ESubSys::HeroFieldSys));
}

void LobbySys::OnVipPrivilegeClick(Clicked) {
  ChangeSysWithPara(New<ChangeSysPara>(true, ESubSys::ChargeSys, vipPage));
}

void LobbySys::OnGetPlayerPoint(Clicked) {
  Toast(PubMethod::ChangeSysCheckOpen(ELimitSystemType_Schedule,
                                      New<ChangeSysPara>(true, ESubSys::Schedule, staminaPage)));
}

void LobbySys::OnFarmBtn(Clicked) {
  ChangeSysWithPara(New<ChangeSysPara>(ESubSys::Farm));
  GuideSys::ExcuteNextGuide();
}

// The shop that has come for a while goes first.
void LobbySys::OnBtnShop(Clicked) {
  int shop = NewSysOpenDialog::GetLobbyButtonShowType();
  NewSysOpenDialog::ResetLobbyBtnShopType();
  auto limitType = PubMethod::GetELimitSystemType(New<ChangeSysPara>(true, ESubSys::Shop, shop));
  if (limitType != ELimitSystemType_None) return ChangeSysOpr(limitType);
  EngineLog(LogLevel::Error, Str("ショップのLimitTypeは見つかりません shopType:", shop));
}

// --- Windows of features.

void LobbySys::OnRewardClick(Clicked) {
  Ask("getCompetitiveActivityInfo");
  WelfareSysManager::getInstance()->show();
}
void LobbySys::OnUpgradeClick(Clicked) {
  SecretarySysDialog::GetInstance()->Show();
}
void LobbySys::OnBeautyClick(Clicked) {
  LobbyBeautyMgr::GetInstance()->ShowLobbyBeautyDialog();
  ShowLobbyBtn(LobbyBtnType::Beauty, false);
}
void LobbySys::OnClickCarnival(Clicked) {
  CarnivalSysManager::getInstance()->Enter();
  GuideSys::ExcuteNextGuide();
}
void LobbySys::OnClickFestiCarnival(Clicked) {
  FestiCarnivalSysManager::getInstance()->Enter();
  GuideSys::ExcuteNextGuide();
}
void LobbySys::OnClickRegressPack(Clicked) {
  RegressPackSysManager::getInstance()->Enter();
  GuideSys::ExcuteNextGuide();
}
void LobbySys::OnClickSortition(Clicked) {
  SortitionSys::GetIns()->InitPartyLeftTime(true);
}
void LobbySys::OnFirstCharge() {
  FirstChargeSysManager::getInstance()->show();
}
void LobbySys::OnOnlineTime() {
  OnLineTimeSysManager::getInstance()->show();
}
void LobbySys::OnFightRank(Clicked) {
  FightRankDialogMgr::GetInstance()->Show();
}
void LobbySys::OnWelcomeBack(Clicked) {
  BackFlowBulletinDialogMgr::GetInstance()->Show();
}
void LobbySys::OnRedPacketRebate(Clicked) {
  RedPacketRebateSysManager::getInstance()->show();
}
void LobbySys::OnDropItemRanking(Clicked) {
  CollectionItemActivitySys::GetInstance()->Show();
}
void LobbySys::OnZeroBtn(Clicked) {
  ZeroRewardDialog::GetInstance()->Show(false);
}
void LobbySys::OnLumoVip(Clicked) {
  LumoVipGiftSys::GetInstance()->EnterSys();
}
void LobbySys::OnBtnAutonymClick(Clicked) {
  RealNameAuthenticationDialog::getInstance()->Show();
}
void LobbySys::OnSelectRewardGiveClick(Clicked) {
  SelectRewardGaveYouSys::GetInstance()->Enter();
}
void LobbySys::OnRouletteSysBtnClick(Clicked) {
  RouletteSys::GetInstance()->Enter();
}
void LobbySys::OnScratch(Clicked) {
  ScratchSys::GetInstance()->Enter();
}
void LobbySys::OnDropItemsExchange(Clicked) {
  ChaosFightSys::getInstance()->Show(true);
}

void LobbySys::OnTimeGod() {
  Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_TimeLimitedGodCard, false);
  closed.IsEmpty() ? TimeGodSys::GetInstance()->Enter() : Toast(closed);
}

void LobbySys::OnTimeLimitLogin(Clicked) {
  auto login = TimeLimitLoginSys::getInstance();
  if (!login->activityState) return;
  login->Show();
  login->ShowPanel();
}

void LobbySys::OnChargeSign(Clicked) {
  if (ChargeSignSys::GetInstance()->m_open) ChargeSignSys::GetInstance()->Enter();
}

// Their windows open with the server's answer.
void LobbySys::OnLuckyCat(Clicked) {
  Ask("requestFortuneCat 1 0");
}
void LobbySys::OnIndiana(Clicked) {
  Ask("requestSnatchInfo 1");
}
void LobbySys::OnGroupon(Clicked) {
  Ask("getGroupPurchaseInfo");
}

// --- The family.

void LobbySys::OnBtnFamilyClick(Clicked) {
  Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Family, false);
  if (!closed.IsEmpty()) return Toast(closed);
  if (IsInFamily()) {
    FamilySysChamber::Getinstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
  } else {
    FamilyListSys::GetInstance()->SetActive(true, 1);
  }
  GuideSys::ExcuteNextGuide();
}

void LobbySys::OnFamilyActivity(Clicked) {
  if (!IsInFamily()) {
    Toast(1671);
    CheckTimeBoundBtn();
  } else if (LobbySceneMgr::m_curIdx == LevelIdx::LOBBY) {
    Ask("familyEnterPray");
    FamilyFeteSysPredefine::isGetData = false;
  }
}

void LobbySys::OnExitFamily(Clicked) {
  bool inHall = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  FamilySysChamber::Getinstance()->ExitToLobby(inHall ? LevelIdx::LOBBY : LevelIdx::FAMILY);
}

void LobbySys::OnBackToLobby(Clicked) {
  ChangeLevel({this, &LobbySys::OnChangeLevelFinish});
}

void LobbySys::OnFmailyGuideToNpc() {
  m_specifiedTargetName = m_clickHitObj = std::exchange(FamilySysChamber::m_npcName, "");
  GuideToSpecified();
}

void LobbySys::OnFamilyActiveElement(Clicked) {}  // the chat app has no way to take messages

// --- Walks to whoever hosts a system.

void LobbySys::OnPveEnterBtn(Clicked) {
  SpecialEnterSysDialog::GetInstance()->Show("pve", {this, &LobbySys::OnToLobbySpecifiedNpc});
}
void LobbySys::OnPvpEnterBtn(Clicked) {
  SpecialEnterSysDialog::GetInstance()->Show("pvp", {this, &LobbySys::OnToLobbySpecifiedNpc});
}
void LobbySys::OnRealTimePvp(Clicked) {
  if (auto duels = PVPNew::PVPSys::m_pvpOpenInfo) WalkToNpcOf(duels->limitType);
}
void LobbySys::OnTeamPve(Clicked) {
  WalkToNpcOf(ELimitSystemType_Dungeon);
}
void LobbySys::OnTimeLimitedFishing(Clicked) {
  WalkToNpcOf(ELimitSystemType_TimeLimitedFishing);
}
void LobbySys::OnBtnFamBigWarBattleClick(Clicked) {
  WalkToNpcOf(ELimitSystemType_FamWar);
}
void LobbySys::OnBtnFamCrossWarClick(Clicked) {
  WalkToNpcOf(ELimitSystemType_FamCrossWar);
}

void LobbySys::OnTaskBoxClick(int Id) {
  if (Id != -1 && game_client_->quests_.Contains(Id)) HaveTaskEvent(Id);
}

// --- Other players.

void LobbySys::OnNearByClick(Clicked) {
  RoleClickManager::getInstance()->showRoleListUI(GetPlayerSceneShowType());
}

void LobbySys::OnClickPlayer(Clicked) {
  if (!m_curClickPlayer) return m_lobbySysUi->HideClickPlayer();
  auto without = List<VNEnum::PlayerFunctionEnum>::New();
  if (PubMethod::IsFriend(m_curClickPlayer->m_playerName)) without.Add(VNEnum::PlayerFunctionEnum::ADDFriend);
  RoleClickManager::getInstance()->showFunctionUI(m_curClickPlayer, GetPlayerSceneShowType(), {}, without,
                                                  false);
}

void LobbySys::OnBtnPK(Clicked) {
  auto challenger = game_client_->receive_pvp_list_.Find(m_curPkIndex);
  if (m_curPkIndex <= 0 || !challenger) return Toast(1672);
  auto head = New<NormalPlayerHeadData>();
  head->BattleValue = Str(challenger->com_fight_ability_);
  head->FamilyName = challenger->family_name_;
  head->HeadIcon = PubMethod::GetPlayerIconMaterialById(challenger->headIcon_id_, false);
  head->Level = Str(challenger->lev_);
  head->PlayerName = challenger->name_;
  head->VipLevel = challenger->vip_;
  int seconds =
      TruncateToInt((getDateTime(static_cast<double>(m_curPkIndex)) - server_time()).TotalSeconds());
  InvitePKDialog::GetInstance()->Show(head, seconds, {this, &LobbySys::OnPKDialogBtnClick});
}

void LobbySys::OnPKDialogBtnClick(bool isOk) {
  auto challenger = game_client_->receive_pvp_list_.Find(m_curPkIndex);
  if (challenger) Ask(Str("responseApplyPvp ", challenger->id_, " ", m_curPkIndex, " ", isOk ? 1 : 0));
}

// --- The community's pages.

void LobbySys::OnLobiBtnClick(Clicked) {
  Xsdk::ZGPlatform::OpenLobi();
}

void LobbySys::OnLobi2BtnClick(Clicked) {
  auto urls = VNLocalDataManager::GetLocalDataMap<UrlMap>();
  Text address = urls ? urls->GetUrlByKey("Lobi2") : "";
  if (address.IsEmpty()) address = communityGuide;
  VornCore::Log(address);
  Application::OpenUrl(address);
}
