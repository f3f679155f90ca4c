// Gifts for sharing.
#pragma once

#include "engine/base/Ref.h"

// Gives callers one shared object, made on first use and kept until the process ends.
class ShareGiftMgr : public Shared {
 public:
  static Ref<ShareGiftMgr> getInstance() {
    static auto* instance = new Ref<ShareGiftMgr>(New<ShareGiftMgr>());
    return *instance;
  }
  void Destory() { NotBuilt("ShareGiftMgr::Destory"); }
};
