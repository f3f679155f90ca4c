// What is said in the chat by others, and for the player by a button that shares something.
#pragma once

#include "clientdll/social/People.h"

void Greet(Game& game, const Person& person);                     // for all to read
void SayForPlayer(Game& game, int channel, const Text& content);  // channels are the client's EChatType
