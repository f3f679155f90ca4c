// The player's clothes and wings, each with figures and effects of its own, and their rows.
//
// Garments.cpp makes them and tells the client of them, Wardrobe.cpp has what is worn, Tailor.cpp what is
// done to them, and GarmentRows.cpp answers what the client asks.
#pragma once

#include <vector>

#include "abi/AppearanceRecords.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Bag.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/wardrobe/Wardrobe.inc"

namespace wardrobe {

using namespace GameClient;

extern Table<SFashionData> clothes;
extern Table<SWingsData> wingKinds;
extern Table<Costume> costumes;
extern Table<SAppearanceShop> clothesShop;
extern Table<SAppearanceShop> wingsShop;
extern Table<GarmentQuality> garmentQualities;
extern Table<EffectRow> effects;
extern Table<SAppearaceBaptizeRefine> upgrades;
extern Table<SAppearanceLockEffect> locks;
extern Table<SAppearaceFuseStone> fuseStones;
extern Table<SColorStyleData> dyes;

constexpr int bestQuality = 12;
constexpr double secondsOfDay = 86400;

// What both kinds have in common.
struct Row {
  int quality = 0, level = 0, sellFor = 0;
  bool canFuse = false;
  int days = 0;  // for which it is lent
  double share = 0;
};
bool IsThere(bool isWings, int guid);
Row RowOf(bool isWings, int guid);

List<Ref<Garment>> All(Game& game);
Ref<Garment> GarmentFrom(Game& game, Words& words, bool isWings);  // refuses what isn't owned
Ref<Garment> WornAt(Game& game, bool isWings, int slot);
// Lies at the first place when there are no others. It is the first garment of all, and nobody counts it.
Ref<Garment> DefaultClothes(Game& game);

// --- What they give.

double MostOf(int quality, int property);
double LeastOf(int quality, int property);
double Rolled(int quality, int property);
void RollEffects(Garment& garment, const std::vector<int>& kept);
// What the shop sells is always the same, since it is shown there: middling figures.
List<Ref<Trait>> FiguresInShop(bool isWings, int guid);
List<Ref<Trait>> EffectsInShop(bool isWings, int guid);

// --- Telling the client: piece by piece, then what is to become of it.

void Describe(Game& game, const Garment& garment);
void Tell(Game& game, const Garment& garment, std::uint8_t list = 0);
void TellColors(Game& game, const Garment& garment);

Ref<Garment> Make(Game& game, bool isWings, int guid);
void Drop(Game& game, const Ref<Garment>& garment);

}  // namespace wardrobe
