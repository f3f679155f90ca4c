// Buying together for a better price.
#pragma once

#include "engine/base/Ref.h"

class GrouponSysMrg : public Shared {
 public:
  static Ref<GrouponSysMrg> getInstance() {
    static auto* instance = new Ref<GrouponSysMrg>(New<GrouponSysMrg>());
    return *instance;
  }
  void GetInfo() { NotBuilt("GrouponSysMrg::GetInfo"); }
  void Destory() { NotBuilt("GrouponSysMrg::Destory"); }
  bool isShow = false;
  int groupID = 0;  // of the group whose offers are running
};
