/*
 * Fills the expedition's main screen and passes its button presses on to the callback, deciding
 * nothing about the rules itself. The constructor wires the buttons and puts the changeable parts
 * into a quiet starting state, after which SetData() brings in the figures of the run. What is
 * visible is kept in the widgets themselves, so asking whether the skill list is open means asking
 * its label. The mark for fallen heroes is the exception to the one-way flow: the screen asks
 * ExpeditionSys for it.
 */
#include "game/pve/expedition/ExpeditionSysUISys.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

// Attack and challenge are two buttons for one action.
ExpeditionSysUISys::ExpeditionSysUISys(Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionSys") {
  const std::pair<const char*, void (IExpeditionUICallBack::*)()> buttons[] = {
      {"Button_PassReward", &IExpeditionUICallBack::OnPassReward},
      {"Button_Respawn", &IExpeditionUICallBack::OnRespawn},
      {"Button_MopUp", &IExpeditionUICallBack::OnMopUp},
      {"Button_Reset", &IExpeditionUICallBack::OnResetBtn},
      {"Button_Back", &IExpeditionUICallBack::OnBackBtn},
      {"Btn_Attack", &IExpeditionUICallBack::OnChallengeBtn},
      {"Btn_Challenge", &IExpeditionUICallBack::OnChallengeBtn},
      {"Button_Buff", &IExpeditionUICallBack::OnBuffBtn},
      {"Button_StarReward", &IExpeditionUICallBack::OnStarReward}};
  for (auto [name, action] : buttons) {
    auto button = m_root->Find(name);
    // The handler copies the callback and the method pointer, because the table is gone once the
    // constructor ends. A button missing from the layout is skipped.
    if (button) AddBtnMsg(button, {this, [=] { ((*callBack).*action)(); }});
  }
  ShowAttackBtn(false);
  ShowTitle(true);
  EnableChallengeBtn(false);
  ShowMopUpBtn(false);
  ShowBuffInfo("");
}

void ExpeditionSysUISys::SetData(const ExpeditionData& data) {
  auto show = [this](const Text& label, const Text& text) { Widgets::SetText(m_root, label, text); };
  show("Chances", Str(Lang(614), data.m_chances, Lang(615)));  // "Restarts left:", "(behind the number of..."
  show("Label_DegreeLabel", data.m_degreeLabel);
  Widgets::SetName(m_root, "Label_DefenderName", data.m_challengerName);
  // No steps at all would mean dividing by zero, so the bar then stands at 0. Otherwise 3 of 15
  // steps give 0.2.
  m_root->FindComponent<Slider>("ProgressSlider")
      ->SetValue(data.m_totalStep ? static_cast<float>(data.m_curStep) / static_cast<float>(data.m_totalStep)
                                  : 0);
  // Writes 3, 6, 9, 12 and 15 under the bar, whatever the total number of steps is.
  for (int i = 1; i <= 5; ++i) show(Str("Label", i), Str(i * 3));
  LookUsable(m_root->Find("Button_Reset"), data.m_chances > 0, "Btn_Quiet");
  RefreshStarNum(data.m_starNum);
  SetRespawnRedShow();
}

// The panel is made the first time it is really wanted, so hiding it beforehand costs nothing.
void ExpeditionSysUISys::ShowPassPanel(bool show) {
  if (show && !m_passPanel)
    m_passPanel = PubMethod::GetInstanceGObyPath("ExpeditionSys/ExpeditionSysPassPanel", m_root);
  if (m_passPanel) m_passPanel->SetActive(show);
}

void ExpeditionSysUISys::EnableChallengeBtn(bool enable) {
  auto button = m_root->Find("Btn_Challenge");
  SetUsable(button, enable, "button9");
  auto label = button->FindComponent<Label>("Label");
  label->SetGradientTop(Color::FromHex(enable ? "8b461b" : "125f85"));
  label->SetGradientBottom(Color::FromHex(enable ? "690f0b" : "0b3057"));
}

// The text also decides visibility: an empty one hides the label, and BuffInfoActive() reads that
// state back.
void ExpeditionSysUISys::ShowBuffInfo(Text text) {
  auto label = m_root->FindComponent<Label>("Label_BuffInfo");
  label->SetText(text);
  label->Owner()->SetActive(!text.IsEmpty());
}
bool ExpeditionSysUISys::BuffInfoActive() const {
  return m_root->Find("Label_BuffInfo")->IsActive();
}

void ExpeditionSysUISys::RepositionBtnOnRight() {
  m_root->FindComponent<Grid>("Buttons_Right")->Reposition();
}
void ExpeditionSysUISys::RefreshStarNum(int num) {
  Widgets::SetText(m_root->Find("Button_Buff"), "Label_StarNum", Str(num));
}
void ExpeditionSysUISys::SetRespawnRedShow() {
  if (auto spot = m_root->Find("RespawnRedSpot")) spot->SetActive(ExpeditionSys::NeedShowRedSpot());
}
