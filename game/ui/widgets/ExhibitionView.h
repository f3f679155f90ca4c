// ExhibitionView: a carousel. One item stands in the middle; the others get smaller, and lie deeper, the
// farther away they are.
#pragma once

#include "engine/ui/Widget.h"

// An item of it: lifts all its widgets together.
class ExhibitionViewItem : public Component {
 public:
  void SetDepth(int depthIncrement);  // over that of the template
  void OnCreated() override { m_widgetArray = Owner()->All<Widget>(); }

 private:
  List<Ref<Widget>> m_widgetArray;
  int m_curDepthIncrement = 0;
};

class ExhibitionView : public Component {
 public:
  Ref<GameObject> contentParent;  // of the items
  float width = 150;              // between neighbours
  float minScale = 0.5f;
  int depthFactor = 10;
  float duration = 0.2f;  // of a move, in seconds
  Curve posCurve, depthCurve;

  void ShowIndex(int index);
  void ShowNext(bool left) { ShowIndex(m_curShowIndex + (left ? -1 : 1)); }
  void ReSet();  // after the items have changed

  float GetTargetPosByIndex(int index, int centerIndex) const {
    return width * static_cast<float>(index - centerIndex);
  }
  float GetTargetScaleByIndex(int index, int centerIndex, int& depthIncrement) const;

  void OnStart() override;
  void OnFrame() override;

 private:
  void Place(int from, int to, float position, float depth);

  List<Ref<ExhibitionViewItem>> m_viewItemList = List<Ref<ExhibitionViewItem>>::New();
  int m_curShowIndex = 0, m_nextIndex = 0;
  float m_curDuration = 0;
  bool m_isMoving = false;
};
