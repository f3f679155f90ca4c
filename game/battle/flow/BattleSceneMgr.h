// BattleSceneMgr: the place where a battle is fought. Its scene may say where heroes stand; it has the ring
// below the hero who is to act, and animations and objects that the battle's script asks for.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/battle/flow/FieldLight.h"

class BattleHeroEntity;
class ClipPlayer;
class FieldSys;

class BattleSceneMgr : public Shared {
 public:
  // The scene, and the points of the usual line-up, of a small one and of bosses; each may be none.
  BattleSceneMgr(Ref<GameObject> fieldGO, Ref<GameObject> allPosition, Ref<GameObject> oddPosition,
                 Ref<GameObject> bossPosition, Ref<FieldSys> callBack);

  void UpdateEntity(double time);
  void UnInitiate();

  // --- The ring.
  void SkillBegin(Ref<BattleHeroEntity> curHero);
  void HandleAutoFightCmd(bool autoFightFlag);  // then there is none
  void ShowAttack();                            // likewise, until the next turn

  // --- The scene.
  void PlayAnimation(const Text& animationName);
  Ref<GameObject> AddEnvironment(const Text& path);  // again: it starts anew
  void ResetSceneGO(Ref<GameObject> sceneGO);        // another one in its place
  void Darken(bool isDark);                          // gradually, but for who fights there
  void ClearAir();                                   // of all that would veil who stands before the camera
  void SetBanners(const Text& leader) { SetBanners(m_gameObject, leader); }  // behind the enemies
  static void SetBanners(const Ref<GameObject>& place, const Text& leader);  // they bear his sign

 private:
  void SetSpawnPointByScene(const Ref<GameObject>& allPosition, const Ref<GameObject>& oddPosition,
                            const Ref<GameObject>& bossPosition);
  void ResetPosition();
  void HideAllPosition();

  Ref<GameObject> m_gameObject;
  FieldLight m_light;
  Ref<GameObject> m_curHeroCircle;
  Ref<BattleHeroEntity> m_curHero;
  bool m_autoFight = false;
  Back<FieldSys> m_callBack;
  Ref<ClipPlayer> m_sceneAnim;
  double m_animationFinishTime = -1;  // -1: none plays
  double m_time = 0;
  Map<Text, Ref<GameObject>> m_environmentObjects = Map<Text, Ref<GameObject>>::New();
};
