// RewardRollDialogUI: what was won rolls past in a few boxes, a new one every 0.4 seconds as long as a box is
// free.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class ItemNormalUI;
struct ItemNormalData;

class RewardRollBoxUI : public Shared {
 public:
  explicit RewardRollBoxUI(Ref<GameObject> rewardRollBox);
  void Show(Ref<ItemNormalData> data, Callback<> callBack);  // called when it has rolled past
  bool TweenEnd() const { return m_tweenEnd; }
  void Stop();

 private:
  void OnTimer();

  Ref<GameObject> m_rewardRollBox;
  Ref<ItemNormalUI> m_normalItemUI;
  Timer m_timerID;
  float m_tweenTime = 0;
  bool m_tweenEnd = false;
  Callback<> m_callBack;
};

class RewardRollDialogUI : public Shared {
 public:
  explicit RewardRollDialogUI(Ref<GameObject> parent);
  void ShowRewardRollBox(List<Ref<ItemNormalData>> items);
  void Destroy();

 private:
  void OnTick();
  void OnBoxEnd();

  Ref<GameObject> m_rewardRollGo;
  List<Ref<RewardRollBoxUI>> m_openList = List<Ref<RewardRollBoxUI>>::New(), m_closeList = m_openList.New();
  Queue<Ref<ItemNormalData>> m_dataQueue;
  Timer m_timerID;
};
