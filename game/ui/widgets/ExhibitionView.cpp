/*
 * ShowIndex picks a target, OnFrame moves the row there over the duration, and Place sets
 * position, scale and depth of the items between two centres. ReSet collects the children of
 * contentParent, whose order gives the indices, and must run again when they change.
 */
#include "game/ui/widgets/ExhibitionView.h"

#include "engine/scene/Clock.h"

COMPONENT(ExhibitionViewItem);
COMPONENT(ExhibitionView)
    .Field("contentParent", &ExhibitionView::contentParent)
    .Field("width", &ExhibitionView::width)
    .Field("minScale", &ExhibitionView::minScale)
    .Field("depthFactor", &ExhibitionView::depthFactor)
    .Field("duration", &ExhibitionView::duration)
    .Field("posCurve", &ExhibitionView::posCurve)
    .Field("depthCurve", &ExhibitionView::depthCurve);

void ExhibitionViewItem::SetDepth(int depthIncrement) {
  if (!m_widgetArray) return;
  for (auto widget : m_widgetArray) {
    // Takes the former lift off again, so that lifts don't add up: a widget at 3 goes to 53 with
    // 50, then to 43 with 40.
    if (widget) widget->SetDepth(widget->GetDepth() + depthIncrement - m_curDepthIncrement);
  }
  m_curDepthIncrement = depthIncrement;
}

// What was chosen before anybody saw it stands in the middle already.
void ExhibitionView::OnStart() {
  m_curShowIndex = m_nextIndex;
  m_isMoving = false;
  ReSet();
}

void ExhibitionView::ReSet() {
  m_viewItemList.Clear();
  if (!contentParent) return;
  for (auto item : contentParent->Children()) m_viewItemList.Add(item->GetOrAdd<ExhibitionViewItem>());
  Place(m_curShowIndex, m_curShowIndex, 0, 0);
}

void ExhibitionView::ShowIndex(int index) {
  // The ends do not wrap round; an empty list gives 0.
  m_nextIndex = std::max(0, std::min(index, m_viewItemList.Count() - 1));
  if (m_nextIndex == m_curShowIndex) return;
  m_isMoving = true;
  m_curDuration = 0;
}

float ExhibitionView::GetTargetScaleByIndex(int index, int centerIndex, int& depthIncrement) const {
  int count = m_viewItemList.Count(), distance = std::abs(centerIndex - index);
  // With 5 items, depthFactor 10 and minScale 0.5, the centre gets depth 50 and scale 1, its
  // neighbours 40 and 0.9.
  depthIncrement = distance < count ? (count - distance) * depthFactor : 0;
  return distance < count ? 1 + (minScale - 1) * static_cast<float>(distance) / static_cast<float>(count)
                          : minScale;
}

void ExhibitionView::OnFrame() {
  if (!m_viewItemList.Count()) return;
  m_curDuration += Clock::Delta();
  if (!m_isMoving) return;
  // The centre changes when the move is over; placing once more puts the items exactly there,
  // wherever the curves end.
  if (m_curDuration > duration) {
    m_isMoving = false;
    m_curShowIndex = m_nextIndex;
    return Place(m_curShowIndex, m_curShowIndex, 0, 0);
  }
  float way = duration > 0 ? m_curDuration / duration : 1;
  // Scale follows posCurve with the position; depth has its own curve, so the order in front can
  // change at another moment.
  Place(m_curShowIndex, m_nextIndex, posCurve.At(way), depthCurve.At(way));
}

// All items on the way from one centre to another.
void ExhibitionView::Place(int from, int to, float position, float depth) {
  auto between = [](float a, float b, float way) { return a + (b - a) * way; };
  for (int i = 0; i < m_viewItemList.Count(); ++i) {
    int depthFrom = 0, depthTo = 0;
    float scale =
        between(GetTargetScaleByIndex(i, from, depthFrom), GetTargetScaleByIndex(i, to, depthTo), position);
    auto item = m_viewItemList[i]->Owner();
    item->SetLocalPosition(
        {between(GetTargetPosByIndex(i, from), GetTargetPosByIndex(i, to), position), 0, 0});
    item->SetLocalScale({scale, scale, scale});
    m_viewItemList[i]->SetDepth(
        static_cast<int>(between(static_cast<float>(depthFrom), static_cast<float>(depthTo), depth)));
  }
}
