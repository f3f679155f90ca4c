// A gift for whoever tells others of the game, once.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/gifts/ShareGift.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/gifts/ShareGift.inc"

using namespace GameClient;

namespace {

Table<SShareGiftRewards> sharedGifts("share-gift", {"guid_"}, {RecordsIn<PlayerReward>("rewards_")});

void TellAll(Game& game) {
  int id = IdOf(ActivityType_ShareGift);
  // The table's key is the id of the activity, and what follows relies on a row being there.
  Ref<SShareGiftRewards> gift = sharedGifts.Get(id);
  Run run = RunOf(game, ActivityType_ShareGift);
  auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  std::vector<std::tuple<int, int, float>> rewards;
  for (const auto& reward : RewardsAt(gift->rewards_))
    rewards.emplace_back(reward->reward_type_, reward->reward_id_, reward->reward_count_);
  SendMessage(game, MessageCode::ShareGift, IsHeld(game, ActivityType_ShareGift), whole(run.begin),
              whole(run.end), whole(run.end - game.Now()), id, rewards, gift->url, game.Of<Sharing>()->state);
}

// Stores the state before telling it. The commands below move it only forward, from Open to
// Reached to Taken.
void SetState(Game& game, Goal::State state) {
  game.Of<Sharing>()->state = state;
  SendMessage(game, MessageCode::ShareGiftState, static_cast<int>(state));
}

Verb getAll("requestSharedAllInfo", [](Game& game, Words&) { TellAll(game); });
Verb share("serReceiveSharedStatus", [](Game& game, Words&) {
  // Sharing again changes nothing: from Taken it would otherwise go back to Reached and bring the
  // gift twice.
  if (game.Of<Sharing>()->state == Goal::Open) SetState(game, Goal::Reached);
});
Verb take("requestSharedStatus", [](Game& game, Words&) {
  // Refuse doesn't return, so the gift is given from Reached alone.
  if (game.Of<Sharing>()->state != Goal::Reached) Refuse();
  Give(game, RewardsAt(sharedGifts.Get(IdOf(ActivityType_ShareGift))->rewards_));
  SetState(game, Goal::Taken);
});

// Its page closes after a newcomer's first weeks.
During newDay(Moment::NewDay, [](Game& game) {
  auto sharing = game.Of<Sharing>();
  // Only a gift that was earned and left, in a run that is over, comes by letter; whoever never
  // shared is owed nothing.
  if (sharing->state != Goal::Reached || RunOf(game, ActivityType_ShareGift).end > game.Now()) return;
  // Set before the letter goes out, so the next new day finds nothing more to send.
  sharing->state = Goal::Taken;
  SendForgotten(game, ActivityType_ShareGift,
                RewardsAt(sharedGifts.Get(IdOf(ActivityType_ShareGift))->rewards_));
});

}  // namespace

Address getShareAGiftData(int guid) {
  return sharedGifts.At(guid);
}
