// TimeGodSys: for a few days great heroes can be drawn. Each draw gives points; these open chests and hold a
// place among the server's players, which brings rewards at the end. Its screen lies over the lobby.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/ui/Countdown.h"
#include "game/ui/dialogs/DialogTypes.h"

class DrawShow;
class LotteryCardRewardPanel;
class ShowRewardCardPanel;
class TimeGodUI;

ENUM(TimeGodBtnType, std::int32_t, Single = 0, More = 1, GetReward = 2, Next = 3, ShowReward = 4)

class TimeGodSys : public ServerListener, public Single<TimeGodSys> {
 public:
  TimeGodSys();
  void Destroy() override;

  void Enter();
  void closeSys();
  bool HotUpdate();       // true: it was open and asked anew
  bool m_isOpen = false;  // kept by the lobby, for its button
  bool Waits() const;     // a free draw, or a full chest

  // --- For its screen.
  void OnClick(TimeGodBtnType type, int score = 0);  // of the chest
  void RefreshClick();

 private:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;

  void handleTimeLimitGodCardInfo(Ref<GameClient::STimeLimitGodCardInfo> info);
  void HandleLotteryResultCmd(Results results, std::int32_t drawsToHero, std::uint8_t type);
  void handlePlayerLotteryLimitUpdate();
  void OnUIEvent(DialogEventType event);
  void Draw(int times);
  void TouchChest(int score);
  void ShowTimes();
  void ShowBoxDialog();

  Ref<TimeGodUI> m_sysUI;
  Ref<GameClient::STimeLimitGodCardInfo> m_info;  // none until the server has told
  Countdown m_timeLeft;
  Timer m_refreshLock, m_timer;
  int m_times = 1;       // that were drawn last
  int m_takenScore = 0;  // of the chest that is being emptied
  Ref<ShowRewardCardPanel> m_showRewardUI;
  Ref<LotteryCardRewardPanel> m_lotteryCardRewardPanel;
  Ref<DrawShow> m_show;
};
