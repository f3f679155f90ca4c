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
    : scrollView_Support(form->FindComponent<ScrollView>("Scroll View_Support")),
      scrollView_content(form->FindComponent<ScrollView>("Scroll View_Content")),
      input_mailAddress(form->FindComponent<TextInput>("Input_MailAddress")),
      input_content(form->FindComponent<TextInput>("Input_Content")),
      popup_category(form->FindComponent<PopupList>("Popup_Category")),
      label_content(form->FindComponent<Label>("Label_Content")),
      toggle_reply(form->FindComponent<Toggle>("Sprite_Reply")) {
  VNCommonFunc::AddBtnMsg(form, "Btn_Return", {this, [form] { form->SetActive(false); }});
  BindButtons(form, {{"Btn_Submit", SettingDialogEventType::SubmitServiceForm}}, uiCallBack);
  input_content->changes.Add({this, &ServiceUI::ContentTextBoxScroll});
  VNCommonFunc::SetTexts(form, {{"Label_SupportTitle", 10500},
                                {"Label_Guide", 10501},
                                {"Label_MailTitle", 10502},
                                {"Label_MailInstruction", 10503},
                                {"Label_CategoryTitle", 10504},
                                {"Label_CategoryInstruction", 10505},
                                {"Label_ContentTitle", 10512},
                                {"Label_MailReplyTitle", 10519},
                                {"Label_Reply", 10520},
                                {"Label_NotReply", 10521},
                                {"Label_Commit", 10522}});
  auto hints = List<Text>::New();
  for (int id = 10513; id <= 10518; ++id) hints.Add(Lang(id));
  Widgets::SetText(form, "Label_ContentInstruction", Join(hints, "\n"));
  for (int id = 10506; id <= 10510; ++id) popup_category->AddItem(Lang(id));
  popup_category->SelectFirst();
}

void ServiceUI::ResetServiceForm() {
  scrollView_Support->ResetPosition();
  input_mailAddress->SetValue("");
  popup_category->SelectFirst();
  input_content->SetValue("");
  toggle_reply->SetValue(true);
}

// The newest line stays in sight.
void ServiceUI::ContentTextBoxScroll() {
  bool isFull = label_content->GetHeight() >= scrollView_content->GetPanel()->GetClipSize().y;
  Pivot pivot = isFull ? Pivot::BottomLeft : Pivot::TopLeft;
  scrollView_content->SetContentPivot(pivot);
  scrollView_content->ResetPosition();
}

Text ServiceUI::MailAddress() const {
  return input_mailAddress->GetValue();
}
Text ServiceUI::Category() const {
  return popup_category->GetValue();
}
Text ServiceUI::Content() const {
  return input_content->GetValue();
}
bool ServiceUI::WantsReply() const {
  return toggle_reply->GetValue();
}
