/*
 * Wires the screen's two buttons to the caller and controls when the continue button may be used.
 * Reveal hides it and starts RevealAll as a task on the panel; that awaits the given steps, waits
 * a second more, shows the button and calls back.
 */
#include "game/battle/results/BattleResultBase.h"

#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

BattleResultBase::BattleResultBase(Text path, Callback<> statisticsCall, Callback<> continueCall)
    : m_gameObject(PubMethod::OnScreen(path)),
      m_panel(m_gameObject->Get<Panel>()),
      m_continueBtn(m_gameObject->Find("Btn_Continue")) {
  VNCommonFunc::AddBtnMsg(m_continueBtn, {this, [=] { continueCall(); }});
  VNCommonFunc::AddBtnMsg(m_gameObject, "Btn_Data", {this, [=] { statisticsCall(); }});
}

void BattleResultBase::Destroy() {
  ::Destroy(m_gameObject);
}

void BattleResultBase::Reveal(TaskMaker steps, Callback<> finishCall) {
  // A showing still under way would otherwise bring the button back in the middle of the new one.
  m_panel->StopAllTasks();
  m_continueBtn->SetActive(false);
  m_panel->StartTask({this, [=, this] { return RevealAll(steps, finishCall); }});
}

// Nothing covers it before one has read it.
Task BattleResultBase::RevealAll(TaskMaker steps, Callback<> finishCall) {
  constexpr double readingSeconds = 1;
  co_await steps.Make();
  co_await Seconds(readingSeconds);
  m_continueBtn->SetActive(true);
  finishCall();
}
