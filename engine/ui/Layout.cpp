/*
 * Collects layouts that asked for a new placing and runs them together in the frame's layout
 * phase. m_soon marks a pending request and starts out true, so a new layout queues itself when
 * first enabled.
 */
#include "engine/ui/Layout.h"

#include <algorithm>

#include "engine/scene/World.h"

namespace {

// Made on first use and never destroyed, so it doesn't depend on the order in which statics start
// and end.
std::vector<Ref<Layout>>& WaitingLayouts() {
  static auto* waiting = new std::vector<Ref<Layout>>();
  return *waiting;
}

int StepsFromRoot(const Ref<Layout>& layout) {
  int steps = 0;
  for (auto at = layout->Owner(); at; at = at->Parent()) ++steps;
  return steps;
}

}  // namespace

FIELDS_OF(Layout).Field("pivot", &Layout::m_pivot).Field("sortedByName", &Layout::m_sortedByName);

List<Ref<GameObject>> Layout::GetChildList() const {
  List<Ref<GameObject>> children = Owner()->Children();
  children.RemoveAll([](const Ref<GameObject>& child) { return !child->IsActive(); });
  if (m_sortedByName) {
    children.Sort([](const Ref<GameObject>& a, const Ref<GameObject>& b) {
      return a->Name().View().compare(b->Name().View());
    });
  }
  return children;
}

void Layout::Reposition() {
  // Cleared first, so that a request made by Place or a listener isn't lost.
  m_soon = false;
  Place(GetChildList());
  Guard("onReposition", [this] { onReposition(); });
}

void Layout::RepositionSoon() {
  m_soon = true;
  if (IsRunning()) return WaitingLayouts().push_back(this);
  // OnEnabled sees m_soon and does the queuing.
  SetEnabled(true);
}

void Layout::OnEnabled() {
  if (m_soon) WaitingLayouts().push_back(this);
}

// The inner ones first, since the outer ones take their sizes.
void Layout::PlaceWaiting() {
  // Requests made during this pass go into the fresh list and wait for the next pass.
  auto waiting = std::exchange(WaitingLayouts(), {});
  // Destroyed layouts must go before the sort, which looks at each one's owner.
  std::erase_if(waiting, [](const Ref<Layout>& layout) { return !layout; });
  std::ranges::stable_sort(waiting, std::greater(), StepsFromRoot);
  for (const Ref<Layout>& layout : waiting) {
    // Checked again, since an earlier layout's listeners may have destroyed or disabled this one.
    // One queued twice is placed once, as Reposition clears m_soon.
    if (layout && layout->IsRunning() && layout->m_soon) layout->Reposition();
  }
}

void Layout::AddChild(Ref<GameObject> child) {
  child->SetParent(Owner(), false);
  RepositionSoon();
}

const bool placesWaiting = (World::On(Phase::Layout, &Layout::PlaceWaiting), true);
