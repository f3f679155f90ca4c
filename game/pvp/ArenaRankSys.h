// The ranked arena.
#pragma once

#include "game/core/UnbuiltSys.h"

// Who fights in a battle of revenge that is shown again.
struct RevangeReplayHeadInfo {
  bool isActive = false;
  int player_level = 0;
  Text player_name;
  int head_icon_id = 0;
  int fability = 0;
};

class ArenaRankSys : public UnbuiltSys {
 public:
  ArenaRankSys() : UnbuiltSys(ESubSys::Arena) {}

  static inline RevangeReplayHeadInfo m_revangeReplayHeadInfo;
};
