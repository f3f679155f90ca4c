// What the callbacks have in common.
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
template <class... Wanted, class... Arguments>
void Call(const ServerEvent<void(Wanted...)>* event, const Arguments&... arguments) {
  (*event)(Received<Wanted>::From(arguments)...);
}

// A client that logs in again gets a new number; what is told to an old one is nobody's any more.
bool IsCurrent(int client_id) {
  auto client = GameClientAdapter::getGameClient(client_id);
  return client && client->local_client_id_ == client_id;
}

// What changes the model raises its event then, with the same values.
template <auto* change, auto* event, class = decltype(change)>
struct ThenRaise;
template <auto* change, auto* event, class... Values>
struct ThenRaise<change, event, void (*)(Values...)> {
  static void Call(Values... values) {
    change(values...);
    (*event)(values...);
  }
};

// What comes all the time is no reason to fill the open screen again. A callback is known by the entry that
// registers it, whatever receives it.
template <auto* entry>
constexpr bool isNews = true;
#define ALWAYS(name) \
  template <>        \
  constexpr bool isNews<&ClientImport::set_##name> = false;
ALWAYS(handlePingRsp)
ALWAYS(adjustTime)
ALWAYS(handleChatMessage)
ALWAYS(handleLocatePlayerSync)
ALWAYS(handleLocatePlayerGotoInfo)

// Who receives a callback: the function written for it, or its event.
template <auto* entry, auto* told>
struct Receiver {
  template <class... Arguments>
  static void Receive(int client_id, Arguments... arguments) {
    if constexpr (isNews<entry>) Changes::Tell();
    if (IsCurrent(client_id)) Call(told, arguments...);
  }
};

}  // namespace

void GameClientAdapter::registerCallbacks() {
#define AGENT(Result, name, handler, ...) ClientImport::set##name(&handler);
#define RECEIVE(name, told) ClientImport::set_##name(&Receiver<&ClientImport::set_##name, &told>::Receive);
#define CALLBACK(name, handler, ...) RECEIVE(name, handler)
#define RAISES(name, event, ...) RECEIVE(name, ServerEvents::event)
#define CHANGES(name, event, ...) RECEIVE(name, (ThenRaise<&event, &ServerEvents::event>::Call))
#define AS_REGISTERED
#include "abi/callbacks.inc"
}
