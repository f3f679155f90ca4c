// What the others know of the game when somebody asks: its own rules tell them, so that it is true.
#pragma once

#include "clientdll/social/chat/Hearing.h"

// Of what the answer to the line speaks, which is about that: "農園ならLv.22". None where an answer needs no
// such knowledge, and empty when the rules have nothing to tell.
Text Counsel(Game& game, About about, const Text& line);
