/*
 * Runs timers as delayed calls on one component that outlives scenes. Start gives each timer an id
 * and enters it in live, and the map decides what counts as running: a one-shot leaves it when it
 * fires, the others when KillTimer takes them out.
 */
#include "game/core/TimerHelper.h"

#include <limits>

#include "engine/base/Map.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/ui/UICamera.h"
#include "game/core/HeldTimer.h"

namespace {

// The component on whose delayed calls all timers run.
class TimerHost : public Component {};

Ref<TimerHost> Host() {
  static Ref<TimerHost> host;
  if (!host) {
    Ref<GameObject> carrier = GameObject::Create("TimerHelper");
    carrier->KeepOverScenes();
    host = carrier->Add<TimerHost>();
  }
  return host;
}

struct Running : Shared {
  void FireOnce();
  void Tick() { func(); }
  void TickWhileTouched() {  // who slides off a button waits until the pointer is back
    if (UICamera::HoveredWidget() == touched) func();
  }

  int id = 0;
  TimerFunctionDelegate func;
  Ref<GameObject> touched;
};

// Never taken down: what lasts may stop its timers at the very end.
auto& live = *new Map<int, Ref<Running>>(Map<int, Ref<Running>>::New());
int nextId = 1;

void Running::FireOnce() {
  // Removed before the action runs, so that inside it IsRunning is already false and KillTimer
  // with this id does nothing.
  live.Remove(id);
  func();
}

Ref<Running> Start(const TimerFunctionDelegate& func) {
  Ref<Running> timer = New<Running>();
  timer->id = nextId++;
  timer->func = func;
  live.Add(timer->id, timer);
  return timer;
}

// The host counts game time, so a wait in real time is stretched by the scale: at scale 2, 3
// seconds become 6 game seconds, which pass in 3 real ones. At scale 0 the product would be no
// wait at all, so the seconds stay as given.
double Scaled(float seconds, bool ignoreTimeScale) {
  float scale = Clock::TimeScale();
  return ignoreTimeScale && scale > 0 ? double(seconds) * scale : seconds;
}

}  // namespace

int TimerHelper::SetTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text) {
  if (!func || !(fTime > 0)) return std::numeric_limits<int>::max();
  Ref<Running> timer = Start(func);
  Host()->After(Scaled(fTime, ignoreTimeScale), {timer, &Running::FireOnce});
  return timer->id;
}

int TimerHelper::SetRepeatTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text) {
  if (!func || !(fTime > 0)) return -1;
  Ref<Running> timer = Start(func);
  Host()->Every(0, Scaled(fTime, ignoreTimeScale), {timer, &Running::Tick});
  return timer->id;
}

int TimerHelper::SetTimer(TimerFunctionDelegate func, float fTime, Text timerType) {
  return SetTimer(func, fTime, false, timerType);
}
int TimerHelper::SetRepeatTimer(TimerFunctionDelegate func, float fTime, Text timerType) {
  return SetRepeatTimer(func, fTime, false, timerType);
}

// Acts at once, again after half a second, then at each interval while the pointer is over the
// widget it was over at the start. The first action runs before the caller has the id.
int TimerHelper::SetHeldTimer(TimerFunctionDelegate func, float interval) {
  constexpr float untilMore = 0.5f;
  Ref<Running> timer = Start(func);
  timer->touched = UICamera::HoveredWidget();
  Host()->Every(untilMore, interval, {timer, &Running::TickWhileTouched});
  func();
  return timer->id;
}

void TimerHelper::KillTimer(int timerID) {
  Ref<Running> timer = live.Find(timerID);
  if (!timer) return;
  live.Remove(timerID);
  // A timer does not record which kind it is, so all three possible calls are cancelled.
  Host()->CancelCalls({timer, &Running::FireOnce});
  Host()->CancelCalls({timer, &Running::Tick});
  Host()->CancelCalls({timer, &Running::TickWhileTouched});
}

bool TimerHelper::IsRunning(int timerID) {
  return live.Contains(timerID);
}
