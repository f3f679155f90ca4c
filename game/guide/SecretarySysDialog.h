// Advice on how to grow.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class SecretarySysDialog : public Shared {
 public:
  static Ref<SecretarySysDialog> GetInstance() {
    static auto* instance = new Ref<SecretarySysDialog>(New<SecretarySysDialog>());
    return *instance;
  }
  void Show() { StillToCome("SecretarySysDialog::Show"); }
  void OnDestroy() { NotBuilt("SecretarySysDialog::OnDestroy"); }
};
