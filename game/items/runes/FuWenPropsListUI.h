// FuWenPropsListUI: the properties of a rune and, below them, those of the suits that it belongs to, with its
// name. Several screens have one.
#pragma once

#include "game/items/runes/FuWenPropUI.h"

class Grid;
struct FuWenSysItemData;

class FuWenPropsListUI : public Shared {
 public:
  FuWenPropsListUI(Ref<GameObject> go, bool suitGrid);  // suitGrid: the suits' lines are narrow
  // Lists that are none leave the lines as they are.
  void SetData(Text fuWenName, Text quality, Text equipState, List<Ref<FuWenPropData>> runeProps,
               List<Ref<FuWenPropData>> suitProps);
  void SetData(const Ref<FuWenSysItemData>& rune);  // all that there is to tell of it
  void SetActive(bool active) { m_panel->SetActive(active); }
  void Destroy() { m_panel->Destroy(); }
  Ref<GameObject> GetRoot() const { return m_panel; }

 private:
  using Lines = List<Ref<FuWenPropUI>>;
  void Fill(const Ref<Grid>& grid, const Lines& lines, const List<Ref<FuWenPropData>>& props, bool isNarrow);

  Ref<GameObject> m_panel;
  Ref<Grid> m_runeGrid, m_suitGrid;
  Lines m_runeLines = Lines::New(), m_suitLines = Lines::New();
  bool m_isNarrow;
};
