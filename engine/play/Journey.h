// Journey: a text file that plays in a player's place, one line after the other; docs/testing.md lists
// the words.
#pragma once

#include <functional>

#include "engine/play/Judge.h"

class Player;

// False when a line didn't hold; the error on standard error names it, and tells what was on the screen.
// Pictures are kept in the folder; without one none are made. The record, a file as well, tells what each
// line changed (Witness.h); files that this one plays have no part in it. It goes as far as the lines held;
// the file RECORD.used beside it has what was shown and touched (Used.h).
bool PlayJourney(const Text& file, const Text& pictures, const Text& record = nullptr);

// What follows the last line of each script: more lines, each given to `play`.
using PlayMore = std::function<void(const Text& line)>;
void EndJourneysWith(std::function<void(Player& player, const PlayMore& play)> end);

// Looks at what each line led to, also without "watch". What it finds fails the script in the end.
using JudgeLine = std::function<std::vector<Judge::Finding>(const Text& line)>;
void JudgeJourneyLines(JudgeLine judge);

// Thrown by the line "restart": a new program plays the rest, and before it what is written here.
struct Restart {
  Text first;
  bool hasFailed = false;
};

// For who plays on from there. A line throws when it doesn't hold, and counts as waiting then.
void PlayLine(Player& player, const Text& line);
// Beside the pictures: all lines that were played so far, as a journey.
void SaveJourney(std::string_view name, const Text& why);
