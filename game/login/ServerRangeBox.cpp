/*
 * Binds one range button to its data: a click reports the lowest show number of whatever range
 * SetData stored last, so a box can be reused without a new handler. Before the first SetData it
 * reports 0.
 */
#include "game/login/ServerRangeBox.h"

#include "engine/ui/Label.h"
#include "game/login/ServerBoxes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

ServerRangeBox::ServerRangeBox(Ref<GameObject> boxGO, Callback<int> clickCall) : m_box(boxGO) {
  VNCommonFunc::AddBtnMsg(
      m_box, {this, [this, clickCall](Ref<GameObject>) { clickCall(m_data ? m_data->MinServerId : 0); }});
}

void ServerRangeBox::SetData(Ref<ServerRangeBoxData> boxData) {
  m_data = boxData;
  Text range = boxData->MinIndex.IsEmpty() ? Lang(1685) : boxData->MinIndex;  // "Recommended"
  // Equal ends are shown once, as when both read "Special".
  if (!boxData->MaxIndex.IsEmpty() && !(boxData->MaxIndex == boxData->MinIndex)) {
    range = Str(range, "～", boxData->MaxIndex);
  }
  m_box->SetActive(true);
  Widgets::SetText(m_box, "Label_ServerRange", range);
  m_box->Find("Sprite_LeftBg")->SetActive(boxData->Check);
}
