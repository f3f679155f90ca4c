// What the native library answers about friends and the stamina that they send each other.
#pragma once

#include <cstdint>

namespace StaminaGift {
enum Result : std::int32_t {
  Done = 0,
  Failed = 1,
  Nothing = 2,  // there is none to take
  SentToday = 4,
  Nobody = 5,
  Enough = 6,  // was taken today
  StaminaIsFull = 7,
  CantSendTo = 11,
  TryLater = 1004
};
}  // namespace StaminaGift
