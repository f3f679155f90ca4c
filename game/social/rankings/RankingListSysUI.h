// The screen of the rankings: tabs, fifty places, the player's own one, and the first player as a figure.
#pragma once

#include "game/social/rankings/FirstPlace.h"
#include "game/social/rankings/RankingListItemData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

struct RankingBoard;

class RankingListItem : public Shared {
 public:
  explicit RankingListItem(Ref<GameObject> row);
  void Show(Ref<RankingListItemData> data);
  void ShowEmpty(int rank);

  Callback<Ref<RankingListItemData>> OnClick;

 private:
  void ShowValues();

  Ref<GameObject> m_row;
  Ref<RankingListItemData> m_data;  // none for an empty place
};

class RankingListSysUI : public UIBase {
 public:
  using Rows = List<Ref<RankingListItemData>>;

  RankingListSysUI();
  void ShowTabs(const RankingBoard& board);
  void SetRankingList(const Rows& rows);
  void SetEmpty();
  void SetMyRankingData(const Ref<RankingListItemData>& own);
  void Destroy() override;

  Callback<int> OnTab;
  Callback<Ref<RankingListItemData>> OnPlayer;
  Callback<> OnExit;

 private:
  CellPool<RankingListItem> m_rows;
  Ref<RankingListItem> m_own;
  Ref<FirstPlace> m_first;
};
