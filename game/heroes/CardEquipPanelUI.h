// The page of a hero's equipment.
#pragma once

#include "game/heroes/CardEquipPoint.h"

struct GameCard;
namespace GameClient {
struct Equip;
}

class CardEquipPanelUI : public Shared {
 public:
  static Ref<CardEquipPoint> GetCardEquipPoint(Ref<GameClient::Equip> /*equip*/, Ref<GameCard> /*card*/) {
    return NotBuilt("CardEquipPanelUI::GetCardEquipPoint");
  }
};
