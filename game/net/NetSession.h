// NetSession: the connection of the client to its game server. The native library builds and parses every
// message; the session opens the connection, moves the bytes, watches the link and offers one reconnection
// after a drop. All outcomes are told as events of the connection (ConnectionEvents.h).
//
// A frame: the count of bytes that follow (32 bits), the message's number (16 bits), its content. Both parts
// of it, the count and the rest, go through the native library's codec before they are sent.
//
// A change of the status takes effect at the start of the next update; the latest request counts. Asking for
// the present status changes nothing, not even when another one is about to begin.
#pragma once

#include <optional>

#include "abi/EnumNames.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/net/QoSession.h"

class TcpClient;
namespace GameClient {
class Client;
enum class EGatePlatform : std::int32_t;
}  // namespace GameClient

ENUM(NetSessionStatusType, std::int32_t, Closed, Connecting, Connected, Running, Reconnect, Reconnecting)

class NetSession : public Shared {
 public:
  explicit NetSession(GameClient::Client* context) : m_context(context) {}

  void init(Text ip_str, int port, GameClient::EGatePlatform platform, Text openId);
  void Connect();    // from Closed only
  void Reconnect();  // from Reconnect only: a running session was dropped and the player wants to go on
  void update();     // each frame
  void Write(std::string_view frame);  // as the native library built it
  void WriteRawMessage(Text protocol_str, List<std::uint8_t> msg_data);
  void CloseNetwork(std::uint8_t error);          // the native library asks for it
  void release();                                 // tells nobody
  void OnAnswer() { m_unansweredSince.reset(); }  // the server has let the player in
  void changeStatus(NetSessionStatusType type);
  NetSessionStatusType Status() const { return m_status; }
  bool HasChannel() const { return static_cast<bool>(m_channel); }

  // Seconds between pings, and of silence that are too many, while logging in and while playing.
  void setLoginPingPong(double pingInterval, double pongOver) { m_loginWatch = {pingInterval, pongOver}; }
  void setRunPingPong(double pingInterval, double pongOver) { m_runWatch = {pingInterval, pongOver}; }
  void PausePing(bool pause) { pause ? m_qos->pause() : m_qos->resume(); }

  // Why it was dropped; other codes come from the native library.
  enum : std::uint8_t { Refused = 10, Broken = 11, ClosedByPeer = 13, Lost = 15, SilentAtLogin = 16 };
  void DropNetwork(std::uint8_t error);

 private:
  struct Watch {
    double pingInterval, pongOver;
  };

  Text Address() const;
  void StartConnecting(NetSessionStatusType status);
  void CloseChannel();
  void updateStatus();
  void updateConnecting();
  void CheckLogin();
  void ConnectOK();
  void ReconnectOK();
  void ConnectFailed(Text reason);
  void recvMessage();
  void Send(std::string frame);
  void MakeCloseGameClient(std::uint8_t error);

  GameClient::Client* m_context;  // which owns it
  Text m_ip = "";
  int m_port = 0;
  Ref<TcpClient> m_connecting;  // the attempt under way
  double m_connectingSince = 0;
  Ref<TcpClient> m_channel;  // none while it isn't connected
  std::optional<double> m_unansweredSince;
  NetSessionStatusType m_status = NetSessionStatusType::Closed, m_nextStatus = NetSessionStatusType::Closed;
  Ref<QoSession> m_qos = New<QoSession>(*this);
  Watch m_loginWatch = {20, 120}, m_runWatch = {5, 20};
};
