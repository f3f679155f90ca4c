/*
 * Turns a pull past the end of the scroll view into one call: true beyond the upper or left end,
 * false beyond the others.
 */
#include "game/family/list/UIScrollViewHelper.h"

COMPONENT(UIScrollViewHelper);

void UIScrollViewHelper::OnCreated() {
  m_scrollView = Owner()->GetOrAdd<::ScrollView>();
  m_scrollView->onOverBoundary = {this, &UIScrollViewHelper::OnOverBoundary};
}

void UIScrollViewHelper::OnOverBoundary(::ScrollView::OverBoundary boundary) {
  using enum ::ScrollView::OverBoundary;
  m_forwardFreshCall(boundary == Up || boundary == Left);
}

void UIScrollViewHelper::DropReferences() {
  m_forwardFreshCall.Clear();
  m_scrollView = nullptr;
}
