// PetProtectionItemUI: the hero that a pet protects; hidden for one that rests.
#pragma once

#include "game/ui/UIBase.h"

struct PetItemData;

class PetProtectionItemUI : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const Ref<PetItemData>& pet);
};
