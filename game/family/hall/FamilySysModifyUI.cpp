/*
 * Lets the family's name, notice and joining terms be edited, and sends them as text commands.
 * Name and notice share one path: m_type says which dialog is open, Field picks its input,
 * SetActive refills both inputs from the family's data, and OnSubmit checks and sends. The joining
 * panel works on its own copy of type and level, which SetData fills and only Submit sends.
 */
#include "game/family/hall/FamilySysModifyUI.h"

#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "game/core/HeldTimer.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyChamberPredefine.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using FamilyChamberPredefine::StringPackageFunc;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

namespace {

// Built anew at each use, so the red cost label and the check in OnSubmit go by the same price.
Terms TermsOfName() {
  return Terms().Take(ECostType_Money, getGlobalVar("GV_FAMILY_RENAME_COST"));
}

}  // namespace

// --- Name and notice.

FamilySysModifyUI::FamilySysModifyUI(Ref<GameObject> screen)
    : m_nameUi(PubMethod::GetInstanceGObyPath("FamilySys/FamilySysChamber/ModifyUI_Name", screen)),
      m_noticeUi(PubMethod::GetInstanceGObyPath("FamilySys/FamilySysChamber/ModifyUI_Notice", screen)),
      m_inputName(m_nameUi->FindComponent<TextInput>("Input_Info")),
      m_inputNotice(m_noticeUi->FindComponent<TextInput>("Input_Info")) {
  constexpr int longestName = 12, longestNotice = 100;
  for (const auto& dialog : {m_nameUi, m_noticeUi}) {
    AddBtnMsg(dialog, "Button_Submit", {this, [this] { OnSubmit(); }});
    for (const char* button : {"Btn_CloseBg", "Btn_Close", "Button_Cancel"})
      AddBtnMsg(dialog, button, {this, [this] { SetActive(false, None); }});
  }
  m_inputName->SetCharacterLimit(longestName);
  m_inputNotice->SetCharacterLimit(longestNotice);
  // Typing is noted only while a dialog is open. SetActive sets m_type before it refills the
  // fields, so closing with None notes nothing.
  auto note = [this] {
    if (m_type != None) m_typed = Field()->GetValue();
  };
  for (const auto& field : {m_inputName, m_inputNotice}) field->changes.Add({this, note});
  // Both are read before SetActive, which forgets m_typed and refills the inputs. The dialog that
  // m_type names is shown again, and the unsent text then replaces the family's own.
  const Text typed = m_typed;
  const bool hasTyped = m_typed.IsAsLeft();
  SetActive(false, m_type);
  if (hasTyped) Field()->SetValue(typed);
}

// The type alone decides: Name or Notice shows that dialog and hides the other, None hides both.
// Without family data the dialogs still switch, but the inputs and the cost stay as they were.
void FamilySysModifyUI::SetActive(bool, Type type) {
  m_type = type;
  m_typed.Forget();
  m_nameUi->SetActive(type == Name);
  m_noticeUi->SetActive(type == Notice);
  auto family = game_client_->family_data_;
  if (!family) return;
  SetText(m_nameUi, "Label_cost", RedUnless(TermsOfName().AreMet(), getGlobalVar("GV_FAMILY_RENAME_COST")));
  m_inputName->SetValue(family->family_name_);
  // Turns back what OnSubmit does with StringPackageFunc(true, ...). A notice of "null_" shows as
  // an empty input.
  Text notice = StringPackageFunc(false, family->notice_);
  m_inputNotice->SetValue(notice == "null_" ? Text("") : notice);
}

// Blanks would end the word, and line breaks the command.
void FamilySysModifyUI::OnSubmit() {
  constexpr int forbidden = 2;
  Text text = VNCommonFunc::RemoveBlankChar(Field()->GetValue());
  // A name must not be empty and fails on any nonzero answer of the filter; a notice fails further
  // down, and only on 2.
  if (m_type == Name) {
    if (text.IsEmpty()) return Toast(967);                   // "Please enter a name"
    if (stringFilter(text, true, false)) return Toast(968);  // "The name holds characters that can't be used"
  }
  auto family = game_client_->family_data_;
  // An unchanged name closes the dialog before the price is looked at and sends nothing.
  if (m_type == Name && family && family->family_name_ == text) return SetActive(false, None);
  text = StringPackageFunc(true, text);
  // The filter gets a copy, so whatever it does to its argument, the packed text is what is
  // checked next and sent.
  Text checked = text;
  if (stringFilter(checked, true, false) == forbidden) return Toast(969);  // "Holds characters that can't..."
  if (Text complaint = PubMethod::CheckNameSpecialChar(text); !complaint.IsEmpty()) return Toast(complaint);
  if (m_type == Name && TermsOfName().TellLack()) return;  // what was typed stays
  VornCore::HandleGMCmd(Str(m_type == Name ? "familySetName " : "familySetNotice ", text));
  SetActive(false, None);
}

// --- Who may join.

LimitLevPanel::LimitLevPanel(Ref<GameObject> screen)
    : UIBase("FamilySys/FamilySysChamber/LevLimitUI", screen) {
  for (const char* button : {"Btn_Back", "Btn_deny"})
    AddBtnMsg(m_root, button, {this, [this] { Enable(false); }});
  AddBtnMsg(m_root, "Btn_sure", {this, [this] { Submit(); }});
  for (const char* button : {"TypeLast", "TypeNext"})
    AddBtnMsg(m_root, button, {this, [this] { ChangeType(); }});
  Hold("LevNext", true);
  Hold("LevLast", false);
  Enable(false);
}

// Pressing starts a timer that calls ChangeLev every 0.2 seconds, so a second's hold moves the
// level about five steps.
void LimitLevPanel::Hold(const char* button, bool forward) {
  constexpr float period = 0.2f;
  auto start = [=, this] {
    m_timer = TimerHelper::SetHeldTimer({this, [=, this] { ChangeLev(forward); }}, period);
  };
  AddBtnMsg(m_root, button, {this, start}, VNCommonFunc::Trigger::OnPress);
  AddBtnMsg(m_root, button, {this, [this] { Stop(); }}, VNCommonFunc::Trigger::OnRelease);
}

void LimitLevPanel::Stop() {
  m_timer.Stop();
}

void LimitLevPanel::SetData(int type, int level) {
  m_curType = type;
  m_curLev = level;
  // Zero means the toggle is on, and Submit writes it the same way round. Without family_active_
  // the toggle keeps its last state.
  if (auto active = game_client_->family_active_)
    m_root->FindComponent<Toggle>("Toggle0")->SetValue(active->family_auto_join == 0);
  Enable(true);
  Show();
}

void LimitLevPanel::Show() {
  // The texts follow the types: type 0 shows 947, type 1 shows 948.
  SetText(m_root, "Label_type", Lang(947 + m_curType));  // "Everybody"
  SetText(m_root, "Label_lev", Str(m_curLev));
  Widgets::Show(m_root, "NeededLevel", m_curType == enum_family_lev_limit);
}

void LimitLevPanel::ChangeLev(bool forward) {
  constexpr int LevMax = 90;
  m_curLev += forward ? 1 : -1;
  // Keeps the level within 0 to 90. Arriving at an end counts too: from 89 a step forward gives 90
  // and toast 957. Stopping the timer keeps a held button from repeating the toast.
  if (m_curLev <= 0 || m_curLev >= LevMax) {
    Toast(m_curLev <= 0 ? 956 : 957);
    m_curLev = m_curLev <= 0 ? 0 : LevMax;
    Stop();
  }
  Show();
}

void LimitLevPanel::ChangeType() {
  // Turns 0 into 1 and anything else into 0, which is why TypeLast and TypeNext can share this
  // method.
  m_curType = m_curType == 0;
  Show();
}

void LimitLevPanel::Submit() {
  bool isAutomatic = m_root->FindComponent<Toggle>("Toggle0")->GetValue();
  // Type 1, level 30 and the toggle on give "familysetlimitinfo 1 30 0".
  VornCore::HandleGMCmd(Str("familysetlimitinfo ", m_curType, " ", m_curLev, " ", isAutomatic ? 0 : 1));
  Enable(false);
}
