/*
 * Shows one pet with the hero it protects, its properties and its active destinies, and sends the
 * command that takes it off. Show builds a new window each time and fills it; m_pet and m_ui are
 * set together there and emptied together in Destroy. A change of pet is passed on to
 * PetSelectDialogMgr with the same card and slot.
 */
#include "game/pets/protection/PetProtectionDialogMgr.h"

#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetRows.h"
#include "game/pets/protection/PetProtectionItemUI.h"
#include "game/pets/protection/PetSelectDialogMgr.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

void PetProtectionDialogMgr::Show(int pid, GameClient::EPetSlot slot) {
  auto pet = PetDataHelper::GetPetItemDataByPid(pid);
  // An unknown pid leaves a dialog that is already open as it is.
  if (!pet) return;
  // Has to precede the assignment below, because Destroy also empties m_pet.
  Destroy();
  m_pet = pet;
  m_slot = slot;
  Build();
  Fill();
}

void PetProtectionDialogMgr::Build() {
  m_ui = New<UIBase>(Text("PetSys/PetProtectionDialog"));
  auto root = m_ui->GetRoot();
  VNCommonFunc::AddBtnMsg(root, "Btn_TakeOff", {this, [this] { OnTakeOff(); }});
  VNCommonFunc::AddBtnMsg(root, "Btn_Change", {this, [this] { OnChange(); }});
  for (const char* close : {"Btn_Close", "Sprite_BlackBg"})
    VNCommonFunc::AddBtnMsg(root, close, {this, [this] { Destroy(); }});
}

void PetProtectionDialogMgr::Fill() {
  auto root = m_ui->GetRoot();
  New<PetCommonItemUI>(root->Find("PetItem"))->SetData(m_pet);
  New<PetProtectionItemUI>(root->Find("Protection"))->SetData(m_pet);
  CellsOf<PetBasePropertyItemUI>(root->Find("BasePropertyList"), "PetSys/PetSys_BasePropertyItem_Short")
      .Show(m_pet->m_propertyList, [](auto& row, auto data) { row.SetData(data, true); });
  auto destinies = m_pet->GetActiveDestinyDataList();
  Widgets::Show(root, "Destiny", destinies.Count() > 0);
  CellsOf<PetDestinyItemUI>(root->Find("DestinyList"), "PetSys/DestinyItem_Short")
      .Show(destinies, [](auto& row, auto data) { row.SetData(data); });
  auto list = root->Find("ScrollView_Info");
  // The rows have just changed, so they are laid out before the scroll view returns to its start.
  // The layout may be absent, the scroll view may not.
  if (auto layout = list->Get<Layout>()) layout->Reposition();
  list->Get<ScrollView>()->ResetPosition();
}

void PetProtectionDialogMgr::Destroy() {
  m_pet = nullptr;
  // m_ui is emptied before the window is destroyed, so a second call finds nothing to do.
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
}

void PetProtectionDialogMgr::OnTakeOff() {
  // Card 12 in a slot of value 1 sends "petUncombineCard 12 1". The dialog stays open after
  // sending.
  if (m_pet) VornCore::HandleGMCmd(Str("petUncombineCard ", m_pet->protectCardId, " ", ToInt(m_slot)));
}
void PetProtectionDialogMgr::OnChange() {
  if (!m_pet) return;
  // The card is read from m_pet, so this must happen before Destroy.
  PetSelectDialogMgr::GetInstance()->Show(m_pet->protectCardId, m_slot);
  Destroy();
}
