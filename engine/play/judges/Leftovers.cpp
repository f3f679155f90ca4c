// What screens leave behind: objects, calls, sounds and memory that are more each time the player is back
// where everything starts.
#include <algorithm>
#include <map>

#include "engine/assets/Assets.h"
#include "engine/play/Judge.h"

namespace {

constexpr std::size_t visits =
    4;  // of one round; only the least of a round counts, since much is kept for a while
constexpr int rounds = 4;

class Leftovers : public Judge {
  void After(const Moment& moment) override {
    bool hasCome = !std::exchange(m_isHome, moment.isHome) && moment.isHome;
    if (!hasCome) return;
    auto now = LiveObjects();
    now["megabytes of memory"] = Assets::AllocatedBytes() >> 20;
    if (m_visits++ % visits == 0) m_rounds.emplace_back();
    for (auto& [name, count] : now) {
      auto& least = m_rounds.back()[name];
      least = least ? std::min(least, count) : count;
    }
    if (m_visits % visits == 0 && m_rounds.size() >= rounds) JudgeRounds();
  }

  // Growth that goes on in each round, by more than one a visit.
  void JudgeRounds() {
    const auto* last = &m_rounds.back();
    for (auto& [name, count] : *last) {
      bool grows = true;
      for (int i = 0; i < rounds - 1; ++i) {
        auto before = (last - i - 1)->find(name), after = (last - i)->find(name);
        std::int64_t less = before == (last - i - 1)->end() ? 0 : before->second;
        grows &= after != (last - i)->end() && after->second >= less + static_cast<std::int64_t>(visits);
      }
      if (grows) {
        Tell(name, Str("more from round to round: ", (last - rounds + 1)->find(name)->second, " to ", count));
      }
    }
  }

  bool m_isHome = false;
  std::size_t m_visits = 0;
  std::vector<std::map<std::string, std::int64_t>> m_rounds;
};
const JudgeOf<Leftovers> leftovers;

}  // namespace
