// Registration under one's real name.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Shares one object among all callers, built on first use and kept until the process ends.
class RealNameAuthenticationDialog : public Shared {
 public:
  static Ref<RealNameAuthenticationDialog> GetInstance() {
    // A static local is initialised once, even if several threads make the first call together.
    static auto* instance = new Ref<RealNameAuthenticationDialog>(New<RealNameAuthenticationDialog>());
    return *instance;
  }
  void Show() { StillToCome("RealNameAuthenticationDialog::Show"); }
  void SetBtnLabel() { NotBuilt("RealNameAuthenticationDialog::SetBtnLabel"); }
  void FinishAuthentication() { NotBuilt("RealNameAuthenticationDialog::FinishAuthentication"); }
};
