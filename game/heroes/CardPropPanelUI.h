// The page of a hero's properties.
#pragma once

#include "engine/scene/GameObject.h"

// Declares the properties page, where the property data, the red dot and the fighting number have
// separate setters, so one can be changed without passing the others again.
class ICardInfoSystem;
struct CardPropPanelData;

class CardPropPanelUI : public Shared {
 public:
  CardPropPanelUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/) { NotBuilt("CardPropPanelUI"); }
  void SetCardPropData(Ref<CardPropPanelData> /*data*/) { NotBuilt("CardPropPanelUI::SetCardPropData"); }
  void ShowRedPoint(bool /*show*/) { NotBuilt("CardPropPanelUI::ShowRedPoint"); }
  void SetFightNum(int /*fightNum*/) { NotBuilt("CardPropPanelUI::SetFightNum"); }
  void Destroy() { NotBuilt("CardPropPanelUI::Destroy"); }
};
