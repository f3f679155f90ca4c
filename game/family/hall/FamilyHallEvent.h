// FamilyHallEvent: an event that is held in the family hall from time to time, while the player is there: it
// asks every few seconds whether it has begun, enters it, and then whether it is over.
#pragma once

#include "game/core/ServerListener.h"
#include "game/core/TimerHelper.h"

class FamilyHallEvent : public ServerListener {
 public:
  void Destroy() override;
  bool IsOpen() const;

 protected:
  explicit FamilyHallEvent(int activity) : m_activity(activity) {}  // as the native library counts them
  virtual void OnOver() = 0;

  static bool IsHallShown();  // not something else that the player does there
  void AwaitBegin();
  void AwaitEnd();
  void StopWaiting();

 private:
  void StartFunc();
  void OverFunc();

  const int m_activity;
  Timer m_overTimerId, m_startTimerId;
};
