/*
 * Lays a list of runes over reusable cells, in a task that pauses between frames. Cells belong to
 * positions, not to runes: click, tick and selection look up m_runes by index. Show may interrupt
 * a running filling, and Fill marks each cell as it gets there.
 */
#include "game/items/runes/RuneCells.h"

#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/pubmethod/Templates.h"

RuneCells::RuneCells(Ref<GameObject> scrollView, int least, Callback<Ref<FuWenSysItemData>> clicked)
    : m_view(scrollView->Get<ScrollView>()),
      m_grid(scrollView->Get<Grid>()),
      m_least(least),
      m_clicked(clicked) {}

void RuneCells::Show(Runes runes) {
  // Stopped first, so that two fillings never work on the same cells.
  m_view->StopTask(m_filling);
  m_runes = runes;
  m_filling = m_view->StartTask({this, &RuneCells::Fill});
}

Task RuneCells::Fill() {
  constexpr int atATime = 100;
  int count = std::max(m_least, m_runes.Count());
  // Covers leftover cells too: with 12 runes, a least of 30 and 50 cells, 18 stay empty and the
  // last 20 are hidden.
  for (int i = 0; i < std::max(count, m_cells.Count()); ++i) {
    if (i >= m_cells.Count()) {
      auto cell = New<FuWenSysItemUI>(PubMethod::GetInstanceGObyPath("FuWenSys/FuWenItem", m_grid->Owner()));
      cell->SetClick({this, [this, i] {
                        if (i < m_runes.Count()) m_clicked(m_runes[i]);
                      }});
      m_cells.Add(cell);
    }
    m_cells[i]->SetData(i < m_runes.Count() ? m_runes[i] : nullptr, i < count, false, false);
    if (i < m_runes.Count()) m_cells[i]->ShowWearer(*m_runes[i]);
    Mark(i);
    if (i % atATime || !i) continue;
    m_grid->Reposition();
    co_await NextFrame();
  }
  ToStart();
}

void RuneCells::ToStart() {
  m_grid->Reposition();
  m_view->ResetPosition();
}

void RuneCells::Mark(int index) {
  int rune = index < m_runes.Count() ? m_runes[index]->m_fuWenID : 0;
  m_cells[index]->SetCheckMark(rune && m_ticked.Contains(rune));
  // Only sets the selection; SetData has cleared it before.
  if (rune && rune == m_selected) m_cells[index]->SetSelection(true);
}

void RuneCells::Select(int runeID) {
  int before = std::exchange(m_selected, runeID);
  // While filling runs there may be fewer cells than runes.
  for (int i = 0; i < std::min(m_cells.Count(), m_runes.Count()); ++i) {
    int rune = m_runes[i]->m_fuWenID;
    if (rune == before || rune == runeID) m_cells[i]->SetSelection(rune == runeID);
  }
}

void RuneCells::Tick(List<int> runeIDs) {
  m_ticked = runeIDs.Copy();
  for (int i = 0; i < m_cells.Count(); ++i) Mark(i);
}

void RuneCells::Clear() {
  m_view->StopTask(m_filling);
  for (auto cell : m_cells) cell->Destroy();
  m_cells.Clear();
  m_runes = Runes::New();
}
