// Fills all of a hero's slots at once.
#pragma once

#include "engine/scene/GameObject.h"

class OneKeyEquipSys : public Shared {
 public:
  explicit OneKeyEquipSys(Callback<> /*confirm*/) { NotBuilt("OneKeyEquipSys"); }
  void SetData(int /*cardId*/) { NotBuilt("OneKeyEquipSys::SetData"); }
  int GetCostValue() { return NotBuilt("OneKeyEquipSys::GetCostValue"); }  // coins
  void SetActive(bool /*active*/) { NotBuilt("OneKeyEquipSys::SetActive"); }
  void Destroy() { NotBuilt("OneKeyEquipSys::Destroy"); }
};
