// What the native library answers about heroes.
#pragma once

#include "engine/base/Enum.h"

// Why a hero's equipment doesn't grow.
namespace EquipmentResult {
enum Code : std::int32_t {
  Done = 0,
  AtTheTop = 1,
  HeroTooLow = 2,
  LordTooLow = 3,
  NeedsBreak = 4,
  Missing = 5,  // something that it takes
  NoSuchPiece = 6,
  NoSuchHero = 7,
  NoBreakDue = 8,
  FullyAwakened = 9,
  NoStarLeft = 10,
  WrongItem = 11,
  TooFewDiamonds = 12,
  TooFewCoins = 13,
  TooLittleCredit = 14,
  TooFewRiskCoins = 15,
  NoneToStrengthen = 16,
  NoneToBreak = 17,
  AwakeningIsClosed = 18,
  PieceIsClosed = 19,
  NothingChosen = 20,
  WrongCount = 21,
  GrowsByExperience = 24,
  GrowsForCoins = 25,
  NotNow = 26,
  IsClosed = 27
};
}  // namespace EquipmentResult

// Why a part of a hero doesn't awaken.
namespace AwakeningResult {
enum Code : std::int32_t {
  Done = 0,
  TooEarly = 1,
  OthersFirst = 2,
  TooFewFragments = 3,
  Missing = 4,
  TooFewCoins = 5,
  AtTheTop = 6
};
}  // namespace AwakeningResult

// What became of a gift to a famous general, or of his promotion.
namespace GeneralResult {
enum Code : std::int32_t {
  Given = 1,
  Full = 2,  // loyalty
  NoGift = 3,
  NoMore = 4,
  Promoted = 5,
  NotReady = 6,
  NotAccepted = 7,
  Risen = 8
};
}  // namespace GeneralResult

// Whether a hero can use a skill: others than the unique one name the rank from which on he can.
namespace HeroSkill {
enum Flag : std::uint8_t { Open = 0, Closed = 1 };
}

// Whether a hero can train at a place.
namespace VNEnum {
ENUM(PracticedState, std::int32_t, Locked = 1, UnLocked = 2)
}

// What the attributes of a war soul come from.
namespace SoulTrack {
enum Kind : std::uint8_t { Stars = 1, Levels = 2, AwakenedStars = 4, AwakenedLevels = 5 };
}

// News of handleRefreshSouth beside those of the breakout: a hero was bought.
constexpr std::int32_t heroIsBought = 100;

// From this star on a hero's parts awaken. There is no higher one.
constexpr int topStar = 25;

constexpr int soulsAlwaysGrow = 10000;  // the chances of war souls are parts of it
