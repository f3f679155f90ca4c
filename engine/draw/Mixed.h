// Mixed: one number for many, which is another one as soon as one of them is. It tells what is as it was.
#pragma once

#include <bit>
#include <cstdint>

// Parts of 8 bytes each, of which none waits for the one before.
template <class... Parts>
std::uint64_t Mixed(std::uint64_t before, const Parts&... parts) {
  constexpr std::uint64_t keys[] = {0x44dcda6a797d76df, 0x87751d4ca8501e2d, 0x598b88dbaa99e079,
                                    0x61b339ff248174e5, 0xff22a27b02c7bff3, 0x7b87a9e25fefe911,
                                    0xa4b66f8c462804db, 0x75d0dd66cf72f859, 0xdd45af1cb0caae1d};
  const std::uint64_t* key = keys;
  before *= *key;
  ((before += std::bit_cast<std::uint64_t>(parts) * *++key), ...);
  return before ^ before >> 32;
}
