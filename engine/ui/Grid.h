// Grid: puts the active children into cells of one size, in child order. Hidden and destroyed ones take no
// cell. It lays out when it first runs, and when asked.
#pragma once

#include "engine/ui/Widget.h"

ENUM(GridArrangement, std::int32_t, Horizontal = 0, Vertical = 1)  // lines run to the right, or down

class Grid : public Component {
 public:
  void Reposition();                        // now
  void RepositionSoon() { m_soon = true; }  // in its next frame step
  Callback<> onReposition;                  // after each layout; assigning replaces it

  float GetCellWidth() const { return m_cellWidth; }
  void SetCellWidth(float width) { m_cellWidth = width; }
  float GetCellHeight() const { return m_cellHeight; }
  void SetCellHeight(float height) { m_cellHeight = height; }
  GridArrangement GetArrangement() const { return m_arrangement; }
  void SetArrangement(GridArrangement arrangement) { m_arrangement = arrangement; }
  int GetMaxPerLine() const { return m_maxPerLine; }
  void SetMaxPerLine(int count) { m_maxPerLine = count; }  // 0: all in one line
  Pivot GetPivot() const { return m_pivot; }
  void SetPivot(Pivot pivot) { m_pivot = pivot; }  // the point of the whole on the object's position
  bool IsSortedByName() const { return m_sortedByName; }
  void SetSortedByName(bool sorted) { m_sortedByName = sorted; }

  // The children that take cells, in the order of their cells.
  List<Ref<GameObject>> GetChildList() const;
  void AddChild(Ref<GameObject> child);     // and lays out soon
  bool RemoveChild(Ref<GameObject> child);  // from the layout's object to the scene root

  void OnStart() override;
  void OnFrame() override;

 protected:
  void DropReferences() override { onReposition.Clear(); }

 private:
  float m_cellWidth = 200;
  float m_cellHeight = 200;
  GridArrangement m_arrangement = GridArrangement::Horizontal;
  int m_maxPerLine = 0;
  Pivot m_pivot = Pivot::TopLeft;
  bool m_sortedByName = false;
  bool m_soon = false;
};
