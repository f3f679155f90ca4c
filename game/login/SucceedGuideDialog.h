// Moving an account from one device to another.
#pragma once

#include "engine/scene/GameObject.h"

class SucceedGuideDialog : public Shared {
 public:
  static Ref<SucceedGuideDialog> GetInstance() {
    static auto* instance = new Ref<SucceedGuideDialog>(New<SucceedGuideDialog>());
    return *instance;
  }
  void ShowLoginSucceed(Ref<GameObject> /*parent*/) { NotBuilt("SucceedGuideDialog::ShowLoginSucceed"); }
  void ShowSucceedGuide() { NotBuilt("SucceedGuideDialog::ShowSucceedGuide"); }
  void ShowDataDelete() { NotBuilt("SucceedGuideDialog::ShowDataDelete"); }
};
