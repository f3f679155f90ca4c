// The gifts for small recharges, which share their commands with other activities.
#pragma once

class Game;

void TellSmallRecharges(Game& game);
void TakeSmallRecharge(Game& game, int id);
