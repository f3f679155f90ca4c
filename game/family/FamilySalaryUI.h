// What the family pays its members.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// One shared instance, made at the first GetInstance call and held by a pointer that is never
// deleted.
class FamilySalaryUI : public Shared {
 public:
  static Ref<FamilySalaryUI> GetInstance() {
    static auto* instance = new Ref<FamilySalaryUI>(New<FamilySalaryUI>());
    return *instance;
  }
  void openUI() { StillToCome("FamilySalaryUI::openUI"); }
};
