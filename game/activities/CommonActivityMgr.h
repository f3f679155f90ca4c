// Which activities the server runs now.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"

class CommonActivityMgr : public Shared {
 public:
  static Ref<CommonActivityMgr> GetInstance() {
    static auto* instance = new Ref<CommonActivityMgr>(New<CommonActivityMgr>());
    return *instance;
  }
  void Init() { NotBuilt("CommonActivityMgr::Init"); }
  bool CheckActivityOpen(GameClient::ActivityType /*type*/) {
    return NotBuilt("CommonActivityMgr::CheckActivityOpen");
  }
  void ReloginInit() { NotBuilt("CommonActivityMgr::ReloginInit"); }
};
