// Recharging. It costs nothing here: packs of diamonds come once a day, month cards when the last one has
// ended. Features say what else a recharge brings:
//
//   static OnRecharge note([](Game& game, int amount) { ... });
#pragma once

class Game;

struct OnRecharge {
  explicit OnRecharge(void (*then)(Game& game, int amount));
};

int RechargedToday(Game& game);
void BeginMonthCard(Game& game, int card);
double MonthCardEnd(Game& game, int card);  // 0 for one that was never taken
