// Countdown: how long something still lasts, and how screens tell it.
//
//   m_timeLeft.Start(seconds);                                         when the server says so
//   if (m_second.Passes())                                             with each frame
//     Widgets::SetText(m_root, "Label_EndTime", PubMethod::Span(m_timeLeft.Left()));
#pragma once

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
