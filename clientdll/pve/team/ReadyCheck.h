// The team's way into a dungeon: the leader asks whether all are ready, other teams are searched, and off.
#pragma once

#include "clientdll/Game.h"

int AnswerOf(Game& game, std::int64_t member);  // as the client knows it: 0 for none yet
void WaitForLeader(Game& game);                 // a step in which another leader may ask
bool IsSettingOut(Game& game);                  // takes the next step, if it is under way
void CallOff(Game& game, std::int64_t who);     // since he leaves
void ForgetReadyCheck(Game& game);              // in another team
