/*
 * Puts the screens of the account transfer together from their trees and turns button presses into
 * SucceedEvterType values. The base constructor brings the tree up, the derived ones fill the
 * labels and choose which parts show, and Bind ties the buttons to the one callback the owner
 * passed in. Nothing is decided here after a press; the owner reads the inputs by index and calls
 * HideUI, which destroys the tree.
 */
#include "game/login/SucceedScreens.h"

#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/login/ZGPlatform.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using enum SucceedEvterType;

// A missing tree leaves m_root none, so a derived constructor that calls m_root itself has to
// return early.
SucceedScreen::SucceedScreen(const char* tree)
    : m_root(PubMethod::OnScreen(Str("SucceedGuideDialog/", tree))) {
  if (m_root) m_root->SetActive(true);
}

void SucceedScreen::HideUI() {
  if (m_root) m_root->Destroy();
}

// Names that the tree lacks are skipped. The callback and the meaning are captured by value,
// because the list of buttons is gone by the time one is pressed.
void SucceedScreen::Bind(Press uiCallBack, Buttons buttons) {
  for (auto& [name, meaning] : buttons) {
    if (auto button = VNCommonFunc::GetGameObjectByName(m_root, name)) {
      VNCommonFunc::AddBtnMsg(button,
                              {this, [uiCallBack, meaning](Ref<GameObject>) { uiCallBack(meaning); }});
    }
  }
}

void SucceedScreen::SetText(const char* label, Text text) {
  Widgets::SetText(m_root, label, text);
}

SucceedGuideDialogUI::SucceedGuideDialogUI(Press uiCallBack) : SucceedScreen("SucceedGuide") {
  Bind(uiCallBack, {{"Btn_Cancel", Cancel}, {"Btn_Confirm", Confirm}});
}

SucceedAccountUI::SucceedAccountUI(Press uiCallBack) : SucceedScreen("SucceedAccount") {
  SetText("Label_MailAddress", Xsdk::ZGPlatform::GetUserMail());
  Bind(uiCallBack, {{"Btn_Change", BindedConfirm}, {"spt_close", BindedCancel}});
}

// A bound account can be had back, an unbound one is offered to be bound first.
DataDeleteUI::DataDeleteUI(Press uiCallBack, bool binded) : SucceedScreen("DataDelete") {
  if (!m_root) return;
  SetText("Label_Tips", Lang(binded ? 10033 : 10030));
  Bind(uiCallBack, {{"Btn_Confirm", DeleteConfirm},
                    {"Btn_Cancel", DeleteCancel},
                    {"Btn_Succeed", Delete2Succeed},
                    {"Btn_Close", DeleteCancel},
                    {"Sprite_Mask", DeleteCancel}});
  // Exactly one of the two shows: with a bound account Btn_Cancel, otherwise Btn_Succeed, which
  // leads to binding.
  m_root->Find("Btn_Succeed")->SetActive(!binded);
  m_root->Find("Btn_Cancel")->SetActive(binded);
}

// The same for one whose place another account takes.
LoginSucceedDialogUI::LoginSucceedDialogUI(Press uiCallBack, bool losesLord)
    : SucceedScreen("LoginSucceedGuide") {
  if (!m_root) return;
  SetText("Label_SucceedRule", Lang(losesLord ? 10851 : 10042));
  Bind(uiCallBack, {{"Btn_Cancel", LoginCancel},
                    {"Btn_Close", LoginCancel},
                    {"Btn_Succeed", Delete2Succeed},
                    {"Btn_Confirm", LoginConfirm}});
  m_root->Find("Btn_Succeed")->SetActive(losesLord);
  m_root->Find("Btn_Cancel")->SetActive(!losesLord);
}

DataSucceedUI::DataSucceedUI(Press uiCallBack, SucceedEvterType type) : SucceedScreen("DataSucceed") {
  if (!m_root) return;
  // One row for each purpose. The order of its inputs is the index that Input() takes: for
  // ChangePw 0 is the old password, 1 the new one, 2 its repetition. Bind is written with its enum
  // here because the plain name would find the method.
  static const struct {
    SucceedEvterType type;
    const char* group;
    int title, confirm;
    std::initializer_list<const char*> inputs;
  } purposes[] = {
      {Login, "SignUp", 10043, 10049, {"Input_Account", "Input_Pw"}},
      {SucceedEvterType::Bind,
       "BindingMail",
       10046,
       2557,
       {"Input_Mail", "Input_MailPw", "Input_MailPwConfirm"}},
      {ChangePw, "ChangePw", 10050, 2557, {"Input_OldPw", "Input_NewPw", "Input_NewPwConfirm"}},
  };
  for (auto& purpose : purposes) {
    Ref<GameObject> group = m_root->Find(purpose.group);
    // Every row's group is switched on or off, so the tree needs all three, not just the one asked
    // for.
    group->SetActive(purpose.type == type);
    if (purpose.type != type) continue;
    for (const char* input : purpose.inputs) m_inputs.Add(group->FindComponent<TextInput>(input));
    SetText("Label_Confirm", Lang(purpose.confirm));
    SetText("Label_SupportTitle", Lang(purpose.title));
  }
  // The confirm button reports the purpose itself, so the owner learns from the press alone what
  // to send. Closing has a meaning of its own for Login.
  SucceedScreen::Bind(
      uiCallBack, {{"Btn_Confirm", type}, {"spt_close", type == Login ? LoginSucceedCancel : SucceedCancel}});
}

// Login has two inputs, so Input(2) gives "" there. Only the upper end is checked; the index must
// not be negative.
Text DataSucceedUI::Input(int index) const {
  return index < m_inputs.Count() ? m_inputs[index]->GetValue() : Text("");
}
