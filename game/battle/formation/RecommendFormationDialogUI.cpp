/*
 * Fills a grid with hero cards and stretches the background to fit those that are shown. Cards are
 * made on demand and reused for the next scene.
 */
#include "game/battle/formation/RecommendFormationDialogUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/battle/formation/RecommendFormationCardUI.h"
#include "game/battle/formation/RecommendFormationDataMap.h"

RecommendFormationDialogUI::RecommendFormationDialogUI()
    : UIBase("RecommendFormationDialog/RecommendFormationDialog"),
      m_gridCards(m_root->FindComponent<Grid>("Cards")),
      m_spriteBg(m_root->FindComponent<Sprite>("Sprite_Bg")),
      m_noneCardBgWidth(m_spriteBg->GetWidth()) {}

void RecommendFormationDialogUI::SetData(Ref<RecommendFormationData> data) {
  Enable(static_cast<bool>(data));
  if (!data) return;
  int shown = 0;
  for (int i = 0; i < data->cards.Count(); ++i) {
    if (i == m_cardUiList.Count()) m_cardUiList.Add(New<RecommendFormationCardUI>(m_gridCards->Owner()));
    m_cardUiList[i]->SetData(data->cards[i], data->quality);
    if (m_cardUiList[i]->IsEnabled()) ++shown;
  }
  // With cells 100 wide, a margin of 40 and three cards shown, the width is 100 * 3 + 40 = 340.
  // Hidden cards take no width.
  m_spriteBg->SetWidth(static_cast<int>(m_gridCards->GetCellWidth()) * shown + m_noneCardBgWidth);
  m_gridCards->Reposition();
}
