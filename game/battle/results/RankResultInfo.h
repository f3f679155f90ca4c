// What the result of an arena battle tells beside who won.
#pragma once

#include "engine/base/Text.h"

// The player's place in the ranking now.
struct RankResultInfo : Shared {
  int RankNo = 0, RankChangeNo = 0;
  int RankPoint = 0, ChangePoint = 0;
};

// Who fights in a battle of revenge that is shown again.
struct RevangeReplayHeadInfo {
  int player_level = 0;
  Text player_name = "";
  int head_icon_id = 0;
  int fability = 0;

  bool IsActive() const { return player_level && !player_name.IsEmpty(); }
};
