/*
 * Joins three parts into one hero and hands commands on to them. The entity is made first, since
 * both managers are built on it and share it. In each frame the state manager runs before the
 * entity, so a movement that is asked for there can still begin in the same frame; what shows on
 * him comes last.
 */
#include "game/battle/heroes/BattleHero.h"

BattleHero::BattleHero(int heroID, Text resourceName, Ref<GameClient::SCardData> cardData,
                       POSITION_IDX seatID, Ref<GameObject> model, Vec3 spawnPosition, Quat spawnRotation,
                       TEAM_IDX team, GameClient::EForceType force, bool specialIn,
                       GameClient::ECardArrtibuteType element)
    : m_heroEntity(New<BattleHeroEntity>(heroID, resourceName, cardData, seatID, model, team, force,
                                         spawnPosition, spawnRotation, element)),
      m_heroStateMgr(New<BattleHeroStateMgr>(
          m_heroEntity, specialIn, Callback<EBattleHeroStateType>(this, &BattleHero::ChangeStateFinishCall))),
      m_stateEffectMgr(New<BattleHeroSkillStateMgr>(m_heroEntity)) {}

void BattleHero::UpdateHero(double time) {
  m_heroStateMgr->UpdateHeroState(time);
  m_heroEntity->UpdateEntity(time);
  m_stateEffectMgr->Update(time);
}

void BattleHero::RemoveClientUnitCmd() {
  m_heroStateMgr->RemoveClientUnitCmd();
  m_stateEffectMgr->RemoveClientUnitCmd();
  m_heroEntity->DestroyInfoRecircleGO();
}

void BattleHero::SetLeaveField() {
  m_heroEntity->SetNeedRemove();
  m_heroStateMgr->SetLeaveField();
}

void BattleHero::SetCurAttackHero(Ref<BattleHeroEntity> attackhero) {
  // He never becomes his own attacker; whoever was set before stays.
  if (!(attackhero == m_heroEntity)) m_heroEntity->SetCurAttackHero(attackhero);
}

void BattleHero::ChangeStateFinishCall(EBattleHeroStateType curState) {
  if (curState == EBattleHeroStateType::IDLE) m_stateEffectMgr->ChangeStateResetIdleState();
}
