// How often the connection is tested, and after how many silent seconds it counts as lost: while one logs in,
// and in the game.
#pragma once

#include "game/config/LocalDataMapBase.h"

class PingPongTimeDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  int LoginPing = 20, LoginPong = 120, RunPing = 5, RunPong = 20;
};
