// The functions that the native library calls, declared by their lists; see Callbacks.h.
#pragma once

#include "game/native/callbacks/Callbacks.h"

namespace GameClientAdapter {

// What the words of the lists mean here. Where an address is kept, the list says Address.
template <class T>
using AddressOf = Ref<T>;
template <class T, int N>
using Slots = typename ReceivedArray<T>::Type;

#define AGENT(...)
#define CALLBACK(name, handler, ...) void handler(__VA_ARGS__);
#define RAISES(...)
#include "abi/callbacks.inc"

}  // namespace GameClientAdapter
