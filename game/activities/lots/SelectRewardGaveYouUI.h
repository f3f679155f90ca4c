// The screen on which tomorrow's reward is chosen.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"

// Has no rules of its own: the owner gets the clicks and hands over what is to be drawn.
class SelectRewardGaveYouUI : public Shared {
 public:
  explicit SelectRewardGaveYouUI(Back<SelectRewardGaveYouSys> owner);
  void Destroy();
  void SetData(const SelectRewardGaveYouSysData& choice);
  void SetTheSysCountDown(int secondsLeft);

 private:
  Back<SelectRewardGaveYouSys> m_owner;
  Ref<GameObject> m_root;
  RewardIcons m_today;
  // Offer 1 is entry 0, and so on.
  std::vector<RewardIcons> m_offers;
};
