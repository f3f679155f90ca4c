// Who is let into a game server, and when. Everybody at once, unless a command has set the scene otherwise.
#pragma once

class Game;

void TurnAway(Game& game);  // who may try again

// Calls it as soon as the player may come in: now, or when those who came before are in. One who is turned
// away is told so.
void AtTheGate(Game& game, void (*enter)(Game& game, const Text& account), const Text& account);
