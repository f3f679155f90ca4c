// ServerHandlers: which method takes which event of the native library. Systems use it through On:
//
//   void BagSystem::RegisterHandler() {
//     SubSysBase::RegisterHandler();
//     On(ServerEvents::HandleUseItemCmd, &BagSystem::OnUseItem);
//   }
//   void BagSystem::OnUseItem(std::int32_t itemId);                  the event's parameters, or the first few
//   of them
//
// Who isn't a system but listens on the bus has one as a member, and answers HandleMessage by it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/core/GameEvent.h"

using ServerMsgHandlerDelegate = Callback<Ref<FromServerData>>;

namespace ServerEvents {
// The name under which an event is sent. Throws for those that send something other than their parameters:
// they are taken by their name, and unpacked by hand.
Text CommandOf(void (*event)());
}  // namespace ServerEvents

class ServerHandlers {
 public:
  void Set(Text command, ServerMsgHandlerDelegate handler);
  template <class T, class... Sent, class Base, class... Taken>
  void On(T* owner, void (*event)(Sent...), void (Base::*method)(Taken...)) {
    static_assert(sizeof...(Taken) <= sizeof...(Sent), "the event has fewer parameters");
    auto unpack = [owner, method](Ref<FromServerData> data) {
      Call<std::tuple<Sent...>>(owner, method, *data, std::index_sequence_for<Taken...>());
    };
    Set(ServerEvents::CommandOf(reinterpret_cast<void (*)()>(event)), {owner, unpack});
  }
  void Clear() { m_handlers = nullptr; }

  bool Has(const Ref<GameEvent>& evt) const { return static_cast<bool>(Find(evt)); }
  bool Handle(const Ref<GameEvent>& evt) const;  // false when nobody takes it

 private:
  template <class Sent, class T, class Method, std::size_t... index>
  static void Call(T* owner, Method method, const FromServerData& data, std::index_sequence<index...>) {
    (owner->*method)(data.Get<std::decay_t<std::tuple_element_t<index, Sent>>>(index)...);
  }
  ServerMsgHandlerDelegate Find(const Ref<GameEvent>& evt) const;

  Map<Text, ServerMsgHandlerDelegate> m_handlers;  // none: takes nothing
};
