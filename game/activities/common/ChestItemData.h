// ChestItemData: one chest on a bar of progress.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"

struct ChestItemData : Shared {
  int id = -1;
  float m_curChestSliderPos = -1;
  List<Ref<GameClient::PlayerReward>> rewards = List<Ref<GameClient::PlayerReward>>::New();
  int m_getReward = -1;
};
