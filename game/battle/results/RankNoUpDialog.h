// A new best rank, and what it brings.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"

class RankNoUpDialog : public Shared {
 public:
  static Ref<RankNoUpDialog> GetInstance() {
    static auto* instance = new Ref<RankNoUpDialog>(New<RankNoUpDialog>());
    return *instance;
  }
  void Show(int /*reward_money*/, int /*new_sort*/, int /*old_sort_max*/) {
    NotBuilt("RankNoUpDialog::Show");
  }
};
