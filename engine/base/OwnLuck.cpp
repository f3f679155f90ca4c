#include "engine/base/OwnLuck.h"

#include <numeric>

#include "engine/base/Numbers.h"

void OwnLuck::Begin(std::string_view of, std::uint32_t seed) {
  auto sum = [](std::uint32_t sum, char letter) { return sum * 31 + static_cast<unsigned char>(letter); };
  SeedRandom(std::accumulate(of.begin(), of.end(), seed, sum) + m_times[std::string(of)]++);
}
