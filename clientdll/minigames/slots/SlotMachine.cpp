// The family's slot machine: a few plays a day, more in a family whose building is higher. Six reels either
// hit or don't; what didn't may spin again, a few times for nothing and then for diamonds, until the reward
// is taken.
#include "clientdll/minigames/slots/SlotMachine.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/slots/SlotMachine.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/slots/SlotMachine.inc"

using namespace GameClient;

namespace {

constexpr int reels = reelsOfSlots;

Table<SlotPrizeRow> prizes("slot-prizes", {"hits"}, {RecordsIn<PlayerReward>("rewards")});

// Each level of the building brings one or the other.
int PlaysAt(int level) {
  return level ? 2 + level / 2 : 0;
}
int FreeResetsAt(int level) {
  return (level + 1) / 2;
}
int LevelOf(Game& game) {
  return LevelOfBuilding(game, enum_family_build_slot);
}

int Spin(int hits) {
  constexpr int chance = 25;
  int more = 0;
  for (int reel = hits; reel < reels; ++reel) more += RandomInt(0, 100) < chance;
  return hits + more;
}

// Who has come anew doesn't see the open turn: it counts as one that can still be played.
struct OpenTurn : Shared {
  bool isKnown = false;
};
During arrive(Moment::Arrival, [](Game& game) { game.Of<OpenTurn>()->isKnown = false; });

void Tell(Game& game) {
  auto machine = game.Of<SlotMachine>();
  game.Of<OpenTurn>()->isKnown = true;
  auto result = New<SSlotResult>();
  result->num_ = machine->hits;
  result->left_play_num_ = std::max(PlaysAt(LevelOf(game)) - machine->plays, 0);
  result->left_reset_num = std::max(FreeResetsAt(LevelOf(game)) - machine->resets, 0);
  result->slot_reset_total = static_cast<std::uint8_t>(std::min(machine->resets, 255));
  Raise::handleSlotResult(game.Client(), result);
}

// Who asks for another turn before the reward is taken, after a restart for example, gets the open one.
Verb play("playSlot", [](Game& game, Words&) {
  auto machine = game.Of<SlotMachine>();
  if (!machine->isOpen) {
    if (machine->plays >= PlaysAt(LevelOf(game))) Refuse();
    ++machine->plays;
    machine->isOpen = true;
    int set = std::exchange(machine->nextHits, -1);
    machine->hits = set < 0 ? Spin(0) : set;
  }
  Tell(game);
});

Verb reset("resetSlot", [](Game& game, Words&) {
  auto machine = game.Of<SlotMachine>();
  int paidBefore = machine->resets - FreeResetsAt(LevelOf(game));
  if (!machine->isOpen || machine->hits == reels) Refuse();
  if (paidBefore >= 0) {
    int price = PriceOfSlotReset(paidBefore);
    if (IsBackAfterLong(game) && paidBefore < halfPricedResets) price /= 2;
    Charge(game, {{ECostType_Money, 0, 1.0 * price}});
  }
  ++machine->resets;
  int set = std::exchange(machine->nextHits, -1);
  machine->hits = set < 0 ? Spin(machine->hits) : std::max(set, machine->hits);
  Tell(game);
});

Verb take("rewardSlot", [](Game& game, Words&) {
  auto machine = game.Of<SlotMachine>();
  if (!std::exchange(machine->isOpen, false)) Refuse();
  auto rewards = List<Ref<PlayerReward>>::New();
  for (Address reward : prizes.Get(std::exchange(machine->hits, 0))->rewards) {
    if (reward) rewards.Add(CopyNative<PlayerReward>(reward));
  }
  Give(game, rewards);
  Raise::handleRewardSlot(game.Client(), 0);
});

// Sets a scene: how many reels hit next.
Verb hits("slothits", [](Game& game, Words& words) {
  game.Of<SlotMachine>()->nextHits = std::clamp(words.Int(), 0, reels);
});

During newDay(Moment::NewDay, [](Game& game) {
  game.Of<SlotMachine>()->plays = 0;
  game.Of<SlotMachine>()->resets = 0;
});

}  // namespace

int SlotResetsToday(Game& game) {
  return game.Of<SlotMachine>()->resets;
}
int PriceOfSlotReset(int paidBefore) {
  constexpr int first = 20, more = 20, most = 200;
  return std::min(first + more * std::max(paidBefore, 0), most);
}

// --- What the client asks.

int getSlotNum(int client, int& play_num, int& reset_num) {
  return Ask(client, [&](Game& game) {
    auto machine = game.Of<SlotMachine>();
    play_num = machine->plays - (machine->isOpen && !game.Of<OpenTurn>()->isKnown);
    reset_num = machine->resets;
    return true;
  });
}
int getSlotMaxNum(int, int level, int& play_num, int& reset_num) {
  play_num = PlaysAt(level);
  reset_num = FreeResetsAt(level);
  return true;
}
Address getSlotReward(int num, int index) {
  auto row = prizes.Get(num);
  return row && index >= 0 && index < std::ssize(row->rewards) ? row->rewards[index] : 0;
}
