// The stars of a result: the first so many of three.
#pragma once

#include <array>

#include "engine/scene/GameObject.h"

class BattleResultStarBox : public Shared {
 public:
  explicit BattleResultStarBox(
      Ref<GameObject> parent);  // holds "Stars", "StarsBg" and "StarFront0" to "StarFront2"
  void ShowStar(int starCount);
  void Hide();

 private:
  Ref<GameObject> m_stars, m_starsBg;
  std::array<Ref<GameObject>, 3> m_starFronts;
};
