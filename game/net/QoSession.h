// QoSession: watches the link of a NetSession. While it works it sends a ping at a fixed interval, and drops
// the connection after too long a silence. Paused it does neither: the game in the background, a paused
// battle and the loading screen are no silence.
#pragma once

#include "engine/base/Ref.h"

class NetSession;

class QoSession : public Shared {
 public:
  explicit QoSession(NetSession& session) : m_session(session) {}

  void begin(double pingInterval, double pongOver);  // seconds
  void stop() { m_working = m_pausing = false; }
  void pause() { m_pausing = m_working; }
  void resume();
  void update();
  void markFine();  // bytes came that the native library accepted

  int DropedCount = 0;  // drops since the last good read

 private:
  void Restart();
  void sendPing();

  NetSession& m_session;
  bool m_working = false;
  bool m_pausing = false;
  double m_lastPing = 0, m_lastPong = 0;
  double m_pingInterval = 5, m_pongOver = 20;
};
