#include "game/core/OwedRegistrations.h"

#include <iterator>

namespace {

constexpr const char* owed[] = {
    // A RedTip for each system whose button shows that something waits.
    "Friend: NewFriendSystem::CheckShowRedTips",
    "Mine: MineSys::CheckShowRedTips",
    "HuLao, KaoShangSanJun, DianFeng: PVPNew::PVPSys::PVPHasOpen",
    "Challege: ArenaRankSys::CheckShowRedTips",
    "Expedition: ExpeditionSys::CheckShowRedTips",
    "QuestSystem: DailyTaskSys::CheckShowRedTips",
    "Schedule: ScheduleDialog::CheckShowRedTips",
    "Slot: SlotsSys::ChekShowRedTips",
    "LectureField, while it is open: SwearingPkSys::IsRed",
    "TravelChina, while it is open: TravelInChinaSys::IsRed",
    "Farm: FarmSys::CheckRedTips",
    "Conquer, CardReborn: ConquerSys::CheckShowRedTips",
    "TimeLimitedFishing: TimeLimitedFishingSys::CheckOpen",

    // AtReLogin: forgotten when the player logs in again.
    "GrouponSysMrg::Destory",
    "GrouponSysMrg::ReLoginInit",
    "LuckyCatSys::ReLoginInit",
    "IndianaSys::ReLoginInit",
    "ResourceExchangeSysManager::ReLogInit",
    "FightRankDialogMgr::DestroyRes",
    "CarnivalSysManager::DestroyRes",
    "FestiCarnivalSysManager::DestroyRes",
    "ChaosFightSys::ChangeServer",
    "CommonActivityMgr::ReloginInit",
    "RouletteSys::ReloginInit",

    // AtServerChange: forgotten when another server or account is chosen.
    "SelectRewardGaveYouSys::ChangeServer",
    "RedPacketRebateSysManager::ChangeServer",
    "TimeGodSys::ChangeServer",
    "FestiCarnivalSysManager::ChangeServer",
    "CarnivalSysManager::ChangeServer",
    "ChaosFightSys::ChangeServer",
    "FamilyBigWarSys::ChangeServer",
};

}  // namespace

Nothing OwedRegistrations() {
  static const std::string what = std::to_string(std::size(owed)) + " red tips and resets of features";
  return NotBuilt(what);
}
