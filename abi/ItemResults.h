// What the native library answers about items and draws.
#pragma once

#include <cstdint>

namespace ItemPurchase {
enum Result : std::int32_t { Bought = 1 };
}

// What a draw was from that isn't of the tavern itself.
namespace DrawnFrom {
enum Kind : std::uint8_t { GodCard = 3 };
}

namespace SoulBoxNews {
enum Kind : std::int32_t { Offer = 1, Opened = 2 };
enum Result : std::int32_t { Done = 0 };
}  // namespace SoulBoxNews

// What a figure of a rune belongs to.
namespace RuneFigureOf {
enum Kind : std::uint8_t { Main = 0, Prefix = 1, Further = 2 };
}

// Rules that both sides go by.
constexpr int runesFallFrom = 10;                  // when strengthening one of that level fails
constexpr int runesForOne = 4;                     // that make a new one
constexpr int shopsRestockAt[] = {9, 12, 18, 21};  // hours
constexpr int goldChest = 2;                       // of the two rooms of chests
constexpr int lastWornRune = 20005;                // has the number of hero and slot; others come after it
constexpr int mostBoxes = 100, mostPets = 100;     // that are opened, or made of fragments, at once
constexpr int commonPets = 11;                     // up to this quality the common fragments serve for them
constexpr int itemForCost = 2;                     // what a shop takes in place of its price
