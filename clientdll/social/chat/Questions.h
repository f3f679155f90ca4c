// What a question asks for, what can't be an answer to it, and what somebody tells who is asked about his own
// last words.
#pragma once

#include <optional>

#include "clientdll/social/chat/Conversation.h"

// Down to What it wants more than a yes or no. Fact and Other are about somebody or something else, May is
// also whether he ought to, and Whether all that is left.
ENUM(Question, int, Fact, First, With, Who, Since, When, Amount, Where, Which, Why, How, What, Opinion,
     Invited, May, Ever, Able, Other, Whether)

Question KindOf(const Text& question);
// Who asks where hears no "yes", and who proposes something nothing of yesterday.
bool CanAnswer(const Reply& reply, const Text& question);
// The same, or in short when he has said it before: who asks once more hears it once more.
Reply Again(const Reply& reply, const std::set<Text>& said);
// "うすしお、です。" to "何味？" after "いつも同じのにします。"; none where the question isn't about that.
std::optional<Reply> TellMoreOf(const Conversation& talk, const Text& question);
// "近所のお茶屋さんです。" to "お茶はどこで買うの？", whatever was spoken of before.
std::optional<Reply> TellOfThingIn(const Text& question);
// What anybody could say who is a little absent; nothing that he has said before.
std::optional<Reply> AnswerByKind(const Text& question, const std::set<Text>& said);
