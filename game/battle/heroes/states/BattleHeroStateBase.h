// What a hero can be doing. A state is entered with the record of what it needs to know, updated each frame,
// and left when the hero changes to another one.
#pragma once

#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/BattleHeroStateMgr.h"

class BattleHeroStateBase : public Shared {
 public:
  BattleHeroStateBase(BattleHeroStateMgr& hero, EBattleHeroStateType type)
      : m_battleHeroStateType(type), m_stateAgency(hero), m_heroEntity(hero.GetHeroEntity()) {}
  EBattleHeroStateType GetType() const { return m_battleHeroStateType; }

  virtual void Enter(double time, const Ref<BattleHeroStatePara>& para) = 0;
  virtual void UpdateState(double time) { m_stateTime = time; }
  virtual void Exit() {}
  // Some attack has ended; this hero's own show has.
  virtual void HandleAttackEndCmd(const Ref<GameClient::SSkillData>&) {}
  virtual void ShowAttackerEndCmd(const Ref<GameClient::SSkillData>&) {}

 protected:
  double Elapsed() const { return m_stateTime - m_enterTime; }  // since it was entered
  void Play(int animation) { m_heroEntity->SetHeroSkillNow(animation, m_stateTime); }
  void Play(const char* animation) { m_heroEntity->SetHeroSkillNow(animation, m_stateTime); }
  void SetHeroAtSpawnPos() { m_heroEntity->SetPosition(m_heroEntity->m_spawnPosition); }
  void Die();  // to the state of the dead

  const EBattleHeroStateType m_battleHeroStateType;
  BattleHeroStateMgr& m_stateAgency;  // has the states
  const Ref<BattleHeroEntity> m_heroEntity;
  double m_enterTime = 0, m_stateTime = 0;
};

// A state with a record of its own; it ignores others.
template <class Para>
class HeroState : public BattleHeroStateBase {
 public:
  using BattleHeroStateBase::BattleHeroStateBase;

  void Enter(double time, const Ref<BattleHeroStatePara>& para) final {
    m_enterTime = m_stateTime = time;
    m_para = Cast<Para>(para);
    if (m_para) Begin();
  }

 protected:
  virtual void Begin() = 0;

  Ref<Para> m_para;
};
