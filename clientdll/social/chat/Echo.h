// Answers that are made of what the player has just said, so that he sees that somebody listens.
#pragma once

#include <optional>

#include "clientdll/social/chat/Counsel.h"

// With what is asked about first: "甘すぎたんですか？" to "新作甘すぎた". Whatever it was, he sees that it
// was read.
Reply AskBack(const Reply& reply, const Text& line);
// "ひどいですよね。" to "同じ日なのひどくない？".
std::optional<Reply> AgreeThat(const Text& line);
