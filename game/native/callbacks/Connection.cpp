// The services that the native library asks of the client, the connection, and the login.
#include <cstring>

#include "abi/ClientEnums.h"
#include "abi/LoginResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Error.h"
#include "engine/play/Diary.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/login/LoginType.h"
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/LocalSave.h"
#include "game/native/model/Player.h"
#include "game/net/NetSession.h"
#include "game/resources/ServerConfigLoader.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace GameClientAdapter {

// --- Services.

void SendGameMessageCmd(int client_id, Address data, int data_len) {
  // A message whose id leads to no client is dropped silently; the library gets no answer either
  // way.
  if (auto client = getNetClient(client_id)) client->Net()->Write(NativeBytes(data, data_len));
}
void SendGameMessageByLocalClientIDCmd(int client_id, Address data, int data_len) {
  // Differs from the method above only in the lookup: this id goes to getGameClient, not to
  // getNetClient, and the two kinds of id must not be mixed.
  if (auto client = getGameClient(client_id)) client->Net()->Write(NativeBytes(data, data_len));
}

double GetTimeAgentCmd() {
  // This is the clock that adjustTimeCmd measures against the server's time.
  return NativeSeconds();
}

// Copies a file into the caller's buffer of data_size bytes at pdata. It returns the number of
// bytes written, or -1 when nothing could be given.
int LoadFileAgentCmd(Text file_name, Address pdata, int data_size) {
  // 5 << 20 is 5 * 1,048,576 = 5,242,880 bytes. A request with a bigger buffer is turned down
  // before the file is looked up.
  constexpr int most = 5 << 20;
  int length = -1;
  if (data_size > most) return length;
  Guarded("reading a file for the native library", [&] {
    Text file = ServerConfigLoader::LoadBytesFile(file_name);
    // The sign is tested before the cast, because a negative data_size would become a huge
    // unsigned number and any file would seem to fit. A file bigger than the buffer is refused
    // whole, not cut off.
    if (file.IsNone() || data_size < 0 || file.Size() > static_cast<std::size_t>(data_size)) return;
    std::memcpy(reinterpret_cast<void*>(pdata), file.CStr(), file.Size());
    // The length is set last, so leaving the block early for any reason leaves the -1 in place.
    length = static_cast<int>(file.Size());
  });
  return length;
}

// Its own log lines: the client shows none of them.
void GameOutputLogCmd(Text line, int) {
  Diary::Note(Str("error: ", line));
}

// The next login opens it anew.
static void OfferLogin() {
  constexpr int pressingDepth = 10000;
  // Both arguments are ignored: however the dialog is answered, the way leads to the login.
  auto toLogin = [](DialogEventType, Value) { PubMethod::ToLoginCall(LoginType::ExceptionToLogin); };
  // "Something went wrong in the game. Please log in again."
  PublicDialogSys::GetInstance()->ShowTextDialog(TI18N::GetLang(3724), false, {game_client_.Get(), toLogin},
                                                 TextDialogType::OneBtn, pressingDepth);
}

// The library can't go on: whoever is logged in is closed.
void HandleExceptionCmd(Text what) {
  EngineLog(LogLevel::Error, Str("the native library failed in ", what));
  for (auto [id, client] : game_clients_) {
    // An empty account name means that nobody is logged in on this client, so there is nothing to
    // close for it.
    if (client->account_name_.IsEmpty()) continue;
    game_client_->closeGameClient();
    closeGameWork();
    ServerEvents::HandleGameExceptionCmd(what);
  }
  // Stands outside the loop so that the work is also closed when no client was logged in.
  closeGameWork();
  // Comes after the loop, so the player sees one dialog however many clients there are.
  OfferLogin();
}

// --- The connection.

void handleProtocolResponseCmd(Text context_str, int result) {
  // The waiting sign goes away when the answer is recognised, and also when result is negative,
  // whatever the check says. The check stands first, so it runs for each answer.
  if (checkResponseProtocol(context_str) || result < 0) VornCore::GetInstance()->ShowConnectGO(false);
}
void handleHintMessageCmd(int hint_type, Text hint_str) {
  ServerEvents::ShowClientHint(EHintType(hint_type), hint_str);
}
void handleRQModifySwitchRsp(int ret) {
  if (ret == 0) ServerEvents::handleRQModifySwitchRsp();
}

void HandleConnectOKCmd(int client_net_id) {
  game_client_->client_net_id_ = client_net_id;
  // The client is entered under its connection id before the receivers are told, so that they can
  // already find it. A repeated id replaces the earlier entry.
  net_clients_.Set(client_net_id, game_client_);
  game_client_->Net()->OnAnswer();
  ServerEvents::HandleConnectOKCmd();
}
void HandleReconnectOKCmd() {
  ServerEvents::HandleReconnectOKCmd(Me());
}
void HandleClientCloseCmd(std::uint8_t disconn_error) {
  game_client_->Net()->CloseNetwork(disconn_error);
}

// From now on the clock tells the server's time, for everybody.
void adjustTimeCmd(double server_time) {
  // The difference is added to the offset, not stored over it: with the clock at 100 and the
  // server at 130 the offset grows by 30, and when both agree it stays as it is.
  server_time_offset_ += server_time - NativeSeconds();
}

// --- The login.

void refreshUserPlayer() {
  // Reads the record anew from the address that HandlePlayerInitCmd remembered, so that call has
  // to come first. Whoever still holds the former player_ doesn't see the new values.
  game_client_->player_ = CopyNative<SUserPlayer>(game_client_->player_ptr_);
  if (game_client_->player_) player_point_cd_ = getNextPointCDTime();
}

void HandlePlayerInitCmd(Address player_ptr, Text) {
  // The address must be stored before the refresh, which reads from it; later refreshes use it
  // again.
  game_client_->player_ptr_ = player_ptr;
  refreshUserPlayer();
}

void handleNativeSavesCmd(int count, List<Text> names, List<Text> values) {
  auto saves = game_client_->local_save_->nodes_;
  saves.Clear();
  // The first name that is none ends the list, even if count promises more. Of two equal names the
  // later value wins.
  for (int i = 0; i < count && !names[i].IsNone(); ++i) saves.Set(names[i], values[i]);
}

void HandlePlayerLoginCmd(int) {
  auto save = game_client_->local_save_;
  // The save is set up for the account before it is read, so account_name_ must be known by now.
  // In online mode nothing is read here.
  save->initLocalSave(game_client_->account_name_);
  if (game_client_->client_mode_ != EClientMode_Online) save->readSave();
}

void handleUserDataCmd(Address, Text) {
  game_client_->client_work_state_ = EWorkState_Running;
  auto net = game_client_->Net();
  // The client counts as running in any case; the session changes its status only if it has a
  // channel. Both happen before the receivers are told.
  if (net->HasChannel()) net->changeStatus(NetSessionStatusType::Running);
  ServerEvents::handleUserDataCmd();
}

void HandleCreatePlayerCmd(Text, std::uint8_t result) {
  // After a failure the player known so far stays untouched.
  if (result == LoginResult::Done) refreshUserPlayer();
}

void HandleRefreshPlayerCmd() {
  refreshUserPlayer();
}

}  // namespace GameClientAdapter
