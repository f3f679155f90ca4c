// BattleHeroEntity: a hero on the battlefield: its model with the points where effects hang, who it is, where
// it stands, and the movements that it is asked for, now or when a blow lands.
#pragma once

#include <optional>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Value.h"
#include "game/battle/effects/EffectAttachPoint.h"
#include "game/battle/heroes/BattleEntity.h"
#include "game/battle/heroes/BattleHeroEnums.h"
#include "game/battle/heroes/Recoil.h"
#include "game/battle/tables/FaceMap.h"

class BattleHero;
class Collider;
class EffectMgr;
class VNBattleAnimatorController;

// The numbers of a hero by the names of BattleHeroPropertyType; others aren't kept.
struct BattleHeroProperty : Shared {
  BattleHeroProperty();
  double Get(BattleHeroPropertyType type) const { return m_propertys[NameOf(type)]; }

  Map<Text, double> m_propertys = Map<Text, double>::New();
};

struct BattleHeroSkillInfo : Shared {
  explicit BattleHeroSkillInfo(Ref<GameClient::SSkillData> skillData) : m_skillData(skillData) {}
  Ref<GameClient::SSkillData> m_skillData;
};

// For sorting heroes: those with the larger x stand first.
struct BattleHeroComParer {
  static int Compare(const Ref<BattleHero>& a, const Ref<BattleHero>& b);
};

class BattleHeroEntity : public BattleEntity {
 public:
  BattleHeroEntity(int heroID, Text resourceName, Ref<GameClient::SCardData> cardData, POSITION_IDX seatID,
                   Ref<GameObject> model, TEAM_IDX team, GameClient::EForceType force, Vec3 spawnPosition,
                   Quat spawnRotation, GameClient::ECardArrtibuteType element);

  // --- Movements, by the ids of the table "AnimationID".
  void SetHeroSkillNow(int skillType, double time);  // starts the movement's own effects too
  void SetHeroSkillNow(const Text& name, double time);
  void React(const char* movement);  // to what others do, if he has time
  void SetHeroSkillSoon(int skillType, double setTime, double waitTime);
  void SetHeroAttackTypeSoon(int attackType, double setTime, double waitTime);  // how a boss takes a hit
  void SetAttackedType(int attackedType) { m_attackedTypeNeedToSet = attackedType; }
  void ClearSkillSoon();
  int GetSkillNow() const { return m_skillNow; }  // the movement that has begun last
  // Where his weapon's head is so long after such a movement has begun, from where he stands and looking
  // ahead.
  Vec3 ReachOf(int movement, double time) const;
  void SetHitPart(int hitPart);
  void SetIdleState(int idleState);
  void SetAnimatorLayerWeight(int layerIdx, float weight);
  void EnableAnimator(bool enable);

  // --- Where it is.
  Ref<GameObject> GetGameObject() const override;  // while it is dead, its sword
  void UpdateEntity(double time) override;
  void SetPosition(Vec3 position) override;
  void SetAtSpawnPosition();
  void SetRotationInitiate() { SetRotation(m_spawnRotation * Quat::About({0, 1, 0}, m_spin)); }
  void ResetSpawnPositions();                    // by the formation as it is now
  void PlaceAnew(Vec3 position, Quat rotation);  // at once, when the fight is over
  void ThrowBack(Vec3 way, bool isSlain);
  // For a blow that he would hide; until then, or another blow that he doesn't.
  void MakeWay(Vec3 way, double until) { m_stepsAside = way, m_stepsBackAt = until; }
  // In the scene of a great skill he stands elsewhere, and flies as that says; until none is given.
  struct Stand {
    Vec3 home, place;
    Quat rotation;
    Vec3 scale;
    bool flies = false;             // without a shadow
    std::optional<Vec3> sees = {};  // else he looks ahead
  };
  void Stage(const std::optional<Stand>& stand);
  bool IsStaged() const { return m_stand.has_value(); }
  void FallBefore(Vec3 eye);  // so that one sees his face
  // Bosses and one's own fall where they stand.
  bool FliesWhenSlain() const { return !m_isBoss && m_teamIdx != TEAM_IDX::MY_TEAM; }
  void SetCurAttackHero(Ref<BattleHeroEntity> attackhero) { m_attackhero = attackhero; }
  void LookTo(Vec3 place) { m_lookAtTarget = place, m_lookTo = place; }  // else at who attacks
  // Who would be seen from behind waits half turned to the viewer, and looks to him. Now and then he looks at
  // the fight, one after the other in the order of their turns.
  void ShowFaceTo(Vec3 viewer, int turn);

  // --- Points on the model. A missing one is its root; none once the model is gone.
  Ref<GameObject> GetEffectAttachPoint(EffectAttachPoint type) const;
  Vec3 GetEffectAttachPos(EffectAttachPoint type) const;
  Vec3 GetBloodAttachPos() const;
  Vec3 WhereHeGoes() const { return m_stand ? Vec3() : m_recoil.Ahead(m_time); }  // beside his place
  List<Vec3> GetArrowPosList() const;
  Map<int, Ref<GameObject>> GetParts() const { return m_parts; }  // of a boss

  // --- Looks.
  void SetFace(FaceMap::FaceType face);
  void HandleUnitDisplayStateCmd(int stateID, Text bodyMaterial);
  void Rage(bool rages);  // flames rise behind him
  bool Rages() const { return !!m_rage; }
  void EndPresence();   // the glow behind a boss who doesn't rage yet
  bool IsWise() const;  // he fights by plans and spells
  bool IsWounded() const { return m_property->m_propertys.Find("hp_") <= 0; }  // he had fallen
  // After a great skill has thrown him, who isn't slain.
  const char* WayDown() const { return m_isBoss ? "Generic_HeavyHit" : "Generic_Recover"; }
  const char* WayIn() const { return m_isBoss && IsWise() ? "Generic_Conjure" : "Generic_InField"; }
  void EnableCollider(bool enable);
  void ResetChangableComponents();

  // --- What the native library tells of it.
  void HandleUnitSkillInitCmd(List<Ref<GameClient::SSkillData>> skills);
  void HeroPropChange(const Text& propName, double proVal);
  Ref<BattleHeroProperty> GetHeroProperty() const { return m_property; }
  bool GetIsDead() const { return m_isDead; }
  bool GetNeedRemove() const { return m_needRemove; }
  void HandleUnitDeadCmd() { m_isDead = true; }
  void SetNeedRemove() { m_needRemove = true; }
  void HandleUnitReviveCmd();
  void DoUnitDead();  // the body goes, and a sword tells where it fell
  bool HasLeftWeapon() const { return m_deadGO && m_deadGO->IsActive(); }

  void DestroyInfoRecircleGO();  // gives the model back for the next battle

  int m_heroID;
  int m_heroResourceID;  // its row
  const bool m_isSoldier;
  Text m_heroName, m_resourceName, m_prefabName;
  TEAM_IDX m_teamIdx;
  POSITION_IDX m_seatID;
  GameClient::EForceType m_country;
  GameClient::ECardArrtibuteType m_element;
  bool m_isBoss = false;
  bool m_isDrawn = false;  // casting his great skill; no lord is in clothes or wings of his own
  bool m_isDead = false;
  bool m_needRemove = false;
  bool m_isMourned = false;  // one has seen him fall from near: on the field only his weapon is left
  bool m_evades = false;     // the attack that is shown now
  float m_blow = 0.5f;       // how heavy that is: up to 1
  bool m_isCrushed = false;  // it is critical, or a boss's
  bool m_strikes = false;
  std::optional<Vec3> m_strikesAt;  // where his weapon hits whom he strikes from near
  double m_struckAfter = 0;         // the first whom it strikes, in seconds
  Vec3 m_spawnPosition;
  Quat m_spawnRotation;
  Map<int, Ref<BattleHeroSkillInfo>> m_skills = Map<int, Ref<BattleHeroSkillInfo>>::New();
  Ref<BattleHeroProperty> m_property = New<BattleHeroProperty>();

 private:
  // A movement that waits for its time, the next one first.
  struct Soon {
    int value;
    double due;
  };
  static void AddSoon(std::vector<Soon>& queue, Soon soon);
  static bool TakeDue(std::vector<Soon>& queue, double time, int& value);

  void Mark(const Text& kind);
  Ref<GameObject> ShowAura(const char* what) const;
  void FindPoints();
  void TurnHead();
  void Pulse(const char* parameter, int value);  // the animator gets it for one step
  void StepAnimator(double time);
  void ShowGhost(Ref<Shared> asset, Values);
  Ref<EffectMgr> Effects() const;

  Ref<VNBattleAnimatorController> m_animatorController;
  Map<Text, Ref<GameObject>> m_effectAttachPoints = Map<Text, Ref<GameObject>>::New();
  Map<int, Ref<GameObject>> m_parts = Map<int, Ref<GameObject>>::New();
  List<Ref<GameObject>> m_arrowList = List<Ref<GameObject>>::New();
  List<Ref<Collider>> m_collider = List<Ref<Collider>>::New();
  Ref<GameObject> m_faceTransform, m_bodyTransform;
  Ref<GameObject> m_deadGO;  // the sword with its name
  Ref<GameObject> m_presence, m_rage;
  List<Ref<GameObject>> m_marks = List<Ref<GameObject>>::New();  // by which gestures know how he moves
  Back<BattleHeroEntity> m_attackhero;
  std::optional<Vec3> m_lookTo, m_viewer;
  int m_turn = 0;
  float m_toViewer = 0;  // how far his head has turned there, from 0 to 1
  Vec3 m_lookAtTarget = {0, 1, 0};
  Recoil m_recoil;
  std::optional<Stand> m_stand;
  bool m_isStill = false;             // a state holds him
  double m_standsAt = 0;              // again, after he was thrown
  Vec3 m_stepsAside, m_steppedAside;  // as far as he is asked to, and has come
  double m_stepsBackAt = 0;
  Vec3 m_flown;                     // from his place, when he was struck
  float m_stance = 0;               // degrees, from his side's direction
  float m_spin = 0;                 // likewise
  double m_time = 0;
  int m_hitPart = 0;
  int m_skillNow = -1;
  int m_skillTypeNeedSet = -1;       // -1: none waits
  int m_attackedTypeNeedToSet = -1;  // likewise
  std::vector<Soon> m_skillStored, m_attackTypeStored;
};
