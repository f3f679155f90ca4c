// A banner that warns of what is about to happen in a battle.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"

class FieldWarnningDialogMgr : public Shared {
 public:
  static Ref<FieldWarnningDialogMgr> GetInstance() {
    static auto* instance = new Ref<FieldWarnningDialogMgr>(New<FieldWarnningDialogMgr>());
    return *instance;
  }
  void Show(Text /*key*/, Callback<> finished) {
    NotBuilt("FieldWarnningDialogMgr::Show");
    finished();
  }
  void SetActive(bool) {}
  void Close() {}
};
