// The roulette: so much has to be recharged for each spin. Its screen lies over the lobby.
#pragma once

#include "engine/base/List.h"
#include "game/activities/common/Countdown.h"
#include "game/core/ServerListener.h"

class RouletteSysUI;
namespace GameClient {
struct PlayerReward;
}

class RouletteSys : public ServerListener {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  static Ref<RouletteSys> GetInstance();
  RouletteSys();
  ~RouletteSys() override;
  void Destroy() override;
  bool HandleMessage(Ref<GameEvent> evt) override;

  bool CheckSysStateOpen();
  bool CheckRedPoint();
  void Enter();
  void Exit();
  void FrequencyUpdate();  // with each frame of the lobby

  // --- For its screen.
  void Play();
  void OnRouletteEnd();

 private:
  void OnState(std::int32_t total, std::int32_t needed, Rewards rewards, std::int32_t secondsLeft);
  void OnReward(std::int32_t index, Ref<GameClient::PlayerReward> reward);

  int m_total = 0, m_needed = noMore;  // recharged, and for the next spin
  Rewards m_rewards;                   // none until the server has told
  Ref<GameClient::PlayerReward> m_won;
  Countdown m_timeLeft;
  EachSecond m_second;
  Ref<RouletteSysUI> m_ui;
  bool m_opens = false;  // as soon as its state comes

  static constexpr int noMore = -1;
};
