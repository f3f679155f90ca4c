// PoundSys: the garden of pets at the farm. Pets that live there gain experience with time, which they get
// when they are fed. The farm opens and closes its screen.
#pragma once

#include "abi/MinigameRecords.h"
#include "game/core/Chosen.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class PoundSysUI;
struct PetItemData;

class PoundSys : public ServerListener, public Single<PoundSys> {
 public:
  PoundSys();
  void Destroy() override;

  Text GetFarmPetStatue() const;  // why it is closed; "" when it is open
  void Show();
  void Close() { m_isClosed = true; }  // the player stays in the garden, without its list
  void OnDestroy();                    // the screen

  // --- Places. One without a record is locked.
  Ref<GameClient::SFarmPetData> GetSlot(int slot) const;
  bool CheckPetSet(int pid) const;  // it lives there
  List<Ref<PetItemData>> GetScenePetData() const;
  void ClearSlotsData() { m_slotsData.Clear(); }

  // --- Requests.
  void GetFarmPetSysInfo();
  void SetFarmPet(int slot, int pid);
  void SettleFarmPet(int slot);
  void UnlockFarmPetSlot(int slot);

 private:
  void SetSlotData(Ref<GameClient::SFarmPetData> slot);
  void ShowPetsInScene();
  void OnFed(int exp);

  Ref<PoundSysUI> m_poundUI;
  Chosen<bool> m_isClosed{"garden closed"};
  List<Ref<GameClient::SFarmPetData>> m_slotsData = m_slotsData.New();
};
