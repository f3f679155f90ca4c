// Countdown: how long something still lasts, and how screens tell it.
//
//   m_timeLeft.Start(seconds);                                         when the server says so
//   if (m_second.Passes())                                             with each frame
//     ShowTimeLeft(m_root, "Label_EndTime", m_timeLeft.Left());
#pragma once

#include "engine/scene/GameObject.h"

// Whole seconds of real time, never below 0.
class Countdown {
 public:
  void Start(double seconds);
  int Left() const;

 private:
  double m_end = 0;
};

// Passes once a second, for what is updated with each frame.
class EachSecond {
 public:
  bool Passes();

 private:
  double m_time = 1;  // the first one passes at once
};

// "23:59:59" in that label, the whole days in "Sprite_Day", whichever kind of number that is.
void ShowTimeLeft(const Ref<GameObject>& root, const char* label, int seconds);

// By texts of the language table: one of hours, minutes and seconds, and one with the days before them.
Text TimeLeftText(int seconds, int textOfHours, int textOfDays);
// By one of days, hours, minutes and seconds, the last three in two digits.
Text TimeLeftText(int seconds, int text);
