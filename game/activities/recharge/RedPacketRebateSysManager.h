// RedPacketRebateSysManager: red packets of a week, into which a share of the diamonds of each day is saved.
// On the last day they are opened.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"

class UIRedPacketRebatePanelScript;

class RedPacketRebateSysManager : public ServerListener, public Single<RedPacketRebateSysManager> {
 public:
  using Day = Ref<GameClient::SRedPacketRebateDayData>;

  RedPacketRebateSysManager();
  void Destroy() override;

  void Init();  // asks the server, once a login
  bool haveRedPoint();
  void show();  // once the server has answered
  void hide();
  void Open(int day);

  int stage = 0;
  int subID = 0;    // by which row of the native library
  int cur_day = 0;  // from 1 on
  Countdown remainTime;
  List<Day> days = List<Day>::New();

 private:
  void OnInfo(std::int32_t newStage, std::int32_t newSubID, std::int32_t newDay, std::int64_t secondsLeft,
              List<Day> newDays);
  void OnOpened(std::int32_t error, std::int32_t day);

  Ref<UIRedPacketRebatePanelScript> m_panel;
  bool m_isAsked = false, m_opens = false;
};
