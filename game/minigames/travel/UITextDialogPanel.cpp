/*
 * Shows a cost icon with a question and hands the answer to the callbacks of the latest Show.
 */
#include "game/minigames/travel/UITextDialogPanel.h"

#include "abi/ItemEnums.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using VNCommonFunc::AddBtnMsg;

UITextDialogPanel::UITextDialogPanel() : UIBase("TravelInChinaSys/TextDialogOfTravel") {
  // The buttons read the callback members when pressed, so a later Show changes the answers
  // without binding anything anew.
  AddBtnMsg(m_root, "Btn_Right", {this, [this] { m_defineCB(); }});
  for (const char* quit : {"Btn_Left", "Btn_Close"}) AddBtnMsg(m_root, quit, {this, [this] { m_quitCB(); }});
  Hide();
}

void UITextDialogPanel::Show(int type, Text content, Text, Callback<> right, Callback<> left) {
  m_defineCB = right;
  m_quitCB = left;
  // Picked by cost type alone.
  auto cost = PubMethod::GetIconNameAndAtlas(static_cast<GameClient::ECostType>(type), 0);
  Widgets::SetSprite(m_root, "Sprite", cost.icon, cost.atlas);
  Widgets::SetText(m_root, "Label_Content", content);
  Enable(true);
}
