// What players wear, and what the player's clothes and wings are worth, for the rankings.
#pragma once

class Game;
struct Person;

// What a figure shows.
struct Attire {
  int clothes = 0, wings = 0;  // their rows
  int hairPlan = 1, hairColor = 0, bodyPlan = 1, bodyColor = 0;
};
Attire AttireOf(Game& game);                       // of the player
Attire AttireOf(const Person& person, int level);  // always the same at a level

double PowerByClothes(Game& game);
double PowerByWings(Game& game);
