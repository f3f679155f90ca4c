// What opens next.
#pragma once

#include "engine/base/Ref.h"

class ForeshowMgr : public Shared {
 public:
  static Ref<ForeshowMgr> GetInstance() {
    static auto* instance = new Ref<ForeshowMgr>(New<ForeshowMgr>());
    return *instance;
  }
  void Show() { NotBuilt("ForeshowMgr::Show"); }
  void DestoryRes() { NotBuilt("ForeshowMgr::DestoryRes"); }
};
