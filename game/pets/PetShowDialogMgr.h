// Presents a pet: one that the player owns, or a kind.
#pragma once

#include "engine/base/Callback.h"

class PetShowDialogMgr : public Shared {
 public:
  static Ref<PetShowDialogMgr> GetInstance() {
    static auto* instance = new Ref<PetShowDialogMgr>(New<PetShowDialogMgr>());
    return *instance;
  }
  void Show(int /*pid*/, bool /*preview*/, Callback<> closeCall) {
    NotBuilt("PetShowDialogMgr::Show");
    closeCall();
  }
  void ShowBySid(int /*sid*/, bool /*preview*/, Callback<> closeCall) {
    NotBuilt("PetShowDialogMgr::ShowBySid");
    closeCall();
  }
};
