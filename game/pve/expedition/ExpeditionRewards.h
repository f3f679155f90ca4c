// What the expedition gives: for the battles and boxes of a sweep, and for stars.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/UIBase.h"

// Shows one list of won items as icons and marks them as doubled or not.
class ExpeditionLevelRewardUI : public UIBase {
 public:
  explicit ExpeditionLevelRewardUI(Ref<GameObject> parent);
  void SetData(Ref<ExpeditionLevelRewardData> data, bool isDouble);

 private:
  RewardIcons m_icons;
};

// One row of the star panel. It holds on to its data and callback because the touch handler, bound
// in the constructor, reads them later.
class ExpeditionStarRewardItemUI : public Shared {
 public:
  explicit ExpeditionStarRewardItemUI(Ref<GameObject> row);
  void Show(Ref<ExpeditionStarRewardItemData> data, Ref<IExpeditionUICallBack> callBack);

 private:
  Ref<GameObject> m_root;
  RewardIcons m_icons;
  Ref<ExpeditionStarRewardItemData> m_data;
  Ref<IExpeditionUICallBack> m_callBack;
};

class ExpeditionStarRewardUI : public UIBase {
 public:
  ExpeditionStarRewardUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack);
  void SetData(Ref<ExpeditionStarRewardData> data);
  // The last data that wasn't null, or null before the first SetData.
  Ref<ExpeditionStarRewardData> Data() const { return m_data; }

 private:
  // Handed to the rows at each fill, not when they are made.
  Ref<IExpeditionUICallBack> m_callBack;
  CellPool<ExpeditionStarRewardItemUI> m_items;
  Ref<ExpeditionStarRewardData> m_data;
};
