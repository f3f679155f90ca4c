// The owned heroes.
#pragma once

#include "engine/base/List.h"
#include "game/core/UnbuiltSys.h"

struct GameCard;

class CardsBagSys : public UnbuiltSys {
 public:
  CardsBagSys() : UnbuiltSys(ESubSys::CARDSBAG) {}
  static bool CheckShowRedTips() { return NotBuilt("CardsBagSys::CheckShowRedTips"); }
  // A sorted copy: in the order of owned heroes, or of those whose fragments are collected.
  static List<Ref<GameCard>> SortCard(List<Ref<GameCard>> cards, bool /*activedSortRule*/) {
    NotBuilt("CardsBagSys::SortCard");
    return cards;
  }
};
