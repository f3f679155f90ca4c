// What the client asks the native library as it stands, for all lists; see Declare.h. Each name there refers
// to a function that is made here, of the entry and of how the client calls it: Ask or AskForList.
#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Activity.h"
#include "game/native/import/Appearance.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Client.h"
#include "game/native/import/Competition.h"
#include "game/native/import/Family.h"
#include "game/native/import/FamilyWar.h"
#include "game/native/import/Growth.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Item.h"
#include "game/native/import/Lottery.h"
#include "game/native/import/Minigame.h"
#include "game/native/import/Player.h"
#include "game/native/import/Pve.h"
#include "game/native/import/Recharge.h"
#include "game/native/import/Social.h"

namespace {

template <class T>
struct Answer {
  static T From(T answer) { return answer; }
};
template <class T>
struct Answer<Ref<T>> {
  static Ref<T> From(Address row) { return CopyNative<T>(row); }
};
template <>
struct Answer<void> {};

// Asks `entry`, which takes the same parameters.
template <auto entry, class Signature>
struct Ask;
template <auto entry, class Result, class... P>
struct Ask<entry, Result(P...)> {
  static Result Call(P... parameters) {
    if constexpr (std::is_void_v<Result>) {
      entry(parameters...);
    } else {
      return Answer<Result>::From(entry(parameters...));
    }
  }
};

template <class T, int most>
struct Found {
  std::array<T, most> slots{};
  List<T> First(int count) { return GameClient::First(slots, count); }
};
template <class T, int most>
struct Found<Ref<T>, most> {
  std::array<Address, most> slots{};
  List<Ref<T>> First(int count) { return GameClient::Copies<T>(slots, count); }
};

template <auto entry, int most, class Signature>
struct AskForList;
template <auto entry, int most, class T, class... P>
struct AskForList<entry, most, List<T>(P...)> {
  static List<T> Call(P... parameters) {
    Found<T, most> found;
    int count = entry(parameters..., found.slots);
    return found.First(count);
  }
};

}  // namespace

#define AddressOf Ref
#define ENTRY(...)
// The entry for a template. What it wants before the client's own parameters follows the name, with a comma.
#define ENTRY_OF(name, ...) [](auto&&... p) { return ClientImport::name(__VA_ARGS__ p...); }
#define ANSWER(Result, name, ...) \
  Result (&name)(__VA_ARGS__) = Ask<ENTRY_OF(name), Result(__VA_ARGS__)>::Call;
#define OWN_ANSWER(Result, name, ...) \
  Result (&name)(__VA_ARGS__) = Ask<ENTRY_OF(name, Me(), ), Result(__VA_ARGS__)>::Call;
#define ANSWERS(T, most, name, ...) \
  List<T> (&name)(__VA_ARGS__) = AskForList<ENTRY_OF(name), most, List<T>(__VA_ARGS__)>::Call;

namespace GameClient {
#include "abi/entries.inc"
}

#undef AddressOf
