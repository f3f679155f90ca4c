// What is said in the chat by others, and what is told there to all.
#pragma once

#include "clientdll/social/players/People.h"

void Greet(Game& game, const Person& person);                 // for all to read
void Announce(Game& game, int channel, const Text& content);  // may have links; channels are EChatType
