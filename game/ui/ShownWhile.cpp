/*
 * Asks conditions again when Changes::Count() has moved, so they don't run in every frame.
 * ShowWhile hands its object to one ShowsSome on the parent, while CloseUnless puts a ClosesUnless
 * on the screen itself.
 */
#include "game/ui/ShownWhile.h"

#include <vector>

#include "engine/scene/Component.h"
#include "game/core/Changes.h"
#include "game/ui/Say.h"
#include "game/ui/Suspense.h"
#include "game/ui/dialogs/AskToSpend.h"

namespace {

// Of its children, since who is hidden can't ask.
class ShowsSome : public Component {
 public:
  void Add(const Ref<GameObject>& object, std::function<bool()> holds) {
    m_all.push_back({object, std::move(holds)});
    // Asked at once, so that the object doesn't wait for the next change to be right.
    Ask();
  }
  void OnFrame() override {
    if (m_seen != Changes::Count()) Ask();
  }
  void DropReferences() override { m_all.clear(); }

 private:
  struct Shown {
    Ref<GameObject> object;
    std::function<bool()> holds;
  };

  void Ask() {
    // Noted before the conditions run: if one of them causes a change, the next frame asks again.
    m_seen = Changes::Count();
    for (const Shown& one : m_all) {
      if (one.object) one.object->SetActive(one.holds());
    }
  }

  std::vector<Shown> m_all;
  int m_seen = 0;
};
COMPONENT(ShowsSome);

class ClosesUnless : public Component {
 public:
  void OnFrame() override {
    // During a suspense m_seen stays old, so a change made meanwhile is still looked at once the
    // draw has ended.
    if (m_seen == Changes::Count() || Suspense::IsOn()) return;
    m_seen = Changes::Count();
    if (holds()) return;
    DropSpending();
    Toast(why);
    // Moved out of the member first, so the callback stays alive while it runs, even if closing
    // the screen clears this component.
    std::exchange(close, {})();
  }
  void DropReferences() override { close.Clear(); }

  std::function<bool()> holds;
  int why = 0;
  Callback<> close;

 private:
  int m_seen = 0;
};
COMPONENT(ClosesUnless);

}  // namespace

void ShowWhile(const Ref<GameObject>& object, std::function<bool()> holds) {
  object->Parent()->GetOrAdd<ShowsSome>()->Add(object, std::move(holds));
}

void CloseUnless(const Ref<GameObject>& screen, std::function<bool()> holds, int why,
                 const Callback<>& close) {
  auto end = screen->Add<ClosesUnless>();
  end->holds = std::move(holds);
  end->why = why;
  end->close = close;
}
