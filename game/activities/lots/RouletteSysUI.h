// The wheel of the roulette: up to twelve rewards, and an arrow that turns until it stops on one.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/activities/lots/RouletteSys.h"

class TweenRotation;

class RouletteSysUI : public Shared {
 public:
  explicit RouletteSysUI(Back<RouletteSys> owner);
  void Destroy();

  void SetData(const RouletteSys::Rewards& rewards, const Text& nextSpin);
  void UpdateSec(int secondsLeft);
  void PlayRoulette(int index);
  void Update();

 private:
  void ArrowTweenCallback();

  Back<RouletteSys> m_owner;
  Ref<GameObject> m_root;
  Ref<TweenRotation> m_arrow;
  RewardIcons m_rewards;
  bool m_playing = false;
};
