// The six rows in which the heroes' experience shows, one hero after the other.
#pragma once

#include <array>

#include "engine/scene/Task.h"
#include "game/battle/results/AfterHeroUIMgr.h"

class BattleResultHerosBox : public Shared {
 public:
  explicit BattleResultHerosBox(Ref<GameObject> parent);  // holds "Heros" with "Hero0" to "Hero5"
  void HideAll();
  void Update(double time);
  Task SetFieldWinResult(List<Ref<AfterHaveHeadData>> heroDataList);

 private:
  Ref<Grid> m_grid;  // none where they have places of their own
  std::array<Ref<AfterHeroUIMgr>, 6> m_heros;
};
