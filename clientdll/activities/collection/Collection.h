// The thing that enemies drop during the collection: how many somebody has found in the present run.
#pragma once

class Game;
struct Person;

double Collected(Game& game);
double Collected(Game& game, const Person& person);
