#include "game/battle/heroes/states/RestStates.h"

#include "abi/BattleEnums.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/BossEntrance.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/tables/FingureMap.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"

namespace {

void ReleaseToken(GameClient::EFieldTokenType token) {
  VornCore::HandleGMCmd(Str("releaseTokenFiled ", ToInt(token)));
}

}  // namespace

void BattleHeroStateBase::Die() {
  m_stateAgency.ChangeState(New<BattleHeroStateDeadPara>(HeroTables::AnimationId("Generic_Dead"), false));
}

// --- At the battle's beginning.

void BattleHeroStateRunIn::Begin() {
  constexpr double withoutRow = 0.01;  // seconds
  auto row = HeroTables::ModelOf(m_heroEntity->m_resourceName);
  m_birthTimeLength = row ? row->RunInUseTime : withoutRow;
  m_unlockCmd = false;
  SetHeroAtSpawnPos();
  Play("Generic_RunIn");
}

void BattleHeroStateRunIn::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (Elapsed() > m_birthTimeLength) Report();
  if (m_heroEntity->GetIsDead()) Die();
}

// The battle waits for it, also when an attack cuts the run short.
void BattleHeroStateRunIn::Report() {
  if (!std::exchange(m_unlockCmd, true)) GameClient::createUnitOK(m_heroEntity->m_heroID);
}

// --- Standing.

void BattleHeroStateIdle::Begin() {
  if (m_heroEntity->GetIsDead()) return Die();
  SetHeroAtSpawnPos();
  Play(m_para->m_idleSkillType);
}

void BattleHeroStateIdle::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (m_heroEntity->GetIsDead()) Die();
}

// --- Death: the body dissolves, and what is left fades when the hero is to be removed. A boss keeps its
// body.

void BattleHeroStateDead::Begin() {
  m_heroEntity->EnableAnimator(true);  // a state may have stopped it
  // Who fell from the blow lies there already.
  if (m_heroEntity->GetSkillNow() != m_para->m_deadSkillType) Play(m_para->m_deadSkillType);
  m_heroEntity->ClearSkillSoon();
  m_changeDead = !m_heroEntity->m_isBoss;
}

void BattleHeroStateDead::UpdateState(double time) {
  constexpr double dissolveTime = 1, fadeBegin = 5, fadeEnd = 8;
  BattleHeroStateBase::UpdateState(time);
  if (m_para->m_deadImmediate) return Remove();
  if (m_changeDead && Elapsed() > dissolveTime) {
    m_heroEntity->DoUnitDead();
    m_changeDead = false;
  } else if (m_changeDead) {
    m_heroEntity->Dissolve(static_cast<float>(Elapsed()));
  }
  if (!m_heroEntity->GetNeedRemove()) return;
  if (Elapsed() > fadeEnd) {
    Remove();
  } else if (Elapsed() > fadeBegin) {
    m_heroEntity->Dissolve(static_cast<float>((Elapsed() - fadeBegin) / (fadeEnd - fadeBegin)));
  }
}

void BattleHeroStateDead::Remove() {
  if (m_heroEntity->GetNeedRemove()) BattleCharactorMgr::GetInstance()->DeleteHero(m_heroEntity->m_heroID);
}

// --- At the battle's end.

void BattleHeroStateCelebrate::Begin() {
  Play(m_para->m_isWin ? "Generic_Win" : "Generic_Lose");
  m_heroEntity->ClearSkillSoon();
  SetHeroAtSpawnPos();
}

// --- In and out between the others. The battle stands still meanwhile.

void BattleHeroStateInField::Begin() {
  m_reported = false;
  if (auto row = HeroTables::ModelOf(m_heroEntity->m_resourceName)) m_inFieldUseTime = row->InFieldUseTime;
  if (m_heroEntity->m_isBoss) m_inFieldUseTime = BossEntrance::seconds * Clock::TimeScale();
  Play("Generic_InField");
}

void BattleHeroStateInField::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (Elapsed() <= m_inFieldUseTime) return;
  Report();
  m_stateAgency.ChangeToIdle();
}

void BattleHeroStateInField::Report() {
  if (std::exchange(m_reported, true)) return;
  GameClient::createUnitOK(m_heroEntity->m_heroID);
  ReleaseToken(GameClient::EFieldTokenType_AddUnit);
}

void BattleHeroStateLeaveField::Begin() {
  m_reported = false;
  if (auto row = HeroTables::ModelOf(m_heroEntity->m_resourceName))
    m_leaveFieldUseTime = row->LeaveFieldUseTime;
  Play("Generic_LeaveField");
}

void BattleHeroStateLeaveField::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (Elapsed() <= m_leaveFieldUseTime) return;
  m_stateAgency.ChangeState(New<BattleHeroStateDeadPara>(HeroTables::AnimationId("Idle"), true));
}

void BattleHeroStateLeaveField::Report() {
  if (!std::exchange(m_reported, true)) ReleaseToken(GameClient::EFieldTokenType_RemoveUnit);
}
