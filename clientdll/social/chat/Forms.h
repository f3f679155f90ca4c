// What answers a line by how it is put, whatever it is about: a short word that fits anything is better than
// a clever one beside the point.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

// These count wherever they stand in a line: Baffled only says "ん？", who is Puzzled asks what an answer
// meant or has heard it before, and Caring wishes somebody well; Addressed to him is advice, a challenge or a
// correction; a result is Good, Fair or Poor; Foe tells how one beats whom the player fights, and Hero is
// said of one whom the line names. Of all others its end counts. What is to be Judged, such as whether
// something is worth it, News, which only who tells them brings, and what is Clear go before whatever the
// line speaks of; what is merely Told comes last, as do the answers of questions.txt to what is merely asked.
ENUM(Form, int, Baffled, Puzzled, Caring, Addressed, Good, Fair, Poor, Foe, Hero, Judged, Clear, News, Told)

// None when nothing fits that he hasn't said yet.
std::optional<Reply> ByForm(Form form, const Text& line, const std::set<Text>& said);
// How somebody has done who tells it in figures: "3勝2敗でした", "92点とった".
std::optional<Reply> AnswerResult(const Text& line, const std::set<Text>& said);
// One of two, where the line leaves him the choice: "うどんとそば、どっち？".
std::optional<Reply> Choose(const Text& line);
// "ひどいですよね。" to "同じ日なのひどくない？".
std::optional<Reply> AgreeThat(const Text& line);
