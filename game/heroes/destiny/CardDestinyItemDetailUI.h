// CardDestinyItemDetailUI: what each level of a destiny gives.
#pragma once

#include "engine/scene/Task.h"
#include "game/ui/UIBase.h"

struct CardDestinyItemDetailData;

class CardDestinyItemDetailUI : public UIBase {
 public:
  explicit CardDestinyItemDetailUI(Ref<GameObject> parent);
  void SetData(Ref<CardDestinyItemDetailData> data);  // shows it

 private:
  void OnClose(Ref<GameObject>) { Enable(false); }
  Task ShowFromStart();
};
