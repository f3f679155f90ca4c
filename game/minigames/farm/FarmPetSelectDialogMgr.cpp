/*
 * Lets the player choose which of his pets moves into one place of the garden. Show remembers the
 * place, builds the window if there is none, and fills it with the pets that have no place yet. A
 * choice goes to PoundSys under the remembered place and closes the window. Closing drops the
 * window and its cells, so the next Show starts afresh.
 */
#include "game/minigames/farm/FarmPetSelectDialogMgr.h"

#include "engine/base/SortBy.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/core/Chosen.h"
#include "game/minigames/garden/PoundSys.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;

// --- A pet.

void FarmPetSelectItemUI::SetData(Ref<PetItemData> pet) {
  ShowPet(pet, New<PetCommonItemData>(pet));
  // A pet at its highest level gets the text and a full bar in place of its experience. The check
  // on needExp below keeps a zero from being divided by.
  bool isMax = pet->IsLevelMax();
  // "Highest level"
  Widgets::SetText(m_root, "Label_Exp", isMax ? Lang(2018) : Str(pet->curExp, "/", pet->needExp));
  m_root->FindComponent<Slider>("ProgressBar_Exp")
      ->SetValue(isMax              ? 1
                 : pet->needExp > 0 ? pet->curExp / pet->needExp
                                    : 0);
}

// Changes the button's picture, its label colour and its collider together, so a greyed button
// also stops taking touches.
void FarmPetSelectItemUI::EnableBtn(bool enable) {
  auto button = m_root->Find("Btn_Select");
  LookUsable(button, enable, "button2");
  button->FindComponent<Label>("Label")->SetColor(enable ? Color::FromBytes(245, 245, 245)
                                                         : Color::FromBytes(135, 150, 162));
  button->Get<BoxCollider2D>()->SetEnabled(enable);
}

// --- All that don't live there yet.

void FarmPetSelectDialogMgr::Show(int slot) {
  // Kept until OnSelect, which is told the pet but not the place.
  m_slot = slot;
  if (!m_dialogUi) {
    m_dialogUi = New<UIBase>(Text("PetSys/FarmPetSelectDialog"));
    auto root = m_dialogUi->GetRoot();
    m_cells = CellsOf<FarmPetSelectItemUI>(root->Find("ScrollView_PetList"), "PetSys/FarmPetSelectItem");
    AddBtnMsg(root, "Button_Back", {this, [this] { Destroy(); }});
  }
  // Pets that already have a place are left out, so none can be put in two.
  auto pets = PetDataHelper::GetAllPetItemData().FindAll(
      [](auto& pet) { return !PoundSys::GetInstance()->CheckPetSet(pet->pid); });
  // The keys are negated to put the highest first. Level decides, then quality, then stars; sid
  // settles what is still equal, so the order stays the same between openings.
  SortBy(pets, [](auto& pet) { return std::tuple(-pet->level, -pet->quality, -pet->starLevel, -pet->sid); });
  m_cells.Show(pets, [this](FarmPetSelectItemUI& cell, Ref<PetItemData> pet) {
    cell.SetData(pet);
    cell.chosen = {this, &FarmPetSelectDialogMgr::OnSelect};
  });
  Widgets::Show(m_dialogUi->GetRoot(), "NoPets", !pets.Count());
  // The slot is captured by value, so reopening returns to this place even if m_slot has changed
  // since.
  Visit::OpensAgain(m_dialogUi->GetRoot(),
                    {PoundSys::GetInstance().Get(), [=] { GetInstance()->Show(slot); }});
}

void FarmPetSelectDialogMgr::Destroy() {
  // The member is emptied before the window is destroyed, so a second call finds nothing to do.
  if (auto ui = std::exchange(m_dialogUi, nullptr)) ui->Destroy();
  m_cells = {};
}

void FarmPetSelectDialogMgr::OnSelect(const Ref<PetItemData>& pet) {
  // The pet comes in by reference, so it is used before Destroy drops the cells.
  PoundSys::GetInstance()->SetFarmPet(m_slot, pet->pid);
  Destroy();
}
