// How the player stands in the race: who he is, and his six strongest heroes.
#pragma once

#include "engine/scene/GameObject.h"

class FightRankDetailUI : public Shared {
 public:
  FightRankDetailUI();
  void Show(const Text& place, const Text& power);
  void Destroy();

 private:
  Ref<GameObject> m_root;
};
