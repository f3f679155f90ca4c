/*
 * Finds the widgets of the top bar, shows the texts it is given and passes touches on through a
 * single callback, leaving all decisions to its owner. The panel with the stamina times appears
 * with SetPowerInfo and goes a while after the finger is lifted, unless a newer touch has begun;
 * m_touchedSince tells the touches apart.
 */
#include "game/ui/CommonUI.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Coroutiner.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"

// Many members are looked up below earlier ones, and C++ initialises them in the order of their
// declaration, so the class must declare m_uiObj, m_toolBar2 and m_powerInfoGo before those that
// use them. m_places keeps the original positions for ShowPlayPonitBar.
CommonUI::CommonUI(Callback<CommonUIEventType> uiCallBack)
    : m_uiCallBack(uiCallBack),
      m_uiObj(PubMethod::OnScreen("CommonTopInfo/CommonTopInfo")),
      m_toolBar0(m_uiObj->Find("ToolBar0")),
      m_toolBar1(m_uiObj->Find("ToolBar1")),
      m_toolBar2(m_uiObj->Find("ToolBar2")),
      m_powerParticle(m_toolBar2->Find("FXU_PowerLight")),
      m_powerInfoGo(m_uiObj->Find("PowerInfo")),
      m_powerLabel(m_uiObj->FindComponent<Label>("Label_PowerCount")),
      m_powerInfoLabel(m_powerInfoGo->FindComponent<Label>("Label")),
      m_powerIcon(m_toolBar2->FindComponent<Sprite>("Sprite_PowerIcon")),
      m_powerInfoSprite(m_powerInfoGo->FindComponent<Sprite>("Sprite")),
      m_places{m_toolBar0->LocalPosition(), m_toolBar1->LocalPosition()} {
  for (const char* button : {"Btn_AddGod", "Btn_AddDiamond", "Btn_AddPower"}) {
    VNCommonFunc::AddBtnMsg(m_uiObj, button, {this, &CommonUI::OnBtnClick});
  }
  VNCommonFunc::AddBtnMsg(m_toolBar2, {this, &CommonUI::PowerBarPress}, VNCommonFunc::Trigger::OnPress);
  VNCommonFunc::AddBtnMsg(m_toolBar2, {this, &CommonUI::PowerBarRelease}, VNCommonFunc::Trigger::OnRelease);
  HidePowerInfo();
}

void CommonUI::OnBtnClick(Ref<GameObject> button) {
  // The keys must match the button names that the constructor registers.
  static const Map<Text, CommonUIEventType> events = {{"Btn_AddGod", CommonUIEventType::AddCoin},
                                                      {"Btn_AddDiamond", CommonUIEventType::AddMoney},
                                                      {"Btn_AddPower", CommonUIEventType::AddPlayerPoint}};
  m_uiCallBack(events[button->Name()]);
}

void CommonUI::PowerBarPress(Ref<GameObject>) {
  m_touchedSince = Clock::UnscaledTime();
  m_uiCallBack(CommonUIEventType::PowerBarPress);
}
void CommonUI::PowerBarRelease(Ref<GameObject>) {
  // The owner hears of the release first and stops its timer. A later tick would call SetPowerInfo
  // and bring the panel back after it was hidden.
  m_uiCallBack(CommonUIEventType::PowerBarRelease);
  Coroutiner::GetInstance()->StartCoroutine({this, &CommonUI::HidePowerInfoWhenRead});
}
Task CommonUI::HidePowerInfoWhenRead() {
  double since = m_touchedSince;
  co_await TimeToRead(since);
  // If the bar was touched again during the wait, the times differ and the panel is left to the
  // release of that newer touch. The panel itself may also be gone by now.
  if (m_powerInfoGo && since == m_touchedSince) HidePowerInfo();
}

void CommonUI::SetPower(Text power, Text icon) {
  m_powerLabel->SetText(power);
  m_powerIcon->SetSpriteName(icon);
  ShowPowerParticle(true);
}

void CommonUI::ShowCoinAndDiamondBar(bool active) {
  m_toolBar0->SetActive(active);
  m_toolBar1->SetActive(active);
}

// Without the stamina the others take its place at the edge.
void CommonUI::ShowPlayPonitBar(bool active) {
  if (m_toolBar2->IsActive() == active) return;
  m_toolBar2->SetActive(active);
  // The step is the distance from the second bar to the stamina: with bars at x 0, 200 and 400,
  // hiding the stamina moves the first two to 200 and 400. Counting from m_places keeps repeated
  // changes from adding up.
  Vec3 step = m_toolBar2->LocalPosition() - m_places[1];
  m_toolBar0->SetLocalPosition(m_places[0] + (active ? Vec3() : step));
  m_toolBar1->SetLocalPosition(m_places[1] + (active ? Vec3() : step));
}

void CommonUI::SetPowerInfo(Text text) {
  constexpr int margin = 12;
  m_powerInfoGo->SetActive(true);
  m_powerInfoLabel->SetText(text);
  // The height is read after the text is set, since it depends on its lines: a label of 80 gets a
  // background of 92.
  m_powerInfoSprite->SetHeight(m_powerInfoLabel->GetHeight() + margin);
}

void CommonUI::Uninitiate() {
  // The widgets are gone after this, so the owner should drop the CommonUI at once, as
  // DestroyCommonSys does.
  Destroy(m_uiObj);
}
