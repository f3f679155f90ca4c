// What the native library answers to requests about a family and its wars.
#pragma once

#include "engine/base/Enum.h"

// What the server answers about liveness, rankings and exchanges before the tower war.
OPEN_ENUM(enOptRet, std::int32_t, OPT_SUCCESS = 0, OPT_PARAM_INVAILD = -10000, OPT_LACK_OF_LIVENESS = -10001,
          OPT_SAVE_ERROR_DATA_NULL = -10002, OPT_SAVE_SERIAL_ERROR = -10003,
          OPT_CREATE_OBJ_RETURN_NULL = -10004, OPT_ARMY_NOT_FOUND = -10005, OPT_RECORD_NOT_FOUND = -10006,
          OPT_GOT_IT_ALREADY = -10007, OPT_TEMPLATE_ERROR = -10008, OPT_PLAYER_NOT_FOUND = -10009,
          OPT_TIME_IN_CORRECT = -10010, OPT_NOT_IN_WAR = -10011, OPT_ARMY_LEADER_MISS = -10012,
          OPT_ITEM_COUNT_LACK = -10013, OPT_TITLE_TOO_LOW = -10014)
// Why war can't be declared on a town; EEC_Pre: it isn't the time for it.
ENUM(EFamBigWarErrorCode, std::int32_t, EEC_None = 0, EEC_Pre = 1, EEC_NoCity = 2, EEC_NotJoin = 3,
     EEC_NoAuth = 4, EEC_NoFamily = 5, EEC_AlreadyDeclare = 6, EEC_TooMany = 7, EEC_Max = 8)

// The stages of the families' war for towns.
ENUM(EActState, std::int32_t, EBW_None = 0, EBW_Pre = 1, EBW_Prepare = 2, EBW_PreBattle = 3, EBW_Battle = 4,
     EBW_Idle = 5, EBW_NotAct = 6, EBW_Max = 7)

// What the server answers to requests about a family. A few numbers mean something else where a name is
// given.
namespace FamilyResult {
enum Code : std::int32_t {
  Done = 0,
  Gone = 1,
  InFamily = 2,
  NameTaken = 2,
  Full = 4,
  TooMany = 5,  // applications
  NoRoom = 7,   // for another one of that post
  NotAllowed = 8,
  NotNow = 9,  // or not by somebody of that post
  NameRefused = 10,
  TooSoon = 102,  // after leaving another one
  TooFewCoins = 104,
  PaidAlready = 104,  // this week's salary
  TooDear = 105,
  Refused = 108,  // for what has no reasons of its own, and when no donation is left today
  TooWeak = 111
};
}  // namespace FamilyResult

// The same for applying to the family of somebody whom one has met,
namespace FamilyOfPlayer {
enum Code : std::int32_t {
  Applied = 0,
  Gone = 1,
  AppliedBefore = 2,
  InFamily = 3,
  Full = 4,
  HasNone = 10,
  NotOpenYet = 11,
  TooMany = 15,  // applications
  TooSoon = 102,
  TooWeak = 111
};
}  // namespace FamilyOfPlayer

// and for inviting somebody.
namespace FamilyInvitation {
enum Code : std::int32_t {
  Sent = 0,
  NotAllowed = 3,
  Full = 4,
  InFamily = 5,
  NotHere = 6,
  NotOpenYet = 11,
  TooSoon = 102
};
}  // namespace FamilyInvitation

// What is held in the hall, and what the server answers about it.
namespace FamilyEvent {
enum Kind : std::int32_t { Prayer = 0, Blessing = 1, Robbers = 2 };
enum Result : std::int32_t {
  Done = 0,
  Over = 60,
  ChestIsOpen = 67,
  NoChestYet = 68,  // each enemy who is beaten opens one
  NotThisRobber = 72
};
enum Hunt : std::int32_t { IsOn = 0, HasEnded = 1 };
enum Altar : std::int32_t { IsClosed = 0, IsOpen = 1 };
}  // namespace FamilyEvent

// What a family offers, as the news of a raised building names it.
ENUM(FamilyFuncType, std::int32_t, Chamber = 0, Warehouse = 1, WorkShop = 2, Beastiary = 3, Shop = 4,
     ClothesShop = 5, Soldier = 6, Exit = 8, GetSalary = 9, FeteSys = 10, GodBless = 11, GodRobber = 12,
     Slots = 13, Welfare = 14, WenDou = 15, Donate = 16, South = 17, RedPacketCoin = 18,
     RedPacketDiamond = 19, redPacketArtifact = 20, FamilyWar = 21, Max = 22)

// What is donated; OpenDonate is no donation, but asks for the chests.
ENUM(FamilyDonateItemType, std::uint8_t, CoinCost = 0, MoneyCost = 1, SuperCost = 2, OpenDonate = 3,
     TypeMax = 255)

// What the player's family has to do with a town; above 0 so many families attack the one that it holds.
namespace TownRelation {
enum Code : std::int32_t { AttackFailed = -2, Attacks = -1, Holds = 0 };
}

constexpr int familiesOfPage = 20;    // of the list
constexpr int inspiresNumbers = 3;    // the way of inspiring that raises how many fight
constexpr int buildingWasRaised = 7;  // news of the family, a line of the table "FamilyHistroyLogConfig"
