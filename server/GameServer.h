// GameServer: a game server on this machine. The rules are played by the native library; what remains for the
// server is to answer every message. What goes wrong with real ones can be asked for.
#pragma once

#include <atomic>
#include <vector>

#include "abi/Frame.h"
#include "server/LoopbackServer.h"

ENUM(ServerMood, std::uint8_t, Fine, Silent, HangsUp, Rubbish)

class GameServer {
 public:
  explicit GameServer(std::size_t pieces = 1000)  // what it says comes in pieces of so many bytes
      : m_pieces(pieces) {}

  int Port() const { return m_server.Port(); }
  int Received(MessageId id);  // how many of them came since the last question

  std::atomic<ServerMood> mood = ServerMood::Fine;
  void CutAfter(int bytes) { m_cut = bytes; }  // hangs up in the midst of what it says next
  void Drop() { m_server.Drop(); }             // the link is lost; who comes back is served

 private:
  void Serve(int peer);
  std::string Answer(FrameReader& received);
  bool Send(int peer, std::string_view bytes);

  std::size_t m_pieces;
  std::atomic<int> m_cut = -1;  // nowhere
  std::mutex m_mutex;
  std::vector<MessageId> m_received;
  LoopbackServer m_server{[this](int peer) { Serve(peer); }};  // last: it serves from now on
};
