// The family's slot machine, for whoever tells what its turns cost.
#pragma once

class Game;

constexpr int halfPricedResets = 1;  // for players who come back after long
int SlotResetsToday(Game& game);
int PriceOfSlotReset(int paidBefore);  // in diamonds
