// DailyDiscountSysManager: the welfare page of the day's two cheap packs, one of them for VIPs.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

// One pack's cell. It hands out its object because the page binds the buy button itself: buying
// needs the page's end time and counts.
class UIDiscountItemScript : public Shared {
 public:
  explicit UIDiscountItemScript(Ref<GameObject> cell);
  void Show(const GameClient::SDailyDiscountDetailItem& pack, int bought);
  Ref<GameObject> Object() const { return m_cell; }

 private:
  Ref<GameObject> m_cell;
  RewardIcons m_rewards;
};

// One day's button. Being selected both lights it and makes it clickable.
class UIDayButtonItemScript : public Shared {
 public:
  explicit UIDayButtonItemScript(Ref<GameObject> button) : m_button(button) {}
  void Show(int day, bool selected);

 private:
  Ref<GameObject> m_button;
};

class DailyDiscountSysManager : public WelfarePage, public Single<DailyDiscountSysManager> {
 public:
  DailyDiscountSysManager();

  bool Opened(ActivityType) override;
  bool HaveReward(ActivityType) override;
  void Enter(ActivityType type) override;
  bool HandleMessage(Ref<GameEvent> evt) override;

 private:
  // The numbers are shared with the server: Buy sends 0 or 1 behind its command, and OnBought gets
  // the same values back. Their order must stay.
  enum Pack { Normal, Vip };

  void Build() override;
  void Draw() override;
  void ShowTime() override;
  void OnStatus();
  void OnBought(int pack, int result);
  void Buy(Pack pack);
  Ref<GameClient::SDailyDiscountDayItem> Today() const;  // none when the day has no offer
  Ref<GameClient::SDailyDiscountDetailItem> PackOf(Pack pack) const;

  CellPool<UIDayButtonItemScript> m_buttons;
  CellPool<UIDiscountItemScript> m_cells;
  // It is 0 until the first status arrives, and Buy then reports the offer as over.
  double m_endTime = 0;  // on the unscaled clock
};
