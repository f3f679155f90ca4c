// PetSelectItemUI: a pet among those that may be chosen, to protect a hero.
#pragma once

#include "engine/base/Callback.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetRows.h"
#include "game/pets/keeping/PetStarUI.h"
#include "game/pets/protection/PetProtectionItemUI.h"
#include "game/ui/CellPool.h"

// Shows one pet with its icon, stars, protection and main properties, and reports a press of its
// select button through chosen, passing the pet. SetData must come before any press, since the
// handlers use m_pet.
class PetSelectItemUI : public UIBase {
 public:
  explicit PetSelectItemUI(Ref<GameObject> go);
  void SetData(Ref<PetItemData> pet, int cardId);

  Callback<const Ref<PetItemData>&> chosen;

 protected:
  void ShowPet(const Ref<PetItemData>& pet, const Ref<PetCommonItemData>& icon);

 private:
  Ref<PetItemData> m_pet;
  Ref<PetCommonItemUI> m_icon;
  Ref<PetStarUI> m_stars;
  Ref<PetProtectionItemUI> m_protection;
  CellPool<PetBasePropertyItemUI> m_properties;
};
