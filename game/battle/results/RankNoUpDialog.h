// RankNoUpDialog: a new best rank in the arena, and the money that it brings.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class RankNoUpDialog : public Shared, public Single<RankNoUpDialog> {
 public:
  void Show(int rewardCount, int nowRankNo, int preRankNo);
  void Destroy();

 private:
  void Init();

  Ref<GameObject> m_dialogGO;
};
