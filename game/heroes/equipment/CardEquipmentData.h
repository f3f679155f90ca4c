// CardEquipmentData: what the hero information shows of one slot: of equipment, or of a pet.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Atlas;

struct CardEquipmentData : Shared {
  CardEquipmentData() = default;
  CardEquipmentData(Text plus, Text equipInfo, bool greyAtlas, bool showBox, bool equiped)
      : m_plus(plus),
        m_equipInfo(equipInfo),
        m_greyAtlas(greyAtlas),
        m_showBox(showBox),
        m_equiped(equiped) {}

  Text m_qualityBox;
  Text m_plus;  // "GreenPlus" pulses
  Text m_equipInfo;
  Text m_itemIcon;
  Ref<Atlas> m_itemIconAtlas;
  Text m_itemLeftIcon;  // in the corner; "" for none
  bool m_greyAtlas = false, m_showBox = false, m_equiped = false;
  int m_level = 0;  // 0 shows none
};

struct EquipmentPetData : Shared {
  GameClient::EquipmentState state = GameClient::EquipmentState::StateError;
  int pid = 0;           // below 1: empty
  Text unEquipedReason;  // told when a locked slot is clicked
  Ref<CardEquipmentData> petData = New<CardEquipmentData>();
};
