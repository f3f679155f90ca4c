// Models in battle, by the name that heroes' data have for them: which template really stands for one, what
// it lends from another, and how long it takes to come and go.
#pragma once

#include "engine/base/Math.h"
#include "game/battle/effects/EffectAttachPoint.h"
#include "game/config/LocalDataMapBase.h"

struct FingureMapData : Shared {
  Text PrefabName;
  float HeroId = 0, FingureType = 0;
  bool IsBoss = false;
  Text HitAudio, DeadAudio;
  Vec3 HeroPosition;
  Text RealPrefabName, Celebrate, RunIn, CelebrateLose;
  float RunInUseTime = 0;  // in seconds, as the others
  Text InField;
  float InFieldUseTime = 0;
  Text LeaveField;
  float LeaveFieldUseTime = 0;
  Text SpecialIdle;
  Text BasePrefabName;  // whose animations and faces it shares
  Text Falls;           // the way in which a boss does, by which his gesture knows it
};

class FingureMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  using Points = Map<EffectAttachPoint, EffectAttachPoint>;
  // Where a boss is hit instead, by the part of it that is aimed at.
  const Map<int, Points> m_normalBoneToBossBoneMap = {
      {1,
       {{EffectAttachPoint::FX_Hit, EffectAttachPoint::FX_Hit_Boss},
        {EffectAttachPoint::POSITION_BEATEN, EffectAttachPoint::POSITION_BEATEN_BOSS}}}};
  Map<Text, Ref<FingureMapData>> m_finfureMapDataDic = Map<Text, Ref<FingureMapData>>::New();
};
