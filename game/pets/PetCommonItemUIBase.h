// An icon with the frame of its quality.
#pragma once

#include "game/ui/UIBase.h"

struct PetCommonItemUIBaseData;

class PetCommonItemUIBase : public UIBase {
 public:
  explicit PetCommonItemUIBase(Ref<GameObject> /*go*/) { NotBuilt("PetCommonItemUIBase"); }
  void SetData(Ref<PetCommonItemUIBaseData> /*data*/) { NotBuilt("PetCommonItemUIBase::SetData"); }
  Ref<PetCommonItemUIBaseData> GetData() { return NotBuilt("PetCommonItemUIBase::GetData"); }
};
