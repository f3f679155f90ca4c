/*
 * Brings one object to the middle of the scroll view's clip region. OnEnabled finds the view,
 * which OnStart and the later calls rely on. On a wheel, OnStart centres the first child and has
 * the end of a drag run Settle, which hands its choice to CentreOn.
 */
#include "engine/ui/CenterOnChild.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

COMPONENT(CenterOnChild);

bool CenterOnChild::IsWheel() const {
  return Owner()->Get<Layout>() || Owner()->Get<ScrollView>();
}

// The move the content needs, not the child's place: with the centre at 0, a child at -150 gives
// +150. Needs m_view.
Vec2 CenterOnChild::WayTo(const Ref<GameObject>& child) const {
  Vec2 centre = m_view->GetPanel()->GetClipRegion().Centre();
  return centre - m_view->Owner()->ToLocal(child->Position()).XY();
}

void CenterOnChild::OnEnabled() {
  m_view = Owner()->InParents<ScrollView>();
  if (m_view && !IsWheel()) m_view->Glide(WayTo(Owner()));
}

void CenterOnChild::OnStart() {
  if (!m_view || !IsWheel()) return;
  m_view->SetRestricted(false);
  m_view->dragEnds.AddOnce({this, &CenterOnChild::Settle});
  // The children must have their places before the way to the first one is measured.
  Ref<Layout> layout = Owner()->Get<Layout>();
  if (layout) layout->Reposition();
  if (Owner()->ChildCount() == 0) return;
  m_centred = Owner()->Child(0);
  m_view->MoveRelative(WayTo(m_centred));
}

void CenterOnChild::CentreOn(Ref<GameObject> child) {
  if (!m_view || !child) return;
  m_centred = child;
  m_view->Glide(WayTo(child));
}

// To the child nearest to where the view would come to rest by itself.
void CenterOnChild::Settle() {
  // With 130 still to glide, children whose ways are 100 and 200 miss by 30 and 70, so the first
  // wins.
  Vec2 rest = m_view->GetGlide();
  Ref<GameObject> nearest;
  for (auto child : Owner()->Children()) {
    if (!child->IsActive()) continue;
    if (!nearest || (WayTo(child) - rest).Length() < (WayTo(nearest) - rest).Length()) nearest = child;
  }
  // Without an active child nearest is empty, and CentreOn does nothing.
  CentreOn(nearest);
}
