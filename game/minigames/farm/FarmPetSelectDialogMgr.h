// FarmPetSelectDialogMgr: chooses the pet that is to live at a place of the garden.
#pragma once

#include "game/pets/protection/PetSelectItemUI.h"
#include "game/ui/TheWindow.h"

class FarmPetSelectItemUI : public PetSelectItemUI {
 public:
  using PetSelectItemUI::PetSelectItemUI;
  void SetData(Ref<PetItemData> pet);
  void EnableBtn(bool enable);
};

class FarmPetSelectDialogMgr : public Shared, public SingleWindow<FarmPetSelectDialogMgr> {
 public:
  void Show(int slot);
  void Destroy();

 private:
  void OnSelect(const Ref<PetItemData>& pet);

  Ref<UIBase> m_dialogUi;  // none while it is closed
  CellPool<FarmPetSelectItemUI> m_cells;
  int m_slot = 0;
};
