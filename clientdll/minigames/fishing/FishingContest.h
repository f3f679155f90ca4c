// The fishing contest: who catches the noblest fish on its day is the first.
#pragma once

class Game;
struct Person;

// Three kinds of fish in one figure, the noblest first: so it is ranked and told.
double CaughtInContest(Game& game);
double CaughtInContest(Game& game, const Person& person);
