#include "engine/ui/Layout.h"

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
  m_soon = false;
  Place(GetChildList());
  Guard("onReposition", [this] { onReposition(); });
}

void Layout::RepositionSoon() {
  m_soon = true;
  SetEnabled(true);
}

void Layout::OnFrame() {
  if (m_soon) Reposition();
}

void Layout::AddChild(Ref<GameObject> child) {
  child->SetParent(Owner(), false);
  RepositionSoon();
}
