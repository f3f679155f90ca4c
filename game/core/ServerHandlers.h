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
#include "engine/base/Error.h"
#include "engine/base/Map.h"
#include "game/core/GameEvent.h"

using ServerMsgHandlerDelegate = Callback<Ref<FromServerData>>;

namespace ServerEvents {
// The name under which an event is sent. Throws for what is none.
Text CommandOf(void (*event)());
bool SendsItsParameters(void (*event)());  // or something made of them
}  // namespace ServerEvents

class ServerHandlers {
 public:
  void Set(Text command, ServerMsgHandlerDelegate handler);
  // By the function that sends it, so that the name is the compiler's to check; by its name only what has
  // none. The method takes the event's data, or the first few values in it, each as the type that it is sent
  // with.
  template <class T, class Base, class... Taken>
  void On(T* owner, Text command, void (Base::*method)(Taken...)) {
    if constexpr (takesAll<Taken...>) {
      Set(command, {owner, method});
    } else {
      Unpack<std::tuple<std::decay_t<Taken>...>>(owner, command, method);
    }
  }
  template <class T, class... Sent, class Base, class... Taken>
  void On(T* owner, void (*event)(Sent...), void (Base::*method)(Taken...)) {
    auto function = reinterpret_cast<void (*)()>(event);
    Text command = ServerEvents::CommandOf(function);
    using Parameters = std::tuple<std::decay_t<Sent>...>;
    constexpr auto all = std::index_sequence_for<Taken...>();
    if constexpr (!takesAll<Taken...> && !AreFirst<Parameters, std::is_same, Taken...>(all)) {
      if (ServerEvents::SendsItsParameters(function)) {
        if constexpr (AreFirst<Parameters, std::is_convertible, Taken...>(all)) {
          return Unpack<Parameters>(owner, command, method);
        } else {
          throw Error(std::string(command.View()) + " is taken as something that it doesn't send");
        }
      }
    }
    On(owner, command, method);
  }
  void Clear() { m_handlers = nullptr; }

  bool Has(const Ref<GameEvent>& evt) const { return static_cast<bool>(Find(evt)); }
  bool Handle(const Ref<GameEvent>& evt) const;  // false when nobody takes it

 private:
  template <class... Taken>
  static constexpr bool takesAll = std::is_same_v<void(Taken...), void(Ref<FromServerData>)>;

  template <class Sent, template <class, class> class Matches, class... Taken, std::size_t... index>
  static constexpr bool AreFirst(std::index_sequence<index...>) {
    if constexpr (sizeof...(Taken) > std::tuple_size_v<Sent>) {
      return false;
    } else {
      return (Matches<std::tuple_element_t<index, Sent>, std::decay_t<Taken>>::value && ...);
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
    Set(command, {owner, call});
  }
  ServerMsgHandlerDelegate Find(const Ref<GameEvent>& evt) const;

  Map<Text, ServerMsgHandlerDelegate> m_handlers;  // none: takes nothing
};
