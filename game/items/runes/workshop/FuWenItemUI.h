// Where the player picks what protects a rune, or brings luck, while it is strengthened.
#pragma once

#include "game/items/runes/RuneCells.h"

class IFuWenHandler;

class FuWenItemUI : public Shared {
 public:
  explicit FuWenItemUI(Ref<IFuWenHandler> callBack);
  void SetActive(bool active);
  void SetBagData(List<Ref<FuWenSysItemData>> itemList);
  void SetSelect(int itemID, Text itemName, Text quality, Text des);
  int ItemID() const { return m_itemID; }  // 0 for none
  void Destroy() { m_ui->Destroy(); }

 private:
  void Select(Ref<FuWenSysItemData> item);

  Ref<GameObject> m_ui;
  Ref<IFuWenHandler> m_callBack;
  Ref<RuneCells> m_items;
  Ref<FuWenSysItemUI> m_preview;
  int m_itemID = 0;
};
