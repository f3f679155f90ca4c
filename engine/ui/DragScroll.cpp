/*
 * Passes presses, drags and wheel turns on to a scroll view. GetMoving chooses the view and Hold
 * keeps it in m_held from press to release, so a drag stays with one view even if the choice would
 * change meanwhile. Wheel turns choose anew each time.
 */
#include "engine/ui/DragScroll.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

FIELDS_OF(DragScroll).Field("scrollView", &DragScroll::m_scrollView);

Ref<ScrollView> DragScroll::GetScrollView() const {
  // After SetScrollView an empty view counts as a choice too, so the parents aren't searched.
  return m_set || m_scrollView ? m_scrollView : Owner()->InParents<ScrollView>();
}

void DragScroll::SetScrollView(Ref<ScrollView> view) {
  m_scrollView = view;
  m_set = true;
}

// A row that shows all it has moves the list in which it lies.
Ref<ScrollView> DragScroll::GetMoving() const {
  Ref<ScrollView> view = GetScrollView();
  // Only a view found among the parents may be passed over for an outer one; a chosen view is kept
  // even if it has no need to move.
  while (view && !m_set && !m_scrollView && !view->ShouldMove()) {
    Ref<GameObject> around = view->Owner()->Parent();
    view = around ? around->InParents<ScrollView>() : nullptr;
  }
  return view;
}

void DragScroll::Hold(bool holds) {
  // Lets OnDrag ask for a hold each time: with a view held this returns before m_way is set back
  // to zero.
  if (holds == static_cast<bool>(m_held)) return;
  Ref<ScrollView> view = holds ? GetMoving() : m_held;
  m_held = holds ? view : nullptr;
  m_way = {};
  if (view) view->Press(holds);
}

void DragScroll::OnPress(bool down) {
  Hold(down && IsEnabled());
}

void DragScroll::OnDrag(Vec2 pixels) {
  if (!IsEnabled()) return;
  Hold(true);  // a disabled button on the same object kept the press for itself
  m_way = m_way + pixels * UIRoot::GetPixelSizeAdjustment();
  if (!m_held) return;
  // Only movement the list can follow counts: if Movable gives {0, 1}, a drag of 30 across and 4
  // down has a way of 4 and stays a click.
  Vec2 follows = m_held->Movable(), way = {m_way.x * follows.x, m_way.y * follows.y};
  if (way.Length() > kClickWay && m_held->Drag()) UICamera::CancelClick();
}

bool DragScroll::StopsList() {
  Ref<ScrollView> view = IsEnabled() ? GetMoving() : nullptr;
  if (!view || !view->IsFlung()) return false;
  Hold(true);
  return true;
}

void DragScroll::OnWheel(float notches) {
  Ref<ScrollView> view = IsEnabled() ? GetMoving() : nullptr;
  if (view) view->Scroll(notches);
}

void DragScroll::OnWheelAcross(float notches) {
  Ref<ScrollView> view = IsEnabled() ? GetMoving() : nullptr;
  if (view && view->GetMovement() == ScrollMovement::Horizontal) view->Scroll(notches);
}
