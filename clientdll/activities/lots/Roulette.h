// What the lobby wants to know of the roulette before anybody opens it: whether a spin waits.
#pragma once

class Game;

void TellRoulette(Game& game);  // nothing unless it is held
