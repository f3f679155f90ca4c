// ServerEvent: something that the native library tells. Whoever brings it calls it, whoever wants to know
// names it (ServerHandlers.h); both see which values it has:
//
//   ServerEvents::HandleChangeItemCmd(item, count);
//   On(ServerEvents::HandleChangeItemCmd, &BagSystem::OnItemCount);
//
// It travels on the core's bus under its command, each value boxed as exactly the type that it has here.
#pragma once

#include "engine/base/List.h"

template <class Signature>
struct ServerEvent;

template <class... Values>
struct ServerEvent<void(Values...)> {
  void operator()(Values... values) const { send(command, values...); }

  const char* command;
  void (*send)(const char* command, Values... values);
};

// What Slots<T, length> of the callbacks' lists is in an event.
template <class T, int length>
using ListOfSlots = List<T>;
