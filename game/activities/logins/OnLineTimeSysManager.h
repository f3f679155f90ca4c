// OnLineTimeSysManager: rewards for time spent in the game. The lobby counts down to the next one, and a
// window lists them all.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Countdown.h"

class UIOnLineTimeItemScript : public Shared {
 public:
  explicit UIOnLineTimeItemScript(Ref<GameObject> row);
  void Show(const GameClient::SOnlineRewardActivityItem& reward, int state);
  Ref<GameObject> Object() const { return m_row; }

 private:
  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

class OnLineTimeSysManager : public ServerListener, public Single<OnLineTimeSysManager> {
 public:
  OnLineTimeSysManager();
  void Destroy() override;

  void Init();             // asks for the state, once in a login
  Text Countdown() const;  // to the next gift; "" when one waits, or none is left
  void show();
  void closeClick();
  void closeMsg();
  bool HotUpdate();  // true: it was open and asked anew

  bool m_sysStatus = false;  // it is on

 private:
  void OnStatus(Ref<OnlineRewardData> data);
  void OnItem(Ref<OnlineRewardStatusItem> item);
  void OnChange();
  void ShowRewards();
  void UpdateLobby();
  void CheckStates();
  int OnlineTime() const;  // seconds until now
  int NextAt() const;      // when the next one comes; -1 for none

  Ref<GameObject> m_panel;
  CellPool<UIOnLineTimeItemScript> m_rows;
  Map<int, int> m_itemsState = Map<int, int>::New();  // by the seconds that it takes
  int m_serverOnLineTime = 0, m_curClickItemId = -1;
  Timer m_panelUpdataId, m_lobbyUpdataId;
  double m_getDataTimeStamp = 0, m_lastLook = 0;  // by the unscaled clock
  bool m_isInit = false, m_runOne = false;        // m_runOne: the time that has come was told
};
