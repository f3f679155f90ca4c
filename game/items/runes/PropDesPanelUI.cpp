/*
 * Lists each property of a local table with its icon and text on a panel that starts hidden,
 * builds its rows when first needed and keeps them for later showings.
 */
#include "game/items/runes/PropDesPanelUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

PropDesPanelUI::PropDesPanelUI() : m_gameObject(PubMethod::OnScreen("PublicDialog/PropDesPanel")) {
  Hide();
  VNCommonFunc::AddBtnMsg(m_gameObject, "ClosePanelBtn", {this, [this] { Hide(); }});
}

void PropDesPanelUI::Show() {
  m_gameObject->SetActive(true);
  auto table = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  auto grid = m_gameObject->FindComponent<Grid>("Grid");
  // Existing rows mean the work is done. Without a table the panel opens empty, and the next Show
  // tries again.
  if (!table || grid->Owner()->ChildCount()) return;
  for (auto property : table->GetPropDesList()) {
    auto row = PubMethod::GetInstanceGObyPath("PublicDialog/PropDes", grid->Owner());
    row->FindComponent<Sprite>("Sprite")->SetSpriteName(property->m_icon);
    Widgets::SetText(row, "Label_PropDes", property->m_des);
  }
  grid->Reposition();
  constexpr int frame = 36;
  // Counts one row for each child, so it suits a single column: 10 rows of 40 give 436.
  int height = static_cast<int>(grid->GetCellHeight()) * grid->Owner()->ChildCount() + frame;
  m_gameObject->FindComponent<Sprite>("Sprite_Bg")->SetHeight(height);
}
