/*
 * Fills a box that it is handed with the icon and name of an opened system, keeps that data, and
 * on a click passes its LimitType to the call given at construction.
 */
#include "game/ui/dialogs/OpenDialogBoxUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

OpenDialogBoxUI::OpenDialogBoxUI(Ref<GameObject> boxGO, Callback<int> clickCall)
    : m_boxGO(boxGO), m_clickCall(clickCall) {
  AddBtnMsg(boxGO, "Button_GO", {this, &OpenDialogBoxUI::OnBtnClick});
}

void OpenDialogBoxUI::Show(Ref<OpenDialogBoxData> data) {
  constexpr int hasOpened = 1683;
  m_boxGO->SetActive(true);
  m_dialogData = data;
  GetComponentByName<Sprite>(m_boxGO, "Sprite_Icon")->SetSpriteName(data->IconName);
  Widgets::SetText(m_boxGO, "Label_Title", Str(data->SysName, Lang(hasOpened)));
}

void OpenDialogBoxUI::OnBtnClick(Ref<GameObject>) {
  // Before the first Show there is no data, and a click does nothing.
  if (m_dialogData) m_clickCall(m_dialogData->LimitType);
}
