// GameClientAdapter: between the native library and the managed clients. It knows the registered clients by
// their local id (one at a time, with a new id after each re-login), keeps the text commands that wait for
// the next native pass, and drives that pass once a frame. The functions that the native library calls lie in
// callbacks/.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

namespace GameClient {
class Client;
}

namespace GameClientAdapter {

using GameClient::Client;

// --- The registry. Ids are given from 1 upwards and never again.
int regGameClient(Ref<Client> game_client);
void unregGameClient(int local_client_id);
Ref<Client> getGameClient(int local_client_id);
Ref<Client> getNetClient(int client_net_id);
void closeNetClient(Ref<Client> game_client);
extern Map<int, Ref<Client>> game_clients_;
extern Map<int, Ref<Client>> net_clients_;
extern Map<int, Ref<Client>> wait_close_clients_;  // closed by the next full pass
extern int cur_local_client_id_;                   // whose commands setCommand queues; 0 for none

// --- Text commands, handed over in the order queued.
void setCommand(int client_id, Text cmd_str);
// Those that wait are answered now, not in the next pass: for who draws what comes of them in this frame.
// Each further round answers what the answers have asked. From within one neither this nor gameUpdate does
// anything: what was asked there waits for the next pass.
void answerAtOnce(int rounds = 1);

// --- The native pass, once a frame: commands, network, one of the native library's files while it loads,
// clients, the library's tick, closing. An error ends the pass; the next frame runs a full one.
void gameUpdate();

// --- The native environment. After a fatal error in the library it is closed; the next login opens it again.
void initGameClientEnv();  // registers every agent and callback, then opens it
void openGameWork();
void beginLoadEvn();  // the library's files, one in each pass
void closeGameWork();
bool IsOpen();
double NativeSeconds();  // since 2000-01-01 UTC, by the server's clock

// --- Errors and traces, for the client's log output.
void outputLog(GameClient::EGameLogLevel log_level, Text str);
extern void (*outputlog_)(Text log_str, int log_type);

extern Text bulletin_board_;

}  // namespace GameClientAdapter
