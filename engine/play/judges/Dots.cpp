// Red dots that lead to nothing: whoever touched one, and found no other behind it, meets it no more.
#include "engine/play/Judge.h"
#include "engine/play/Sight.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"

namespace {

// Follows one touched object over several steps: Before picks it, and After waits until the player
// has left its screen and come back.
class Dots : public Judge {
  void Before(const Text& step) override {
    if (!step.StartsWith("tap ")) return;
    for (const Ref<GameObject>& object : Sight::Find(step.Sub(4).Replace("\"", ""))) {
      if (!Sight::PointOn(object)) continue;
      bool hasDot =
          object->All<Sprite>(true).FindIndex([](auto& sprite) { return Sight::IsDot(*sprite); }) >= 0;
      if (hasDot) {
        // A later tap on something without a dot leaves this one followed; a tap on another dot
        // replaces it.
        m_followed = object;
        m_isAway = false;
      }
      return;
    }
  }

  void After(const Moment& moment) override {
    if (!m_followed || moment.step.StartsWith("do ")) return m_followed = nullptr, void();
    Ref<GameObject> screen = UICamera::ScreenOf(m_followed);
    bool isThere = false, leadsOn = false;
    for (const PanelPicture::Drawn& seen : moment.drawn) {
      if (seen.color.a < 0.5f || !Sight::IsDot(*seen.widget)) continue;
      isThere |= seen.widget->Owner()->IsBelow(m_followed);
      // A dot outside the followed object's screen is a further lead, and ends the pursuit.
      leadsOn |= !seen.widget->Owner()->IsBelow(screen);
    }
    // Tap on screen A, B opens: away. Back on A with the dot still lit: told. A tap that never
    // left A tells nothing.
    bool isBack = moment.screen == screen->Name(), wasAway = std::exchange(m_isAway, !isBack);
    if (isBack && wasAway && isThere) Tell(m_followed, "a red dot that leads to nothing");
    if (isBack || leadsOn) m_followed = nullptr;
  }

  Ref<GameObject> m_followed;  // has a dot, and was touched
  bool m_isAway = false;
};
const JudgeOf<Dots> dots;

}  // namespace
