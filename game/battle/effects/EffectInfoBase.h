// What a skill shows, and from when to when, in seconds: one record for each row of the tables of effects.
// The tables' records are shared by all battles; what is shown works with a copy of its own.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "game/battle/effects/EffectAttachPoint.h"
#include "game/battle/heroes/BattleHeroEnums.h"
#include "game/battle/tables/FaceMap.h"

ENUM(VNSkillEffectType, std::int32_t, Flying = 0, Flash = 1, Continuous = 2, CameraZero = 3,
     CameraAnimation = 4, CameraParentAnim = 5, CameraHeroAnim = 6, ColorChange = 7, Scale = 8, Hit = 9,
     Audio = 10, Hide = 11, FloatChange = 12, Position = 13, ChangeFace = 14, Chain = 15, CameraMask = 16,
     CameraPrefab = 17, CameraHeroBone = 18, MultiConnect = 19, AfterImage = 20, None = 21)

enum class EffectSection { WAITING, RUNNING, DEAD };

struct EffectInfoBase : Shared {
  EffectInfoBase() = default;
  EffectInfoBase(const EffectInfoBase& other);  // waits again

  void Shift(double seconds) { m_startTime += seconds, m_endTime += seconds; }
  float Progress(double time) const;  // 0 to 1

  VNSkillEffectType m_effectType = VNSkillEffectType::None;
  double m_startTime = 0, m_endTime = 0;
  EffectSection m_section = EffectSection::WAITING;
};

// The record of a row. The parameters are parted by "|" and differ by kind. Some kinds log what they can't
// read and do without, the others throw. None for a number that is no kind.
Ref<EffectInfoBase> ReadEffectInfo(int kind, double start, double end, const Text& parameters);

// --- What shows something loaded: a template, or the material of a mask.
struct ResourceEffectInfo : EffectInfoBase {
  Text m_resourceName;
};
struct FlyingEffectInfo : ResourceEffectInfo {
  enum FlyingEffectType { STRAIGHT, PARABOLA1, COUNT };
  EffectAttachPoint m_source = EffectAttachPoint::FX_POINT0;
  Vec3 m_sourceRelative, m_targetRelative;
  FlyingEffectType m_type = STRAIGHT;
  bool m_forward = false;                         // false: from the target back to the attacker
  double m_startStayTime = 0, m_endStayTime = 0;  // how long it rests at both ends
  bool m_allTarget = false;                       // one for each
};
struct FlashEffectInfo : ResourceEffectInfo {
  EffectAttachPoint m_bone = EffectAttachPoint::FX_POINT0;
  int m_positive = 0;  // on whom: 1 the attacker, 0 the target, 2 all targets, 3 but who evades
  Vec3 m_relativePosition, m_rotation;
};
struct ContinuousEffectInfo : ResourceEffectInfo {
  EffectAttachPoint m_bone = EffectAttachPoint::FX_POINT0;
  int m_positive = 0;  // as above
  Vec3 m_relativePosition, m_relativeRotation;
  bool m_billBoard = false;  // faces the camera
};
struct ChainEffectInfo : ResourceEffectInfo {
  enum ChainType { Fly, Connect, Flash, Audio };
  EffectAttachPoint m_attackerBone = EffectAttachPoint::FX_POINT0, m_bone = EffectAttachPoint::FX_POINT0;
  float m_sectionTime = 0;  // from one hero to the next
  ChainType m_chainType = Fly;
  Vec3 m_relativePosition;
  bool m_attackerFirst = false;
};
struct MultiConnectEffectInfo : ResourceEffectInfo {
  EffectAttachPoint m_attackerBone = EffectAttachPoint::FX_POINT0, m_bone = EffectAttachPoint::FX_POINT0;
  Vec3 m_relativePosition;
};
struct CameraPrefabEffectInfo : ResourceEffectInfo {
  Vec3 m_relativePosition, m_relativeRotation;
};
struct CameraMaskEffectInfo : ResourceEffectInfo {};
struct PositionEffectInfo : EffectInfoBase {
  Text m_prefabName;
  bool m_positiveHeroEffect = false;  // on the attacker's side
  POSITION_IDX m_position{};          // 0: amid those who are hit there
  Vec3 m_relativePos, m_rotation;
};

// --- What plays a clip of the camera.
struct CameraClipEffectInfo : EffectInfoBase {
  Text m_animationName;
};
struct CameraZeroAnimationEffectInfo : CameraClipEffectInfo {
  bool m_enemyActive = false, m_bossActive = false;  // also for attackers of the other side, for bosses
};
struct CameraAnimationEffectInfo : CameraClipEffectInfo {};
struct CameraParentAnimEffectInfo : CameraClipEffectInfo {};
struct CameraHeroAnimEffectInfo : CameraClipEffectInfo {
  bool m_positiveHeroEffect = false, m_enemyActive = false, m_bossActive = false;
};
struct CameraHeroBoneEffectInfo : EffectInfoBase {
  bool m_positiveHeroEffect = false, m_enemyActive = false, m_bossActive = false;
  float m_fov = 0;
};

// --- What changes a hero's look: the attacker's when m_positiveHeroEffect is set, else the target's.
struct ColorChangeEffectInfo : EffectInfoBase {
  Color m_colorFrom, m_colorTo;
  bool m_positiveHeroEffect = false;
  Text m_propertyName;
};
struct FloatPropertyChangEffectInfo : EffectInfoBase {
  float m_valueFrom = 0, m_valueTo = 0;
  bool m_positiveHeroEffect = false;
  Text m_propertyName;
};
struct ScaleEffectInfo : EffectInfoBase {
  Vec3 m_scaleFrom, m_scaleTo;
  bool m_positiveHeroEffect = false;
};
struct ChangeFaceEffectInfo : EffectInfoBase {
  FaceMap::FaceType m_face = FaceMap::FaceType::Default;
  bool m_positiveHeroEffect = false;
};
struct AfterImageEffectInfo : EffectInfoBase {};  // the attacker's
struct HideEffectInfo : EffectInfoBase {
  enum HIDE_TYPE { FIELD, TEAMMATES_EXCEPT_ATTACKER, ENEMY_EXCEPT_TARGET, UI };
  HIDE_TYPE m_hideType = FIELD;
};

void Complain(const Text& about, const Text& found);  // of a table's row

struct HitEffectInfo : EffectInfoBase {};  // the moment at which a stage of the attack lands
struct AudioEffectInfo : EffectInfoBase {
  Text PickName() const;  // another one each time, if there are several

  Text m_audioSourceName;
  float m_volume = 0;
  List<Text> m_audioSourceNames;  // or none
  bool m_randomAudio = false;     // one of them by chance
};
