// What is answered to a line that tells of nothing hard.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

// "act" is what the line is by its signs, or none.
Reply OrdinaryReplyTo(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                      const std::optional<Reply>& act);
// "釣りはどこでやるの？" asks for no story of his own fishing.
bool IsAboutTheGame(Game& game, const Heard::Guess& light, const Text& line);
