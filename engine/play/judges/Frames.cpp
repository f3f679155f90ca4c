// Frames that take too long while the screen stands. It judges the machine as well, so it only tells of them
// with FRAMES=yes in the environment, in the build that one plays.
#include <cstdlib>

#include "engine/base/SecondsUsed.h"
#include "engine/play/Judge.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"

namespace {

constexpr double longest = 0.033;  // seconds

class Frames : public Judge {
  void Before(const Text&) override {
    if (m_screen.IsNone()) return;
    double quickest = 1;
    for (int i = 0; i < 3; ++i) {
      double begin = SecondsUsed();
      World::Frame();
      Stage::Draw();
      quickest = std::min(quickest, SecondsUsed() - begin);
    }
    static const bool isAsked = std::getenv("FRAMES");
    if (isAsked && quickest > longest)
      Tell(m_screen, Str("a frame of ", std::lround(quickest * 1000), " ms"));
  }
  void After(const Moment& moment) override { m_screen = moment.isNew ? moment.screen : Text(); }

  Text m_screen;  // to be measured before the next step
};
const JudgeOf<Frames> frames;

}  // namespace
