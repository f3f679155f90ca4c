// Players who come back after a week or longer have a week of their own: tasks, privileges, and a currency
// for a shop that only they know.
#pragma once

class Game;
struct Person;
struct StageRow;

int DayOfReturn(Game& game);       // 0 for who was never away so long
bool IsCalledBack(Game& game, const Person& person);  // by the player, since his return
bool IsBackAfterLong(Game& game);  // for two weeks or more: such players have privileges this week
bool FindsDouble(Game& game, const StageRow& stage);  // one of those privileges, in some modes
bool HasCheapChests(Game& game);                      // ten of the golden ones cost them less, the first time
void EndCheapChests(Game& game);
