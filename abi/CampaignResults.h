// What the native library answers about the stages of the campaign and of the heroes' legends.
#pragma once

#include <cstdint>

namespace StageChest {
enum State : std::int32_t { Closed = 0, Waits = 1, Taken = 2 };
}

namespace LegendStage {
enum State : std::int32_t { NotYet = 0, Next = 1, Beaten = 2 };
}
namespace LegendChest {
enum Result : std::int32_t { Opened = 0, NoChest = 1, NoneLeft = 2, TooPoor = 3 };
}

constexpr int eliteApart = 50;  // an elite stage's number is that of its normal one and so much more
