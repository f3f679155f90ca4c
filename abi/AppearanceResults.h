// What the native library answers about clothes, wings and the artifact.
#pragma once

#include <cstdint>

namespace ArtifactNews {
enum Kind : std::int32_t { Forged = 0, TalentRaised = 1, TalentsReset = 2, Shown = 3 };
enum Result : std::int32_t { TooFewDiamonds = -2, TooFewCoins = -1, Done = 0 };
}  // namespace ArtifactNews

// What comes next for the artifact.
namespace ArtifactNext {
enum Step : std::int32_t { Forging = 0, Breakthrough = 1, Complete = 2 };
}

// What an effect of a garment raises.
namespace GarmentEffect {
enum Kind : std::uint8_t { Property = 1, Skills = 2, WarSouls = 3, PropertyOfLord = 4, OneSkill = 5 };
}

// Whose figures and effects follow.
namespace GarmentTag {
enum Kind : std::uint8_t { Clothes = 1, Wings = 2 };
}

// Where a garment comes from that is told of.
namespace GarmentList {
enum Kind : std::uint8_t { None = 0, Shop = 1, Fusing = 2, FailedFusing = 3 };
}

// How a garment was improved.
namespace GarmentUpgrade {
enum Kind : std::uint8_t { NewFigures = 0, NewEffects = 1, Trained = 2 };
}
namespace GarmentResult {
enum Code : std::uint8_t { Done = 1 };  // also of putting it into another place
}

// Rules of the artifact and of the star chart.
namespace ArtifactRule {
constexpr int lastLevel = 10, talentPages = 5, linesOfPage = 5, lastTalentLevel = 9, talentExp = 25;
}
constexpr int starsOfLevel = 5;
constexpr int mostGarments = 99;  // that are bought at once
