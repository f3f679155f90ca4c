// A divine hero for a limited time.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Gives callers one shared object, created on the first GetInstance call and never freed, with a
// public open flag that starts false.
class TimeGodSys : public Shared {
 public:
  static Ref<TimeGodSys> GetInstance() {
    static auto* instance = new Ref<TimeGodSys>(New<TimeGodSys>());
    return *instance;
  }
  void Init() { NotBuilt("TimeGodSys::Init"); }
  void Enter() { StillToCome("TimeGodSys::Enter"); }
  void closeSys() { NotBuilt("TimeGodSys::closeSys"); }
  bool m_isOpen = false;
};
