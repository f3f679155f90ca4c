// What can be done only so often a day, and what can be bought to do more.
#pragma once

class Game;

int DailyCountOf(Game& game, int id);
void AddDailyCount(Game& game, int id, int by);  // tells the client

// Coins, stamina and other things for money: dearer each time, and as often as the VIP level allows.
void Buy(Game& game, int type, int stage = 0);
int TimesBought(Game& game, int type, int stage = 0);
