/*
 * Keeps the times of the last ping and the last good read for a NetSession, which calls begin on
 * entering Connected or Running, update in each frame and markFine after accepted bytes.
 */
#include "game/net/QoSession.h"

#include "engine/scene/Clock.h"
#include "game/native/Client.h"
#include "game/net/NetSession.h"

void QoSession::begin(double pingInterval, double pongOver) {
  m_working = true;
  m_pausing = false;
  m_pingInterval = pingInterval;
  m_pongOver = pongOver;
  Restart();
}

void QoSession::Restart() {
  // Both times start now, so the first ping waits a whole interval and time spent paused doesn't
  // count as silence after resume.
  m_lastPing = m_lastPong = Clock::UnscaledTime();
}

void QoSession::resume() {
  if (!m_working) return;
  m_pausing = false;
  Restart();
}

void QoSession::update() {
  if (!m_working || m_pausing) return;
  double now = Clock::UnscaledTime();
  if (now - m_lastPing >= m_pingInterval) sendPing();
  if (now - m_lastPong <= m_pongOver) return;
  bool running = m_session.Status() == NetSessionStatusType::Running;
  m_session.DropNetwork(running ? NetSession::Lost : NetSession::SilentAtLogin);
}

void QoSession::sendPing() {
  m_lastPing = Clock::UnscaledTime();
  GameClient::setCommand("ping");
}

void QoSession::markFine() {
  if (!m_working) return;
  m_lastPong = Clock::UnscaledTime();
  DropedCount = 0;
}
