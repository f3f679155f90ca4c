// Chooses, one by one, the items that a piece of equipment is to take experience from: at most four kinds.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;
struct GameItem;

class IntensifyAddItemPanelInfo : public Shared {
 public:
  IntensifyAddItemPanelInfo(Ref<GameObject> panel, Back<ICardEquipInfoSystem> callBack);
  // With those that are chosen already; where to get some when there are none.
  void SetData(Map<int, int> items, Ref<GameClient::SEquipConf> conf);
  void Destroy() { ::Destroy(m_panel); }

 private:
  void AddCell(const GameItem& item, bool isChosen);
  bool Choose(int itemSid, bool isChosen);
  void ShowCount();

  Ref<GameObject> m_panel, m_grid;
  Map<int, int> m_items;
};
