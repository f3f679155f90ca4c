// PetProtectionDialogMgr: the pet that protects a hero: what it gives, and to take it off or change it. The
// hero's page closes it once the pet has left.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Ref.h"
#include "game/ui/TheWindow.h"

class UIBase;
struct PetItemData;

class PetProtectionDialogMgr : public Shared, public SingleWindow<PetProtectionDialogMgr> {
 public:
  void Show(int pid, GameClient::EPetSlot slot);
  void Destroy();

 private:
  void Build();
  void Fill();
  void OnTakeOff();
  void OnChange();

  Ref<UIBase> m_ui;
  Ref<PetItemData> m_pet;
  GameClient::EPetSlot m_slot = GameClient::EPetSlot_1;
};
