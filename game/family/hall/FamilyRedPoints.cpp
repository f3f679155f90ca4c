/*
 * Tells what in the family hall waits for the player, worked out afresh from the client's records
 * and the systems behind each activity or gift. IsOpen and Waits call each other, so for any one
 * value only one of them may pass the question on; otherwise they would recurse without end. The
 * last functions combine these answers, and InHall gives no hint at all to a player without a
 * family.
 */
#include "game/family/hall/FamilyRedPoints.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/family/blessing/FamilyGodBlessSys.h"
#include "game/family/buildings/FamilyBulidMgrSys.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilyTables.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/prayer/FamilyFeteSysData.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/family/warehouse/FamilyDonateData.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/Player.h"
#include "game/pve/breakout/BarbarianbreakoutSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// Or chests that they opened.
bool HasBlessings() {
  // With a limit of 3, counts of 0 to 2 pass; at 3 only the reward status can still make this
  // true.
  return getDailyCount(ELimitSystemType_FamilyBless) < static_cast<int>(getGlobalVar("GV_Family_BlessNum")) ||
         FamilyGodBlessSys::GetInstance()->GetBaseData()->m_rewardStatus;
}

// Judged by the coin donation alone. It needs the player's active record, an item not marked
// m_noTime, and enough coins, where exactly the price is enough.
bool CanDonate() {
  auto next = New<FamilyDonateItemData>(FamilyDonateItemType::CoinCost);
  return game_client_->family_player_active_ && !next->m_noTime &&
         game_client_->player_->coin_ >= next->m_cost_count;
}

}  // namespace

// Blessing can be open with nothing left to do, so it has its own test, which Waits builds on. For
// the other activities, open and waiting are the same thing.
bool FamilyRedPoints::IsOpen(FamilyFuncType activity) {
  return activity == FamilyFuncType::GodBless ? GetFamilyActiveOpen(FamilyEvent::Blessing) : Waits(activity);
}

bool FamilyRedPoints::Waits(FamilyFuncType activity) {
  switch (activity) {
    case FamilyFuncType::FeteSys:
      // The record is tested first because building the data dereferences it.
      return game_client_->family_pray_ && New<FamilyFeteSysData>(*game_client_->family_pray_)->m_canFete;
    case FamilyFuncType::GodRobber:
      return GetFamilyActiveOpen(FamilyEvent::Robbers) && RobberCoutdate::GetInstance()->Left() > 0;
    case FamilyFuncType::GodBless:
      return IsOpen(activity) && HasBlessings();
    case FamilyFuncType::Slots:
      return PubMethod::CheckRetTips(ELimitSystemType_Slot);
    case FamilyFuncType::WenDou:
      return FamilyLevelUpDataMap::IsReached(activity) &&
             PubMethod::CheckRetTips(ELimitSystemType_LectureField);
    case FamilyFuncType::South:
      return BarbarianbreakoutSys::CheckRodPoint();
    case FamilyFuncType::FamilyWar:
      // An empty warning text means that nothing keeps the player out.
      return PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_FamilyWar, true, true).IsEmpty() &&
             FamilyWarSystem::getTimeConf() &&            // there is one while the towers are fought for
             !getDailyCount(ELimitSystemType_FamilyWar);  // once a day somebody who fought gets a reward
    default:
      return false;
  }
}

bool FamilyRedPoints::IsOpen(FamilyGiftType gift) {
  switch (gift) {
    case FamilyGiftType::Shop:
      return FamilyLevelUpDataMap::IsReached(FamilyFuncType::Shop);
    case FamilyGiftType::FamilyRedPacket:
      return FamilyRedpacketDataHelp::GetInstance()->GetSysOpenState();
    default:
      // Donating counts as open even when the player can't pay. Salary falls through to Waits, so
      // it is open only while there is some to take.
      return gift == FamilyGiftType::Donate || Waits(gift);
  }
}

bool FamilyRedPoints::Waits(FamilyGiftType gift) {
  auto duties = game_client_->family_player_active_;
  switch (gift) {
    case FamilyGiftType::Salary:
      return duties && duties->salary_ != 0;
    case FamilyGiftType::Shop:
      return IsOpen(gift) && ShopSys::CheckShopRedTips(EShopType_Family);
    case FamilyGiftType::Donate:
      return CanDonate();
    case FamilyGiftType::FamilyRedPacket:
      return FamilyRedpacketDataHelp::GetInstance()->GetSysRedPoint();
    default:
      return false;
  }
}

bool FamilyRedPoints::HaveApplicants() {
  auto own = FamilySysRankLimitDataMap::OfPlayer();
  // A player whose post has no row of limits has no right to answer applications; the test also
  // guards the dereference.
  return own && own->m_handleApply && IsInFamily() && FamilySysChamber::GetInstance()->HasApplicants();
}

// One building of the three is enough. Membership isn't tested here; InHall does that before it
// asks.
bool FamilyRedPoints::CanBuild() {
  using enum FamilyFuncType;
  return FamilyBulidMgrSys::CanBuild(Chamber) || FamilyBulidMgrSys::CanBuild(WorkShop) ||
         FamilyBulidMgrSys::CanBuild(Welfare);
}

bool FamilyRedPoints::CanTake() {
  return IsInFamily() && (Waits(FamilyGiftType::Salary) || Waits(FamilyGiftType::FamilyRedPacket));
}

bool FamilyRedPoints::InHall() {
  // Waits is overloaded, so its bare name can't be handed to any_of; the generic lambda picks the
  // overload by the type of the array's elements.
  auto waits = [](auto one) { return Waits(one); };
  return IsInFamily() &&
         (HaveApplicants() || FamilySysChamber::GetInstance()->IsBoardUnread() || CanBuild() ||
          std::ranges::any_of(gifts, waits) || std::ranges::any_of(activities, waits));
}
