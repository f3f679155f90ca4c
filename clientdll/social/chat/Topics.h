// What the others say about everyday things and about themselves.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

// On what the line speaks of, such as a cat or the rain, at its end first, where the point is; nothing that
// he has said before.
std::optional<Reply> SpeakOfTopic(const Text& line, bool isAsked, const std::set<Text>& said);
bool NamesTopic(const Text& line);  // anything of every day
// What a question is about, such as "将棋" in "将棋はどこで習える？"; empty: nothing that has a name.
Text ThingAskedOf(const Text& question);
// To who asks somebody about himself: "どこ住み？".
std::optional<Reply> TellOfOneself(const Text& question);
// What follows whatever the player says to this remark or question; none after most of talk.txt.
std::optional<Reply> RemarkAfter(const Text& said);
