// What the native library answers about teams and their dungeons.
#pragma once

#include <cstdint>

namespace TeamResult {
enum Code : std::int32_t {
  Done = 0,
  Failed = 100,
  NotFound = 102,
  Full = 103,
  TooFew = 104,
  NotAllowed = 105,
  InTeam = 106,
  AskedBefore = 107,
  WrongLevel = 108,
  CantFight = 109,
  Offline = 110,
  Busy = 111,
  InvitedBefore = 112,
  NoGoal = 113,
  NotNow = 114,
  IsClosed = 120
};
}  // namespace TeamResult

constexpr int membersOfTeam = 3;

namespace TeamNews {
enum Kind : std::int32_t { Members = 1, Goal = 2 };
}

// What a member has answered to the leader's question.
namespace TeamReady {
enum Answer : std::uint8_t { NotYet = 0, Yes = 1, No = 2 };
}

// Two numbers mean the same for the client.
namespace DungeonState {
enum Code : std::int32_t { Running = 0, Over = 1, OverToo = 2 };
enum Foe : std::int32_t { Free = 0, Fallen = 2, Fought = 3, FoughtToo = 4 };
}  // namespace DungeonState
namespace DungeonResult {
enum Code : std::int32_t { Done = 0, TooLate = 1, NotNow = 100 };  // too late: somebody was faster
}

// News of one player, whom others look at.
namespace PersonalNews {
enum Kind : std::int32_t { LineUp = 0 };
}
