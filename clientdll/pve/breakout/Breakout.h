// The breakout against the barbarians: how many cities somebody has taken in it today.
#pragma once

class Game;
struct Person;

double CitiesTaken(Game& game);
double CitiesTaken(Game& game, const Person& person);
