// What chests have brought; the chest itself stands beside.
#pragma once

#include "game/items/draws/LotteryCardRewardPanel.h"

class LotteryBoxRewardPanel : public LotteryCardRewardPanel {
 public:
  LotteryBoxRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall, Text prefabPath);
  void SetBox(int index);  // its place on the screen

 private:
  List<Ref<GameObject>> m_boxGlow = List<Ref<GameObject>>::New();
};
