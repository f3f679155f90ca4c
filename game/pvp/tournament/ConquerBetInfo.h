// Somebody whom one can bet on: with odds, and the two bets until the player has made one.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/pvp/tournament/ConquerRecords.h"

class ConquerBetInfo : public Shared {
 public:
  explicit ConquerBetInfo(Ref<GameObject> row);
  void SetBetInfo(Ref<ConquerRealBetInfo> data, int id);  // id: its place in the list

 private:
  void Bet(int kind);

  Ref<GameObject> m_gameObject;
  int m_Id = 0;
  Text m_name;
};
