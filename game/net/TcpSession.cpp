/*
 * Moves packets between a socket and two queues, all driven by UpdateSession. In one call it
 * settles a pending connection, reports a change of status, reads, hands out packets, starts a due
 * reconnection and sends. m_cStatus is the present state and m_innerState_ the one last reported,
 * so the listener hears of a change once.
 */
#include "game/net/TcpSession.h"

#include "engine/device/TcpClient.h"
#include "engine/scene/Clock.h"

using enum SESSION_STATUS;

static constexpr int smallestPacket = 6;

TcpSession::TcpSession(ISessionListener* listener) : m_sessionListener(listener) {}

// --- The connection.

void TcpSession::Connect(Text address, int port) {
  m_strAddress = address;
  m_iPort = port;
  m_cSocket = New<TcpClient>(address, port);
}

void TcpSession::AcceptConnect(Ref<TcpClient> socket) {
  m_cSocket = socket;
  m_cStatus = CONNECT_SUCCESS;
}

void TcpSession::ReConnect() {
  m_lStartReConnectTime = -1;
  Connect(m_strAddress, m_iPort);
  // With a delay of 0 the loss and this call can fall in one frame, while m_innerState_ is still
  // CONNECT_SUCCESS. Unless it is set too, the new success would look like no change and OnConnect
  // would be left out.
  m_cStatus = m_innerState_ = RE_CONNECT;  // it can be connected again before anybody asks
}

void TcpSession::DisConnect() {
  m_cSocket = nullptr;
  m_iReConnectSecond = -1;
  m_lStartReConnectTime = -1;
  m_cStatus = CONNECT_EXIT;
}

void TcpSession::ResetSession() {
  DisConnect();
  m_cSendQueue.Clear();
  m_cReceiveQueue.Clear();
  // Setting both hides the CONNECT_EXIT of DisConnect, so the listener isn't told.
  m_cStatus = m_innerState_ = NO_CONNECT;
}

void TcpSession::CheckConnecting() {
  if (!m_cSocket || m_cStatus == CONNECT_SUCCESS || m_cSocket->IsConnecting()) return;
  if (m_cSocket->IsConnected()) {
    m_cStatus = CONNECT_SUCCESS;
  } else {
    DisConnect();
    // Must follow DisConnect, which sets CONNECT_EXIT and also turns automatic reconnection off.
    m_cStatus = CONNECT_FAILED_CONNECT_ERROR;
  }
}

void TcpSession::Lose() {
  if (m_iReConnectSecond < 0) return DisConnect();
  m_cSocket = nullptr;
  // UpdateSessionState doesn't report NO_CONNECT, so a loss that waits for its reconnection brings
  // no OnDisconnect.
  m_cStatus = NO_CONNECT;
  m_lStartReConnectTime = Clock::SteadyNow();
}

// --- Each frame.

void TcpSession::UpdateSession() {
  CheckConnecting();
  UpdateSessionState();
  if (m_cStatus == CONNECT_SUCCESS && !Guarded("a session", [this] { Receive(); })) Lose();
  // Runs after a loss too, so packets already queued still reach the listener, three in a frame at
  // most.
  DispatchPacket();
  if (m_lStartReConnectTime >= 0 && Clock::SteadyNow() - m_lStartReConnectTime >= m_iReConnectSecond)
    ReConnect();
  if (m_cStatus == CONNECT_SUCCESS && !Guarded("a session", [this] { Send(); })) Lose();
}

void TcpSession::UpdateSessionState() {
  if (std::exchange(m_innerState_, m_cStatus) == m_cStatus) return;
  if (m_cStatus == CONNECT_SUCCESS) {
    m_sessionListener->OnConnect();
  } else if (m_cStatus != NO_CONNECT && m_cStatus != RE_CONNECT) {
    m_sessionListener->OnDisconnect();
  }
}

// What arrives at once is one packet.
void TcpSession::Receive() {
  char bytes[100 * 1024];
  int count = m_cSocket->Read(bytes, sizeof bytes);
  if (count == 0) Throw("the other side has closed the connection");
  if (count < smallestPacket) return;
  // A StreamBuffer keeps one byte free: 100 bytes need a buffer of 101, or Write would refuse them
  // all.
  auto packet = New<StreamBuffer>(count + 1);
  packet->Write({bytes, static_cast<std::size_t>(count)});
  m_cReceiveQueue.Enqueue(packet);
}

void TcpSession::DispatchPacket() {
  constexpr int mostAtOnce = 3;
  Ref<StreamBuffer> packet;
  for (int i = 0; i < mostAtOnce && m_cReceiveQueue.Dequeue(packet); ++i)
    m_sessionListener->OnPktReceive(packet);
}

void TcpSession::SendAsyn(Ref<StreamBuffer> packet) {
  if (packet) m_cSendQueue.Enqueue(packet);
}

void TcpSession::Send() {
  Ref<StreamBuffer> packet;
  // One packet goes out in each call; one that is too short is taken from the queue and not sent.
  if (m_cSendQueue.Dequeue(packet) && packet->Size() >= smallestPacket) m_cSocket->Write(packet->Unread());
}
