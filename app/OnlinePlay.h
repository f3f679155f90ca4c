// OnlinePlay: the game over a connection, with a game server and an update server of its own on this machine.
// Its players have a home of their own. A scripted player can spoil the connection:
//
//   do server drop           the link is lost
//   do server cut 3          it is lost in the midst of the next answer
//   do server Silent         one of the server's moods (GameServer.h), until the next
#pragma once

#include "server/GameServer.h"
#include "server/UpdateServer.h"

class OnlinePlay {
 public:
  OnlinePlay();
  void Do(const Text& command);

 private:
  GameServer m_game;
  UpdateServer m_updates;
};
