// The welfare page on which goods are exchanged for others, each a few times.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"
#include "game/ui/CellPool.h"
#include "game/ui/Countdown.h"

class ResourceExchangeItemUI;

class ResourceExchangeSysManager : public WelfarePage, public Single<ResourceExchangeSysManager> {
 public:
  using Exchanges = List<Ref<GameClient::SItemExchange>>;

  ResourceExchangeSysManager();

  bool Opened(ActivityType) override { return m_timeLeft.Left() > 0; }
  bool HaveReward(ActivityType type) override;
  void Enter(ActivityType type) override;

 private:
  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void OnInfo(std::int64_t secondsLeft, Exchanges exchanges);
  void OnExchanged(std::int32_t id, std::int32_t result);
  void UpdateStates();

  Countdown m_timeLeft;
  bool m_isOpen = false;  // until its end was noticed on the page
  Exchanges m_exchanges = Exchanges::New();
  CellPool<ResourceExchangeItemUI> m_rows;
};
