/*
 * Shows one reminder page at a time and hands every button press to the manager, which decides
 * what page comes next and when the window goes. The window keeps only the row on display.
 */
#include "game/guide/LazyUpEventUI.h"

#include "engine/draw/Material.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpConfigMap.h"
#include "game/guide/LazyUpMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

LazyUpEventUI::LazyUpEventUI(Ref<LazyUpMgr> callBack)
    : m_root(PubMethod::OnScreen("LobbySys/LazyUpEventDialog")) {
  // Before the first Show there is no row, and a press on open or close is ignored.
  auto open = [=, this] {
    if (m_data) callBack->DoLazyUpEvent(m_data->eventType);
  };
  auto close = [=, this] {
    if (m_data) callBack->CloseLazyUpEvent();
  };
  AddBtnMsg(m_root, "Btn_Open", {this, open});
  AddBtnMsg(m_root, "Button_Close", {this, close});
  AddBtnMsg(m_root, "Button_CloseBg", {this, close});
  AddBtnMsg(m_root, "Button_Left", {this, [=] { callBack->Turn(-1); }}, Trigger::OnClick,
            AudioType::TabChange);
  AddBtnMsg(m_root, "Button_Right", {this, [=] { callBack->Turn(1); }}, Trigger::OnClick,
            AudioType::TabChange);
}

void LazyUpEventUI::EnableArrows(bool enable) {
  for (auto arrow : {"Button_Left", "Button_Right"}) m_root->Find(arrow)->SetActive(enable);
}

void LazyUpEventUI::Show(const Ref<LazyUpConfigData>& data) {
  m_data = data;
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  // An empty path clears the material; otherwise the picture of the page shown before would
  // remain.
  for (auto& [widget, picture] :
       {std::pair("Texture_Icon", data->iconName), {"Texture_Name", data->eventName}}) {
    m_root->FindComponent<TextureWidget>(widget)->SetMaterial(
        picture.IsEmpty() ? nullptr : resources->GetResourceByPath<Material>(picture));
  }
  Widgets::SetText(m_root, "Label_Desc", data->description);
  // Activated last, when the pictures and text are already those of the new page.
  m_root->SetActive(true);
}
