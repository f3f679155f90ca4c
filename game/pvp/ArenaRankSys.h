// The ranked arena.
#pragma once

#include "engine/base/Map.h"
#include "game/core/UnbuiltSys.h"

namespace GameClient {
struct SChallegeInfo;
}

// Who fights in a battle of revenge that is shown again.
struct RevangeReplayHeadInfo {
  int player_level = 0;
  Text player_name = "";
  int head_icon_id = 0;
  int fability = 0;

  bool IsActive() const { return player_level && !player_name.IsEmpty(); }
};

// A battle of the past, as the list of records shows it.
struct ArenaRecordData : Shared {
  std::int64_t m_id = 0;
  Text m_icon = "", m_playerName = "", m_playerLevel = "";
  int head_icon_id_ = 0;
};

class ArenaRankSys : public UnbuiltSys {
 public:
  ArenaRankSys() : UnbuiltSys(ESubSys::Arena) {}
  static bool CheckShowRedTips() { return NotBuilt("ArenaRankSys::CheckShowRedTips"); }

  static int GetArenaBattleValue();  // of the line-up that defends the player's rank
  static Ref<ArenaRecordData> GetArenaRecordData() { return m_arenaRecordData; }
  static Ref<GameClient::SChallegeInfo> GetEnemyChallegeInfo(std::int64_t id) {
    return m_revengeInfoDic.Find(id);
  }

  static inline RevangeReplayHeadInfo m_revangeReplayHeadInfo;
  static inline Ref<GameClient::SChallegeInfo> m_curChallengePlayer;  // whom the player fights
  static inline Ref<ArenaRecordData> m_arenaRecordData;               // what is shown again
  static inline Map<std::int64_t, Ref<GameClient::SChallegeInfo>> m_revengeInfoDic =
      Map<std::int64_t, Ref<GameClient::SChallegeInfo>>::New();  // opponents by record
};
