// RewardItemTapDialog: shows what was won one after the other, each in a gift box; a touch goes on to the
// next.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"

class ItemNormalUI;
struct ItemNormalData;

class RewardItemsTapDialogUI : public Shared {
 public:
  RewardItemsTapDialogUI(Ref<GameObject> parent, Callback<> callBack);  // called by each touch
  void Show(Ref<ItemNormalData> data);
  void Hide();
  void Destroy();

 private:
  void OnPress(Ref<GameObject> box);
  void OnRelease(Ref<GameObject>);
  void OnClose(Ref<GameObject>);
  void Replay();

  Ref<GameObject> m_tapDialog, m_reward;
  Ref<ItemNormalUI> m_itemNormalUI;
  Callback<> m_callBack;
  Timer m_timerID;
};

class RewardItemTapDialog : public Shared, public SingleWindow<RewardItemTapDialog> {
 public:
  void SetRewardItems(List<Ref<ItemNormalData>> items);  // behind those that wait, and goes on at once
  void Destroy();
  // For an item, or for diamonds.
  static Ref<ItemNormalData> GetNormalItemData(int itemID, int count, bool isFuse, bool isMoney);

 private:
  void OnCloseDialog();

  Ref<RewardItemsTapDialogUI> m_dialogUI;
  Queue<Ref<ItemNormalData>> m_itemQueue;
};
