// Registers the functions through which the native library calls the client:
//
//   void HandleCoinChangeCmd(int client_id, std::int64_t coin);
//   ClientImport::set_handleCoinChange(&HandleCoinChangeCmd);
//
// Texts, arrays and records reach the function as copies of its own, arrays at their full length whatever a
// count beside them says. What it throws goes to the log under the callback's name, never into the native
// library. No function (null) withdraws the one before.
#pragma once

#include "game/native/import/Agents.h"

namespace ClientImport {

#define AGENT(...)
#define CALLBACK(name, function, ...) \
  void set_##name(Handler<void(int client_id __VA_OPT__(, ) __VA_ARGS__)>* handler);
#include "abi/callbacks.inc"

}  // namespace ClientImport
