/*
 * Lays out a rune's own properties with the suits' below them, and reuses its lines from rune to
 * rune. Both SetData overloads end in the same steps: texts, lines, then the place of the suit
 * part, which depends on how many rune lines there are.
 */
#include "game/items/runes/FuWenPropsListUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/ui/Widgets.h"

FuWenPropsListUI::FuWenPropsListUI(Ref<GameObject> go, bool suitGrid)
    : m_panel(go),
      m_runeGrid(go->FindComponent<Grid>("RuneProps")),
      m_suitGrid(go->FindComponent<Grid>("SuitProps")),
      m_isNarrow(suitGrid) {}

void FuWenPropsListUI::SetData(Text fuWenName, Text quality, Text equipState,
                               List<Ref<FuWenPropData>> runeProps, List<Ref<FuWenPropData>> suitProps) {
  const std::pair<const char*, Text> texts[] = {
      {"Label_Name", fuWenName}, {"Label_Quality", quality}, {"Label_EquipState", equipState}};
  for (auto& [name, text] : texts) {
    Widgets::SetText(m_panel, name, text);
  }
  // One missing list is enough to leave both grids alone; the texts above have changed by then.
  if (!runeProps || !suitProps) return;
  Fill(m_runeGrid, m_runeLines, runeProps, false);
  Fill(m_suitGrid, m_suitLines, suitProps, m_isNarrow);

  // The suits stand below the rune's own lines, however many there are.
  float top = m_runeGrid->Owner()->LocalPosition().y;
  // With three lines of height 30 the title stands 3 * 30 + 34 = 124 below the top, and the suits'
  // grid another 46.4 below that.
  float title = top - (m_runeGrid->GetCellHeight() * static_cast<float>(runeProps.Count()) + 34);
  auto suit = m_panel->Find("Sprite_Suit");
  suit->SetLocalPosition({suit->LocalPosition().x, title, 0});
  m_suitGrid->Owner()->SetLocalPosition({m_suitGrid->Owner()->LocalPosition().x, title - 46.4f, 0});
}

void FuWenPropsListUI::SetData(const Ref<FuWenSysItemData>& rune) {
  RuneDetails details(rune);
  SetData(details.name, details.quality, details.equipState, details.props, details.suitProps);
}

void FuWenPropsListUI::Fill(const Ref<Grid>& grid, const Lines& lines, const List<Ref<FuWenPropData>>& props,
                            bool isNarrow) {
  while (lines.Count() < props.Count()) lines.Add(New<FuWenPropUI>(grid->Owner(), isNarrow));
  // Lines are never taken away. After five properties, three leave the last two with none, which
  // hides them.
  for (int i = 0; i < lines.Count(); ++i) lines[i]->SetData(i < props.Count() ? props[i] : nullptr);
  grid->Reposition();
  // Takes the rune grid's parent whichever grid is filled, so both calls put the same view back to
  // its start.
  if (auto view = m_runeGrid->Owner()->Parent()->Get<ScrollView>()) view->ResetPosition();
}
