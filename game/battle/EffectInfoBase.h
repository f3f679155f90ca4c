// The rows of the tables of skill effects: what shows, and from when to when, in seconds. Each kind has a
// record of its own.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "game/battle/FaceMap.h"

ENUM(VNSkillEffectType, std::int32_t, Flying = 0, Flash = 1, Continuous = 2, CameraZero = 3,
     CameraAnimation = 4, CameraParentAnim = 5, CameraHeroAnim = 6, ColorChange = 7, Scale = 8, Hit = 9,
     Audio = 10, Hide = 11, FloatChange = 12, Position = 13, ChangeFace = 14, Chain = 15, CameraMask = 16,
     CameraPrefab = 17, CameraHeroBone = 18, MultiConnect = 19, None = 20)

struct EffectInfoBase : Shared {
  VNSkillEffectType m_effectType = VNSkillEffectType::None;
  double m_startTime = 0, m_endTime = 0;
};

// Those that show something loaded: a template, or the material of a mask.
struct ResourceEffectInfo : EffectInfoBase {
  Text m_resourceName;
};
struct FlyingEffectInfo : ResourceEffectInfo {};
struct FlashEffectInfo : ResourceEffectInfo {};
struct ContinuousEffectInfo : ResourceEffectInfo {};
struct ChainEffectInfo : ResourceEffectInfo {};
struct MultiConnectEffectInfo : ResourceEffectInfo {};
struct CameraPrefabEffectInfo : ResourceEffectInfo {};
struct CameraMaskEffectInfo : ResourceEffectInfo {};
struct PositionEffectInfo : EffectInfoBase {
  Text m_prefabName;
};

// Those that play a clip.
struct CameraClipEffectInfo : EffectInfoBase {
  Text m_animationName;
};
struct CameraZeroAnimationEffectInfo : CameraClipEffectInfo {};
struct CameraAnimationEffectInfo : CameraClipEffectInfo {};
struct CameraParentAnimEffectInfo : CameraClipEffectInfo {};
struct CameraHeroAnimEffectInfo : CameraClipEffectInfo {};

struct AudioEffectInfo : EffectInfoBase {
  Text m_audioSourceName;
  bool m_randomAudio = false;     // one of those below by chance
  List<Text> m_audioSourceNames;  // or none
};
struct ChangeFaceEffectInfo : EffectInfoBase {
  FaceMap::FaceType m_face = FaceMap::FaceType::Default;
};
