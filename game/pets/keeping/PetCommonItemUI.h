// PetCommonItemUI: the head of a pet, or a fragment of one, with its marks, level and name; what its tree
// lacks is left out. Then what growing takes.
#pragma once

#include "game/pets/keeping/PetCommonItemUIBase.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"

class PetCommonItemUI : public PetCommonItemUIBase {
 public:
  using PetCommonItemUIBase::PetCommonItemUIBase;
  void SetData(Ref<PetCommonItemData> data);
  void SetData(const Ref<PetItemData>& pet) { SetData(New<PetCommonItemData>(pet)); }
  void SetData(const Ref<PetFragmentData>& fragment) { SetData(New<PetCommonItemData>(fragment)); }
};

class PetCommonUpItemUI : public PetCommonItemUIBase {
 public:
  using PetCommonItemUIBase::PetCommonItemUIBase;
  void SetData(Ref<PetCommonUpItemData> data);
};

class PetStrengthenItemUI : public PetCommonItemUIBase {
 public:
  using PetCommonItemUIBase::PetCommonItemUIBase;
  void SetData(Ref<PetStrengthenItemData> data);
};
