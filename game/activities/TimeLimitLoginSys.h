// Rewards for logging in while it lasts.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class TimeLimitLoginSys : public Shared {
 public:
  static Ref<TimeLimitLoginSys> getInstance() {
    static auto* instance = new Ref<TimeLimitLoginSys>(New<TimeLimitLoginSys>());
    return *instance;
  }
  void Show() { NotBuilt("TimeLimitLoginSys::Show"); }  // loads its panel
  void ShowPanel() { StillToCome("TimeLimitLoginSys::ShowPanel"); }
  bool CurrentAwardReceived() { return NotBuilt("TimeLimitLoginSys::CurrentAwardReceived"); }
  void Update() { NotBuilt("TimeLimitLoginSys::Update"); }
  void OnDestroy() { NotBuilt("TimeLimitLoginSys::OnDestroy"); }
  bool CheckCurrentRewardComplete() { return NotBuilt("TimeLimitLoginSys::CheckCurrentRewardComplete"); }
  bool activityState = false, m_Holding = false;  // holding: its panel waits for the lobby's news
};
