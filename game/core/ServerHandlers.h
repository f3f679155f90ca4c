// ServerHandlers: which method takes which event of the native library. Systems use it through On:
//
//   void BagSystem::RegisterHandler() {
//     SubSysBase::RegisterHandler();
//     On(ServerEvents::HandleUseItem, &BagSystem::OnUseItem);
//   }
//   void BagSystem::OnUseItem(std::int32_t itemId);     the event's parameters, or the first few of them
//
// An event has one method in each object; a second one throws.
//
// Who isn't a system but listens on the bus has one as a member, and answers HandleMessage by it.
#pragma once

#include <tuple>
#include <type_traits>

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/core/GameEvent.h"

using ServerMsgHandlerDelegate = Callback<Ref<FromServerData>>;

template <class Signature>
struct ServerEvent;

class ServerHandlers {
 public:
  // The method takes the event's values or the first few of them, or the event's data.
  template <class T, class... Sent, class Base, class... Taken>
  void On(T* owner, const ServerEvent<void(Sent...)>& event, void (Base::*method)(Taken...)) {
    if constexpr (takesAll<Taken...>) {
      Add(event.command, {owner, method});
    } else {
      using Values = std::tuple<std::decay_t<Sent>...>;
      static_assert(AreFirst<Values, Taken...>(std::index_sequence_for<Taken...>()), "it doesn't send that");
      Unpack<Values>(owner, event.command, method);
    }
  }
  // By its name only what has no event of its own. Each value is taken as the type that it is sent with.
  template <class T, class Base, class... Taken>
  void On(T* owner, Text command, void (Base::*method)(Taken...)) {
    if constexpr (takesAll<Taken...>) {
      Add(command, {owner, method});
    } else {
      Unpack<std::tuple<std::decay_t<Taken>...>>(owner, command, method);
    }
  }
  void Clear() { m_handlers = nullptr; }

  bool Has(const Ref<GameEvent>& evt) const { return static_cast<bool>(Find(evt)); }
  bool Handle(const Ref<GameEvent>& evt) const;  // false when nobody takes it

 private:
  void Add(Text command, ServerMsgHandlerDelegate handler);

  template <class... Taken>
  static constexpr bool takesAll = std::is_same_v<void(Taken...), void(Ref<FromServerData>)>;

  template <class Sent, class... Taken, std::size_t... index>
  static constexpr bool AreFirst(std::index_sequence<index...>) {
    if constexpr (sizeof...(Taken) > std::tuple_size_v<Sent>) {
      return false;
    } else {
      return (std::is_convertible_v<std::tuple_element_t<index, Sent>, std::decay_t<Taken>> && ...);
    }
  }

  template <class Sent, class T, class Base, class... Taken>
  void Unpack(T* owner, Text command, void (Base::*method)(Taken...)) {
    auto call = [owner, method](Ref<FromServerData> data) {
      [&]<std::size_t... index>(std::index_sequence<index...>) {
        (owner->*method)(data->Get<std::tuple_element_t<index, Sent>>(index)...);
      }
      (std::index_sequence_for<Taken...>());
    };
    Add(command, {owner, call});
  }
  ServerMsgHandlerDelegate Find(const Ref<GameEvent>& evt) const;

  Map<Text, ServerMsgHandlerDelegate> m_handlers;  // none: takes nothing
};
