// Which of the lobby's buttons show, and what waits behind them.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CityWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/lots/RouletteSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/ChargeSignSys.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/activities/schedule/ScheduleDialog.h"
#include "game/config/PreserveSetting.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/SpecialEnterSysDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/minigames/scratch/ScratchSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/Player.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/social/mail/EMailDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;
using Type = LobbyBtnType;

namespace {

// Taken off a war's credit each time its button is shown. A credit of 150 gives three showings, at
// 150, 90 and 30, and leaves -30, which keeps the button hidden from then on.
constexpr float secondsBetweenWarChecks = 60;

bool Waits(ELimitSystemType system) {
  return PubMethod::CheckRetTips(system);
}

// A new activity that the player hasn't opened yet.
bool IsNew(ActivityType type) {
  // The row may be missing, so it is tested before its corner mark is read. An activity without a
  // corner mark does not count as new, whether it was opened or not.
  auto row = WelfareSysManager::getInstance()->GetActivityIndexDataByActivityType(type);
  return row && !row->corner_mark_.IsEmpty() && !PreserveSetting::GetInstance()->GetActivityNewMark(type);
}

}  // namespace

// Works out the marks in one pass from what each system reports at this moment, so it can be
// repeated at will. While m_waitingCheckRedTips is set the marks keep their last state.
void LobbySys::CheckRedTip() {
  if (m_waitingCheckRedTips || !m_lobbySysUi) return;
  // Hands the condition back after setting the mark, so that one line can both mark a button and
  // count it for the menu.
  auto mark = [this](Type button, bool waits) {
    m_lobbySysUi->SetRedTipActived(button, waits);
    return waits;
  };
  bool inMenu = false;  // anything that a closed menu would hide
  // The |= evaluates its right side even when inMenu is true already. With || the marks after the
  // first waiting system would no longer be brought up to date.
  inMenu |= mark(Type::CardTip, Waits(ELimitSystemType_CardSystem));
  inMenu |= mark(Type::BagTip, Waits(ELimitSystemType_BagSystem));
  inMenu |= mark(Type::PlayerSysTip, Waits(ELimitSystemType_PlayerSystem));
  inMenu |= mark(Type::TaskTip, Waits(ELimitSystemType_QuestSystem));
  mark(Type::RewardTip, WelfareSysManager::getInstance()->haveRedPoint());
  mark(Type::RedPacketRebate, RedPacketRebateSysManager::getInstance()->haveRedPoint());
  mark(Type::ActivityTip, Waits(ELimitSystemType_Schedule));
  mark(Type::OpenActivity, CarnivalSysManager::getInstance()->canGetReward());
  mark(Type::OpenFestiActivity, FestiCarnivalSysManager::getInstance()->canGetReward());
  mark(Type::BtnRegressPack, RegressPackSysManager::getInstance()->canGetReward());
  auto player = game_client_->player_;
  // Before the player is loaded there is no free draw to count, and the lottery's mark then
  // depends on its system check alone.
  bool hasFreeDraw = player && (player->inspect_seniorcoin_ > 0 || player->inspect_coin_ > 0);
  mark(Type::Lottery, hasFreeDraw || Waits(ELimitSystemType_Lottery));
  bool friendWaits = mark(Type::FriendTip, Waits(ELimitSystemType_Friend));
  // Mail counts for the menu but not for the friend button: that mark was set a line earlier from
  // friends alone, and the one on the mail button comes from CheckMailShow.
  inMenu |= friendWaits || EMailDialogSys::CheckMailShow();
  inMenu |= mark(Type::Farm, Waits(ELimitSystemType_Farm));
  // ShowFamilyBtnRedPoint sets the same mark directly. The next pass here replaces it by
  // m_familyRed, so a lasting change has to reach that field too.
  mark(Type::Family, FamilySysChamber::Getinstance()->m_familyRed);
  m_lobbySysUi->SetToggleRedTips(inMenu && !m_menuOpen);
  mark(Type::BtnShop, Waits(ELimitSystemType_ShopCommon));
  mark(Type::FirstCharge, FirstChargeSysManager::getInstance()->CheckShowRedTips());
  mark(Type::BtnPvE, SpecialEnterSysDialog::GetInstance()->CheckShowRedTips("pve"));
  mark(Type::BtnPvP, SpecialEnterSysDialog::GetInstance()->CheckShowRedTips("pvp"));
  mark(Type::BtnVipPrivelege, Waits(ELimitSystemType_Charge));
  // No condition lights this mark in the pass, and one that was lit elsewhere goes out here.
  mark(Type::Upgrade, false);
  mark(Type::FightRank, FightRankDialogMgr::GetInstance()->CheckShowRedTips());
  mark(Type::Rune, Waits(ELimitSystemType_Rune));
  mark(Type::LotteryBox, Waits(ELimitSystemType_LotteryBox));
  mark(Type::Pet, Waits(ELimitSystemType_Pet));
  mark(Type::WelcomeBack, BackFlowBulletinDialogMgr::GetInstance()->ShowRedTips());
  mark(Type::TimeLimitLogin, Waits(ELimitSystemType_TimeLimitLogin));
  mark(Type::DropItemsExchange, ChaosFightSys::getInstance()->HaveReward());
  mark(Type::RouletteSys, RouletteSys::GetInstance()->CheckRedPoint());
  mark(Type::ScratchSys, ScratchSys::GetInstance()->CheckRedPoint());
  mark(Type::ChargeSign, ChargeSignSys::GetInstance()->CheckRedPoint());
}

// Held back by the same flag as the red marks. The reward button asks its manager for a summary,
// while the others each stand for one activity and go through IsNew.
void LobbySys::CheckNewTip() {
  if (m_waitingCheckRedTips || !m_lobbySysUi) return;
  m_lobbySysUi->SetNewTipActived(Type::RewardTip, WelfareSysManager::getInstance()->haveNew());
  m_lobbySysUi->SetNewTipActived(Type::RedPacketRebate, IsNew(ActivityType_RedPacketRebate));
  m_lobbySysUi->SetNewTipActived(Type::Groupon, IsNew(ActivityType_GroupPurchase));
  m_lobbySysUi->SetNewTipActived(Type::Indiana, IsNew(ActivityType_Snatch));
  m_lobbySysUi->SetNewTipActived(Type::LuckyCat, IsNew(ActivityType_FortuneCat));
  m_lobbySysUi->SetNewTipActived(Type::DropItemRanking, IsNew(ActivityType_DropRank));
}

// Unlike the two checks above, this one does not wait for m_waitingCheckRedTips. Without a screen
// the people in the town get no bubbles from here either.
void LobbySys::CheckBubbles() {
  if (!m_lobbySysUi) return;
  m_lobbySysUi->SetNewBubbleActived(Type::Farm,
                                    CommonActivityMgr::GetInstance()->CheckActivityOpen(ActivityType_Farm));
  LobbySceneMgr::GetInstance()->ShowNpcBubbles();
}

// Sets the mail button's own mark only. The menu's mark, which counts mail too, follows with the
// next CheckRedTip.
void LobbySys::CheckMailShow() {
  if (m_lobbySysUi) m_lobbySysUi->SetRedTipActived(Type::Mail, EMailDialogSys::CheckMailShow());
}

// Brings a single mark up to date without a whole pass, and also while the passes are held back.
void LobbySys::RefreshFriendRedPoint() {
  if (m_lobbySysUi) m_lobbySysUi->SetRedTipActived(Type::FriendTip, Waits(ELimitSystemType_Friend));
}

void LobbySys::ShowFamilyBtnRedPoint(bool active) {
  if (m_lobbySysUi) m_lobbySysUi->SetRedTipActived(Type::Family, active);
}

void LobbySys::ShowExitFamilyBtn() {
  if (m_lobbySysUi) m_lobbySysUi->ShowExitFamilyBtn();
}

// --- Buttons that come and go.

void LobbySys::CheckFirstChargeShow() {
  // The button shows between the two ends: states 1 and 2 show it, 0 and 3 hide it. A player who
  // isn't loaded counts as 0.
  constexpr int notCharged = 0, done = 3;
  auto player = game_client_->player_;
  int state = player ? player->first_charge_state_ : notCharged;
  ShowLobbyBtn(Type::FirstCharge, state != notCharged && state != done);
}

// Buttons of systems that are still to be presented stay hidden until then.
void LobbySys::SetBtnShow() {
  // The list must be filled before the filter below reads it. It is also the queue that
  // ShowNewOpen works through, one system at a time. The screen has to exist when this is called.
  m_openInfoList = NewSysOpenDialog::GetRemoveOpenInfo();
  auto rows = getAllLimitSystemData();
  m_lobbySysUi->HideAllCheckOpenBtn(rows);
  // All buttons in the table were hidden just before, so only those passed here come back. With
  // systems 1, 2 and 3 in the table and 2 still to be presented, 1 and 3 are shown.
  m_lobbySysUi->SetLobbyAlreadyOpenBtnActive(rows.FindAll([&](auto& row) {
    return m_openInfoList.FindIndex([&](auto& waiting) { return waiting->guid_ == row->guid_; }) < 0;
  }));
}

// The challenge with the most time left.
void LobbySys::CheckShowPkBtn() {
  // Hidden first and shown again only if some challenge still has time left, so an empty or wholly
  // expired list leaves no button and an index of -1.
  m_lobbySysUi->HidePKBtn();
  m_curPkIndex = -1;
  int longest = 0;
  for (auto end : game_client_->receive_pvp_list_.Keys()) {
    int left = TruncateToInt((getDateTime(static_cast<double>(end)) - server_time()).TotalSeconds());
    // As longest starts at 0, this also drops challenges that are over. With -5, 40 and 90 seconds
    // left the first is skipped, 40 is taken and 90 replaces it; of two equal ones the earlier key
    // stays.
    if (left <= longest) continue;
    longest = left;
    // The keys of the list are the end times themselves, so this is a key to look the challenge up
    // by, not a position.
    m_curPkIndex = end;
  }
  if (longest > 0) m_lobbySysUi->ShowPKBtn(longest);
}

void LobbySys::CheckZeroBtn() {
  ShowLobbyBtn(Type::ZeroBtn, getKWEMZeroProfitFlag() == 1);
}

void LobbySys::CheckTimeBoundBtn() {
  if (!m_lobbySysUi) return;
  // Without information on the duels the button stays as it was, neither shown nor hidden.
  if (auto duels = PVPNew::PVPSys::m_pvpOpenInfo) {
    ShowLobbyBtn(Type::RealTimePvp, PubMethod::CheckSysOpen(duels->limitType, true));
  }
  ShowLobbyBtn(Type::TeamPvE, PubMethod::CheckSysOpen(ELimitSystemType_Dungeon, true));
  // Asked only for members of a family; for others this pass leaves the button untouched.
  if (IsInFamily()) {
    ShowLobbyBtn(Type::FamilyGodBless,
                 GetFamilyActiveOpen(1) == 1 && LobbySceneMgr::m_curIdx == LevelIdx::LOBBY);
  }
  auto player = game_client_->player_;
  auto limit = [](const char* name) { return TruncateToInt(getGlobalVar(name)); };
  // Shown as long as both values are below their limits; reaching either one hides it. With limits
  // of 30 and 5, a player of level 12 and VIP level 5 no longer sees it.
  ShowLobbyBtn(Type::BtnVipPrivelege,
               !player || (player->player_level_ < limit("GV_VipPrivileteBtnLvLimit") &&
                           player->player_vip_level_ < limit("GV_VipPrivileteBtnVipLimit")));
  ShowLobbyBtn(Type::GetPlayerPoint, ScheduleDialog::HasPlayerPointCanGet());
  // A war of which no stage has been received counts as stage 0, which hides its button.
  auto stage = [](const Ref<PBroadcastFamWarStage>& war) { return war ? war->StateId : 0; };
  CheckWarBtn(Type::FamBigWarBattle, ELimitSystemType_FamWar, stage(game_client_->famBigWarState),
              m_showFamBigWarStartTime);
  CheckWarBtn(Type::FamCrossWar, ELimitSystemType_FamCrossWar, stage(game_client_->famCrossWarState),
              m_showCrossWarStartTime);
}

// In its first stage a war is an affair of the two best families.
void LobbySys::CheckWarBtn(LobbyBtnType button, ELimitSystemType system, int stage, float& credit) {
  // The rank is looked up in stage 1 only, where it decides. Stages 2 to 4 concern everybody, and
  // any other stage nobody.
  int rank = stage == 1 ? GetFamilyRank() : 0;
  bool concernsPlayer = (stage == 1 && (rank == 1 || rank == 2)) || (stage >= 2 && stage <= 4);
  bool show = concernsPlayer && credit > 0 && PubMethod::CheckSysOpen(system, true);
  ShowLobbyBtn(button, show);
  // The credit is the caller's own field, passed by reference, and it shrinks only when the button
  // is really shown. Time in which the war doesn't concern the player costs nothing.
  if (show) credit -= secondsBetweenWarChecks;
}
