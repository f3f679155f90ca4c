// Whether the player may be telling of something hard, and what he is answered then.
//
// Nobody who may be in danger is cheered: where anything hints at it, he is asked what has happened.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

bool HasToldOfHard(Game& game, const Conversation& talk);  // some minutes ago at most

// Weigh what was heard by the talk before it; first of all.
void HearFurther(const Conversation& talk, const Text& line, Heard& heard);
void ExpectByTalk(Game& game, Conversation& talk, const Text& line, Heard& heard);
// None for ordinary talk.
std::optional<Reply> CareFor(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                             const std::optional<Reply>& act);
Reply WithCare(const Conversation& talk, const Heard& heard,
               Reply reply);  // what ordinary talk may answer then

bool IsLaughing(const Text& line);
Text WithoutLaugh(const Text& line);
bool IsQuitting(const Heard& heard, const Text& line);  // the game, or more
bool IsHinted(const Conversation& talk, const Heard& heard);  // whether something hard may be meant
About AskBack(const Conversation& talk, const Heard& heard);  // to what is hinted
bool IsHarmless(const Heard& heard);
bool IsSlight(const Conversation& talk, const Heard& heard);
