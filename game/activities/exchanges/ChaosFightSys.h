// ChaosFightSys: what enemies drop during the activity is exchanged, each thing a few times. Its screen lies
// over the lobby.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/Countdown.h"

class ChaosFightUI;

class ChaosFightSys : public ServerListener, public Single<ChaosFightSys> {
 public:
  using Exchanges = List<Ref<GameClient::SActivityDropItemsInfo>>;

  ChaosFightSys();
  void Destroy() override;

  void Init();  // asks the server, once
  bool CheckOpen() { return m_timeLeft.Left() > 0; }
  bool HaveReward();
  void Show();
  void update();
  void OnDestroy();
  const Exchanges& All() const { return m_exchanges; }

 private:
  void handleDropItemsActivityInfo(std::int64_t secondsLeft, std::int32_t, std::int32_t, Exchanges exchanges);
  void handleDropRewardInfo(std::int32_t, std::uint8_t id, std::uint8_t result, Exchanges states);
  void handleDropRedTipsFresh(bool waits);

  Exchanges m_exchanges = m_exchanges.New();  // what can be had now first, what is used up last
  Countdown m_timeLeft;
  EachSecond m_second;
  bool m_isHeld = false;  // by the last answer
  bool m_redTips = false, m_isInit = false;
  Ref<ChaosFightUI> m_UI;
};
