// What the camera does during a skill. It counts who moves it, so each that took it lets go of it at its end.
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/BattleUIMgr.h"

namespace {

bool IsLocal(const Ref<BattleHeroEntity>& hero) {
  return hero->m_teamIdx == TEAM_IDX::MY_TEAM;
}

// Start and end both ask Acts instead of remembering the answer. What it looks at must therefore
// stay the same while the effect runs, or a stop would come without its start.
class CameraZeroAnimationEffect : public EffectOf<CameraZeroAnimationEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (Acts()) m_stage.camera->PlayZeroAnimation(m_info->m_animationName, IsLocal(m_cast.attacker));
  }
  void EndEffect() override {
    if (Acts()) m_stage.camera->StopZeroAnimation();
  }

 private:
  bool Acts() const {
    // The player's own attackers move the camera without a flag. Another one needs m_enemyActive,
    // or m_bossActive if he is a boss: with only m_bossActive set, his common soldiers leave the
    // camera alone.
    return m_stage.camera && (IsLocal(m_cast.attacker) || m_info->m_enemyActive ||
                              (m_info->m_bossActive && m_cast.attacker->m_isBoss));
  }
};

// Runs whoever strikes, as it asks for no side: all it needs is a stage with a camera.
class CameraAnimationEffect : public EffectOf<CameraAnimationEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (m_stage.camera) m_stage.camera->PlayAnimation(m_info->m_animationName);
  }
  void EndEffect() override {
    if (m_stage.camera) m_stage.camera->StopAnimation();
  }
};

// Has to end with ParentStopAnimation, the partner of its start, and not with StopAnimation, which
// belongs to CameraAnimationEffect.
class CameraParentAnimEffect : public EffectOf<CameraParentAnimEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (m_stage.camera) m_stage.camera->ParentPlayAnimation(m_info->m_animationName);
  }
  void EndEffect() override {
    if (m_stage.camera) m_stage.camera->ParentStopAnimation();
  }
};

class CameraHeroAnimEffect : public EffectOf<CameraHeroAnimEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (!Acts()) return;
    m_stage.camera->AttachToHero(Side());
    m_stage.camera->PlayAnimation(m_info->m_animationName);
  }
  void EndEffect() override {
    if (Acts()) m_stage.camera->DetachFromHero();
  }

 private:
  bool Acts() const {
    // Team and boss are both asked of the hero whom Side() gives, whereas
    // CameraZeroAnimationEffect asks the attacker.
    return m_stage.camera &&
           (IsLocal(Side()) || m_info->m_enemyActive || (m_info->m_bossActive && Side()->m_isBoss));
  }
};

// Follows a hero's bone and hides the upper panels meanwhile. The panels come back under the same
// test that hid them, so an effect that didn't act can't show them while another one still keeps
// them hidden.
class CameraHeroBoneEffect : public EffectOf<CameraHeroBoneEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (!Acts()) return;
    m_stage.camera->AttachToHeroBone(Side(), m_info->m_fov);
    if (m_stage.ui) m_stage.ui->ShowUpperPanels(false);
  }
  void EndEffect() override {
    if (!Acts()) return;
    m_stage.camera->DetachFromHeroBone();
    if (m_stage.ui) m_stage.ui->ShowUpperPanels(true);
  }

 private:
  bool Acts() const {  // against a boss also when the camera follows the attacker
    // The boss is looked for in the target, who may be missing, and not in Side(). With Side() an
    // enemy and m_enemyActive off, it acts only if m_bossActive is set and the target is a boss.
    return m_stage.camera && (IsLocal(Side()) || m_info->m_enemyActive ||
                              (m_info->m_bossActive && m_cast.target && m_cast.target->m_isBoss));
  }
};

class CameraMaskEffect : public EffectOf<CameraMaskEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    if (m_stage.camera) m_stage.camera->StartMask(m_info->m_resourceName);
  }
  void EndEffect() override {
    if (m_stage.camera) m_stage.camera->StopMask();
  }
};

class CameraPrefabEffect : public EffectOf<CameraPrefabEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    // What is kept here stands for both conditions, a camera and a prefab that was found, so
    // EndEffect needs no other test.
    m_gameObj = m_stage.camera ? m_stage.prefabs->GetPrefabEffect(m_info->m_resourceName) : nullptr;
    if (m_gameObj) {
      m_stage.camera->AttackToCamera(m_gameObj, m_info->m_relativePosition, m_info->m_relativeRotation);
    }
  }
  void EndEffect() override {
    if (!m_gameObj) return;
    // Let go of first, so that the camera no longer holds what is then destroyed.
    m_stage.camera->DetachFromCamera(m_gameObj);
    m_stage.prefabs->DestroyPrefabEffect(m_gameObj);
  }

 private:
  Ref<GameObject> m_gameObj;
};

// The classes can't be named outside this namespace, so a new camera effect needs its line here as
// well.
EFFECT(CameraZero, CameraZeroAnimationEffect);
EFFECT(CameraAnimation, CameraAnimationEffect);
EFFECT(CameraParentAnim, CameraParentAnimEffect);
EFFECT(CameraHeroAnim, CameraHeroAnimEffect);
EFFECT(CameraHeroBone, CameraHeroBoneEffect);
EFFECT(CameraMask, CameraMaskEffect);
EFFECT(CameraPrefab, CameraPrefabEffect);

}  // namespace
