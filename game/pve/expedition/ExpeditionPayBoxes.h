// The expedition's chests that cost diamonds: one by itself, and all that a sweep came by.
#pragma once

#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

// The window of a single chest. Its buttons report the chest held in m_data to the callback given
// at construction.
class ExpeditionPayBoxUI : public UIBase {
 public:
  explicit ExpeditionPayBoxUI(Ref<IExpeditionUICallBack> callBack);
  void SetData(Ref<ExpeditionPayBoxItemData> data);
  Ref<ExpeditionPayBoxItemData> Data() const { return m_data; }

 private:
  Ref<ExpeditionPayBoxItemData> m_data;
};

// One chest of a sweep. It is built empty; Show brings data and callback, and may be called again
// with others.
class ExpeditionPayBoxItemUI : public Shared {
 public:
  explicit ExpeditionPayBoxItemUI(Ref<GameObject> box);
  void Show(Ref<ExpeditionPayBoxItemData> data, Ref<IExpeditionUICallBack> callBack);

 private:
  Ref<GameObject> m_root;
  Ref<ExpeditionPayBoxItemData> m_data;
  Ref<IExpeditionUICallBack> m_callBack;
};

// Opens every listed box so many times.
class ExpeditionPayBoxInMopupBtnAndCostUI : public Shared {
 public:
  // The number of times is fixed for good; cost and state follow each new list.
  ExpeditionPayBoxInMopupBtnAndCostUI(Ref<GameObject> place, int times, Ref<IExpeditionUICallBack> callBack);
  int Times() const { return m_times; }
  void SetCost(int cost);
  void EnableBtn(bool enable);
  // Takes the whole place away, while EnableBtn leaves it visible but dimmed.
  void Enable(bool enable) { m_root->SetActive(enable); }

 private:
  void Open();

  Ref<GameObject> m_root;
  Ref<IExpeditionUICallBack> m_callBack;
  // The cost is the total for all chests and all times, not the price of one opening.
  int m_times, m_cost = 0;
};

class ExpeditionPayBoxInMopupUI : public UIBase {
 public:
  // Up to three chests are centred; from four on the list starts at the top left.
  static constexpr int BOX_MAX_SHOW_NUM = 3;
  using Boxes = List<Ref<ExpeditionPayBoxItemData>>;

  ExpeditionPayBoxInMopupUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack);
  void SetData(Ref<ExpeditionPayBoxInMopupData> data);
  Ref<ExpeditionPayBoxInMopupData> Data() const { return m_data; }

 private:
  // Needs the complete list: the price is a sum over it, and the chest with the fewest openings
  // left sets the limit.
  void SetBtnAndCostInfo(const Boxes& boxes);

  Ref<IExpeditionUICallBack> m_callBack;
  CellPool<ExpeditionPayBoxItemUI> m_boxes;
  // Made once in the constructor and only updated afterwards.
  List<Ref<ExpeditionPayBoxInMopupBtnAndCostUI>> m_buttons = m_buttons.New();
  Ref<ExpeditionPayBoxInMopupData> m_data;
};
