// What the native library tells of an expedition.
#pragma once

#include "abi/KnownRows.h"

namespace ExpeditionResult {

// What was found behind a battle or on the way of a sweep, and what became of a skill that one wanted.
enum News : std::int32_t {
  PaidBoxFound = 1,
  SkillsFound = 2,
  PaidBoxesSwept = 3,
  SkillsSwept = 4,
  SkillBought = 5,
  SkillRefused = 6,
  StarsChanged = 100
};

// Where what is given comes from.
enum Given : std::int32_t { OfFreeBox = 1, OfPaidBox = 2, OfSweep = 3, OfSweptBoxes = 4, OfPaidBoxes = 5 };

constexpr int scene = GameClient::EXPEDITION_SCENE_ID, offeredSkills = 4;
constexpr int itemResetsIt = 1;  // the first parameter of the item

}  // namespace ExpeditionResult
