// ServerHandlers: which method takes which event of the native library. Systems use it through On:
//
//   void BagSystem::RegisterHandler() {
//     SubSysBase::RegisterHandler();
//     On(ServerEvents::HandleUseItemCmd, &BagSystem::OnUseItem);
//   }
//   void BagSystem::OnUseItem(std::int32_t itemId);     the event's parameters, or the first few of them
//
// Who isn't a system but listens on the bus has one as a member, and answers HandleMessage by it.
#pragma once

#include <tuple>
#include <type_traits>

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/core/GameEvent.h"

using ServerMsgHandlerDelegate = Callback<Ref<FromServerData>>;

namespace ServerEvents {
// The name under which an event is sent. Throws for those that send something other than their parameters:
// they are taken by their name.
Text CommandOf(void (*event)());
}  // namespace ServerEvents

class ServerHandlers {
 public:
  void Set(Text command, ServerMsgHandlerDelegate handler);
  // By the event's name. The method takes the event's data, or the first few values in it, each as exactly
  // the type that it is sent with.
  template <class T, class Base, class... Taken>
  void On(T* owner, Text command, void (Base::*method)(Taken...)) {
    if constexpr (std::is_same_v<void(Taken...), void(Ref<FromServerData>)>) {
      Set(command, {owner, method});
    } else {
      Unpack<std::tuple<std::decay_t<Taken>...>>(owner, command, method);
    }
  }
  // By the function that sends it, so that the name is the compiler's to check.
  template <class T, class... Sent, class Base, class... Taken>
  void On(T* owner, void (*event)(Sent...), void (Base::*method)(Taken...)) {
    static_assert(sizeof...(Taken) <= sizeof...(Sent), "the event has fewer parameters");
    Text command = ServerEvents::CommandOf(reinterpret_cast<void (*)()>(event));
    Unpack<std::tuple<std::decay_t<Sent>...>>(owner, command, method);
  }
  void Clear() { m_handlers = nullptr; }

  bool Has(const Ref<GameEvent>& evt) const { return static_cast<bool>(Find(evt)); }
  bool Handle(const Ref<GameEvent>& evt) const;  // false when nobody takes it

 private:
  template <class Sent, class T, class Base, class... Taken>
  void Unpack(T* owner, Text command, void (Base::*method)(Taken...)) {
    auto call = [owner, method](Ref<FromServerData> data) {
      [&]<std::size_t... index>(std::index_sequence<index...>) {
        (owner->*method)(data->Get<std::tuple_element_t<index, Sent>>(index)...);
      }
      (std::index_sequence_for<Taken...>());
    };
    Set(command, {owner, call});
  }
  ServerMsgHandlerDelegate Find(const Ref<GameEvent>& evt) const;

  Map<Text, ServerMsgHandlerDelegate> m_handlers;  // none: takes nothing
};
