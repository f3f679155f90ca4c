// The arena's rules.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class ArenaIntroductionDialog : public Shared {
 public:
  static Ref<ArenaIntroductionDialog> GetInstance() {
    // The Ref lies on the heap and is never deleted, so the dialog isn't torn down among the
    // statics at exit.
    static auto* instance = new Ref<ArenaIntroductionDialog>(New<ArenaIntroductionDialog>());
    return *instance;
  }
  void Show() { StillToCome("ArenaIntroductionDialog::Show"); }
};
