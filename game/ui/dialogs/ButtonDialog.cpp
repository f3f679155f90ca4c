/*
 * Binds a dialog template to its five clickable parts and passes clicks on to the owner through
 * one report callback. SetContent is the entry: it shows the dialog, hides the bodies, lets the
 * subclass fill and show its own in SetContentByType, and then picks the buttons that fit the
 * type. Hiding and destroying set BgCloseEnable back to true, so a request that wants the
 * background dead has to say so again.
 */
#include "game/ui/dialogs/ButtonDialog.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TakesKey.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

// The background and the close button give the same event, so the receiver of the report cannot
// tell them apart.
const Map<Text, DialogEventType>& Buttons() {
  static const Map<Text, DialogEventType> buttons = {{"Btn_CloseBg", DialogEventType::CloseBtn},
                                                     {"Btn_Close", DialogEventType::CloseBtn},
                                                     {"Btn_Left", DialogEventType::LeftBtn},
                                                     {"Btn_Right", DialogEventType::RightBtn},
                                                     {"Btn_Center", DialogEventType::CenterBtn}};
  return buttons;
}

}  // namespace

ButtonDialog::ButtonDialog(EDialogType type, Text path, Ref<GameObject> parent, DialogReport report,
                           List<Text> bodies)
    : m_type(type), m_dialogEventCall(report), m_bodies(bodies) {
  m_dialogGO = PubMethod::GetInstanceGObyPath(path, parent);
  // Without a template the button references stay null as well, which is what the null checks in
  // the public methods are for.
  if (!m_dialogGO) return;
  for (auto [name, event] : Buttons()) AddBtnMsg(m_dialogGO, name, {this, &ButtonDialog::OnBtnClick});
  m_leftBtn = m_dialogGO->Find("Btn_Left");
  m_rightBtn = m_dialogGO->Find("Btn_Right");
  m_centerBtn = m_dialogGO->Find("Btn_Center");
  m_leftBtnLabel = GetComponentByName<Label>(m_leftBtn, "Label");
  m_rightBtnLabel = GetComponentByName<Label>(m_rightBtn, "Label");
  m_centerBtnLabel = GetComponentByName<Label>(m_centerBtn, "Label");
}

void ButtonDialog::SetContent(Text content, TextDialogType type) {
  if (!m_dialogGO) return;
  m_dialogGO->SetActive(true);
  // A null name matches no body, so nothing of the previous request stays in sight. m_shown is set
  // before SetContentByType, so that the subclass can already read it there.
  ShowBody(nullptr);
  m_shown = type;
  SetContentByType(content, type);
  bool one = type == TextDialogType::OneBtn;
  m_centerBtn->SetActive(one);
  m_leftBtn->SetActive(!one);
  m_rightBtn->SetActive(!one);
}

void ButtonDialog::SetTwoBtnName(Text left, Text right) {
  if (!m_leftBtnLabel || !m_rightBtnLabel) return;
  m_leftBtnLabel->SetText(left);
  m_rightBtnLabel->SetText(right);
}

// Swaps the two buttons only when the wish differs from m_leftSaysYes, since a second swap would
// undo the first. Position and sprite change places but the object names do not: Btn_Left still
// reports LeftBtn when it lies at the right.
void ButtonDialog::PlaceButtons(bool leftSaysYes) {
  if (!m_leftBtn || !m_rightBtn || std::exchange(m_leftSaysYes, leftSaysYes) == leftSaysYes) return;
  Vec3 left = m_leftBtn->LocalPosition();
  m_leftBtn->SetLocalPosition(m_rightBtn->LocalPosition());
  m_rightBtn->SetLocalPosition(left);
  auto leftLook = m_leftBtn->Get<Sprite>(), rightLook = m_rightBtn->Get<Sprite>();
  Text look = leftLook->GetSpriteName();
  leftLook->SetSpriteName(rightLook->GetSpriteName());
  rightLook->SetSpriteName(look);
  TakeEnter(true);
}

void ButtonDialog::TakeEnter(bool takes) {
  if (!m_leftBtn || !m_rightBtn) return;
  // At most one of the two takes the key, the one that says yes; with takes false both are off.
  m_leftBtn->GetOrAdd<TakesEnter>()->SetEnabled(takes && m_leftSaysYes);
  m_rightBtn->GetOrAdd<TakesEnter>()->SetEnabled(takes && !m_leftSaysYes);
}

void ButtonDialog::SetDeapth(int depth) {
  if (Ref<Panel> panel = m_dialogGO ? m_dialogGO->Get<Panel>() : nullptr) panel->SetDepth(depth);
}

void ButtonDialog::HideUI() {
  if (m_dialogGO) m_dialogGO->SetActive(false);
  BgCloseEnable = true;
}

void ButtonDialog::Destroy() {
  if (m_dialogGO) m_dialogGO->Destroy();
  BgCloseEnable = true;
}

// "a|b" gives two texts for count 2, but null for count 3, so the caller has to check the result.
List<Text> ButtonDialog::SplitContent(Text content, int count) {
  List<Text> parts = content.Split("|");
  if (parts.Count() == count) return parts;
  EngineLog(LogLevel::Warning, Str("content format error, content = ", content));
  return nullptr;
}

void ButtonDialog::ShowBody(Text name) {
  for (Text body : m_bodies) {
    if (Ref<GameObject> object = m_dialogGO->Find(body)) object->SetActive(body == name);
  }
}

void ButtonDialog::SetLabel(Text body, Text label, Text text) {
  Widgets::SetText(m_dialogGO->Find(body), label, text);
}

void ButtonDialog::OnBtnClick(Ref<GameObject> button) {
  // BgCloseEnable holds back the background only; Btn_Close is reported whatever it says.
  if (button->Name() == "Btn_CloseBg" && !BgCloseEnable) return;
  m_dialogEventCall(m_type, Buttons()[button->Name()], nullptr);
}
