/*
 * Refills screens by comparing a global counter, which Tell raises, with the count each follower
 * last saw, so several changes between two frames cost one fill.
 */
#include "game/core/Changes.h"

#include "engine/scene/Component.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/Suspense.h"

namespace {

int changes = 0;
bool isFilling = false;

class Follower : public Component {
 public:
  void OnFrame() override {
    if (m_seen == changes || Suspense::IsOn()) return;
    ScrollView::allStay = true;
    Fill();
    ScrollView::allStay = false;
  }
  void DropReferences() override { m_fill.Clear(); }

  void Fill() {
    // Noted before the callback runs, so a change told during the fill brings another one.
    m_seen = changes;
    // Fills can nest: an inner one puts back true, and only the outermost false.
    bool isWithinAnother = std::exchange(isFilling, true);
    Guard("Follow", [this] { m_fill(); });
    isFilling = isWithinAnother;
  }

  Callback<> m_fill;

 private:
  int m_seen = 0;
};
COMPONENT(Follower);

}  // namespace

void Follow(const Ref<GameObject>& root, const Callback<>& fill) {
  auto follower = root->GetOrAdd<Follower>();
  follower->m_fill = fill;
  follower->Fill();
}

void Changes::Tell() {
  ++changes;
}
int Changes::Count() {
  return changes;
}
bool Changes::AreBeingShown() {
  return isFilling;
}
