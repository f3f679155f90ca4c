// RouletteSys: the roulette: so much has to be recharged for each spin. Its screen lies over the lobby.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"
#include "game/ui/Suspense.h"

class RouletteSysUI;

ENUM(ERouletteBtnType, std::int32_t, eClose = 0, ePlay = 1)

class RouletteSys : public ServerListener, public Single<RouletteSys> {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  RouletteSys();
  void Destroy() override;

  bool CheckSysStateOpen();
  bool CheckRedPoint();
  void Enter();
  void Exit();
  void FrequencyUpdate();  // with each frame of the lobby

  // --- For its screen.
  void OnClickBtn(ERouletteBtnType btnType);
  void OnRouletteEnd();

 private:
  void Play();
  void handleRouletteActivityInfo(std::int32_t total, std::int32_t needed, Rewards rewards,
                                  std::int32_t secondsLeft);
  void handleRouletteRewardInfo(std::int32_t index, Ref<GameClient::PlayerReward> reward);

  int m_totalCost = 0, m_curCost = noMore;  // recharged, and for the next spin
  Rewards m_rewards;                        // none until the server has told
  Ref<GameClient::PlayerReward> m_curReward;
  Countdown m_timeLeft;
  EachSecond m_second;
  Ref<RouletteSysUI> m_ui;
  bool m_lock = false;  // as soon as its state comes

  static constexpr int noMore = noMoreSpins;
  Suspense m_suspense;
};
