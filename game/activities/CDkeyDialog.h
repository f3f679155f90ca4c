// Where a gift code is entered.
#pragma once

#include "engine/base/Ref.h"

class CDkeyDialog : public Shared {
 public:
  static Ref<CDkeyDialog> GetInstance() {
    static auto* instance = new Ref<CDkeyDialog>(New<CDkeyDialog>());
    return *instance;
  }
  void Open() { NotBuilt("CDkeyDialog::Open"); }

  bool m_isInit = false;  // false: looks for its widgets when it opens next
};
