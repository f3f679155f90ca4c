// The table of texts, from files of a hundred each: lines of id, Japanese and English with tabs between them.
#pragma once

#include "engine/base/Text.h"

// Throws, with file:line, for what the table can't hold: a repeated id, a comma.
Text MergeTexts(const Text& folder);
