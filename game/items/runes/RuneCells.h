// The runes of a list as cells in a scroll view: one can be selected, and any number ticked. Cells are made
// once, at most a hundred a frame, and used again.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Task.h"
#include "game/items/runes/FuWenSysItemUI.h"

class Grid;
class ScrollView;

class RuneCells : public Shared {
 public:
  using Runes = List<Ref<FuWenSysItemData>>;
  // Empty cells fill the grid up to the least number.
  RuneCells(Ref<GameObject> scrollView, int least, Callback<Ref<FuWenSysItemData>> clicked);

  void Show(Runes runes);
  void Select(int runeID);
  void Tick(List<int> runeIDs);
  void ToStart();
  Runes Shown() const { return m_runes; }
  void Clear();  // destroys the cells

 private:
  Task Fill();
  void Mark(int index);

  Ref<ScrollView> m_view;
  Ref<Grid> m_grid;
  const int m_least;
  Callback<Ref<FuWenSysItemData>> m_clicked;
  Runes m_runes = Runes::New();
  List<Ref<FuWenSysItemUI>> m_cells = List<Ref<FuWenSysItemUI>>::New();
  int m_selected = 0;
  List<int> m_ticked = List<int>::New();
  int m_filling = -1;
};
