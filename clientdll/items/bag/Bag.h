// The items of the player, and what using them does. Items come and go by Give and Charge (Goods.h).
//
// The file of a feature says what the use of its items does, by their effect:
//
//   static Use pill(EItemEffect_PlayerPoint, [](Game& game, const SItemData& item, int count, Words& words) {
#pragma once

#include "abi/ItemRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/items/bag/Goods.h"

int ItemCount(Game& game, int sid);

// What so many of an item cost when those that are missing are made, with all that their materials lack.
// Empty when they can't be made.
std::vector<Good> CostsWithMaking(Game& game, int sid, int count);

struct Use {
  // The words are what follows the item and the count in the command.
  Use(int effect, void (*use)(Game& game, const GameClient::SItemData& item, int count, Words& words));
  // One that answers how many it took: only as many as do any good.
  Use(int effect, int (*use)(Game& game, const GameClient::SItemData& item, int count, Words& words));
};
