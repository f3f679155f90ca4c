// GrouponSysMrg: buying together: the more players buy a bundle, the cheaper it gets. Its screen lies over
// the lobby.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Countdown.h"

class UIGrouponPanel;

class GrouponSysMrg : public ServerListener, public Single<GrouponSysMrg> {
 public:
  using Record = Ref<GameClient::GroupPurchaseRecord>;
  using Bundle = Ref<GameClient::SGroupPurchaseConfigInfo>;

  GrouponSysMrg();
  void Destroy() override;

  void GetInfo();  // asks whether it is held, once
  void Destory();  // closes the screen
  bool HotUpdate();
  void Buy(const Bundle& bundle, const Record& record);

  List<Bundle> GetGroupPurchaseDataByGroupId() const;  // of the present group, by their numbers
  bool isShow = false;
  int groupID = 0;  // of the group whose offers are running

 private:
  void HandleGrouponStatusCmd(std::int64_t secondsLeft, List<Record> records);
  void HandleGrouponRewardCmd(std::int32_t bundle, Record record);
  void ShowTime();

  Countdown m_timeLeft;
  Ref<UIGrouponPanel> m_panel;
  Timer m_timer, m_pricesTimer;
  bool m_isFirst = false;
};
