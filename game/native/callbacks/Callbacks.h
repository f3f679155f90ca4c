// The functions of GameClientAdapter that the native library calls, one for each line of abi/callbacks.inc.
// Each is written beside this file with others of its subject,
//
//   void GameClientAdapter::HandleCoinChangeCmd(int client_id, std::int64_t coin) { ... }
//
// and until then only logs that it isn't built.
#pragma once

#include "game/native/import/Callbacks.h"

namespace GameClientAdapter {

#define CLIENT_FUNCTION(Result, name, setter, handler, ...) \
  ClientImport::Handler<Result(__VA_ARGS__)> handler;
#include "abi/callbacks.inc"

// Replays the held-back change of a state that the presentation has reached.
void doStateOperation(int local_client_id, const Ref<GameClient::SStateOperation>& state_op);

}  // namespace GameClientAdapter
