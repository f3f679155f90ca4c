/*
 * Rolls a number evenly from one value to another by game time. NumLepHelper does the sum whenever
 * its owner calls Update; NumLerpHelperComp calls it from OnFrame and puts its own SetLabel before
 * the caller's callback.
 */
#include "game/ui/widgets/NumLepHelper.h"

#include "engine/scene/Clock.h"
#include "game/ui/widgets/UISpriteLabel.h"

COMPONENT(NumLerpHelperComp);

void NumLepHelper::Start(int from, int to, float time, OnLerpHandler callBack) {
  m_from = from;
  m_to = to;
  m_callBack = callBack;
  m_working = true;
  m_startTime = Clock::GameTime();
  m_endTime = m_startTime + time;
  if (time > 0) Update();  // nobody sees where it ends before it has begun
}

void NumLepHelper::Update() {
  if (!m_working || !m_callBack) return;
  double now = Clock::GameTime();
  // End clears the callback and the target, so both are copied first. It runs before the call, so
  // that the callback may start the next roll without having it wiped.
  auto callBack = m_callBack;
  if (now > m_endTime) {
    int last = m_to;
    End();
    return callBack(last);
  }
  double way = m_endTime > m_startTime ? (now - m_startTime) / (m_endTime - m_startTime) : 1;
  // Reckoned in double, so that far apart ends can't overflow, then cut to a whole number: 1000 to
  // 1250 in 1.2 s gives 1104 after 0.5 s.
  callBack(static_cast<int>(m_from + (static_cast<double>(m_to) - m_from) * way));
}

void NumLepHelper::End() {
  m_working = false;
  m_callBack.Clear();
  m_from = m_to = 0;
  m_startTime = m_endTime = 0;
}

void NumLerpHelperComp::Begin(int from, int to, float time, OnLerpHandler callBack) {
  OnLerpHandler both = {this, &NumLerpHelperComp::SetLabel};
  both.Add(callBack);
  m_roll->Start(from, to, time, both);
}

void NumLerpHelperComp::SetLabel(int num) {
  if (m_spriteLabel) m_spriteLabel->SetText(Str(num));
}

void NumLerpHelperComp::OnStart() {
  // Drops a roll begun earlier, so Begin belongs after the start.
  End();
  m_spriteLabel = Owner()->Get<UISpriteLabel>();
}

void NumLerpHelperComp::OnFrame() {
  // Without a sprite label nothing is stepped, the caller's callback included.
  if (m_spriteLabel) m_roll->Update();
}

void NumLerpHelperComp::DropReferences() {
  m_roll->End();
  m_spriteLabel = nullptr;
}
