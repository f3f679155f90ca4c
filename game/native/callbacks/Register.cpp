// What the callbacks have in common, and those that need no function of their own.
#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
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
#include "game/core/Changes.h"
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/callbacks/Receivers.h"
#include "game/native/events/AllEvents.h"
#include "game/native/import/Callbacks.h"

namespace {

// An argument of the native library as the function wants it.
template <class T>
struct Received {
  template <class Native>
  static T From(const Native& value) {
    return static_cast<T>(value);
  }
};
template <class T>
struct Received<Ref<T>> {
  static Ref<T> From(Address native) { return CopyNative<T>(native); }
  static Ref<T> From(const Ref<T>& copy) { return *copy, copy; }  // throws for none
};

template <class... Wanted, class... Arguments>
void Call(void (*function)(Wanted...), const Arguments&... arguments) {
  function(Received<Wanted>::From(arguments)...);
}

// A client that logs in again gets a new number; what is told to an old one is nobody's any more.
bool IsCurrent(int client_id) {
  auto client = GameClientAdapter::getGameClient(client_id);
  return client && client->local_client_id_ == client_id;
}

template <auto* function>
struct Calls {
  template <class... Arguments>
  static void Receive(int client_id, Arguments... arguments) {
    if (IsCurrent(client_id)) Call(function, arguments...);
  }
};

// Of a value of the player's record.
template <auto field, auto* event>
struct Sets {
  template <class T>
  static void Receive(int client_id, T value) {
    if (!IsCurrent(client_id)) return;
    (*GameClient::game_client_->player_).*field = value;
    Call(event, value);
  }
};

struct Ignores {
  template <class... Arguments>
  static void Receive(int, Arguments...) {}
};

// Who receives a callback: the function written for it, unless Plain.inc says otherwise.
template <auto* callback>
struct Receiver : Calls<callback> {};

// What comes all the time is no news for who shows what the player has.
template <auto* callback>
constexpr bool isNews = true;

template <auto* callback>
struct Noted {
  template <class... Arguments>
  static void Receive(int client_id, Arguments... arguments) {
    if constexpr (isNews<callback>) Changes::Tell();
    Receiver<callback>::Receive(client_id, arguments...);
  }
};

#define RAISES(callback, event) \
  template <>                   \
  struct Receiver<&GameClientAdapter::callback> : Calls<&ServerEvents::event> {};
#define SETS(callback, field, event)            \
  template <>                                   \
  struct Receiver<&GameClientAdapter::callback> \
      : Sets<&GameClient::SUserPlayer::field, &ServerEvents::event> {};
#define IGNORES(callback) \
  template <>             \
  struct Receiver<&GameClientAdapter::callback> : Ignores {};
#define ALWAYS(callback) \
  template <>            \
  constexpr bool isNews<&GameClientAdapter::callback> = false;
#include "game/native/callbacks/Plain.inc"

}  // namespace

void GameClientAdapter::registerCallbacks() {
#define AGENT(Result, name, handler, ...) ClientImport::set##name(&handler);
#define CALLBACK(name, handler, ...) ClientImport::set_##name(&Noted<&handler>::Receive);
#define AS_REGISTERED
#include "abi/callbacks.inc"
}
