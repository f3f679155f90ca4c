// Artifact: the level of the one that others see in somebody's hand, which decides its looks. -1 is none.
#pragma once

class Game;

int ArtifactOf(Game& game);  // the player's own
int ArtifactAt(int level);   // of others at a level
