// What each level of a destiny gives.
#pragma once

#include "game/ui/UIBase.h"

struct CardDestinyItemDetailData;

class CardDestinyItemDetailUI : public UIBase {
 public:
  explicit CardDestinyItemDetailUI(Ref<GameObject> /*parent*/) { NotBuilt("CardDestinyItemDetailUI"); }
  void SetData(Ref<CardDestinyItemDetailData> /*data*/) { NotBuilt("CardDestinyItemDetailUI::SetData"); }
};
