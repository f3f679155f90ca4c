// Random events: every few new stages somebody on the way wants to play a small game.
#include "clientdll/pve/campaign/events/SceneEvents.h"

#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Common.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/campaign/events/SceneEvents.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/campaign/events/SceneEvents.inc"

using namespace GameClient;

namespace {

// Kinds are numbered from 1 to 7, so 0 stands for no game and plays has an empty slot there.
constexpr int stagesBetween = 3, kinds = 7;
constexpr int askOnly = -1, nothingNew = -1;

Table<SceneGameRow> games("scene-games", {"m_type"}, {RecordsIn<PlayerReward>("rewards")});

// The fortune cat has two turns and a wish a day.
bool HasCatLeft(Game& game) {
  // A day other than today means that the counts are old, so the cat may come again even before
  // AskCat has cleared them.
  auto cat = game.Of<FortuneCat>();
  return cat->day == game.Today() && cat->turns >= catTurnsADay && cat->wishes;
}

// Of each kind one waits at most. False when it does so already, or won't come before tomorrow.
bool LetWait(Game& game, int type) {
  auto pending = game.Of<SceneEvents>()->pending;
  if (pending.Contains(type) || (type == catGame && HasCatLeft(game))) return false;
  pending.Add(type);
  return true;
}
void Leave(Game& game, int type) {
  game.Of<SceneEvents>()->pending.RemoveAll([=](int one) { return one == type; });
}

// The newest of those that came since the last time.
int Meet(Game& game) {
  auto events = game.Of<SceneEvents>();
  int newest = nothingNew;
  // met counts the events already handed out. With 10 stages won and met at 1, the loop runs up to
  // 10 / 3 = 3 and brings kinds 2 and 3. A kind that waits already still uses up its turn.
  while (events->met < StagesWon(game) / stagesBetween) {
    int type = events->met++ % kinds + 1;
    if (LetWait(game, type)) newest = type;
  }
  return newest;
}

// The box lies in the caller's heap, which therefore has to stay in scope until the message has
// been sent.
Address Number(NativeHeap& memory, int value) {
  return memory.Place<SIntObj>([=](auto& one) { one.m_data = value; });
}

// Type and count of the list, then the games that wait.
void Tell(Game& game, int newest) {
  NativeHeap memory;
  auto pending = game.Of<SceneEvents>()->pending;
  std::vector<Address> told;
  for (int type = 1; type <= kinds; ++type) {
    if (!pending.Contains(type)) continue;
    told.push_back(memory.Place<SEventData>([=](auto& event) {
      event.m_type = type;
      event.m_count = 1;
    }));
  }
  // The inner size is taken before the insertion and counts the events alone; the one sent below
  // includes the two numbers. Two waiting games make newest, 2, event, event, and a length of 4.
  told.insert(told.begin(), {Number(memory, newest), Number(memory, static_cast<int>(told.size()))});
  Raise::handleCommonMessage(game.Client(), EDll2CS_GetAllSceneEvent, static_cast<int>(told.size()), told);
}

void TellNew(Game& game, int count) {
  NativeHeap memory;
  Raise::handleCommonMessage(game.Client(), EDll2CS_SceneEventNewAdd, 1, {Number(memory, count)});
}

// --- The games. What one wins is for the winner; half a success brings the first of it.

Rewards RewardsOf(const SceneGameRow& row, int result) {
  // The cutting from the end is done on a copy, so the row keeps its rewards. Their order in the
  // row decides what half a success brings.
  auto rewards = CopyUntilNull<PlayerReward>(row.rewards);
  int count = result == SmallGame::Won ? rewards.Count() : result == SmallGame::Half ? 1 : 0;
  while (rewards.Count() > count) rewards.RemoveAt(rewards.Count() - 1);
  return rewards;
}

void End(Game& game, int type, int answer, int result, const Rewards& rewards) {
  NativeHeap memory;
  // The game leaves the list before Tell sends it, so the client doesn't see a finished game as
  // waiting.
  Leave(game, type);
  Give(game, rewards);
  Raise::handleCommonMessage(game.Client(), EDll2CS_SceneGameResult, 3,
                             {Number(memory, type), Number(memory, answer), Number(memory, result)});
  Tell(game, nothingNew);
}

// The most that the cat gives on a day.
int MostOfCat(int day) {
  constexpr int some = 10, more = 5, days = 4;
  // Gives 10, 15, 20 or 25 in turn: on day 6 it is 10 + 5 * 2 = 20. As the day alone decides,
  // TellCat can also ask for tomorrow.
  return some + more * (day % days);
}

// hands is the number of cups too. paid lies outside the choices 0 to 2, so one number can carry
// either.
constexpr int hands = 3, paid = 5, givenUp = 1;

void Pay(Game& game, const SceneGameRow& row) {
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row.m_moneyCount)}});
}

void PlayHands(Game& game, const SceneGameRow& row, int, int hand) {
  if (hand != paid && (hand < 0 || hand >= hands)) Refuse();
  if (hand == paid) Pay(game, row);
  // RandomInt leaves out its upper end, hence the + 1 that lets Won come up. Who pays skips the
  // draw.
  int result = hand == paid ? SmallGame::Won : RandomInt(SmallGame::Lost, SmallGame::Won + 1);
  // A payer has named no hand, so one is drawn to show.
  End(game, row.m_type, hand == paid ? RandomInt(0, hands) : hand, result, RewardsOf(row, result));
}

// Each cup hides one of the rewards.
void LiftCup(Game& game, const SceneGameRow& row, int, int cup) {
  if (cup != paid && (cup < 0 || cup >= hands)) Refuse();
  auto rewards = RewardsOf(row, SmallGame::Won);
  if (cup == paid) {
    Pay(game, row);
    return End(game, row.m_type, cup, SmallGame::Won, rewards);
  }
  // Without paying one gets a single reward, and the result sent is its index rather than a
  // SmallGame value. The row needs at least one reward for this draw.
  int found = RandomInt(0, rewards.Count());
  End(game, row.m_type, cup, found, {rewards[found]});
}

// A round is running while left is above 0; BeatDrum starts it and countArrows ends it.
struct Drum : Shared {
  int beats = 0;
  double left = 0;  // seconds
};

void BeatDrum(Game& game, const SceneGameRow& row, int mode, int) {
  auto drum = game.Of<Drum>();
  // With left at 0 the tick does nothing more, so no result is sent and the game stays in the
  // list.
  if (mode == givenUp) {  // it waits for another time
    drum->left = 0;
  } else if (drum->left > 0) {
    ++drum->beats;
  } else {
    // The call that starts a round isn't counted as a beat.
    drum->beats = 0;
    drum->left = row.m_duration;
  }
}

During countArrows(Moment::Tick, [](Game& game) {
  constexpr int type = 3, some = 15, many = 35;
  auto drum = game.Of<Drum>();
  if (drum->left <= 0) return;
  drum->left -= game.Elapsed();
  // 35 beats end the round early. Otherwise time runs out, and 15 to 34 are half a success, fewer
  // a loss.
  if (drum->left > 0 && drum->beats < many) return;
  // Cleared before End, or the next tick would end the same round again.
  drum->left = 0;
  int result = drum->beats >= many ? SmallGame::Won : drum->beats >= some ? SmallGame::Half : SmallGame::Lost;
  End(game, type, 0, result, RewardsOf(*games.Get(type), result));
});

// The score that is enough for something, and for all.
template <int some, int all>
void Score(Game& game, const SceneGameRow& row, int mode, int score) {
  // Giving up loses whatever the score. For Score<2, 18>, 1 loses, 2 to 17 are half a success, and
  // 18 wins.
  int result = mode == givenUp || score < some ? SmallGame::Lost
               : score < all                   ? SmallGame::Half
                                               : SmallGame::Won;
  End(game, row.m_type, mode, result, RewardsOf(row, result));
}

void TellCat(Game& game, const Rewards& rewards, int kind, int won, const Ref<PlayerReward>& wish) {
  auto cat = game.Of<FortuneCat>();
  NativeHeap memory;
  // This goes out under the same message as the list in Tell, with the cat's kind and 0 in front.
  // The row needs three rewards to fill it.
  Address told = memory.Place<tuhaoCatInfoAttr>([&](auto& info) {
    info.type = kind;
    info.todayCatTime = cat->turns;
    info.wishTimes = cat->wishes;
    info.thisTimeDiamond = won;
    info.historicalDiamonds = cat->won;
    info.todayMaxDiamonds = MostOfCat(game.Today());
    info.tommorrowMaxDiamonds = MostOfCat(game.Today() + 1);
    info.currReward = wish;
    info.firstReward = rewards[0];
    info.secondReward = rewards[1];
    info.thirdReward = rewards[2];
  });
  Raise::handleCommonMessage(game.Client(), EDll2CS_GetAllSceneEvent, 3,
                             {Number(memory, catGame), Number(memory, 0), told});
}

// Requests have the numbers of the news they lead to, so AskCat can hand kind on to TellCat as it
// is.
enum CatRequest { State = CatNews::State, Turn = CatNews::Turned, Wish = CatNews::Wished };

void AskCat(Game& game, const SceneGameRow& row, int kind, int) {
  constexpr int least = 5;
  auto cat = game.Of<FortuneCat>();
  // The day is brought up to date before the limits are checked, or yesterday's turns would refuse
  // today's first.
  if (std::exchange(cat->day, game.Today()) != game.Today()) cat->turns = cat->wishes = 0;
  if ((kind == Turn && cat->turns >= catTurnsADay) || (kind == Wish && cat->wishes)) Refuse();
  auto rewards = RewardsOf(row, SmallGame::Won);
  int won = kind == Turn ? RandomIntIncl(least, MostOfCat(game.Today())) : 0;
  // Drawn for any request, since TellCat sends one each time, but given only for a wish.
  Ref<PlayerReward> wish = AnyOf(rewards);
  if (kind == Turn) {
    ++cat->turns;
    cat->won += won;
    Give(game, {ERewardType_Money, 0, static_cast<double>(won)});
  }
  if (kind == Wish) {
    ++cat->wishes;
    Give(game, List<Ref<PlayerReward>>{wish});
  }
  TellCat(game, rewards, kind, won, wish);
  // True just after the last turn or the wish, whichever came later. The cat's own news has gone
  // out by then, and the shorter list follows it.
  if (!HasCatLeft(game)) return;
  Leave(game, row.m_type);
  Tell(game, nothingNew);
}

// The fortune cat leaves when its turns and the wish have been had, and is back the next day. Whoever is with
// it at midnight sees that.
During bringCatBack(Moment::NewDay, [](Game& game) {
  // Day 0 means that the cat was never asked, so there is nothing to bring back.
  if (!game.Of<FortuneCat>()->day) return;
  LetWait(game, catGame);
  // Asking for the state clears yesterday's counts and shows the client the new day.
  AskCat(game, *games.Get(catGame), State, 0);
  Tell(game, nothingNew);
});

using Play = void (*)(Game& game, const SceneGameRow& row, int mode, int value);
// The index is the kind, so this order has to agree with the rows, with catGame and with the type
// in countArrows.
constexpr Play plays[kinds + 1] = {nullptr, &PlayHands,    &LiftCup,     &BeatDrum,
                                   &AskCat, &Score<2, 18>, &Score<3, 5>, &Score<1, 3>};

Verb sceneEventGame("sceneEventGame", [](Game& game, Words& words) {
  int type = words.Int();
  if (type == askOnly) return Tell(game, Meet(game));
  int mode = words.Int(), value = words.Int();
  // The range is checked first, as type comes from the client and is an index into plays below.
  bool waits = type > 0 && type <= kinds && game.Of<SceneEvents>()->pending.Contains(type);
  if (!waits || !plays[type]) Refuse();
  plays[type](game, *games.Get(type), mode, value);
});

// Sets a scene: "small-game 6" lets one wait on the way.
Verb smallGame("small-game", [](Game& game, Words& words) {
  LetWait(game, words.Int());
  Tell(game, nothingNew);
});

}  // namespace

void MeetWhileSweeping(Game& game, int times) {
  constexpr int sweepsBetween = 10;
  auto events = game.Of<SceneEvents>();
  // next is read before times is added. After 8 sweeps, 15 more give 0 and 23 / 10 = 2, so two
  // events are tried.
  int next = events->sweeps / sweepsBetween, end = (events->sweeps += times) / sweepsBetween, met = 0;
  // The next kind that doesn't wait already.
  auto meet = [&] {
    for (int i = 0; i < kinds; ++i) {
      // With next at 6 this tries kind 7, then 1 to 6. If all wait already, the event is dropped
      // and not counted.
      if (LetWait(game, (next + i) % kinds + 1)) return true;
    }
    return false;
  };
  for (; next < end; ++next) met += meet();
  TellNew(game, met);
}

int getSceneGameItem(int type, Slots<Address, 10> objs) {
  // Static, so that the texts outlast the call and the client can read them afterwards.
  static NativeHeap texts;
  Ref<SceneGameRow> row = games.Get(type);
  if (!row) return 0;
  int next = 0;
  for (int number : {row->m_type, row->m_duration, row->m_moneyType, row->m_moneyCount}) {
    // Here the slot holds the number itself, not the address of a box as in messages.
    objs[next++] = static_cast<Address>(number);
  }
  for (const Text& text :
       {row->game_name, row->game_icon, row->game_desc, row->game_name_img, row->game_desc_img}) {
    objs[next++] = texts.Keep(text);
  }
  return 1;
}

int getSceneGameReward(int type, int, int result, Slots<Address, 6> objs) {
  Ref<SceneGameRow> row = games.Get(type);
  if (!row) return 0;
  int count = RewardsOf(*row, result).Count();
  // RewardsOf cuts from the end, so the first count entries of the row are the ones won. Half a
  // success fills slot 0 and sets the rest to 0.
  for (int i = 0; i < 6; ++i) objs[i] = i < count ? row->rewards[i] : 0;
  return 1;
}
