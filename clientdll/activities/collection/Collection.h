// The thing that enemies drop during the collection.
#pragma once

class Game;

int Collected(Game& game);  // in the present run
