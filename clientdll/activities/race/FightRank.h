// The race for the greatest power: while it is held, only newcomers stand on its board.
#pragma once

class Game;
struct Person;

bool RacesWithPlayer(Game& game, const Person& person);
