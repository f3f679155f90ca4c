// What answers somebody who tells of himself, of those around him or of what he has: first comes what he
// feels about it, whatever the things are that he names.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

// Surely is no danger, whatever it sounds like. Funny is what is told with a laugh, Anyhow counts whether it
// is told or asked, who is Moved may be so by good things only amid light talk, and who is Listening would
// else only nod.
ENUM(Feeling, int, Plain, Glad, Sorry, Moved, Funny, Anyhow, Surely, Listening)

// None where no row of told.txt fits, or where it would make light of what may be hard.
std::optional<Reply> AnswerTold(const Conversation& talk, const Heard& heard, const Text& line, bool isAsked);
// What he says instead of a nod to who goes on about those around him.
std::optional<Reply> ListenTo(const Conversation& talk, const Text& line);
// Whoever hurts himself or is worn out may laugh about it: only what is surely harmless is laughed about.
bool IsFunny(const Heard& heard, const Text& line);
bool TellsOfAnother(const Text& line);  // "飲み会で部長が踊りだした" is about no dance of his own
// Of whom the player speaks, which his next lines may leave out: "めんこくてなあ、まだ三つだ".
void NoteWhom(Conversation& talk, const Text& line);
