// StatisticsDialogMgr: who has dealt how much damage in a battle.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class AfterStatistics;
struct GameClientDamageInfo;

class StatisticsDialogMgr : public Shared, public Single<StatisticsDialogMgr> {
 public:
  void Show(Map<int, Ref<GameClientDamageInfo>> damageShow);  // by unit
  void Update(double time);
  void Hide(bool destroy);

 private:
  Ref<AfterStatistics> m_damageStatistics;
  Ref<GameObject> m_dialogGO;
};
