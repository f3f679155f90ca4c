// PetSelectDialogMgr: chooses the pet that is to protect a hero. The hero's page closes it once the pet has
// come.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/List.h"
#include "game/ui/CellPool.h"
#include "game/ui/TheWindow.h"

class PetSelectItemUI;
class UIBase;
struct PetItemData;

class PetSelectDialogMgr : public Shared, public SingleWindow<PetSelectDialogMgr> {
 public:
  void Show(int cardId, GameClient::EPetSlot slot);
  int GetCardId() const { return m_cardId; }
  void Destroy();

 private:
  void Build();
  void Fill();
  void OnShowSleeping();
  void OnSelect(const Ref<PetItemData>& pet);
  int Compare(const Ref<PetItemData>& a, const Ref<PetItemData>& b) const;

  Ref<UIBase> m_ui;
  CellPool<PetSelectItemUI> m_cells;
  List<Ref<PetItemData>> m_pets;
  int m_cardId = 0;
  GameClient::EPetSlot m_slot = GameClient::EPetSlot_1;
};
