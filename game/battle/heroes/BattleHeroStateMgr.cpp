/*
 * Runs a hero's state machine: one object per state is made at the start and used again each time
 * the state is entered. Commands wrap their data in a parameter object that names its target
 * state, and ChangeState exits the current state, enters the target and tells the callback. The
 * attack-end commands are instead passed to the current state, which decides what follows.
 * UpdateHeroState supplies the time that all entries use.
 */
#include "game/battle/heroes/BattleHeroStateMgr.h"

#include "engine/scene/Clock.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/heroes/states/AttackStates.h"
#include "game/battle/heroes/states/RestStates.h"

namespace {

// Gives each state class a plain function of the same signature, since a constructor's address
// can't be put in a table.
template <class State>
Ref<BattleHeroStateBase> Make(BattleHeroStateMgr& hero, EBattleHeroStateType type) {
  return New<State>(hero, type);
}

// By EBattleHeroStateType.
constexpr Ref<BattleHeroStateBase> (*makers[])(BattleHeroStateMgr&, EBattleHeroStateType) = {
    Make<BattleHeroStateRunIn>,      Make<BattleHeroStateIdle>,        Make<BattleHeroStateAttack>,
    Make<BattleHeroStateBeAttacked>, Make<BattleHeroStateMoveForward>, Make<BattleHeroStateMoveBack>,
    Make<BattleHeroStateDead>,       Make<BattleHeroStateCelebrate>,   Make<BattleHeroStatePrepare>,
    Make<BattleHeroStateTeamSkill>,  Make<BattleHeroStateInField>,     Make<BattleHeroStateLeaveField>};

}  // namespace

BattleHeroStateMgr::BattleHeroStateMgr(Ref<BattleHeroEntity> heroEntity, bool specialIn,
                                       Callback<EBattleHeroStateType> changeStateCall)
    : m_heroEntity(heroEntity), m_time(Clock::GameTime()), m_changeStateCall(changeStateCall) {
  // The index serves as the type, so the makers must stand in the order of the enum: index 6 makes
  // BattleHeroStateDead, and DEAD is 6. A new state needs its maker at the same place and a larger
  // m_states.
  for (std::size_t i = 0; i < m_states.size(); ++i) {
    m_states[i] = makers[i](*this, static_cast<EBattleHeroStateType>(i));
  }
  // Goes through Enter, not ChangeState: there is no state to exit, and the callback doesn't hear
  // of the first one.
  Enter(
      New<BattleHeroStatePassPara>(specialIn ? EBattleHeroStateType::InField : EBattleHeroStateType::RUN_IN));
}

void BattleHeroStateMgr::UpdateHeroState(double time) {
  // Stored before the state runs, so that a state entered during this update starts at its time. A
  // command between two updates enters with the time of the last one.
  m_time = time;
  if (m_curState) m_curState->UpdateState(time);
}

void BattleHeroStateMgr::Enter(const Ref<BattleHeroStatePara>& statePara) {
  // Set before the state is entered, so that a state which leads on at once is itself exited by
  // the nested change.
  m_curState = m_states[ToInt(statePara->m_targetStateType)];
  m_curState->Enter(m_time, statePara);
}

void BattleHeroStateMgr::ChangeState(Ref<BattleHeroStatePara> statePara) {
  // If B leads on to C while it is entered, the callback hears of C first and of B afterwards,
  // when C is already the current state.
  EBattleHeroStateType target = statePara->m_targetStateType;
  if (m_curState) m_curState->Exit();
  Enter(statePara);
  m_changeStateCall(target);
}

void BattleHeroStateMgr::ChangeToIdle() {
  // States can end here without asking whether the hero died meanwhile.
  if (m_heroEntity->GetIsDead()) {
    ChangeState(New<BattleHeroStateDeadPara>(HeroTables::AnimationId("Generic_Dead"), false));
  } else {
    ChangeState(New<BattleHeroStateIdlePara>(HeroTables::AnimationId("Idle")));
  }
}

EBattleHeroStateType BattleHeroStateMgr::GetCurStateType() const {
  // Needs a current state, so it mustn't be called after RemoveClientUnitCmd.
  return m_curState->GetType();
}

// --- Commands.

void BattleHeroStateMgr::ShowAttackCmd(List<int> stageTargets, DamagesByHero targets,
                                       Ref<GameClient::SSkillData> skillData) {
  ChangeState(New<BattleHeroStateAttackPara>(stageTargets, targets, skillData));
}

void BattleHeroStateMgr::ShowAttackBackCmd(Ref<GameClient::SSkillData> skillData) {
  ChangeState(New<BattleHeroStateBackPara>(skillData));
}

void BattleHeroStateMgr::ShowDamageCmd(int attackerID, Ref<GameClient::SSkillData> skillData,
                                       List<Ref<GameClient::DamageShowData>> damages) {
  // Damage that the hero does to itself doesn't take it out of its attack.
  if (attackerID != m_heroEntity->m_heroID)
    ChangeState(New<BattleHeroStateBeAttackedPara>(skillData, damages));
}

void BattleHeroStateMgr::ShowAttackEndCmd(int, int, Ref<GameClient::SSkillData> skillData) {
  if (m_curState) m_curState->HandleAttackEndCmd(skillData);
}

void BattleHeroStateMgr::ShowAttackerEndCmd(Ref<GameClient::SSkillData> skillData) {
  if (m_curState) m_curState->ShowAttackerEndCmd(skillData);
}

void BattleHeroStateMgr::TeamSkill(Ref<VNTeamSkillCharInfo> teamSkillCharInfo) {
  ChangeState(New<BattleHeroStateTeamSkillPara>(teamSkillCharInfo));
}

void BattleHeroStateMgr::TeamSkillEnd() {
  if (m_heroEntity->GetIsDead()) {
    // A dead hero is only put back in its place and its state stays as it is.
    m_heroEntity->SetAtSpawnPosition();
  } else {
    ChangeToIdle();
  }
}

void BattleHeroStateMgr::Celebrate(bool isWin) {
  ChangeState(New<BattleHeroStateCelebratePara>(isWin));
}

void BattleHeroStateMgr::HandleUnitReviveCmd() {
  m_heroEntity->HandleUnitReviveCmd();
  // The idle state is entered directly with the animation of coming into the field, where
  // ChangeToIdle would play the usual one.
  ChangeState(New<BattleHeroStateIdlePara>(HeroTables::AnimationId("Generic_InField")));
}

void BattleHeroStateMgr::SetLeaveField() {
  ChangeState(New<BattleHeroStatePassPara>(EBattleHeroStateType::LeaveField));
}

void BattleHeroStateMgr::RemoveClientUnitCmd() {
  // The state exits while the callback and both managers are still set. With no current state,
  // updates and attack-end commands then do nothing.
  if (m_curState) m_curState->Exit();
  m_curState = nullptr;
  m_changeStateCall.Clear();
  m_battleUISys = nullptr;
  m_sceneSysMgr = nullptr;
}
