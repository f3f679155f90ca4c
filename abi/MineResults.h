// What the native library answers about the mines.
#pragma once

#include <cstdint>

// What has no reasons of its own: for rest it is a lack of diamonds, for a raid one of food.
namespace MineResult {
enum Code : std::int32_t { Done = 0, Refused = 1 };
}
namespace MineFood {
enum Result : std::int32_t { Bought = 0, NoneLeft = 1, Full = 2 };
}

namespace Miner {
enum Kind : std::int32_t { Player = 0, Other = 1 };
}
namespace MineTarget {
enum Result : std::int32_t { Free = 0, FoughtByOther = 1, Gone = 2 };
}

// Of a robbery: whether the player pays it back.
namespace MineRevenge {
enum Result : std::int32_t { Begun = 0, Avenged = 1, Away = 2, FoughtByOther = 3, NotNow = 12 };
}

constexpr int foodForRaid = 2;
