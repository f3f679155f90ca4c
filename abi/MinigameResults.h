// What the native library answers about the small games.
#pragma once

#include <cstdint>

// The journey over the board.
namespace TravelThrow {
enum Result : std::int32_t {
  OnlyThrows = -1,
  Done = 0,
  CantTravel = 1,
  NoThrows = 8,
  BagIsFull = 9,
  Unknown = 10,
  NewBoard = 11,
  PursuerIsNext = 12
};
}  // namespace TravelThrow
namespace TravelReward {
enum Result : std::int32_t { Given = 0, NotNow = 1, TooFewRounds = 6, BagIsFull = 7 };
}
namespace TravelOn {  // after the pursuer has come
enum Result : std::int32_t {
  Done = 0,
  NotNow = 1,
  NeedsVip = 2,
  NoneLeft = 3,
  TooFewDiamonds = 4,
  Failed = 5
};
}

namespace WishTreeResult {
enum State : std::int32_t { TakesWishes = 0, IsFull = 1, IsHarvested = 2 };
enum Answer : std::int32_t { Heard = 0, Unheard = 1, KnowsFriends = 100 };  // the last: their trees were told
enum Wish : std::int32_t { Own = 1, OfFriend = 2, OfAll = 3 };              // what brought rewards
}  // namespace WishTreeResult

// The pond. A rod is told by its number, from 0 on.
namespace FishingRod {
enum Result : std::int32_t { TooFewCoins = -2, TooFewDiamonds = -1, Best = 2 };
}
namespace FishCatch {
enum Result : std::int32_t { Missed = 0, Caught = 1, NoRod = 2, NoVigour = 3, ContestIsOver = -4 };
}
namespace FishingVigour {
enum Result : std::int32_t { NotNow = -2, TooFewDiamonds = -1, Failed = 0, Done = 1, Full = 2, NoneLeft = 3 };
}

// The fishing contest.
enum class ETimeLimitFishingState { eClose = 0, eRunning = 1, eDayEnd = 2 };

// A ticket to scratch.
namespace ScratchNews {
enum Kind : std::int32_t { Bought = 0, Opened = 1, Received = 2 };
}

// The small games on the way through the campaign.
namespace SmallGame {
enum Result : std::int32_t { Lost = 0, Half = 1, Won = 2 };
}

// Rules that both sides go by.
constexpr int catTurnsADay = 2;    // of the fortune cat
constexpr int sidesOfDie = 6;      // on the journey
constexpr int mostRodsDrawn = 10;  // then the best one comes for sure
constexpr int reelsOfSlots = 6;
constexpr int cellsOfTicket = 9, levelsOfTicket = 5;
constexpr int fineSeed = 1;                              // of the two kinds
constexpr int mostFineSeeds = 99, mostContestRods = 99;  // that are bought at once
constexpr int catchesOfKind = 1000;  // each kind's place in the figure of a fishing contest

// The fortune cat is one of the small games on the way.
constexpr int catGame = 4;
namespace CatNews {
enum Kind : std::int32_t { State = 0, Turned = 1, Wished = 2 };
}
