// The native library may be a lying one: whatever it says, the running game neither crashes nor hangs.
#include <random>

#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CityWarRecords.h"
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
#include "engine/scene/World.h"
#include "game/native/Client.h"
#include "tests/Play.h"
#include "tests/native/NativeEvents.h"

// Throws odd random values, and then plain zeros, at the callbacks listed in abi/callbacks.inc,
// and checks that the client still works. The list is included with a local CALLBACK macro to
// build a table of calls. For a row of that table, Call deduces the callback's parameter types and
// lets Any make the values, while CallWithNothing value-initializes them. The random values come
// from one shared engine, so the order of the calls decides what each callback gets.
#define CALLBACKS "abi/callbacks.inc"
#include "clientdll/raise/Declare.h"

namespace {

// The fixed seed repeats the same throws in each run, so a failure can be met again.
std::mt19937 dice(1);

// Gives 0 to sides - 1; sides must be at least 1.
int Throw(int sides) {
  return std::uniform_int_distribution(0, sides - 1)(dice);
}

template <class T>
struct Any {
  static T Make() {
    constexpr std::int64_t odd[] = {0, 1, 2, 3, 7, -1, 255, 10001, 2147483647, -2147483648};
    // The cast wraps values that do not fit: as an unsigned byte, 10001 becomes 17 and -1 becomes
    // 255.
    return static_cast<T>(odd[Throw(std::size(odd))]);
  }
};
template <>
struct Any<Text> {
  static Text Make() {
    static const Text odd[] = {
        nullptr, "", "7", "[url=x][ff0000]a{0}", "a b\n1;2|3,4", std::string(5000, 'x')};
    return odd[Throw(std::size(odd))];
  }
};
template <class T>
struct Any<Raise::Row<T>> {
  static Raise::Row<T> Make() {
    if constexpr (std::is_base_of_v<Record, T> && std::is_default_constructible_v<T>) {
      // Three throws in four give an empty record, the fourth a null one. Types that are no
      // default-constructible Record are null each time.
      if (Throw(4)) return New<T>();
    }
    return nullptr;
  }
};
template <class T, int N>
struct Any<Raise::UpTo<T, N>> {
  static Raise::UpTo<T, N> Make() {
    std::vector<T> items;
    // The length stays within N and within 3: N = 1 gives 0 or 1 items, N = 20 gives 0 to 3.
    for (int left = Throw(std::min(N, 3) + 1); left > 0; --left) items.push_back(Any<T>::Make());
    return items;
  }
};

template <class... Arguments>
void Call(void (&callback)(int, Arguments...)) {
  // The real client id is needed here, as calls for other ids are dropped before they do anything.
  callback(GameClient::game_client_->local_client_id_, Any<std::decay_t<Arguments>>::Make()...);
}

template <class... Arguments>
void CallWithNothing(void (&callback)(int, Arguments...)) {
  callback(GameClient::game_client_->local_client_id_, Arguments{}...);
}

struct NamedCall {
  const char* name;
  void (*call)();
  void (*callWithNothing)();
};
// Agents expand to nothing. Lambdas without captures turn into plain function pointers, which lets
// callbacks of different signatures share one table.
const NamedCall calls[] = {
#define AGENT(Result, name, handler, ...)
#define CALLBACK(name, handler, ...) {#name, [] { Call(Raise::name); }, [] { CallWithNothing(Raise::name); }},
#include "abi/callbacks.inc"
};

}  // namespace

TEST_F(Play, SurvivesAnyCallback) {
  Expects("");
  for (int round = 0; round < 3; ++round) {
    for (const NamedCall& callback : calls) {
      SCOPED_TRACE(callback.name);
      callback.call();
      // About one call in twenty is followed by a frame, so frames also meet a half-changed model.
      if (Throw(20) == 0) World::Frame();
    }
  }
  for (int i = 0; i < 30; ++i) World::Frame();
}

// Zeros, no records and no arrays: whatever that means to a callback, the client lives on.
TEST_F(NativeEvents, NothingIsNoHarm) {
  for (const NamedCall& callback : calls) {
    SCOPED_TRACE(callback.name);
    // Logs in before each callback, as the one before may have ended the session.
    LogIn();
    callback.callWithNothing();
  }
  core->closeGameClient();
  core->initGameClient();
  LogIn();
  TakeHeard();
  // A restarted client must still log in and hear of its coins.
  Raise::handleCoinChange(GameClient::Me(), 5);
  EXPECT_EQ(TakeHeard(), Heard{"HandleCoinChangeCmd 5"});
}
