// What the native library answers about the arena.
#pragma once

// The rewards that have come.
namespace ArenaReward {
enum Kind : int { OfPoints = 1, OfBestPlace = 2 };
}

// How a battle of the past has ended for the player.
namespace ArenaOutcome {
enum Code : int { AttackWon = 1, AttackLost = 2, DefenceLost = 3, DefenceHeld = 4 };
}

// Whether it may still be avenged.
namespace ArenaRevenge {
enum Code : int { NoReason = -1, MayBeTaken = 0, IsTaken = 1 };
}

// Its rules.
namespace ArenaRule {
constexpr int honouredUpTo = 10, honoursFrom = 21, fightsAtOnce = 5;
}

// Of five fights at once.
namespace ArenaManyFights {
enum Result : int { Done = 0 };
}
