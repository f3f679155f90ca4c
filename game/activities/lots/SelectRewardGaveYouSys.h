// SelectRewardGaveYouSys: each day a reward, and of three the player chooses that of the next day. Its screen
// lies over the lobby.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Countdown.h"

class SelectRewardGaveYouUI;

struct SelectRewardGaveYouSysData {
  int refreshPrice = 0;
  int today = 0;                                // a GiftOffer::Today
  int tomorrow = 0;                             // the chosen one, from 1 on, or a GiftOffer::Tomorrow
  List<Ref<GameClient::PlayerReward>> rewards;  // today's, then those to choose from
  int marked = 0;                               // by the player, from 1 on
};

ENUM(theSysBtnType, std::int32_t, Close = 0, Refresh = 1, Select = 2, GetReward = 3, SureSelect = 4)

class SelectRewardGaveYouSys : public ServerListener, public Single<SelectRewardGaveYouSys> {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  SelectRewardGaveYouSys();
  void Destroy() override;

  void Init();  // asks the server, once
  void Enter();
  void Exit();
  bool HotUpdate();

  void OnClickBtn(theSysBtnType type, int id = 0);  // of its screen; id is that of an offer

  bool m_sysStatue = false;
  // The choice of a day's gift, or today's gift.
  bool Waits() const {
    return m_sysStatue && (m_date.today == GiftOffer::NotTaken || m_date.tomorrow == GiftOffer::NotChosen);
  }

 private:
  void ClickSelectReward(int reward);
  void SureSelect();
  void ClickRefresh();
  void handleSelectGiveActivity(std::int32_t state, std::int64_t secondsLeft, std::int64_t, std::int32_t,
                                std::int32_t price, std::int32_t, std::int32_t today, std::int32_t tomorrow,
                                std::int32_t result, Rewards rewards);
  void ShowTime();

  SelectRewardGaveYouSysData m_date;
  Countdown m_timeLeft;
  Ref<SelectRewardGaveYouUI> m_ui;
  Timer m_timer;
  bool m_isInit = false;
};
