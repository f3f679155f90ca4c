// One kind of item that strengthens equipment.
#pragma once

#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;

class AttributeItemInfo : public Shared {
 public:
  AttributeItemInfo(Ref<GameObject> /*cell*/, ICardEquipInfoSystem* /*callBack*/) {
    NotBuilt("AttributeItemInfo");
  }
  void SetSaleItem(int /*itemSid*/, int /*count*/) { NotBuilt("AttributeItemInfo::SetSaleItem"); }
  bool MatchItem(int /*itemSid*/) { return NotBuilt("AttributeItemInfo::MatchItem"); }
  void SetItemData(int /*id*/, int /*num*/) { NotBuilt("AttributeItemInfo::SetItemData"); }
  void Destroy() { NotBuilt("AttributeItemInfo::Destroy"); }
};
