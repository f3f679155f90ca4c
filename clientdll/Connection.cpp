// The connection to a game server: the frames that go out, and what comes back.
#include <map>
#include <set>

#include "abi/Frame.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Login.h"

namespace {

// An answer counts once for each time that it was asked for.
struct Connection {
  FrameReader reader;
  // Request enters an answer here and Receive takes it out, so one that comes unasked or a second
  // time raises no callback.
  std::set<MessageId> awaited;
  double pingSent = 0;
};
std::map<int, Connection> connections;  // by client

void Request(int client, MessageId id, MessageId answer) {
  // Noted before the frame is sent, so that an answer which arrives while the callback still runs
  // is already expected.
  connections[client].awaited.insert(answer);
  std::string frame = WriteFrame({id, ""});
  Raise::SendGameMessageByLocalClientID(client, frame.data(), static_cast<int>(frame.size()));
}

void Receive(int client, const Message& message) {
  // Taken out before anything is raised: a callback that sends a new request then adds an entry
  // that this message can't use up.
  bool isAwaited = connections[client].awaited.erase(message.id) > 0;
  switch (message.id) {
    case MessageId::ConnectOK:
      return isAwaited ? Raise::handleConnectOK(client, client) : void();
    case MessageId::ReconnectOK:
      return isAwaited ? Raise::handleReconnectOK(client) : void();
    case MessageId::Pong:
      if (isAwaited) Raise::handlePingRsp(client, Raise::GetTimeAgent() - connections[client].pingSent);
      return;
    default:
      // Ends in handleGameMessage, which logs a warning and returns 1; messages read earlier in
      // the same call have had their effect.
      Throw(Str("a server doesn't send ", message.id).String());
  }
}

Verb ping(
    "ping",
    [](Game& game, Words&) {
      // Set before the request goes out, because the Pong is measured against it.
      connections[game.Client()].pingSent = Raise::GetTimeAgent();
      Request(game.Client(), MessageId::Ping, MessageId::Pong);
    },
    false);

}  // namespace

void sendCSConnect(int local_client_id) {
  // Drops the old reader and whatever was still awaited. This has to come before Request, whose
  // entry would otherwise be lost with the rest.
  connections[local_client_id] = {};
  Request(local_client_id, MessageId::Connect, MessageId::ConnectOK);
}

void startReconnect(int local_client_id) {
  connections[local_client_id] = {};
  Request(local_client_id, MessageId::Reconnect, MessageId::ReconnectOK);
}

int handleGameMessage(int local_client_id, std::uint8_t* msg_data, int msg_len) {
  try {
    // The reference stays good while callbacks add other clients, since a std::map doesn't move
    // its elements.
    FrameReader& reader = connections[local_client_id].reader;
    reader.Add({reinterpret_cast<char*>(msg_data), static_cast<std::size_t>(msg_len)});
    while (auto message = reader.Next()) Receive(local_client_id, *message);
    return 0;
  } catch (const Error& error) {  // what a server sends is no fault of the game
    EngineLog(LogLevel::Warning, Str("a message of the server: ", error.what()));
    return 1;
  }
}

int encode(std::uint8_t* data, int start_index, int data_len) {
  MaskFrame(data, start_index, data_len);
  return 0;
}

int getProtocolID(const char* protocol_str) {
  // A name that ParseEnum doesn't find gives -1.
  auto id = ParseEnum<MessageId>(Text(protocol_str));
  return id ? ToInt(*id) : -1;
}
