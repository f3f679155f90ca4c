#include "game/battle/heroes/states/RestStates.h"

#include "abi/BattleEnums.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/BossEntrance.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/heroes/Weapon.h"
#include "game/battle/tables/FingureMap.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"
#include "game/scene/plates/CoversSigns.h"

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
  if (m_para->m_idleSkillType != BattleHeroStateIdlePara::goesOn) Play(m_para->m_idleSkillType);
}

// Who is staged moves as that wants it, and is gone with it.
void BattleHeroStateIdle::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (m_heroEntity->GetIsDead() && !m_heroEntity->IsStaged()) Die();
}

// --- Death: who has fallen lies there for a moment. Then he goes in clouds; of soldiers some go in dust, and
// some get up and flee. What is left of a hero, his weapon, goes when he is to be removed, and so does a
// boss; that of one's own stays until the battle's end.

void BattleHeroStateDead::Begin() {
  constexpr double lies = 1.1, falls = 0.8, liesLong = 5;                     // seconds
  m_heroEntity->EnableAnimator(true);                                         // a state may have stopped it
  int now = m_heroEntity->GetSkillNow();  // from the blow, or thrown by a great skill
  bool hasFallen = now == HeroTables::AnimationId("Generic_Flung") ||
                   now == HeroTables::AnimationId("Generic_Landed") || now == m_para->m_deadSkillType;
  if (!hasFallen) Play(m_para->m_deadSkillType);
  m_heroEntity->ClearSkillSoon();
  m_isBodyThere = !m_heroEntity->m_isMourned;
  if (!m_isBodyThere) m_heroEntity->DoUnitDead();
  m_clouds = -1;
  m_goes = m_heroEntity->m_isBoss ? liesLong : hasFallen ? lies : falls;
  constexpr const char* ofSoldiers[] = {"Generic_GoneAsSoul", "Generic_Flee", "Generic_GoneInDust",
                                        "Generic_GoneInLeaves", "Generic_Gone"};
  constexpr std::size_t usual = std::size(ofSoldiers) - 1;
  auto number = static_cast<std::size_t>(m_heroEntity->m_heroID);
  std::size_t varied = (number + number / usual) % usual;  // neighbours in a column go in different ways, too
  m_farewell = ofSoldiers[hasFallen && m_heroEntity->m_isSoldier ? varied : usual];
}

void BattleHeroStateDead::UpdateState(double time) {
  constexpr double swordStays = 5;
  BattleHeroStateBase::UpdateState(time);
  if (m_para->m_deadImmediate) return Remove();
  bool isRemoved = m_heroEntity->GetNeedRemove(), isBoss = m_heroEntity->m_isBoss;
  if (m_isBodyThere && (isRemoved || !isBoss) && AreCloudsOver(m_farewell, m_goes) && !Flees()) {
    if (isBoss) return Remove();
    m_heroEntity->DoUnitDead();
    m_isBodyThere = false;
  }
  if (m_heroEntity->HasLeftWeapon()) ShowName();
  if (m_heroEntity->m_teamIdx == TEAM_IDX::MY_TEAM) return;
  if (m_isBodyThere || !isRemoved) return;
  bool isWeaponGone =
      m_heroEntity->HasLeftWeapon() ? AreCloudsOver("Generic_SwordGone", swordStays) : Elapsed() > swordStays;
  if (isWeaponGone) Remove();
}

// They burst out at that moment, where he is seen at all. What goes is hidden by them a little later.
bool BattleHeroStateDead::AreCloudsOver(const char* clouds, double since) {
  constexpr double hide = 0.13;
  if (Elapsed() < since) return false;
  if (m_clouds < since) {
    m_clouds = Elapsed();
    if (!m_heroEntity->IsHidden()) Play(clouds);
  }
  return Elapsed() >= m_clouds + hide;
}

// Not before who falls near it.
void BattleHeroStateDead::ShowName() {
  constexpr float near = 7;
  auto name = m_heroEntity->GetGameObject()->FindComponent<FadesWhenCovered>("Name");
  bool hasRoom = true;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto other = hero->GetHeroEntity();
    bool falls = (other->GetIsDead() || GameClient::isSlain(id)) && !other->HasLeftWeapon();
    if (falls && other->GetGameObject()->IsActive())
      hasRoom &= Distance(other->GetPosition(), m_heroEntity->GetPosition()) > near;
  }
  if (name) name->SetHasRoom(hasRoom);
}

// Without his weapon, aside, where nobody hides him, until he is out of sight.
bool BattleHeroStateDead::Flees() {
  constexpr double untilHeIsGone = 1.1;
  constexpr float speed = 12;  // steps a second
  double since = Elapsed() - m_goes;
  if (m_farewell != Text("Generic_Flee") || since > untilHeIsGone) return false;
  DropWeapons(*m_heroEntity->GetGameObject());
  Vec3 way = m_heroEntity->m_spawnRotation * Vec3{-0.8f, 0, -0.6f};
  m_heroEntity->SetPosition(m_heroEntity->m_spawnPosition + way * (speed * static_cast<float>(since)));
  m_heroEntity->GetGameObject()->SetRotation(Quat::Looking(way));
  return true;
}

void BattleHeroStateDead::Remove() {
  if (m_heroEntity->GetNeedRemove()) BattleCharactorMgr::GetInstance()->DeleteHero(m_heroEntity->m_heroID);
}

// --- At the battle's end.

void BattleHeroStateCelebrate::Begin() {
  Play(!m_para->m_isWin ? "Generic_Lose" : m_heroEntity->IsWounded() ? "Generic_Wounded" : "Generic_Win");
  m_heroEntity->ClearSkillSoon();
  SetHeroAtSpawnPos();
}

// --- In and out between the others. The battle stands still meanwhile.

void BattleHeroStateInField::Begin() {
  m_reported = false;
  if (auto row = HeroTables::ModelOf(m_heroEntity->m_resourceName)) m_inFieldUseTime = row->InFieldUseTime;
  if (m_heroEntity->m_isBoss) m_inFieldUseTime = BossEntrance::seconds * Clock::TimeScale();
  Play(m_heroEntity->WayIn());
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
