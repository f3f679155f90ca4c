// ChargeSignSys: a window over the lobby with rewards for the number of days in this month on which the
// player recharged.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "game/activities/common/GoalRow.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class ChargeSignSys : public ServerListener, public Single<ChargeSignSys> {
 public:
  ChargeSignSys();
  void Destroy() override;

  void GetStatus();
  void GetReward(int days);
  // Closes the window when one of them opens, or when there is none; else it says why the last one doesn't.
  void ClickChangeSys(const List<GameClient::ELimitSystemType>& systems);
  void Enter();
  void Close();
  bool CheckRedPoint() { return CheckRedPoint(m_award_state); }
  bool CheckRedPoint(Map<int, int> awardState);  // a reward waits

  bool m_open = false;
  Map<int, int> m_award_state;  // by the days that it takes; none until the status has come

 private:
  void SetAdPic();
  void InitSignList();
  void HandleChargeSignStatus(int open, int days, int today, Map<int, int> states);
  void HandleChargeSignRewardCmd(int days, int result, List<Ref<GameClient::PlayerReward>> rewards);

  Ref<GameObject> m_window;
  CellPool<GoalRow> m_rows;
  int m_sign_days = 0;
};
