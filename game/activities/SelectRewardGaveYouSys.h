// Rewards of the player's choice.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Hands out one shared object, made by the first GetInstance call and held through a heap Ref that
// is never freed. Its flags are public and start false.
class SelectRewardGaveYouSys : public Shared {
 public:
  static Ref<SelectRewardGaveYouSys> GetInstance() {
    static auto* instance = new Ref<SelectRewardGaveYouSys>(New<SelectRewardGaveYouSys>());
    return *instance;
  }
  void Init() { NotBuilt("SelectRewardGaveYouSys::Init"); }
  void Enter() { StillToCome("SelectRewardGaveYouSys::Enter"); }
  void Exit() { NotBuilt("SelectRewardGaveYouSys::Exit"); }
  bool m_sysStatue = false, m_sysRedStatue = false;
};
