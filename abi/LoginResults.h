// What the native library answers to who logs in or begins as a new player.
#pragma once

#include <cstdint>

namespace LoginResult {
enum Code : std::uint8_t { Done = 0, Refused = 1 };
}
