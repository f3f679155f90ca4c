// Rewards to take, for deeds or from the boxes of a city, and how far the family's
// members are.
#pragma once

#include "game/pve/breakout/IBarbarianbreakout.h"

class WantedRewardItemUI : public Shared {
 public:
  explicit WantedRewardItemUI(Ref<GameObject> row);
  void Show(const Ref<RewardPreviewItemData>& data, bool isBox, int cityID,
            const Ref<IBarbarianbreakout>& callBack);

 private:
  Ref<GameObject> m_root;
  RewardIcons m_rewards;
  Callback<> m_claim;
};

class WantedRewardPanelUI : public Shared {
 public:
  WantedRewardPanelUI(Ref<GameObject> panel, bool isBox, Ref<IBarbarianbreakout> callBack);
  void ShowWanteUI(const RewardRows& rows);
  void ShowBoxRewardUI(const RewardRows& rows, int cityId);
  void ShowMemberPlanUI(const List<Ref<MemberPlanItemData>>& members);
  Ref<GameObject> GetRoot() const { return m_root; }  // none once it is closed
  void OnDestroy();

 private:
  void ShowRows(const RewardRows& rows);
  void OneKey();

  Ref<GameObject> m_root;
  bool m_isBox;
  Ref<IBarbarianbreakout> m_callBack;
  CellPool<WantedRewardItemUI> m_rowUis;
  RewardRows m_rows;
  int m_cityID = 0;
};
