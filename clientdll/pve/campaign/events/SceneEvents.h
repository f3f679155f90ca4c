// The random events of the campaign, as sweeps bring them.
#pragma once

class Game;

void MeetWhileSweeping(Game& game, int times);  // and tells the client how many are new
