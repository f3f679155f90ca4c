// The pet that protects a hero: what it gives, and to take it off.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Error.h"
#include "engine/base/Ref.h"

class PetProtectionDialogMgr : public Shared {
 public:
  static Ref<PetProtectionDialogMgr> GetInstance() {
    static auto* instance = new Ref<PetProtectionDialogMgr>(New<PetProtectionDialogMgr>());
    return *instance;
  }
  void Show(int /*pid*/, GameClient::EPetSlot /*slot*/) { NotBuilt("PetProtectionDialogMgr::Show"); }
  void Destroy() {}
};
