// FarmPetSelectDialogMgr: chooses the pet that is to live at a place of the garden.
#pragma once

#include "engine/base/Callback.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetRows.h"
#include "game/pets/keeping/PetStarUI.h"
#include "game/pets/protection/PetProtectionItemUI.h"
#include "game/ui/CellPool.h"

class FarmPetSelectItemUI : public UIBase {
 public:
  explicit FarmPetSelectItemUI(Ref<GameObject> go);
  void SetData(Ref<PetItemData> pet);
  void EnableBtn(bool enable);

  Callback<Ref<PetItemData>> chosen;

 private:
  Ref<PetItemData> m_pet;
  Ref<PetCommonItemUI> m_icon;
  Ref<PetStarUI> m_stars;
  Ref<PetProtectionItemUI> m_protection;
  CellPool<PetBasePropertyItemUI> m_properties;
};

class FarmPetSelectDialogMgr : public Shared {
 public:
  static Ref<FarmPetSelectDialogMgr> GetInstance();
  void Show(int slot);
  void Destroy();

 private:
  void OnSelect(Ref<PetItemData> pet);

  Ref<UIBase> m_dialogUi;  // none while it is closed
  CellPool<FarmPetSelectItemUI> m_cells;
  int m_slot = 0;
};
