// Registration under one's real name.
#pragma once

#include "engine/base/Ref.h"

class RealNameAuthenticationDialog : public Shared {
 public:
  static Ref<RealNameAuthenticationDialog> GetInstance() {
    static auto* instance = new Ref<RealNameAuthenticationDialog>(New<RealNameAuthenticationDialog>());
    return *instance;
  }
  void FinishAuthentication() { NotBuilt("RealNameAuthenticationDialog::FinishAuthentication"); }
};
