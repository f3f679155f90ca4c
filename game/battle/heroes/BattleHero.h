// BattleHero: one hero of the battle: its model, what it is doing (BattleHeroStateMgr), and the states that
// show on it (BattleHeroSkillStateMgr). Each command goes to the part that it concerns.
#pragma once

#include "abi/EnumNames.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/BattleHeroSkillStateMgr.h"
#include "game/battle/heroes/BattleHeroStateMgr.h"

class BattleHero : public Shared {
 public:
  BattleHero(int heroID, Text resourceName, Ref<GameClient::SCardData> cardData, POSITION_IDX seatID,
             Ref<GameObject> model, Vec3 spawnPosition, Quat spawnRotation, TEAM_IDX team,
             GameClient::EForceType force, bool specialIn, GameClient::ECardArrtibuteType element);

  void UpdateHero(double time);
  void RemoveClientUnitCmd();  // leaves the battle
  void SetLeaveField();        // walks off, and is removed then

  Ref<BattleHeroEntity> GetHeroEntity() const { return m_heroEntity; }
  Ref<BattleHeroStateMgr> GetStateMgr() const { return m_heroStateMgr; }
  Ref<BattleHeroSkillStateMgr> GetHeroState() const { return m_stateEffectMgr; }
  Ref<GameObject> GetGameObject() const { return m_heroEntity->GetGameObject(); }
  EBattleHeroStateType GetCurStateType() const { return m_heroStateMgr->GetCurStateType(); }
  bool GetIsDead() const { return m_heroEntity->GetIsDead(); }

  // --- To its model.
  Map<int, Ref<GameObject>> GetParts() const { return m_heroEntity->GetParts(); }
  void EnableCollider(bool enable) { m_heroEntity->EnableCollider(enable); }
  void SetFace(FaceMap::FaceType face) { m_heroEntity->SetFace(face); }
  void SetHitPart(int hitPart) { m_heroEntity->SetHitPart(hitPart); }
  void SetAttackedType(int attackedType) { m_heroEntity->SetAttackedType(attackedType); }
  void SetCurAttackHero(Ref<BattleHeroEntity> attackhero);
  Color GetColor(const Text& name) const { return m_heroEntity->GetColor(name); }
  float GetFloat(const Text& name) const { return m_heroEntity->GetFloat(name); }
  void SetColor(const Text& name, float r, float g, float b, float a) {
    m_heroEntity->SetColor(name, r, g, b, a, false);
  }
  void SetFloatProperty(const Text& name, float value) { m_heroEntity->SetFloatProperty(name, value); }

  // --- To the states that show on it.
  void StateAppear(bool appear) { m_stateEffectMgr->StateAppear(appear); }

 private:
  void ChangeStateFinishCall(EBattleHeroStateType curState);

  Ref<BattleHeroEntity> m_heroEntity;
  Ref<BattleHeroStateMgr> m_heroStateMgr;
  Ref<BattleHeroSkillStateMgr> m_stateEffectMgr;
};
