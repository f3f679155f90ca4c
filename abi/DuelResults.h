// What the native library tells of live duels and of debates.
#pragma once

#include <cstdint>

namespace Duel {
enum Picks : std::uint8_t { RivalFirst = 0, PlayerFirst = 1, Together = 2 };
// Each is told by a callback of its own.
enum Signal : std::uint8_t { BeginPicking = 1, PlayerAttacks = 1, RivalIsReady = 10 };
}  // namespace Duel

namespace DebateHand {
enum Result : std::int32_t { Dealt = 0, TooPoor = 1 };
}

constexpr int meatFactor = 100;  // the feast's score is meat times this, and victories

// Pages of the tournament's log and of the rankings of duels, and what ends a tournament for somebody.
constexpr int linesOfTournamentLog = 20, duelRanksOfPage = 20, mostTournamentLosses = 3,
              mostTournamentHeroes = 10;
