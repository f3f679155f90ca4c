// The head of a pet.
#pragma once

#include "game/ui/UIBase.h"

struct PetCommonItemData;

class PetCommonItemUI : public UIBase {
 public:
  explicit PetCommonItemUI(Ref<GameObject> /*go*/) { NotBuilt("PetCommonItemUI"); }
  void SetData(Ref<PetCommonItemData> /*data*/) { NotBuilt("PetCommonItemUI::SetData"); }
};
