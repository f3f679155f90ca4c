// A row of a contest.
#pragma once

#include "engine/scene/GameObject.h"

// Stands for one row: it takes the row's and the page's objects when built, and its SportsItemData
// separately through setData.
struct SportsItemData;

class SportsGiftSysUI : public Shared {
 public:
  SportsGiftSysUI(Ref<GameObject> /*row*/, Ref<GameObject> /*page*/) { NotBuilt("SportsGiftSysUI"); }
  void setData(Ref<SportsItemData> /*data*/) { NotBuilt("SportsGiftSysUI::setData"); }
  void refreshState() { NotBuilt("SportsGiftSysUI::refreshState"); }
  void Destory() { NotBuilt("SportsGiftSysUI::Destory"); }
};
