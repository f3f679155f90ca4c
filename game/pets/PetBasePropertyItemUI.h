// One property of a pet.
#pragma once

#include "game/ui/UIBase.h"

struct PetPropertyItemData;

class PetBasePropertyItemUI : public UIBase {
 public:
  PetBasePropertyItemUI(Text /*prefabPath*/, Ref<GameObject> /*parent*/) {
    NotBuilt("PetBasePropertyItemUI");
  }
  void SetData(Ref<PetPropertyItemData> /*data*/, bool /*showPlus*/) {
    NotBuilt("PetBasePropertyItemUI::SetData");
  }
};
