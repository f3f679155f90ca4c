// The arena's screen: how many challenges are left and when, the way to all that belongs to the arena, and
// the boxes over the podiums. Of the wait, the price of another challenge and the button for new opponents
// only one shows at a time.
#pragma once

#include "game/pvp/arena/ArenaPlayerBoxUI.h"
#include "game/pvp/arena/ArenaRankChallegeRecordUI.h"
#include "game/pvp/arena/ArenaRankCheckUI.h"
#include "game/pvp/arena/ArenaRewardPanels.h"
#include "game/ui/dialogs/RefreshTimeDownAndCost.h"

class Slider;

class ArenaRankSysUI : public Shared {
 public:
  explicit ArenaRankSysUI(Ref<IArenaRankEventCall> callBack);
  void Destroy();

  void SetRemainCount(Text count);
  void ShowBuy(int price);
  void ShowAttackRemain(int seconds, int price);
  void SetRefreshRemain(int seconds, int price);
  void ShowRefresh();

  Ref<GameObject> GetRoot() const { return m_gameObject; }
  void ShowDailyRedTips(bool show);
  void ShowRankRedTips(bool show);

  void ShowUIBox(bool show);
  void SetPlayerUIList(const List<Ref<ArenaPlayerBoxData>>& boxes);
  void SetLocalPlayerUIData(const Ref<ArenaPlayerBoxData>& box);
  void SetPlayerUIPos(int index, Vec3 position);
  void SetLocalPlayerUIPos(Vec3 position) { m_localPlayerUI->SetPos(position); }
  void ShowTalk(bool show, int index);  // of one alone; below 0: the player's own

  void SetSliderValue(float value);
  float SliderValue() const;

  Ref<ArenaRankChallegeRecordUI> Records() const { return m_challegeRecordUI; }
  Ref<ArenaRankCheckUI> Check() const { return m_checkUI; }
  Ref<ArenaRankRewardPanel> RankRewards() const { return m_rewardPanel; }
  Ref<ArenaRankDailyRewardPanel> DailyRewards() const { return m_dailyRewardPanel; }

 private:
  void ShowOnly(const Ref<GameObject>& box);
  void CountDown(const Ref<RefreshTimeDownAndCost>& box, const char* name, int seconds, int price);
  Ref<ArenaPlayerBoxUI> AddBox();

  Ref<GameObject> m_gameObject;
  Ref<IArenaRankEventCall> m_callBack;
  Ref<ArenaRankChallegeRecordUI> m_challegeRecordUI;
  Ref<ArenaRankCheckUI> m_checkUI;
  Ref<ArenaRankRewardPanel> m_rewardPanel;
  Ref<ArenaRankDailyRewardPanel> m_dailyRewardPanel;
  List<Ref<ArenaPlayerBoxUI>> m_playerUILsit = m_playerUILsit.New();
  int m_boxesInUse = 0;
  bool m_areBoxesShown = true;
  Ref<ArenaPlayerBoxUI> m_localPlayerUI;
  Ref<Slider> m_sceneSlider;
  Ref<RefreshTimeDownAndCost> m_attackReset, m_refreshReset;
};
