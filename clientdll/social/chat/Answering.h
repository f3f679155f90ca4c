// What somebody answers to a line of the player's, by what was said before it.
#pragma once

#include "clientdll/social/chat/Conversation.h"

Reply ReplyTo(Game& game, Conversation& talk, const Text& line);
void Note(Conversation& talk, const Reply& reply, const Text& answer);  // as it was written
