// OwnLuck: random numbers begin anew for each thing that has a name, and each time it comes: what one of them
// draws doesn't change the others.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

class OwnLuck {
 public:
  void Begin(std::string_view of, std::uint32_t seed = 0);
  void Forget() { m_times.clear(); }

 private:
  std::map<std::string, std::uint32_t, std::less<>> m_times;
};
