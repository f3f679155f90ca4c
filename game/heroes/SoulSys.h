// The war souls, a page of the lord's screen.
#pragma once

#include "engine/scene/GameObject.h"

class SoulSys : public Shared {
 public:
  static Ref<SoulSys> GetInstance() {
    static auto* instance = new Ref<SoulSys>(New<SoulSys>());
    return *instance;
  }
  void EnterSys(Ref<GameObject> /*playerGo*/, Callback<> /*refreshRed*/) { NotBuilt("SoulSys::EnterSys"); }
  void PanelActive(bool /*active*/) { NotBuilt("SoulSys::PanelActive"); }
  void DestroySys() { NotBuilt("SoulSys::DestroySys"); }
  bool CheckRed() { return NotBuilt("SoulSys::CheckRed"); }
};
