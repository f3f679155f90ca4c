// One of the two players of an arena battle, as its result shows them.
#pragma once

#include "engine/scene/GameObject.h"

struct BattleResultHeadInfo {
  Text PlayerName = "", HeadIcon = "";  // the second: its picture
  int Level = 1, BattleValue = 0, HeadIconId = 0;
};

class PlayerBattleResultHead : public Shared {
 public:
  explicit PlayerBattleResultHead(Ref<GameObject> boxGO) : m_boxGO(boxGO) {}
  void Show(const BattleResultHeadInfo& headInfo, bool hasWon);  // the loser stands in the shade

  // The frames round a player's picture and level, as chosen by the player.
  static void ShowFrames(const Ref<GameObject>& boxGO, int headIconId);

 private:
  Ref<GameObject> m_boxGO;
};
