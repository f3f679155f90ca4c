// What days of the calendar change in the stages that they are about.
#pragma once

class Game;
struct StageRow;

int MoreTries(Game& game, const StageRow& stage);    // a day, beyond its own
int TimesAsMuch(Game& game, const StageRow& stage);  // of coins and things; two doublings add up to 3
