// The pets of the player, or the fragments that he has of others.
#pragma once

#include "abi/RecordNames.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetStarUI.h"
#include "game/pets/protection/PetProtectionItemUI.h"
#include "game/ui/CellPool.h"

class PetSys;

// A cell of either list: the same icon, and below it what belongs to a pet or to a fragment.
class PetBagItemUI : public UIBase {
 public:
  explicit PetBagItemUI(Ref<GameObject> go);
  void SetData(const Ref<PetItemData>& pet);
  void SetData(const Ref<PetFragmentData>& fragment);
  void Bind(Back<PetSys> sys, int index);

 private:
  void ShowParts(bool isPet);

  Ref<PetCommonItemUI> m_icon;
  Ref<PetStarUI> m_stars;
  Ref<PetProtectionItemUI> m_protection;
  Back<PetSys> m_sys;
  int m_index = 0;
};

class PetBagItemHolderUI : public UIBase {
 public:
  explicit PetBagItemHolderUI(Ref<GameObject> go) : UIBase(go) {}
  void Show(const Ref<GameClient::SPetData>& kind);
};

class PetBagUI : public UIBase {
 public:
  explicit PetBagUI(Back<PetSys> sys);
  void ShowPet(List<Ref<PetItemData>> pets);
  void ShowPetFragment(List<Ref<PetFragmentData>> fragments);
  void SetToggle(int index);
  void SetRedTipsActive(int index, bool active);

 private:
  template <class Data>
  void Show(const List<Ref<Data>>& datas);

  Back<PetSys> m_sys;
  List<Ref<GameObject>> m_tabs;
  CellPool<PetBagItemUI> m_cells;
  CellPool<PetBagItemHolderUI> m_emptyCells;
};
