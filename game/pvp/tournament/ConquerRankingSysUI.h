// The tournament's ranking: its places, the player's own one below them, and the first player as a figure.
#pragma once

#include "abi/RecordNames.h"
#include "game/pvp/tournament/IConquerSys.h"
#include "game/social/rankings/FirstPlace.h"
#include "game/social/rankings/RankingListItemData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

Ref<RankingListItemData> GetRankingListItemData(const SconquerRankList& row);

class ConquerRankingListItem : public Shared {
 public:
  explicit ConquerRankingListItem(Ref<GameObject> row);
  void SetItemData(Ref<RankingListItemData> data);  // none for an empty place

  Callback<Ref<RankingListItemData>> OnClick;

 private:
  Ref<GameObject> m_item;
  Ref<RankingListItemData> m_itemData;
};

class ConquerRankingSysUI : public UIBase {
 public:
  explicit ConquerRankingSysUI(Ref<IConquerSys> callBack);
  void Show(Ref<RankingListItemData> data_my, const List<Ref<RankingListItemData>>& datas);
  void Destroy() override;

 private:
  Ref<IConquerSys> m_callBack;
  CellPool<ConquerRankingListItem> m_itemList;
  Ref<ConquerRankingListItem> m_myRankingItem;
  Ref<FirstPlace> m_first;
};
