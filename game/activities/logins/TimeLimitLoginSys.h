// TimeLimitLoginSys: a chest for each of seven days on which the player comes. Its window opens by itself in
// the lobby until the day's chest is taken.
#pragma once

#include "abi/ActivityResults.h"
#include "engine/base/Map.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"

class TimeLimitLoginRewardItem : public Shared {
 public:
  explicit TimeLimitLoginRewardItem(Ref<GameObject> cell);
  void Show(int day, int key, int state);
  Ref<GameObject> Object() const { return m_cell; }

 private:
  Ref<GameObject> m_cell;
  RewardIcons m_reward;
};

class TimeLimitLoginSys : public ServerListener, public Single<TimeLimitLoginSys> {
 public:
  TimeLimitLoginSys();
  void Destroy() override;

  void Show();  // makes the window, hidden
  void ShowPanel();
  void ActivePanel();  // unless today's chest was taken
  void Update();       // with each frame of the lobby
  void DestroyPanel();
  bool CurrentAwardReceived();        // today's chest was taken
  bool CheckCurrentRewardComplete();  // one waits

  bool activityState = false;
  bool m_Holding = false;  // it opens once the lobby is free

 private:
  void Hide();
  void ShowDay(TimeLimitLoginRewardItem& cell, int key);
  void ShowPictures();
  void ShowTime();
  void OnStatus(int open, int loginDays, Map<int, int> states, std::int64_t endTime);
  void OnReward(int day, int result);

  Ref<GameObject> m_window;
  CellPool<TimeLimitLoginRewardItem> m_cells, m_lastCell;
  Map<int, int> m_map = Map<int, int>::New();  // state by day
  double m_endTime = 0;                        // in seconds since 1970
  EachSecond m_second;
};
