// VNBattleAnimatorController: leads a battle hero's animator by parameters ("SkillType", "Dead", ...). A
// skill's clip is loaded when the hero first uses the skill. Bosses bring all their clips with them.
#pragma once

#include "engine/base/Map.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

class Animator;
class OverrideController;

class VNBattleAnimatorController : public Shared {
 public:
  VNBattleAnimatorController(Ref<Animator> animator, Text heroName, bool isBoss);

  void SetInteger(Text paraName, int paraValue);
  void SetFloat(Text paraName, float paraValue);
  void SetBool(Text paraName, bool paraValue);
  void SetLayerWeight(int layerIdx, float weight);
  void SetSpeed(float speed);
  void Update();  // what was set takes hold at once
  bool IsInTransition(int layerIdx) const;
  void EnableAnimator(bool enable);
  void SetLookAt(Vec3 place, float weight);
  bool Shows(const char* state) const;
  void ReleaseAnimatorController();

 private:
  struct SkillClip {
    Text placeholder, clip;
  };
  void AddSkill(const Text& placeholder);

  Ref<Animator> m_ctrAnimator;
  Ref<OverrideController> m_overrideController;                   // none for a boss
  Map<int, SkillClip> m_skillClips = Map<int, SkillClip>::New();  // by skill type, until they are loaded
};
