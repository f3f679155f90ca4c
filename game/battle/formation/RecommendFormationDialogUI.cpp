#include "game/battle/formation/RecommendFormationDialogUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/battle/formation/RecommendFormationCardUI.h"
#include "game/battle/formation/RecommendFormationDataMap.h"

RecommendFormationDialogUI::RecommendFormationDialogUI()
    : UIBase("RecommendFormationDialog/RecommendFormationDialog"),
      Grid_Cards(m_root->FindComponent<Grid>("Cards")),
      Sprite_Bg(m_root->FindComponent<Sprite>("Sprite_Bg")),
      noneCardBgWidth(Sprite_Bg->GetWidth()) {}

void RecommendFormationDialogUI::SetData(Ref<RecommendFormationData> data) {
  Enable(static_cast<bool>(data));
  if (!data) return;
  int shown = 0;
  for (int i = 0; i < data->cards.Count(); ++i) {
    if (i == m_cardUiList.Count()) m_cardUiList.Add(New<RecommendFormationCardUI>(Grid_Cards->Owner()));
    m_cardUiList[i]->SetData(data->cards[i], data->quality);
    if (m_cardUiList[i]->IsEnabled()) ++shown;
  }
  Sprite_Bg->SetWidth(static_cast<int>(Grid_Cards->GetCellWidth()) * shown + noneCardBgWidth);
  Grid_Cards->Reposition();
}
