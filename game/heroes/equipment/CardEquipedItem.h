// What a hero wears in one slot.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Ref.h"

struct CardEquipedItem : Shared {
  CardEquipedItem(Ref<GameClient::ItemData> itemData, GameClient::EquipmentState type)
      : m_itemData(itemData), m_type(type) {}

  Ref<GameClient::ItemData> m_itemData;
  GameClient::EquipmentState m_type;
};
