// Chooses the pet that is to protect a hero.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Error.h"
#include "engine/base/Ref.h"

class PetSelectDialogMgr : public Shared {
 public:
  static Ref<PetSelectDialogMgr> GetInstance() {
    static auto* instance = new Ref<PetSelectDialogMgr>(New<PetSelectDialogMgr>());
    return *instance;
  }
  void Show(int /*cardId*/, GameClient::EPetSlot /*slot*/) { NotBuilt("PetSelectDialogMgr::Show"); }
  void Destroy() {}
};
