// Where heroes stand: a place for each seat of both sides, in three sets. Sides are 1 for the player's and 0
// for the other, unless the battle is seen from the other side (VNFormationTools). A battle's scene may bring
// its own places.
#pragma once

#include "engine/base/Math.h"
#include "game/battle/heroes/BattleHeroEnums.h"
#include "game/config/LocalDataMapBase.h"

class VNFormationMap : public LocalDataMapBase {
 public:
  using Places = Map<int, Map<int, Vec3>>;  // side, seat

  VNFormationMap();
  void SetMapCsv(List<Text> rows) override;
  void ResetSpawnPosition();  // the other sets are like the usual one
  // Places that a map lacks stay as they are.
  void SetSpawnPosition(const Places& spawnPositions, const Places& oddSpawnPositions,
                        const Places& bossSpawnPositions);
  static Places Copy(const Places& places);

  Places m_spawnPositions;     // the usual ones
  Places m_spawnOddPositions;  // for up to three heroes in a row
  Places m_bossPositions;
  Quat m_myRotation = Quat::FromEuler({0, 180, 0}), m_opponentRotation;
  const std::vector<POSITION_IDX> m_allPosition;  // the seats in use
};

namespace VNFormationTools {

// The side on which a team stands.
int GetTeamIdx(int team);
inline TEAM_IDX GetTeamIdx(TEAM_IDX team) {
  return static_cast<TEAM_IDX>(GetTeamIdx(ToInt(team)));
}

}  // namespace VNFormationTools
