// RobberCoutdate: how many fights against robbers the player has today. After such a fight it tells what is
// left.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class RobberCoutdate : public ServerListener, public Single<RobberCoutdate> {
 public:
  RobberCoutdate();

  void SendRobberCoutdateCMd0();  // asks
  void SendRobberCoutdateCMd();   // asks after a fight, once
  int Left() const { return m_guid_count - m_player_count; }

  int m_player_count = 0, m_guid_count = 0;  // fought, and allowed
  bool m_exitfighted = false,
       m_RobberEnter = false;  // a battle was left; one was begun from the choice of heroes

 private:
  void OnDetails(std::int32_t fought, std::int32_t allowed);
};
