/*
 * Keeps the records of the garden's places and stands between the server, the farm's scene and the
 * garden's screen. Requests leave as text commands and change nothing here; the answers do,
 * through the handlers that the constructor registers. SetSlotData stores a place, and
 * ShowPetsInScene hands the stored pets to FarmSys.
 */
#include "game/minigames/garden/PoundSys.h"

#include "abi/ActivityEnums.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmOpening.h"
#include "game/minigames/farm/FarmSys.h"
#include "game/minigames/garden/PoundSysUI.h"
#include "game/native/events/ItemEvents.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/Say.h"

using namespace GameClient;

PoundSys::PoundSys() {
  On(ServerEvents::HandleSendFarmPetSlotInfoCmd, &PoundSys::SetSlotData);
  On(ServerEvents::HandleFarmPetSysInfoCmd, &PoundSys::ShowPetsInScene);
  On(ServerEvents::HandleFarmPetSetCmd, &PoundSys::ShowPetsInScene);
  On(ServerEvents::HandleSettleFarmPetCmd, &PoundSys::OnFed);
}

void PoundSys::Destroy() {
  ServerListener::Destroy();
  OnDestroy();
}

Text PoundSys::GetFarmPetStatue() const {
  return WhyClosed(ELimitSystemType_FarmPet, true);
}

void PoundSys::Show() {
  // After Close this does nothing until OnDestroy forgets that choice.
  if (m_isClosed) return;
  if (!m_poundUI) m_poundUI = New<PoundSysUI>();
  m_poundUI->Show();
}
void PoundSys::OnDestroy() {
  // The member is emptied before the screen is destroyed, so nothing called from there finds a
  // screen half gone.
  if (auto ui = std::exchange(m_poundUI, nullptr)) ui->Destroy();
  m_isClosed.Forget();
}

// --- Places.

Ref<SFarmPetData> PoundSys::GetSlot(int slot) const {
  return m_slotsData.Find([=](auto& one) { return one->slot_index == slot; });
}
bool PoundSys::CheckPetSet(int pid) const {
  return m_slotsData.FindIndex([=](auto& one) { return one->pet_pid == pid; }) >= 0;
}

List<Ref<PetItemData>> PoundSys::GetScenePetData() const {
  auto pets = List<Ref<PetItemData>>::New();
  // A place without a pet adds a null, so the list keeps one entry per record, in the order in
  // which the places first arrived.
  for (auto slot : m_slotsData)
    pets.Add(slot->pet_pid ? PetDataHelper::GetPetItemDataByPid(slot->pet_pid) : nullptr);
  return pets;
}

void PoundSys::SetSlotData(Ref<SFarmPetData> slot) {
  if (!slot) return;
  int index = m_slotsData.FindIndex([&](auto& one) { return one->slot_index == slot->slot_index; });
  if (index >= 0) {
    // The record is replaced, not changed in place: PoundItem::Init recognises news by the new
    // reference.
    m_slotsData[index] = slot;
  } else {
    m_slotsData.Add(slot);
  }
}

void PoundSys::ShowPetsInScene() {
  VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<FarmSys>()->RefreshScenePets(GetScenePetData());
}

void PoundSys::OnFed(int exp) {
  constexpr int gained = 10748, nothingYet = 10749;
  Toast(exp ? Lang(gained, {exp}) : Lang(nothingYet));
}

// --- Requests.

void PoundSys::GetFarmPetSysInfo() {
  VornCore::HandleGMCmd("getFarmPetSysInfo");
}
void PoundSys::SetFarmPet(int slot, int pid) {
  VornCore::HandleGMCmd(Str("setFarmPet ", slot, " ", pid));
}
void PoundSys::SettleFarmPet(int slot) {
  VornCore::HandleGMCmd(Str("settleFarmPet ", slot));
}
void PoundSys::UnlockFarmPetSlot(int slot) {
  VornCore::HandleGMCmd(Str("unlcokFarmPetSlot ", slot));
}
