// Table: puts the active children into rows and columns that are as large as what they hold, in child order.
// Hidden and destroyed ones take no place. It lays out when it first runs, and when asked.
#pragma once

#include "engine/ui/Widget.h"

class Table : public Component {
 public:
  void Reposition();                        // now
  void RepositionSoon() { m_soon = true; }  // in its next frame step
  Callback<> onReposition;                  // after each layout; assigning replaces it

  int GetColumns() const { return m_columns; }
  void SetColumns(int columns) { m_columns = columns; }  // 0: all in one row
  Vec2 GetPadding() const { return m_padding; }
  void SetPadding(Vec2 padding) { m_padding = padding; }  // round each child
  bool IsUpward() const { return m_upward; }
  void SetUpward(bool upward) { m_upward = upward; }  // rows run up from the object, not down
  Pivot GetPivot() const { return m_pivot; }
  void SetPivot(Pivot pivot) { m_pivot = pivot; }  // the point of the whole on the object's position
  bool IsSortedByName() const { return m_sortedByName; }
  void SetSortedByName(bool sorted) { m_sortedByName = sorted; }

  float GetContentHeight() const { return m_contentSize.y; }  // after the last layout
  float GetContentWidth() const { return m_contentSize.x; }
  List<Ref<GameObject>> GetChildList() const;

  void OnStart() override;
  void OnFrame() override;

 protected:
  void DropReferences() override { onReposition.Clear(); }

 private:
  int m_columns = 1;
  Vec2 m_padding;
  bool m_upward = false;
  Pivot m_pivot = Pivot::TopLeft;
  bool m_sortedByName = false;
  bool m_soon = false;
  Vec2 m_contentSize;
};
