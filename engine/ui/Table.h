// Table: puts the active children into rows and columns that are as large as what they hold. The upper left
// corner of the first lies on the object's position.
#pragma once

#include "engine/ui/Layout.h"

class Table : public Layout {
 public:
  void SetColumns(int columns) { m_columns = columns; }   // 0: all in one row
  void SetPadding(Vec2 padding) { m_padding = padding; }  // round each child

  float GetContentHeight() const { return m_contentSize.y; }  // after the last layout, with the padding

 protected:
  void Place(const List<Ref<GameObject>>& children) override;

 private:
  FIELDS(Table);

  int m_columns = 1;
  Vec2 m_padding;
  Vec2 m_contentSize;
};
