/*
 * Builds and fills one row of the list of pets that may be chosen. The constructor binds the
 * sub-widgets to named children of the row's object and hooks up its two buttons; SetData then
 * supplies the pet and the hero. Both button handlers read m_pet only when pressed, so a row that
 * is reused for another pet needs no new handlers.
 */
#include "game/pets/protection/PetSelectItemUI.h"

#include "game/pets/figures/PetShowDialogMgr.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;

PetSelectItemUI::PetSelectItemUI(Ref<GameObject> go)
    : UIBase(go),
      m_icon(New<PetCommonItemUI>(go->Find("PetItem"))),
      m_stars(New<PetStarUI>(go->Find("Star"))),
      m_protection(New<PetProtectionItemUI>(go->Find("Protection"))),
      m_properties(CellsOf<PetBasePropertyItemUI>(go->Find("BasePropertyList"),
                                                  "PetSys/PetSys_BasePropertyItem_Short")) {
  AddBtnMsg(go, "Btn_Select", {this, [this] { chosen(m_pet); }});
  AddBtnMsg(go, "PetItem",
            {this, [this] { PetShowDialogMgr::GetInstance()->Show(m_pet->pid, false, nullptr); }});
}

// The icon's destiny mark depends on the hero as well as the pet, so it is set here before ShowPet
// hands the icon data on.
void PetSelectItemUI::SetData(Ref<PetItemData> pet, int cardId) {
  auto icon = New<PetCommonItemData>(pet);
  icon->destinyShow = pet->IsDestinyHero(cardId);
  ShowPet(pet, icon);
  Widgets::Show(m_root, "Sleeping", !pet->IsProtecting());
  // The pet that already protects this very hero has no select button; one that protects another
  // hero keeps it.
  Widgets::Show(m_root, "Btn_Select", pet->protectCardId != cardId);
}

void PetSelectItemUI::ShowPet(const Ref<PetItemData>& pet, const Ref<PetCommonItemData>& icon) {
  m_pet = pet;
  m_icon->SetData(icon);
  m_stars->SetStarNum(pet->starLevel);
  m_protection->SetData(pet);
  m_properties.Update(pet->GetMainPropertyDataList(), [](auto& row, auto data) { row.SetData(data, true); });
}
