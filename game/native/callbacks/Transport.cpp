// The native library's frames, and what it says of the connection.
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/net/NetSession.h"

namespace GameClientAdapter {

namespace {

void Write(const Ref<Client>& client, Address data, int data_len) {
  if (client) client->Net()->Write({reinterpret_cast<const char*>(data), static_cast<std::size_t>(data_len)});
}

}  // namespace

void SendGameMessageCmd(int client_id, Address data, int data_len) {
  Write(getNetClient(client_id), data, data_len);
}
void SendGameMessageByLocalClientIDCmd(int client_id, Address data, int data_len) {
  Write(getGameClient(client_id), data, data_len);
}

// From now on the library may name the client by the connection's id.
void HandleConnectOKCmd(int client_id, int client_net_id) {
  Ref<Client> client = getGameClient(client_id);
  if (!client) return;
  client->client_net_id_ = client_net_id;
  net_clients_.Set(client_net_id, client);
  ServerEvents::HandleConnectOKCmd(client_id);
}

void HandleReconnectOKCmd(int client_id) {
  if (getGameClient(client_id)) ServerEvents::HandleReconnectOKCmd(client_id);
}

void HandleClientCloseCmd(int client_id, std::uint8_t disconn_error) {
  if (Ref<Client> client = getGameClient(client_id)) client->Net()->CloseNetwork(disconn_error);
}

}  // namespace GameClientAdapter
