// ICardEquipInfoSystem: what the views of a hero's equipment ask of their panel.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Map.h"

ENUM(CardEquipType, std::uint8_t, Intensify = 0, Awake = 1)

class ICardEquipInfoSystem {
 public:
  virtual ~ICardEquipInfoSystem() = default;
  virtual void SelectedEquip(int equipId) = 0;
  virtual void RecordFightNum() = 0;       // to show later how it has changed
  virtual void SetAllIntensifyLock() = 0;  // until the answer has been shown
  virtual bool GetAllIntensifyLock() = 0;
  virtual void ChooseItem(int itemSid, int count) = 0;
  virtual void UpdataObj_Intensify(Map<int, int> items) = 0;
  virtual void ChangeTab(CardEquipType type, bool bSelect) = 0;
  virtual void OpenIntensifyAddItemPanel() = 0;
};
