// TcpSession: a connection that exchanges whole buffers through two queues and reports to a listener. Its
// user calls UpdateSession in each frame; nothing holds that up. The game itself talks to its server by a
// NetSession.
#pragma once

#include "engine/base/Enum.h"
#include "game/net/NetQueue.h"
#include "game/net/StreamBuffer.h"

class TcpClient;

ENUM(SESSION_STATUS, std::int32_t, NO_CONNECT, CONNECT_SUCCESS, CONNECT_FAILED_CONNECT_ERROR,
     CONNECT_FAILED_TIME_OUT, CONNECT_EXIT, RE_CONNECT)

class ISessionListener {
 public:
  virtual ~ISessionListener() = default;
  virtual void OnConnect() = 0;
  virtual void OnDisconnect() = 0;
  virtual void OnPktReceive(Ref<StreamBuffer> packet) = 0;
};

class TcpSession : public Shared {
 public:
  explicit TcpSession(ISessionListener* listener);  // which outlives it

  void Connect(Text address, int port);
  void AcceptConnect(Ref<TcpClient> socket);  // one that is connected
  void ReConnect();                           // to where it was connected last
  void DisConnect();                          // for good
  void ResetSession();                        // as it was made
  // A lost connection is opened again after so many seconds; below 0, as at first, it isn't.
  void SetReConnectSecond(int seconds) { m_iReConnectSecond = seconds; }
  SESSION_STATUS GetStatus() const { return m_cStatus; }

  void SendAsyn(Ref<StreamBuffer> packet);  // of at least 6 bytes
  void UpdateSession();

 private:
  void CheckConnecting();
  void Receive();
  void Send();
  void Lose();
  void UpdateSessionState();
  void DispatchPacket();

  ISessionListener* m_sessionListener;
  Ref<TcpClient> m_cSocket;
  NetQueue<Ref<StreamBuffer>> m_cSendQueue{32}, m_cReceiveQueue{32};
  Text m_strAddress = "";
  int m_iPort = 0;
  int m_iReConnectSecond = -1;
  double m_lStartReConnectTime = -1;  // below 0: none is due
  SESSION_STATUS m_cStatus = SESSION_STATUS::NO_CONNECT;
  SESSION_STATUS m_innerState_ = SESSION_STATUS::NO_CONNECT;  // which the listener knows of
};
