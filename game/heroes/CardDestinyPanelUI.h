// The page of a hero's destinies.
#pragma once

#include "engine/scene/GameObject.h"

class ICardInfoSystem;
struct CardDestinyItemData;

class CardDestinyPanelUI : public Shared {
 public:
  CardDestinyPanelUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callback*/) {
    NotBuilt("CardDestinyPanelUI");
  }
  void SetData(List<Ref<CardDestinyItemData>> /*datas*/) { NotBuilt("CardDestinyPanelUI::SetData"); }
  void Destroy() { NotBuilt("CardDestinyPanelUI::Destroy"); }
};
