// The screen on which a hero's level is raised.
#pragma once

#include "engine/scene/GameObject.h"

// Describes the level-raising screen as plain records: one for the hero, which carries a list of
// boxes, one for each needed item.
class Atlas;

class CardUpgradeUI : public Shared {
 public:
  struct CardUpgradeNeedBoxData : Shared {
    // Unsigned 16 bits: an id above 65535 would wrap.
    std::uint16_t ItemSId = 0;
    Ref<Atlas> UseAtlas;
    Text BgQualityName, IconName, ItemName, ItemCount;
    Color color;  // of the name
  };
  struct CardUpgradeData : Shared {
    Ref<Atlas> UseAtlas;
    Text CardSpriteName, BgQualityName, FgQualityName, CardName, CardLevel, ExpContent;
    float ExpSliderValue = 0;
    Text m_forceType, m_attackType;
    int StarCount = 0;
    Text m_iconName;
    // Starts as an empty list, so boxes can be added without creating it first.
    List<Ref<CardUpgradeNeedBoxData>> BoxDataList = List<Ref<CardUpgradeNeedBoxData>>::New();
  };

  void SetData(Ref<CardUpgradeData>) { NotBuilt("CardUpgradeUI::SetData"); }
  void HideUI() { NotBuilt("CardUpgradeUI::HideUI"); }
};
