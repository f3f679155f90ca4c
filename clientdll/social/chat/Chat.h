// What is said in the chat by others, and what is told there to all.
#pragma once

#include "clientdll/social/players/People.h"

void Greet(Game& game, const Person& person);                  // for all to read
void ThankSoon(Game& game, const List<Ref<Person>>& friends);  // one of them does, if any is here
Text AdviceOf(Game& game, const Person& person);
void Announce(Game& game, int channel, const Text& content);  // may have links; channels are EChatType
