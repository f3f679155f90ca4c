// Who has dealt how much damage in a battle, the most first.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

struct GameClientDamageInfo;

class StatisticsDialogMgr : public Shared {
 public:
  static Ref<StatisticsDialogMgr> GetInstance();
  void Show(Map<int, Ref<GameClientDamageInfo>> damages);
  void Update(double /*time*/) {}
  void Hide(bool destroy);

 private:
  Ref<GameObject> m_dialog;
};
