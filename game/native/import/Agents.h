// Registers the services that the native library asks of the client; see Callbacks.h.
#pragma once

#include "abi/Native.h"

namespace ClientImport {

template <class Signature>
struct HandlerSignature;
template <class R, class... P>
struct HandlerSignature<R(P...)> {
  using Type = R(typename FromNative<P>::Type...);
};
// The client's function for a line of the lists: a List where the native library passes an array.
template <class Signature>
using Handler = typename HandlerSignature<Signature>::Type;

#define AGENT(Result, name, handler, ...) void set##name(Handler<Result(__VA_ARGS__)>* handler);
#include "abi/agents.inc"
#undef AGENT

}  // namespace ClientImport
