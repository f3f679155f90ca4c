/*
 * Runs one connection as a state machine polled each frame by update. Connect or Reconnect starts
 * an attempt in m_connecting; once it is connected it moves to m_channel, where recvMessage reads
 * bytes and passes them to ClientImport, while Write and WriteRawMessage send through Send. Read,
 * write and silence failures meet in DropNetwork, which either asks for the Reconnect status or
 * closes through MakeCloseGameClient. Steps that can end the connection null m_channel at once,
 * but m_status follows only at the next update, so code after such a step checks the channel and
 * not the status.
 */
#include "game/net/NetSession.h"

#include "abi/ClientEnums.h"
#include "engine/base/Bytes.h"
#include "engine/device/TcpClient.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/import/Agents.h"
#include "game/native/import/Client.h"
#include "game/ui/Say.h"

using enum NetSessionStatusType;

namespace {

constexpr int connectMilliseconds = 10000;
// DropNetwork counts first and compares afterwards: the first drop gives 1, which is not above 1,
// and may reconnect; a second without a good read gives 2 and closes.
constexpr int mostDrops = 1;  // without a good read between them
constexpr int bufferSize = 102400;

template <class... Parts>
void Log(const Parts&... parts) {
  GameClientAdapter::outputLog(GameClient::EGameLogLevel::EGameLogLevel_0, Str(parts...));
}

}  // namespace

void NetSession::init(Text ip_str, int port, GameClient::EGatePlatform, Text) {
  m_ip = ip_str;
  m_port = port;
  m_connecting = nullptr;
  CloseChannel();  // to whom it was connected before
  // Both are set directly, so no earlier request survives and Connect is accepted without waiting
  // for an update.
  m_status = m_nextStatus = Closed;
}

Text NetSession::Address() const {
  return Str("<", m_ip, ":", m_port, ">");
}

// --- The status.

void NetSession::changeStatus(NetSessionStatusType type) {
  if (type == m_status) return;
  m_nextStatus = type;
  Log("changeStatus from ", m_status, " to ", type);
}

void NetSession::updateStatus() {
  if (m_nextStatus == m_status) return;
  // The old status is left before the new one is entered. From Connected to Running the watch
  // stops and begins again below with the other intervals.
  if (m_status == Connected || m_status == Running) m_qos->stop();
  // This matters when an attempt is abandoned, as by release; a successful one has already been
  // moved to m_channel.
  if (m_status == Connecting || m_status == Reconnecting) m_connecting = nullptr;
  m_status = m_nextStatus;
  Log("Enter status ", m_status);
  if (m_status == Connected) m_qos->begin(m_loginWatch.pingInterval, m_loginWatch.pongOver);
  if (m_status == Connected) m_unansweredSince = Clock::UnscaledTime();
  if (m_status == Running) m_qos->begin(m_runWatch.pingInterval, m_runWatch.pongOver);
}

void NetSession::update() {
  updateStatus();
  if (m_status == Connecting || m_status == Reconnecting) {
    updateConnecting();
  } else if (m_status == Connected || m_status == Running) {
    recvMessage();
    // Runs after the read, so bytes that have just come end the silence before it is measured. The
    // channel is checked again before each step because the one before may have dropped it, and a
    // second drop would be counted for the same loss.
    if (m_channel) m_qos->update();
    if (m_channel) CheckLogin();
  }
}

// Bytes are a sign of life, but no answer, however many come.
void NetSession::CheckLogin() {
  // With the default pongOver of 120 the login may take 240 seconds. OnAnswer clears the start
  // time and so ends this check.
  double longest = 2 * m_loginWatch.pongOver;
  if (m_status != Connected || !m_unansweredSince) return;
  if (Clock::UnscaledTime() - *m_unansweredSince > longest) DropNetwork(SilentAtLogin);
}

// --- Connecting.

void NetSession::Connect() {
  if (m_status != Closed) return Log("Connect ", Address(), " but Status not Closed");
  StartConnecting(Connecting);
}

void NetSession::Reconnect() {
  // The enumerator needs its full name here, since inside the class the plain name means this
  // method.
  if (m_status != NetSessionStatusType::Reconnect) return;
  StartConnecting(Reconnecting);
  ServerEvents::HandleReconnectCmd();
}

void NetSession::StartConnecting(NetSessionStatusType status) {
  changeStatus(status);
  m_connecting = New<TcpClient>(m_ip, m_port);
  m_connectingSince = Clock::SteadyNow();
}

void NetSession::updateConnecting() {
  if (!m_connecting) return;
  if (m_connecting->IsConnecting()) {
    // The clock counts in seconds and the limit in milliseconds: 10.5 seconds become 10500, which
    // is over 10000.
    bool isLate = (Clock::SteadyNow() - m_connectingSince) * 1000 > connectMilliseconds;
    if (isLate) ConnectFailed(Str("Connect timeout [", connectMilliseconds, "]"));
    return;
  }
  if (!m_connecting->IsConnected()) return ConnectFailed(m_connecting->Error());
  // The channel is in place before ConnectOK or ReconnectOK runs, because both call the native
  // library at once and then look whether the channel is still there.
  m_channel = std::exchange(m_connecting, nullptr);
  m_status == Connecting ? ConnectOK() : ReconnectOK();
}

void NetSession::ConnectOK() {
  // Requested before sendCSConnect: if that call drops the connection, the later request for
  // Closed wins. In the other order Connected would overwrite it.
  changeStatus(Connected);
  ClientImport::setSendGameMessage(&GameClientAdapter::SendGameMessageCmd);
  ClientImport::setSendGameMessageByLocalClientID(&GameClientAdapter::SendGameMessageByLocalClientIDCmd);
  int client = m_context->local_client_id_;
  ClientImport::sendCSConnect(client);
  if (!m_channel) return;  // it broke at once, which has been told
  ServerEvents::handleNetConnectOK(client);
}

void NetSession::ReconnectOK() {
  m_context->client_work_state_ = GameClient::EWorkState_Running;
  // m_status is still Reconnecting during startReconnect, so a drop in there closes the session
  // and offers no further reconnection.
  changeStatus(Running);
  int client = m_context->local_client_id_;
  ClientImport::startReconnect(client);
  if (!m_channel) return;
  ServerEvents::handleNetReconnectOK(client);
}

void NetSession::ConnectFailed(Text reason) {
  Log(m_status == Reconnecting ? "Reconnect " : "Connect ", Address(), " FAILED. reason=", reason);
  m_connecting = nullptr;
  // A failed reconnection ends a session that was running, so the close event is sent with Lost. A
  // failed first connection only goes back to Closed and shows a message.
  if (m_status == Reconnecting) return MakeCloseGameClient(Lost);
  changeStatus(Closed);
  VornCore::GetInstance()->ShowConnectGO(false);
  Toast(10457);  // "The server can't be reached"
}

// --- Bytes.

void NetSession::recvMessage() {
  // Static, so that 100 KB don't lie on the stack; the bytes count only until the next read.
  static std::array<std::uint8_t, bufferSize> buffer;
  // This reference keeps the client alive while a message is handled, even if that closes
  // m_channel, and lets the comparison below notice that the channel has changed.
  Ref<TcpClient> channel = m_channel;
  if (!channel) return;
  try {
    int count = channel->Read(buffer.data(), bufferSize);
    // A negative count leaves the connection as it is and isn't marked as a good read; only 0
    // means that the other side has closed.
    if (count < 0) return;
    if (count == 0) return DropNetwork(ClosedByPeer);
    int refused = ClientImport::handleGameMessage(m_context->local_client_id_, buffer.data(), count);
    if (m_channel != channel) return;  // a message ended it, which has been told
    if (refused) return DropNetwork(Refused);
    // Reached only when the bytes were accepted. It resets the drop count, so a reconnected
    // session earns its next reconnection by a good read and not by connecting alone.
    m_qos->markFine();
  } catch (const std::exception& error) {
    Log(error.what());
    DropNetwork(Broken);
  }
}

void NetSession::Write(std::string_view frame) {
  if (!m_channel) return;
  // The leading count must match the size: a frame of 10 bytes starts with 6. The size is tested
  // first, so that the four bytes are there to be read. A wrong count would make the receiver lose
  // the borders between frames, so the connection is dropped instead.
  if (frame.size() < 4 || ByteReader(frame).Read<std::int32_t>() != static_cast<int>(frame.size()) - 4) {
    Log("Send Message Error!!!");
    return DropNetwork(Lost);
  }
  // Copied because Send encodes in place and the view is read-only.
  Send(std::string(frame));
}

void NetSession::WriteRawMessage(Text protocol_str, List<std::uint8_t> msg_data) {
  int id = ClientImport::getProtocolID(protocol_str);
  // The number is sent in 16 bits, so one that doesn't fit is not sent at all.
  if (!m_channel || id < 0 || id > 0xffff) return;
  ByteWriter frame;
  // The 2 stands for the message's number: 5 bytes of content give a count of 7 and a frame of 11
  // bytes. No list means no content.
  frame.Write<std::int32_t>((msg_data ? msg_data.Count() : 0) + 2).Write(static_cast<std::uint16_t>(id));
  if (msg_data) {
    for (std::uint8_t byte : msg_data) frame.Write(byte);
  }
  Send(frame.Bytes());
}

// Callers check m_channel first and pass at least 4 bytes. The frame is this method's own copy,
// which the encoding overwrites.
void NetSession::Send(std::string frame) {
  auto* bytes = reinterpret_cast<std::uint8_t*>(frame.data());
  ClientImport::encode(bytes, 0, 4);
  ClientImport::encode(bytes, 4, static_cast<int>(frame.size()) - 4);
  try {
    m_channel->Write(frame);
  } catch (const std::exception& error) {
    Log(error.what());
    DropNetwork(Lost);
  }
}

// --- The end of a connection.

void NetSession::CloseChannel() {
  if (m_channel) m_channel->Close();
  m_channel = nullptr;
}

void NetSession::DropNetwork(std::uint8_t error) {
  CloseChannel();
  int drops = ++m_qos->DropedCount;
  Log("Network droped ", Address(), ", count = ", drops);
  // Only a drop while Running can be followed by a reconnection; during login or an attempt the
  // first one already closes.
  if (drops > mostDrops || m_status != Running) return MakeCloseGameClient(error);
  changeStatus(NetSessionStatusType::Reconnect);
  ServerEvents::HandleNetworkDrop();
}

void NetSession::MakeCloseGameClient(std::uint8_t error) {
  Log("MakeCloseGameClient error = ", error);
  changeStatus(Closed);
  ServerEvents::HandleClientCloseCmd(m_context->local_client_id_, error);
}

void NetSession::CloseNetwork(std::uint8_t error) {
  CloseChannel();
  // Closing on request is no drop: it never offers a reconnection, and the next session starts
  // with a count of 0.
  m_qos->DropedCount = 0;
  Log("Close Network ", Address());
  MakeCloseGameClient(error);
}

void NetSession::release() {
  CloseChannel();
  changeStatus(Closed);
}
