// One kind of item that a piece of equipment takes experience from, and how many are chosen.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/dialogs/DialogTypes.h"

class ICardEquipInfoSystem;

class AttributeItemInfo : public Shared {
 public:
  AttributeItemInfo(Ref<GameObject> cell, Back<ICardEquipInfoSystem> callBack);
  void SetSaleItem(int itemSid, int count);  // which kind, and how many of it
  bool MatchItem(int itemSid) const { return m_sid && m_sid == itemSid; }
  void SetItemData(int id, int num);  // what is shown; 0 for an empty cell
  void Destroy() { ::Destroy(m_cell); }

 private:
  void OnClick();
  void OnChosen(DialogEventType, Value chosen);

  Ref<GameObject> m_cell;
  Back<ICardEquipInfoSystem> m_callBack;
  int m_sid = 0, m_count = 0;
};
