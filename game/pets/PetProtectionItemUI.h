// The hero that a pet protects.
#pragma once

#include "game/ui/UIBase.h"

struct PetItemData;

class PetProtectionItemUI : public UIBase {
 public:
  explicit PetProtectionItemUI(Ref<GameObject> /*go*/) { NotBuilt("PetProtectionItemUI"); }
  void SetData(Ref<PetItemData> /*data*/) { NotBuilt("PetProtectionItemUI::SetData"); }
};
