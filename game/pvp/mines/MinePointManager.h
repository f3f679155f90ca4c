// The places of the mine's scene where one can dig, as the scene has them: an effect, what
// is touched, and where the miner stands.
#pragma once

#include "abi/CompetitionEnums.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

struct MinePointInfo : Shared {
  Ref<GameObject> m_particleGo, m_boxCollider, m_playMinePos;
  GameClient::EMineralType m_mineraType = GameClient::EMineralType_None;
  int m_index = 0;
  bool m_isEnough = false;  // somebody stands there
};

class MinePointManager : public Shared, public Single<MinePointManager> {
 public:
  void ResetPointDic();  // reads them anew
  void SetAllParticleActive(bool active);
  int getMineLeftCountByType(GameClient::EMineralType type) const;  // free ones
  Ref<MinePointInfo> GetMinePointInfo(Text goName) const;           // by what was touched
  Ref<MinePointInfo> GetMinePointInfo(GameClient::EMineralType type,
                                      int index) const;  // that one or another free one
  Ref<MinePointInfo> GetMinePointByInfo(GameClient::EMineralType type, int index) const;  // taken or not

 private:
  using Points = List<Ref<MinePointInfo>>;

  Map<int, Points> m_minePointInfoDic = Map<int, Points>::New();
};
