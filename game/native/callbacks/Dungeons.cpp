// Team dungeons.
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/CompetitionEvents.h"

using namespace GameClient;

namespace GameClientAdapter {

// Ids of 64 bits arrive where 32 are enough: their low part is meant.
void handleDungeonMsgCmd(int cmd, int ret, std::int64_t p0, std::int64_t p1, std::int64_t p2, std::int64_t) {
  using namespace ServerEvents;
  // The cast keeps the lower 32 bits: 0x100000005 becomes 5, and a value that fits into 32 bits
  // stays the same.
  auto low = [](std::int64_t value) { return static_cast<std::int32_t>(value); };
  // What p0, p1 and p2 mean depends on cmd, and each case narrows only those that its receivers
  // take as 32 bits. A cmd without a case does nothing.
  switch (cmd) {
    case EGCDungeonMsg_MatchWaiting:
      return handleDungeonMatchWaiting(ret);
    case EGCDungeonMsg_DungeonInfo:
      // The id is stored before the receivers run, and whatever ret says, so they can already read
      // it from the client.
      game_client_->dungeon_id_ = low(p0);
      return handleDungeonInfo(ret);
    case EGCDungeonMsg_StartGame:
      return handleDungeonStartGame(ret);
    case EGCDungeonMsg_WarrirosSync:
      return handleDungeonWarriorsSync();
    case EGCDungeonMsg_RuneUseRsp:
      return handleDungeonRuneUseRsp(ret, p0);
    case EGCDungeonMsg_RuneUseShow:
      // A water rune sends two events, first the revival of p1 and then the showing of the rune;
      // the other runes send only the second.
      if (low(p2) == DRUNES_TYPE_WATER) handleDungeonWarriorRevive(p1);
      return handleDungeonRuneUseShow(p0, p1, low(p2));
    case EGCDungeonMsg_CancelMatchRsp:
      return handleDungeonCancelMatchRsp(ret, low(p0));
    case EGCDungeonMsg_LockMonsterRsp:
      return handleDungeonLockMonsterRsp(ret, low(p0), low(p1), low(p2));
    case EGCDungeonMsg_FightMonsterRsp:
      return handleDungeonFightMonsterRsp(ret, low(p0), low(p1));
    case EGCDungeonMsg_MonstersSync:
      return handleDungeonMonstersSync();
    case EGCDungeonMsg_FightBossRsp:
      return handleDungeonFightBossRsp(ret);
    case EGCDungeonMsg_FightMonsterResult:
      return handleDungeonFightMonsterResult(low(p0), p1, low(p2));
    case EGCDungeonMsg_FightBossResult:
      return handleDungeonFightBossResult(low(p0), p1, low(p2));
    case EGCDungeonMsg_QueryRsp:
      return handleDungeonQueryRsp(ret);
    case EGCDungeonMsg_LotteryCoinChange:
      // The player's record changes first, so that receivers see the same amount there as in the
      // event. The player must be loaded by then.
      game_client_->player_->dungeon_lottery_coin = p0;
      return handleDungeonLotteryCoinChange(p0);
    case EGCDungeonMsg_CancelMatchReason:
      return handleDungeonCancelMatchReason(ret, low(p0), p1);
  }
}

void handleDungeonShowLotteryRspCmd(int count, Records<PlayerReward> rewards) {
  ServerEvents::handleDungeonShowLotteryRsp(count, rewards.First(count));
}

void handleDungeonRewardCmd(Ref<Dungeon_Stats>, int count, Records<PlayerReward> rewards, int count_kill,
                            Records<PlayerReward> kill_rewards) {
  // The event below carries no data, so its receivers have to take both lists from the client:
  // these must be stored first. Each list has its own count, and each call replaces the lists of
  // the dungeon before.
  game_client_->dungeon_win_rewards_ = rewards.First(count);
  game_client_->dungeon_kill_rewards_ = kill_rewards.First(count_kill);
  ServerEvents::handleDungeonReward();
}

}  // namespace GameClientAdapter
