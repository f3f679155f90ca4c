// What the native library tells of the breakout against the barbarians.
#pragma once

#include <cstdint>

namespace BreakoutResult {

// What has changed; rewards among it are those that the player has asked for.
enum News : std::int32_t {
  Members = 0,
  AllData = 1,
  Deeds = 2,
  OneBox = 3,
  AllBoxes = 4,
  Fought = 5,
  Begun = 7,
  Story = 8
};

enum StageState : std::int32_t { NotFought = 0, Won = 1, Claimed = 2, Lost = 3 };  // won: its box waits
enum RewardState : std::int32_t { NotYet = 0, Ready = 1, Taken = 2 };              // for deeds and stories

}  // namespace BreakoutResult
