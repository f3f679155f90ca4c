// BattleHeroStateMgr: what a hero is doing: it is always in one state, from running in to fading away.
// Commands of the battle and the states themselves lead to the next one (heroes/states/ has them).
//
//   any -> PREPARE -> MOVE_FORWARD -> ATTACK -> MOVE_BACK -> IDLE            who attacks
//   any -> BE_ATTACKED -> IDLE or DEAD                                       who is hit
#pragma once

#include <array>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"

class BattleHeroEntity;
class BattleHeroStateBase;
class BattleSceneMgr;
class BattleUIMgr;
struct VNTeamSkillCharInfo;

ENUM(EBattleHeroStateType, std::int32_t, RUN_IN = 0, IDLE = 1, ATTACK = 2, BE_ATTACKED = 3, MOVE_FORWARD = 4,
     MOVE_BACK = 5, DEAD = 6, CELEBRATE = 7, PREPARE = 8, TEAM_SKILL = 9, InField = 10, LeaveField = 11)

// What a state needs to know. The states of one attack share the same lists: a target that one takes away is
// gone for the next.
struct BattleHeroStatePara : Shared {
  explicit BattleHeroStatePara(EBattleHeroStateType targetStateType) : m_targetStateType(targetStateType) {}
  EBattleHeroStateType m_targetStateType;
};

using DamagesByHero = Map<int, List<Ref<GameClient::DamageShowData>>>;

class BattleHeroStateMgr : public Shared {
 public:
  BattleHeroStateMgr(Ref<BattleHeroEntity> heroEntity, bool specialIn,
                     Callback<EBattleHeroStateType> changeStateCall);

  void UpdateHeroState(double time);
  // After the change the callback hears of it. A state may lead on while it is entered; that change is
  // complete first.
  void ChangeState(Ref<BattleHeroStatePara> statePara);
  EBattleHeroStateType GetCurStateType() const;

  // --- Commands.
  // stageTargets: whom each stage of the attack aims at; targets: everybody who is hit.
  void ShowAttackCmd(List<int> stageTargets, DamagesByHero targets, Ref<GameClient::SSkillData> skillData);
  void ShowAttackBackCmd(Ref<GameClient::SSkillData> skillData);
  void ShowDamageCmd(int attackerID, Ref<GameClient::SSkillData> skillData,
                     List<Ref<GameClient::DamageShowData>> damages);
  void ShowAttackEndCmd(int srcID, int targetID, Ref<GameClient::SSkillData> skillData);
  void ShowAttackerEndCmd(Ref<GameClient::SSkillData> skillData);
  void TeamSkill(Ref<VNTeamSkillCharInfo> teamSkillCharInfo);
  void TeamSkillEnd();
  void Celebrate(bool isWin);
  void HandleUnitReviveCmd();
  void SetLeaveField();
  void RemoveClientUnitCmd();  // no state from now on

  // --- For the states.
  void SetUISys(Ref<BattleUIMgr> uiSysMgr) { m_battleUISys = uiSysMgr; }
  void SetSceneMgr(Ref<BattleSceneMgr> sceneSysMgr) { m_sceneSysMgr = sceneSysMgr; }
  Ref<BattleHeroEntity> GetHeroEntity() const { return m_heroEntity; }
  Ref<BattleUIMgr> GetBattleUISys() const { return m_battleUISys; }
  Ref<BattleSceneMgr> GetSceneMgr() const { return m_sceneSysMgr; }
  void ChangeToIdle();  // or to its death, when it has died

 private:
  void Enter(const Ref<BattleHeroStatePara>& statePara);

  Ref<BattleHeroEntity> m_heroEntity;
  std::array<Ref<BattleHeroStateBase>, 12> m_states;
  Ref<BattleHeroStateBase> m_curState;
  Ref<BattleUIMgr> m_battleUISys;
  Ref<BattleSceneMgr> m_sceneSysMgr;
  double m_time;
  Callback<EBattleHeroStateType> m_changeStateCall;
};
