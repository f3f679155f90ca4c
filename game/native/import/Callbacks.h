// Registers the functions through which the native library calls the client:
//
//   void HandleCoinChangeCmd(int client_id, std::int64_t coin);
//   ClientImport::set_handleCoinChange(&HandleCoinChangeCmd);
//
// Texts, arrays and records reach the function as copies of its own, arrays at their full length whatever a
// count beside them says. What it throws goes to the log under the callback's name, never into the native
// library. No function (null) withdraws the one before.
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

#define CLIENT_FUNCTION(Result, name, setter, function, ...) \
  void setter(Handler<Result(__VA_ARGS__)>* handler);
#include "abi/callbacks.inc"

}  // namespace ClientImport
