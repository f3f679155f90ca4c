// Team skills: scenes in which all heroes take their places and move together, by the name of the
// presentation. VNTeamSkillEventContainer has the effects that go with them.
#pragma once

#include "game/battle/effects/EffectInfoBase.h"
#include "game/config/LocalDataMapBase.h"

struct VNTeamSkillCharInfo : Shared {  // one hero's part
  float m_posX = 0, m_posZ = 0, m_rotY = 0;
  int m_animationName = 0;  // its movement, by the table "AnimationID"
  float m_startTime = 0;    // stands until then
};
struct VNTeamCameraInfo : Shared {
  float m_fov = 0;
  bool m_positiveHero = false;  // rides on who leads the attack, else on who leads the defence
};
struct VNTeamSceneInfo : Shared {
  Text m_animationName;
  float m_startTime = 0;
};
struct VNTeamSkillInfo : Shared {
  List<Ref<VNTeamSkillCharInfo>> m_teamSkills = List<Ref<VNTeamSkillCharInfo>>::New();
  Ref<VNTeamCameraInfo> m_cameraInfo;
  Ref<VNTeamSceneInfo> m_scene;
  float m_timeLength = 0;  // in seconds
};

class VNTeamSkillMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, Ref<VNTeamSkillInfo>> m_teamSkills = Map<Text, Ref<VNTeamSkillInfo>>::New();
};

class VNTeamSkillEventContainer : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, List<Ref<EffectInfoBase>>> m_teamSkillEffects = Map<Text, List<Ref<EffectInfoBase>>>::New();
};
