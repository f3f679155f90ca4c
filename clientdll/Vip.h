// VIP levels: what one allows, and how the player rises.
#pragma once

class Game;

double Privilege(Game& game, int function);  // what the player's VIP level allows: EVipFuncType
void SetVipLevel(Game& game, int level);
void AddVipExp(Game& game, double amount);
