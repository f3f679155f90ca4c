// Raises a hero's level with items.
#pragma once

#include "engine/scene/GameObject.h"

class FightingValueChangeUI;

// Fills a page of the hero information anew; told what has changed.
using CardEventHandler = Callback<int>;

class CardUpgradeSys : public Shared {
 public:
  explicit CardUpgradeSys(Ref<FightingValueChangeUI> /*fightValueUI*/) { NotBuilt("CardUpgradeSys"); }
  void ShowCardUpgrade(int /*cardSId*/, CardEventHandler /*callBack*/) {
    NotBuilt("CardUpgradeSys::ShowCardUpgrade");
  }
  void RenderCardUpgradeUI() { NotBuilt("CardUpgradeSys::RenderCardUpgradeUI"); }
  void HideUI() { NotBuilt("CardUpgradeSys::HideUI"); }
  void Destroy() { NotBuilt("CardUpgradeSys::Destroy"); }
};
