// What the native library answers and tells about activities.
#pragma once

#include "engine/base/Enum.h"

// What most requests answer; the last two are reasons of exchanges.
namespace ActivityResult {
enum Code : std::int32_t { Refused = 0, Done = 1, TooPoor = 2, UsedUp = 3 };
}

namespace ActivityStatus {
enum Code : std::int32_t { Closed = 0, IsHeld = 1 };
}

// How far the player is with what gives a reward. Where 1 says that the activity is running, the states count
// one further.
namespace RewardState {
enum Code : std::int32_t {
  Open = 0,
  Reached = 1,
  Taken = 2,
  Refused = 3
};  // the last to who wants to take it
}
namespace RunningState {
enum Code : std::int32_t { None = 0, Running = 1, Reached = 2, Taken = 3 };
constexpr int From(int state) {
  return state + Running;
}
constexpr int Back(int state) {
  return state == Reached || state == Taken ? state - Running : RewardState::Open;
}
}  // namespace RunningState
OPEN_ENUM(EFirstChargeStatus, std::int32_t, EFirstChargeStatus_None = 0, EFirstChargeStatus_Running = 1,
          EFirstChargeStatus_Awarding = 2, EFirstChargeStatus_Over = 3)

// How far the player is with a quest. Once reached its reward can be taken.
namespace QuestState {
enum Code : std::int32_t { Locked = 0, Running = 1, Reached = 2, Finished = 3 };
}

// Whether the player has verified his name, and was rewarded for it.
namespace RealName {
enum Flag : std::uint8_t { NotVerified = 0, Verified = 1, Rewarded = 2 };
}

// An exchange of what was found.
namespace DropExchange {
enum State : std::uint8_t { NotNow = 0, Ready = 1, UsedUp = 2 };
}

// A day on which something was recharged; others have no state.
namespace ChargeDay {
enum State : std::int32_t { Waits = 0, Taken = 1 };
}

// What a message about goals with targets brings.
namespace TargetNews {
enum Kind : std::uint8_t { All = 0, One = 1, RewardTaken = 2 };
}

// Why experience wasn't exchanged.
namespace ExperienceExchange {
enum Result : std::int32_t { Done = 0, Failed = 1, LevelTooLow = 2, BagFull = 3, TooLittle = 4 };
}

// The bundles of a group purchase are named by their numbers; these say that it wasn't paid for.
namespace GroupPurchaseResult {
enum Code : std::int32_t { TooFewDiamonds = -2, TooFewCoins = -1 };
}

// Of the gifts of a day one is chosen for the next.
namespace GiftOffer {
enum News : std::int32_t { Offer = 0, Chosen = 1, Selection = 2 };
enum Today : std::int32_t { NotTaken = -1, Taken = 1 };
enum Tomorrow : std::int32_t { NotChosen = -1, IsLastDay = 0 };  // else the one that was chosen
}  // namespace GiftOffer

// Red packets save a share of what is spent, and are opened on the last day.
namespace Rebate {
enum Stage : std::int32_t { None = 0, Collecting = 1, Opening = 2 };
enum Result : std::int32_t { Opened = 0, IsOver = 1, TooEarly = 2, IsOpened = 3, IsEmpty = 4, Failed = 5 };
}  // namespace Rebate

namespace SeniorChest {
enum Result : std::int32_t { Refused = -1, Opened = 0 };
}

// What the beauty in town answers.
namespace BeautysGift {
enum Result : std::int32_t { Refused = 1, Given = 2 };
}

// The feast of a player who was away: the parts in which he is told of it, and its pages.
namespace ReturnNews {
enum Part : std::int32_t {
  Whole = 0,
  Rewards = 1,
  Progress = 2,
  ShopTips = 3,
  Privilege = 4,
  End = 5,
  RewardRows = 6
};
enum Page : std::uint8_t { Tasks = 1, Privileges = 2, Ladder = 3 };  // the last: of days with a recharge
}  // namespace ReturnNews

constexpr int noMoreSpins = -1;  // of the roulette, as the price of the next one
