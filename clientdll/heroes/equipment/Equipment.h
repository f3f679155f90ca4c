// What each hero wears: six pieces, which grow with their hero.
#pragma once

#include "clientdll/heroes/details/Heroes.h"

constexpr int equipSlots = 6;

// What the piece in that slot gives.
List<Ref<GameClient::SPropEntity>> PropertiesOf(const Hero& hero, int slot);

// What the levels of a piece have cost, and the experience that it was fed with items of that effect.
struct SpentOnPiece {
  List<Ref<GameClient::SCostEntity>> costs = costs.New();
  double exp = 0;
  int effect = 0;
};
SpentOnPiece SpentOnLevels(const Hero& hero, int slot);

// Where the client finds a piece.
class EquipPlace {
 public:
  Address Show(const Hero& hero, int slot);

 private:
  Place m_piece;
  std::array<Place, 4> m_properties;
};
