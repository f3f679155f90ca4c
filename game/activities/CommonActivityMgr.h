// Which activities the server runs now.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/List.h"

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
  // Today's hero of the week's god cards, and all seven; false without the activity.
  bool GetDailyGodCardInfo(int& /*curDayCardId*/, List<int>& /*sevenDayCardIds*/) {
    return NotBuilt("CommonActivityMgr::GetDailyGodCardInfo");
  }
  void ReloginInit() { NotBuilt("CommonActivityMgr::ReloginInit"); }
};
