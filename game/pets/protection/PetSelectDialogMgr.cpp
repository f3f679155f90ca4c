/*
 * Lists the pets that can be put on a hero's card and sends the player's choice as a command. Show
 * stores the card and slot, reads and sorts the pets, and builds the window only if none is open;
 * Fill then filters that stored list, and runs again when the toggle is pressed. The filter is
 * shared by all heroes, while the list lasts until Destroy.
 */
#include "game/pets/protection/PetSelectDialogMgr.h"

#include "engine/ui/Toggle.h"
#include "game/core/AccountResets.h"
#include "game/core/VornCore.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/protection/PetSelectItemUI.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;

// Those that are busy are listed as well; kept for the next hero.
static bool showsBusy = true;
// Puts the filter back to its default at a new login, since a static would otherwise keep the last
// choice.
static const AtReLogin forget([] { showsBusy = true; });

// Pets already on this card come first, then those with a destiny tie to it, then the usual order
// decides. A pet on the card thus precedes a tied one, whatever their order elsewhere.
int PetSelectDialogMgr::Compare(const Ref<PetItemData>& a, const Ref<PetItemData>& b) const {
  bool isHere = a->protectCardId == m_cardId, isOtherHere = b->protectCardId == m_cardId;
  if (isHere != isOtherHere) return isHere ? -1 : 1;
  bool isTied = a->IsDestinyHero(m_cardId), isOtherTied = b->IsDestinyHero(m_cardId);
  if (isTied != isOtherTied) return isTied ? -1 : 1;
  return PetDataHelper::PetItemDataComparison(a, b);
}

void PetSelectDialogMgr::Show(int cardId, GameClient::EPetSlot slot) {
  // Compare reads m_cardId, so it is set before the sort.
  m_cardId = cardId;
  m_slot = slot;
  m_pets = PetDataHelper::GetAllPetItemData();
  m_pets.Sort([this](auto& a, auto& b) { return Compare(a, b); });
  if (!m_ui) Build();
  Fill();
}

void PetSelectDialogMgr::Build() {
  m_ui = New<UIBase>(Text("PetSys/PetSelectDialog"));
  auto root = m_ui->GetRoot();
  m_cells = CellsOf<PetSelectItemUI>(root->Find("ScrollView_PetList"), "PetSys/PetSelectItem");
  AddBtnMsg(root, "Button_Back", {this, [this] { Destroy(); }});
  AddBtnMsg(root, "Toggle_ShowSleeping", {this, [this] { OnShowSleeping(); }});
}

void PetSelectDialogMgr::Fill() {
  m_ui->GetRoot()->FindComponent<Toggle>("Toggle_ShowSleeping")->SetValue(showsBusy);
  // Filters a copy and leaves m_pets whole, so the toggle can bring busy pets back without another
  // reading.
  auto shown = m_pets.FindAll([](auto& pet) { return showsBusy || !pet->IsProtecting(); });
  m_cells.Show(shown, [this](PetSelectItemUI& cell, Ref<PetItemData> pet) {
    cell.SetData(pet, m_cardId);
    cell.chosen = {this, &PetSelectDialogMgr::OnSelect};
  });
  Widgets::Show(m_ui->GetRoot(), "NoPets", !shown.Count());
}

void PetSelectDialogMgr::Destroy() {
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
  // The cells belong to the window just destroyed; Build makes new ones.
  m_cells = {};
  m_pets = nullptr;
}

void PetSelectDialogMgr::OnShowSleeping() {
  showsBusy = !showsBusy;
  Fill();
}

void PetSelectDialogMgr::OnSelect(const Ref<PetItemData>& pet) {
  // Card 7, pet 3 and a slot of value 1 give "petCombineCard 7 3 1". Sending doesn't close the
  // window.
  VornCore::HandleGMCmd(Str("petCombineCard ", m_cardId, " ", pet->pid, " ", ToInt(m_slot)));
}
