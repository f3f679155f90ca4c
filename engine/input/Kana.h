// Kana: for players without an input method. Letters as one types them there, "chouunn", become kana, and so
// do kana of the other kind; all else stays.
#pragma once

#include "engine/base/Text.h"

namespace Kana {

Text ToHiragana(const Text& text);
Text ToKatakana(const Text& text);

}  // namespace Kana
