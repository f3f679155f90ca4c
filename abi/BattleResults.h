// What the native library answers and tells in battles.
#pragma once

#include <cstdint>

// Whether a skill can be cast.
namespace SkillAnswer {
enum Code : std::int32_t { CanCast = 0, CoolsDown = 1, TooLittleRage = 2, NotNow = 3 };
}

// As which a target is marked.
namespace TargetMark {
enum Kind : std::uint8_t { Any = 0, Friend = 1, Foe = 2 };
}

// Of a unit in the order of the round: why it has no turn, and how it moves.
namespace TurnMark {
enum Kind : std::int32_t { None = 0, LeftOut = 2, Stunned = 3, Confused = 4, Sealed = 5 };
}
namespace TurnMove {
enum Kind : std::uint8_t { Down = 0, Up = 1, Out = 2 };
}

namespace UnitRemoval {
enum Kind : std::uint8_t { OnceDead = 0, AtOnce = 1, Leaves = 2 };
}

// What is said in a battle: a step of its story, or what a hero says by himself.
namespace BattleWords {
enum Kind : std::uint8_t { Step = 0, Speech = 1 };
}

// The battle waits until one has seen a boss come, or the lightning that strikes all. Below other warnings it
// goes on.
namespace BattleWarning {
constexpr const char *BossComing = "BossComing", *Thunderstorm = "GodWrath";
}

// In place of who brings a state: the field itself, to all at once. Its warning names it.
constexpr int broughtByField = 0;

// What rewards are for: those of a battle may wait until it is left, and those of sweeping come beside what
// each sweep brings.
namespace RewardsFor {
enum Kind : std::int32_t { Battle = 0, Sweep = 1, BattleLeft = 2, Sweeping = 5 };
}

// What happens to a state of a unit.
namespace StateChange {
enum Kind : std::uint8_t { Removed = 0, Added = 1 };
}

// From where a battle is seen: lines of the client's table of view points.
namespace BattleView {
enum Point : std::uint8_t { Usual = 0, OwnSide = 1, Winners = 2, WinnersInRow = 3 };
}

// How somebody stands; a boss who rages, menacingly.
namespace BattleStance {
enum Kind : std::int32_t { Usual = 0, Menacing = 1 };
}

// What is shown behind what is told.
namespace Background {
enum Kind : std::int32_t { Field = 0, Darkness = 1 };
}
