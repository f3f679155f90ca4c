// NoticePage: a welfare page that only tells of something that is found elsewhere: from when to when it runs,
// what it brings, and the way there.
#pragma once

#include "abi/EnumNames.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/ui/Countdown.h"

class NoticePage : public WelfarePage {
 public:
  bool Opened(ActivityType type) override;

 protected:
  // The text tells the days and hours of begin and end.
  NoticePage(int period, const char* tree);

  virtual void OnClickGoBtn() = 0;
  void TakeTimes(bool isOpen, std::int64_t begin, std::int64_t end, std::int64_t secondsLeft);
  int SecondsLeft() const { return m_timeLeft.Left(); }
  bool IsOpen() const { return m_isOpen; }
  // In the run that the times tell of: the next one is news again.
  bool WasSeen(const Text& key) const;
  void SetSeen(const Text& key) const;

  void Build() override;
  void Draw() override;
  void ShowTime() override;

 private:
  int m_period;
  bool m_isOpen = false;
  std::int64_t m_begin = 0, m_end = 0;  // in seconds since 1970
  Countdown m_timeLeft;
};
