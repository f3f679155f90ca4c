// One line of a rune's properties, below a grid.
#pragma once

#include "engine/scene/GameObject.h"

struct FuWenPropData;

class FuWenPropUI : public Shared {
 public:
  FuWenPropUI(Ref<GameObject> parent, bool grid);  // grid: the narrow one
  void SetData(const Ref<FuWenPropData>& data);    // none hides it

 private:
  Ref<GameObject> m_row;
  Vec3 m_upDownPlace, m_upDownValuePlace;
};
