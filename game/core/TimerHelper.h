// Timers in seconds of game time. They outlive screens and scenes; a member of the type Timer ends with
// whoever has it, and when it is set anew:
//
//   m_blink = TimerHelper::SetRepeatTimer({this, &Sign::Blink}, 1);
#pragma once

#include <utility>

#include "engine/base/Callback.h"
#include "engine/base/Text.h"

using TimerFunctionDelegate = Callback<>;

namespace TimerHelper {

// Once after so many seconds; ignoreTimeScale takes the time scale of this moment out of the wait.
// 2147483647 when there is no function or the time is not above 0.
int SetTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text timerType = "");
int SetTimer(TimerFunctionDelegate func, float fTime, Text timerType = "");

// First at once, before the frame is drawn, then at each interval, until killed. -1 when refused.
int SetRepeatTimer(TimerFunctionDelegate func, float fTime, bool ignoreTimeScale, Text timerType = "");
int SetRepeatTimer(TimerFunctionDelegate func, float fTime, Text timerType = "");

// An unknown id, or what a refused request answered, does nothing, also from inside the timer's own action.
void KillTimer(int timerID);
bool IsRunning(int timerID);

}  // namespace TimerHelper

class Timer {
 public:
  Timer() = default;
  Timer(int id) : m_id(id) {}
  Timer(Timer&& other) noexcept : m_id(std::exchange(other.m_id, none)) {}
  Timer& operator=(Timer&& other) noexcept {
    Stop();
    m_id = std::exchange(other.m_id, none);
    return *this;
  }
  ~Timer() { Stop(); }

  void Stop() { TimerHelper::KillTimer(std::exchange(m_id, none)); }
  explicit operator bool() const { return TimerHelper::IsRunning(m_id); }

 private:
  static constexpr int none = -1;
  int m_id = none;
};
