// What other players say in the chat.
#pragma once

#include "clientdll/social/People.h"

void Greet(Game& game, const Person& person);  // for all to read
