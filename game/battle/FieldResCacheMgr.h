// Keeps what the player's heroes needed in one battle for the next.
#pragma once

#include "engine/base/Text.h"

class FieldResCacheMgr : public Shared {
 public:
  static Ref<FieldResCacheMgr> getInstance() {
    static auto* instance = new Ref<FieldResCacheMgr>(New<FieldResCacheMgr>());
    return *instance;
  }
  void AddCachePath(int, Text) { NotBuilt("FieldResCacheMgr::AddCachePath"); }  // hero id, path
};
