// The window of the lottery for dungeon points.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/ui/Suspense.h"

// Declares the lottery's window and the box for one of its prizes. The window may be filled again
// while it is open, and it reports clicks and the end of the light to its dialog.
class ItemNormalUI;
class Panel;
class PointLotteryDialog;
struct ItemNormalData;

class PointItemBoxUI : public Shared {
 public:
  explicit PointItemBoxUI(Ref<GameObject> boxGO);
  void Show(Ref<ItemNormalData> data);
  void SetSelected(bool selected);
  void Hide();
  bool Active() const { return m_boxGO->IsActive(); }
  Ref<ItemNormalData> GetItemData() const;

 private:
  Ref<GameObject> m_boxGO;
  Ref<ItemNormalUI> m_itemNormalUI;
};

class PointLotteryDialogUI : public Shared {
 public:
  PointLotteryDialogUI(Ref<GameObject> dialogGO, Ref<PointLotteryDialog> callBack);
  void Show(List<Ref<ItemNormalData>> itemDataList, int costPoint, std::int64_t havePoint, Text costSprite,
            Text decrip);
  void Hide();
  void Destroy();
  // Counts from 0, unlike the number that the server sends.
  void StartLottery(int resultIndex);

 private:
  void Stop();  // the light, wherever it is
  void ShowButtons(bool show);
  Task RunLight(int resultIndex);

  Ref<GameObject> m_dialogGO;
  Ref<Panel> m_dialogPanel;
  // Filled once in the constructor; boxes without a prize are hidden, not removed.
  List<Ref<PointItemBoxUI>> m_itemList = List<Ref<PointItemBoxUI>>::New();
  Ref<PointLotteryDialog> m_callBack;
  Suspense m_suspense;
  // True from StartLottery until Stop, while the prize is still to be told.
  bool m_isLightOn = false;
};
