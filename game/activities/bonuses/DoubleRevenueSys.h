// DoubleRevenueSys: for a while one system gives twice as much. The lobby and the system's own screens mark
// it; its welfare page leads there.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

class DoubleRevenueSys : public NoticePage, public Single<DoubleRevenueSys> {
 public:
  DoubleRevenueSys();

  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // until the page was seen, in each run
  void Enter(ActivityType type) override;

  // A badge in a screen, made of one of the trees for it, which is seen while that system gives twice as
  // much.
  static void Mark(const Ref<GameObject>& screen, const char* tree, int system, Vec3 at = {});

  int sysType = 0;  // an ELimitSystemType; 0 for none

 private:
  void Draw() override;
  void OnClickGoBtn() override;
  void handleDoubleDropActivityData(std::int32_t activity, std::int64_t begin, std::int64_t end,
                                    std::int32_t secondsLeft, std::int32_t system);
};
