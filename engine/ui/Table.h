// Table: puts the active children into rows and columns that are as large as what they hold. The upper left
// corner of the first lies on the object's position.
#pragma once

#include "engine/ui/Layout.h"

class Table : public Layout {
 public:
  int GetColumns() const { return m_columns; }
  void SetColumns(int columns) { m_columns = columns; }  // 0: all in one row
  Vec2 GetPadding() const { return m_padding; }
  void SetPadding(Vec2 padding) { m_padding = padding; }  // round each child

  // After the last layout, with the padding.
  float GetContentWidth() const { return m_contentSize.x; }
  float GetContentHeight() const { return m_contentSize.y; }

 protected:
  void Place(const List<Ref<GameObject>>& children) override;

 private:
  FIELDS(Table);

  int m_columns = 1;
  Vec2 m_padding;
  Vec2 m_contentSize;
};
