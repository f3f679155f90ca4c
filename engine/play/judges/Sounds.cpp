// Music and sounds that go on after the screen that they belong to.
#include "engine/play/Judge.h"
#include "engine/play/Witness.h"

namespace {

class Sounds : public Judge {
  // Where everything starts one thing is heard at a time.
  void After(const Moment& moment) override {
    if (!moment.isHome || !moment.isNew) return;
    Lines heard = Witness::Heard();
    if (heard.size() > 1) Tell(moment.screen, Str("sounds over each other: ", heard[0], ", ", heard[1]));
  }
};
const JudgeOf<Sounds> sounds;

}  // namespace
