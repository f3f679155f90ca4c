// Answers that are made of what the player has just said, so that he sees that somebody listens.
#pragma once

#include <optional>

#include "clientdll/social/chat/Counsel.h"

// "6月なんですね。" to "食べられるのは6月です", "30軒ですか。" to "家を30軒は建てた", "触ったんですね。" to
// "勝手に触りました".
std::optional<Reply> TakeUp(const Text& line);
// With what is asked about first: "甘すぎたんですか？" to "新作甘すぎた". Whatever it was, he sees that it
// was read.
Reply AskBack(const Reply& reply, const Text& line);
// "ひどいですよね。" to "同じ日なのひどくない？".
std::optional<Reply> AgreeThat(const Text& line);
// "はい、増えますよ。" to "鉱山に行けば増えますか？".
std::optional<Reply> Affirm(const Text& question);
