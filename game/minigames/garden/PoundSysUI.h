// The places in the garden of pets, each locked, empty, or with the pet that lives there.
#pragma once

#include "abi/MinigameRecords.h"
#include "engine/scene/Task.h"
#include "game/core/TimerHelper.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/ui/UIBase.h"

class PetCharacter;

class PoundItem : public UIBase {
 public:
  PoundItem(Ref<GameObject> item, int slot);
  void Init(Ref<GameClient::SFarmPetData> data);  // none: locked

 private:
  void ShowEmpty(bool show);
  void ShowLock(bool show);
  void ShowUnlockTexts();
  void InitHead();
  void ShowPet();
  Task LevelUp();
  int Gained() const;  // experience, until now

  void OnAddPet();
  void OnChangePet();
  void OnUnlock();
  void OnSettle();

  const int m_slot;
  Ref<GameClient::SFarmPetData> m_data;
  Ref<PetItemData> m_itemData;
  Ref<PetCommonItemUI> m_head;
  Text m_model;
  Ref<PetCharacter> m_pet;      // as it stands there
  int m_levelBeforeSettle = 0;  // of the pet that was fed last; 0 once that was told
};

class PoundSysUI : public UIBase {
 public:
  PoundSysUI();
  void Show();

 private:
  void Fill();
  void Close();

  List<Ref<PoundItem>> m_slots = m_slots.New();
  Timer m_timer;  // experience gathers by the minute
};
