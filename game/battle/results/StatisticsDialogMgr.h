// Who has dealt how much damage in a battle.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"

struct GameClientDamageInfo;

class StatisticsDialogMgr : public Shared {
 public:
  static Ref<StatisticsDialogMgr> GetInstance() {
    static auto* instance = new Ref<StatisticsDialogMgr>(New<StatisticsDialogMgr>());
    return *instance;
  }
  void Show(Map<int, Ref<GameClientDamageInfo>>) { NotBuilt("StatisticsDialogMgr::Show"); }
  void Update(double /*time*/) {}
  void Hide(bool /*destroy*/) {}
};
