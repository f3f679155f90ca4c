// BagPropBox: a line about one property of an item.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/items/bag/BagPropData.h"

class BagPropBox : public Shared {
 public:
  explicit BagPropBox(Ref<GameObject> parent);
  void SetPropBox(Ref<BagPropData> data);  // none hides it

 private:
  Ref<GameObject> m_propGo;
};
