/*
 * Wires the buttons of the pause panel to the battle's callback and keeps the labels and marks for
 * sound and music in step. The panel starts hidden with both shown as on; Enable shows and hides
 * it. EnableSound and EnableMusic only redraw, so whoever handles OnSound or OnMusic has to call
 * them with the new state.
 */
#include "game/battle/hud/BattleSettingUIMgr.h"

#include "engine/ui/Label.h"
#include "game/config/LanguageMap.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

BattleSettingUIMgr::BattleSettingUIMgr(Ref<IBattleUICallBack> callBack)
    : m_callBack(callBack), m_settingPanel(PubMethod::OnScreen("FieldSys/BattleSetting")) {
  AddBtnMsg(m_settingPanel, "SoundBtn", {this, [this] { m_callBack->OnSound(); }});
  AddBtnMsg(m_settingPanel, "MusicBtn", {this, [this] { m_callBack->OnMusic(); }});
  AddBtnMsg(m_settingPanel, "ContinueBtn", {this, [this] { OnContinueBtnHandler(); }});
  AddBtnMsg(m_settingPanel, "QuitBtn", {this, [this] { OnQuitBtnHandler(); }});
  for (auto [label, key] : {std::pair{"QuitLabel", "BattleQuit"}, {"ContinueLabel", "BattleContinue"}}) {
    Widgets::SetText(m_settingPanel, label, LanguageMap::Named(key));
  }
  EnableSound(true);
  EnableMusic(true);
  Enable(false);
}

void BattleSettingUIMgr::Enable(bool enable) {
  if (m_settingPanel) m_settingPanel->SetActive(enable);
}
// The global function must be named with its scope, since this method hides it.
void BattleSettingUIMgr::Destroy() {
  ::Destroy(m_settingPanel);
}

void BattleSettingUIMgr::EnableSound(bool on) {
  Widgets::SetText(m_settingPanel, "SoundLabel", Lang(on ? 1169 : 1170));
  // The off mark is the opposite of the label's state.
  m_settingPanel->Find("SoundOffSprite")->SetActive(!on);
}
void BattleSettingUIMgr::EnableMusic(bool on) {
  Widgets::SetText(m_settingPanel, "MusicLabel", Lang(on ? 1171 : 1172));
  m_settingPanel->Find("MusicOffSprite")->SetActive(!on);
}

void BattleSettingUIMgr::OnContinueBtnHandler() {
  // The battle is told to go on before the panel disappears.
  m_callBack->OnPause(false);
  Enable(false);
}
void BattleSettingUIMgr::OnQuitBtnHandler() {
  m_callBack->OnQuitScene();
}
