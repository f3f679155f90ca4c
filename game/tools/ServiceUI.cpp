/*
 * Fills the form with its hints and categories, follows the message while it is typed, and hands
 * out what was entered. Submitting only reports an event through the callback; the receiver reads
 * the fields by the getters and calls ResetServiceForm when the form is to be emptied.
 */
#include "game/tools/ServiceUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

ServiceUI::ServiceUI(Ref<GameObject> form, SettingCallback uiCallBack)
    : m_scrollViewSupport(form->FindComponent<ScrollView>("Scroll View_Support")),
      m_scrollViewContent(form->FindComponent<ScrollView>("Scroll View_Content")),
      m_inputMailAddress(form->FindComponent<TextInput>("Input_MailAddress")),
      m_inputContent(form->FindComponent<TextInput>("Input_Content")),
      m_popupCategory(form->FindComponent<PopupList>("Popup_Category")),
      m_labelContent(form->FindComponent<Label>("Label_Content")),
      m_toggleReply(form->FindComponent<Toggle>("Sprite_Reply")) {
  // Only hides the form, so what was typed is still there when it is opened again.
  VNCommonFunc::AddBtnMsg(form, "Btn_Return", {this, [form] { form->SetActive(false); }});
  BindButtons(form, {{"Btn_Submit", SettingDialogEventType::SubmitServiceForm}}, uiCallBack);
  m_inputContent->changes.Add({this, &ServiceUI::ContentTextBoxScroll});
  auto hints = List<Text>::New();
  // Six lines of hints, joined into one label; the five categories follow below.
  for (int id = 10513; id <= 10518; ++id) hints.Add(Lang(id));
  Widgets::SetText(form, "Label_ContentInstruction", Join(hints, "\n"));
  for (int id = 10506; id <= 10510; ++id) m_popupCategory->AddItem(Lang(id));
  // Needs the items to be there already.
  m_popupCategory->SelectFirst();
}

void ServiceUI::ResetServiceForm() {
  m_scrollViewSupport->ResetPosition();
  m_inputMailAddress->SetValue("");
  m_popupCategory->SelectFirst();
  m_inputContent->SetValue("");
  // A reply is wanted unless the player unticks it.
  m_toggleReply->SetValue(true);
}

// The newest line stays in sight.
void ServiceUI::ContentTextBoxScroll() {
  bool isFull = m_labelContent->GetHeight() >= m_scrollViewContent->GetPanel()->GetClipSize().y;
  // Text as high as the visible part or higher hangs from the bottom, shorter text from the top.
  // The pivot is set before the position is reset, so that the reset goes by the new one.
  Pivot pivot = isFull ? Pivot::BottomLeft : Pivot::TopLeft;
  m_scrollViewContent->SetContentPivot(pivot);
  m_scrollViewContent->ResetPosition();
}

Text ServiceUI::MailAddress() const {
  return m_inputMailAddress->GetValue();
}
Text ServiceUI::Category() const {
  return m_popupCategory->GetValue();
}
Text ServiceUI::Content() const {
  return m_inputContent->GetValue();
}
bool ServiceUI::WantsReply() const {
  return m_toggleReply->GetValue();
}
