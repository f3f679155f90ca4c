/*
 * Shows a window with a line for each level of one destiny. SetData replaces the lines and then
 * starts ShowFromStart, which places them and scrolls to the top a frame later. Closing only
 * disables the window, so the same object can be filled again.
 */
#include "game/heroes/destiny/CardDestinyItemDetailUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Table.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/CardDestinyItemData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

static constexpr const char* levelsPanel = "Panel_DestinyLevelDes";

CardDestinyItemDetailUI::CardDestinyItemDetailUI(Ref<GameObject> parent)
    : UIBase("CardInfoSys/DestinyItemDetail", parent) {
  AddBtnMsg(m_root, "Btn_CloseBg", {this, &CardDestinyItemDetailUI::OnClose});
}

void CardDestinyItemDetailUI::SetData(Ref<CardDestinyItemDetailData> data) {
  Enable(true);
  if (!data) return;
  Widgets::SetText(m_root, "Label_Name", data->name);
  auto list = m_root->Find(levelsPanel);
  // The window is reused, so the lines of the destiny shown before have to go first.
  list->DestroyChildren();
  if (!data->levelDesList) return;
  for (auto level : data->levelDesList) {
    auto line = PubMethod::GetInstanceGObyPath("CardInfoSys/DestinyLevelDes", list);
    Widgets::SetText(line, "Label_Level", level->level);
    Widgets::SetText(line, "Label_Des", level->description);
  }
  VornCore::GetInstance()->StartCoroutine({this, &CardDestinyItemDetailUI::ShowFromStart});
}

Task CardDestinyItemDetailUI::ShowFromStart() {
  m_root->Find(levelsPanel)->Get<Table>()->Reposition();
  co_await NextFrame();
  // The window may have been destroyed during the frame of waiting, so the root is checked again.
  if (m_root) m_root->Find(levelsPanel)->Get<ScrollView>()->ResetPosition();
}
