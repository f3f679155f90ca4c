// PetCommonItemUIBase: the icon of a pet, a pet's fragment or a hero, with the frame of its quality.
#pragma once

#include "game/ui/UIBase.h"

struct PetCommonItemUIBaseData;

class PetCommonItemUIBase : public UIBase {
 public:
  explicit PetCommonItemUIBase(Ref<GameObject> go) : UIBase(go) {}
  void SetData(Ref<PetCommonItemUIBaseData> data);
  Ref<PetCommonItemUIBaseData> GetData() const { return m_data; }

 private:
  Ref<PetCommonItemUIBaseData> m_data;
};
