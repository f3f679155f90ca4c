// RefreshTimeDownAndCost: a small box with the time that is left, and a button to skip it at a price. It only
// shows; its screen decides what a reset does.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class RefreshTimeDownAndCost : public Shared {
 public:
  RefreshTimeDownAndCost(Ref<GameObject> gameObject, Callback<> resetCall);
  void SetActive(bool show) { m_gameObject->SetActive(show); }
  void StartAttackTimeDown(int cost, int remainTime);  // written once
  // Counts by itself; to be started on a component of the screen.
  Task StartAttackTimeDown(int cost, int remainTime, Callback<> finishCall);

 private:
  void OnReset(Ref<GameObject>) { m_resetCall(); }

  Ref<GameObject> m_gameObject;
  Callback<> m_resetCall;
};
