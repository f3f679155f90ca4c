// PetRows: rows about a pet: one of its properties, and one of its destinies.
#pragma once

#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/ui/UIBase.h"

class PetBasePropertyItemUI : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const Ref<PetPropertyItemData>& data, bool showPlus);
};

class PetDestinyItemUI : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const Ref<PetDestinyItemData>& data);
};
