// The row of all stones that can be made, and how the chosen one is.
#pragma once

#include "game/appearance/outfits/FashionStones.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FashionComposeStoneItem : public UIBase {
 public:
  using UIBase::UIBase;
  void Refresh(const Ref<FashionStoneData>& stone);
  void SetSelect(bool select);
};

class FashionFuseStoneDialog : public UIBase {
 public:
  FashionFuseStoneDialog(Ref<GameObject> parent, Back<FashionStones> stones);
  void Refresh(const List<Ref<FashionStoneData>>& items, int select);

 private:
  Back<FashionStones> m_stones;
  CellPool<FashionComposeStoneItem> m_itemList;
  Ref<FashionComposeStoneItem> m_preItem, m_nextItem;
};
