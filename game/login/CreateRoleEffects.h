// What shows and sounds while a model plays a clip on the stage where a role is created: sparks at a point of
// the model, the camera riding on one of its bones, a voice. The table "CreateRoleEditor" lists it by clip.
#pragma once

#include <vector>

#include "engine/scene/GameObject.h"
#include "game/battle/effects/EffectAttachPoint.h"
#include "game/config/LocalDataMapBase.h"

class Camera;

// What effects play on.
struct CreateRoleStage {
  Ref<GameObject> hero;
  Map<Text, Ref<GameObject>>
      attachPoints;  // by the names of EffectAttachPoint; none where the model lacks one
  Ref<Camera> camera;
};

// One that plays.
class CreateRoleEffectBase : public Shared {
 public:
  virtual void StartEffect() = 0;
  virtual void EndEffect() {}  // also when it never started
};

// One row's effect; times in seconds from the moment that the clip is played.
struct CreateRoleEffectInfoBase : Shared {
  virtual Ref<CreateRoleEffectBase> CreateEffect(const CreateRoleStage& stage) const = 0;
  float m_startTime = 0, m_endTime = 0;
};

class VNCreateRoleInfoContainer : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Map<Text, List<Ref<CreateRoleEffectInfoBase>>> m_animEffects =
      Map<Text, List<Ref<CreateRoleEffectInfoBase>>>::New();  // by clip
};

class CreateRoleEffectMgr : public Shared {
 public:
  void SetSkillEffect(List<Ref<CreateRoleEffectInfoBase>> effectInfoList, const CreateRoleStage& stage);
  void Update(double time);
  void CeateRoleAnimEnd();  // ends all of them

 private:
  struct Playing {
    Ref<CreateRoleEffectBase> effect;
    double start, end;
    bool isRunning = false;
  };
  std::vector<Playing> m_effects;
};

// Where the camera stands on the stage, and what it sees there.
void PlaceStageCamera(const Ref<Camera>& camera);
