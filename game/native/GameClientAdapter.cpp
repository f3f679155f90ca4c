#include "game/native/GameClientAdapter.h"

#include "abi/ClientEnums.h"
#include "engine/device/Files.h"
#include "engine/play/Diary.h"
#include "engine/scene/Clock.h"
#include "game/core/Changes.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/import/Client.h"
#include "game/net/NetSession.h"
#include "game/resources/ServerConfigLoader.h"

using namespace GameClient;

namespace GameClientAdapter {

Map<int, Ref<Client>> game_clients_ = Map<int, Ref<Client>>::New();
Map<int, Ref<Client>> net_clients_ = Map<int, Ref<Client>>::New();
Map<int, Ref<Client>> wait_close_clients_ = Map<int, Ref<Client>>::New();
int cur_local_client_id_ = 0;
void (*outputlog_)(Text log_str, int log_type) = nullptr;
Text bulletin_board_;

namespace {

constexpr auto log_level_ = EGameLogLevel::EGameLogLevel_Normal;
constexpr int adapterLogType = -1;
constexpr double idleSeconds = 60;  // since its last battle: a client counts as dead in the census

constexpr double secondsTo2000 = 946684800;  // from 1970

int lastLocalId = 0;
bool isOpen = false;  // the native environment
Map<int, List<Text>> waitingCommands = Map<int, List<Text>>::New();

void Trace(Text text) {
  outputLog(EGameLogLevel::EGameLogLevel_0, text);
}

void LogCensus() {
  int alive = 0, dead = 0;
  for (auto [id, client] : game_clients_) {
    if ((Clock::LocalNow() - client->last_fight_time_).TotalSeconds() > idleSeconds) {
      ++dead;
      Trace(Str("dead client ", id));
    } else {
      ++alive;
    }
  }
  Trace(Str("Total:", alive + dead, ",alive:", alive, ",dead:", dead, ",null:0"));
}

void HandOverCommands() {
  // What the callbacks of a command queue waits for the next pass.
  auto commands = std::exchange(waitingCommands, Map<int, List<Text>>::New());
  for (auto [id, lines] : commands) {
    if (!getGameClient(id)) continue;
    for (auto line : lines) {
      int blank = line.Find(" ");
      Text verb = blank > 0 ? line.Sub(0, blank) : line;
      if (verb == "timer") Trace(Str("Current time is ", NativeSeconds()));
      if (verb == "countClient") LogCensus();
      int answer = ClientImport::handleTextInput(id, line);
      Diary::Note(Str(line, answer > 0 ? "" : answer < 0 ? ": refused" : ": unknown"));
    }
  }
}

// False while there is more to load: one file a frame, and nothing after it in that frame.
bool LoadNativeConfig() {
  if (load_file_index_ < 0) return true;
  load_file_index_ = ClientImport::doLoadConfig(load_file_index_);
  if (load_file_index_ >= 0) return false;
  load_file_index_ = -1;
  client_load_state_ = 3;
  Trace("GameWorkEnv Load OK, Please Login...");
  return true;
}

bool IsClosing(const Ref<Client>& client) {
  return client->client_work_state_ == EWorkState_Close;
}

void Tick() {
  double now = NativeSeconds();
  for (auto [id, client] : game_clients_) {
    if (!IsClosing(client)) ClientImport::gameWorkUpdate(id, now);
    if (IsClosing(client)) wait_close_clients_.Set(id, client);
  }
}

void CloseWaiting() {
  for (int id : wait_close_clients_.Keys()) {
    auto client = wait_close_clients_[id];
    ClientImport::closeGameClient(id);
    closeNetClient(client);
    // It may have been registered again meanwhile.
    if (client->local_client_id_ == id || client->local_client_id_ == 0) client->resetGameClient();
    unregGameClient(id);
    wait_close_clients_.Remove(id);
  }
}

void Pass() {
  if (isOpen) {
    HandOverCommands();
    for (auto [id, client] : game_clients_) client->before_update();
    for (auto [id, client] : game_clients_) client->Net()->update();
    if (!LoadNativeConfig()) return;
    for (auto [id, client] : game_clients_) {
      if (!IsClosing(client)) client->update();
    }
    Tick();
  }
  CloseWaiting();
}

// Whoever asks from within an answer hears of it in the next pass, since the library is in the middle of one.
void Answer(const char* doing, void (*pass)()) {
  static bool isAnswering = false;
  if (std::exchange(isAnswering, true)) return;
  Guarded(doing, pass);
  isAnswering = false;
}

}  // namespace

int regGameClient(Ref<Client> game_client) {
  if (game_client->local_client_id_ != 0) return game_client->local_client_id_;
  int id = ++lastLocalId;
  if (game_clients_.Contains(id)) Throw("Repeat Local Client ID!!!!!");
  game_client->local_client_id_ = id;
  game_clients_.Add(id, game_client);
  if (cur_local_client_id_ == 0) {
    cur_local_client_id_ = id;
    Trace(Str("Current Client is ", id));
  }
  return id;
}

void unregGameClient(int local_client_id) {
  if (local_client_id == cur_local_client_id_) cur_local_client_id_ = 0;
  game_clients_.Remove(local_client_id);
}

Ref<Client> getGameClient(int local_client_id) {
  return game_clients_.Find(local_client_id);
}
Ref<Client> getNetClient(int client_net_id) {
  return net_clients_.Find(client_net_id);
}

void closeNetClient(Ref<Client> game_client) {
  if (!game_client) return;
  if (game_client->client_net_id_ > 0) net_clients_.Remove(game_client->client_net_id_);
  game_client->Net()->release();
}

void setCommand(int client_id, Text cmd_str) {
  // The answer would be the next change, and so on without end.
  if (Changes::AreBeingShown()) Throw(Str("Filling a screen again asks the server: ", cmd_str).String());
  // A line is one request: a break in it, as from a pasted name, would make two, and a zero would cut it
  // short.
  cmd_str = cmd_str.Replace("\r", "").Replace("\n", " ").Replace({"", 1}, "");
  waitingCommands.At(client_id).Add(cmd_str);
}

void answerAtOnce(int rounds) {
  while (rounds-- > 0) {
    Answer("commands", [] {
      HandOverCommands();
      Tick();
    });
  }
}

void gameUpdate() {
  Answer("the native pass", Pass);
}

// --- The native environment.

void initGameClientEnv() {
  rd_path_ = ServerConfigLoader::LocalConfigDir();
  rd_pre_path_ = ServerConfigLoader::WriteDir();
  wr_path_ = ServerConfigLoader::SaveDir();
  Guarded("the folder of saves", [] { Files::CreateFolder(wr_path_); });  // the login tells the player
  registerCallbacks();
  openGameWork();
}

void openGameWork() {
  if (std::exchange(isOpen, true)) return;
  ClientImport::initGameWork(rd_path_, wr_path_, rd_pre_path_);
  bool hadLoaded = std::exchange(client_load_state_, 1) > 1;
  if (hadLoaded) beginLoadEvn();
}

void beginLoadEvn() {
  load_file_max_ = ClientImport::loadConfigs();
  load_file_index_ = load_file_max_ < 0 ? -1 : 0;
  client_load_state_ = load_file_max_ < 0 ? 3 : 2;
}

void closeGameWork() {
  if (std::exchange(isOpen, false)) ClientImport::closeGameWork();
}

bool IsOpen() {
  return isOpen;
}

double NativeSeconds() {
  return getDateSec() - secondsTo2000;
}

void outputLog(EGameLogLevel log_level, Text str) {
  if (outputlog_ && log_level <= log_level_) outputlog_(str, adapterLogType);
}

}  // namespace GameClientAdapter
