// RankNoUpDialog: a new best rank in the arena, and the money that it brings.
#pragma once

#include "engine/scene/GameObject.h"

class RankNoUpDialog : public Shared {
 public:
  static Ref<RankNoUpDialog> GetInstance();
  void Show(int rewardCount, int nowRankNo, int preRankNo);
  void Destroy();

 private:
  void Init();

  Ref<GameObject> m_dialogGO;
};
