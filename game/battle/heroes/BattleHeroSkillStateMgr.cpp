#include "game/battle/heroes/BattleHeroSkillStateMgr.h"

struct BattleHeroSkillStateMgr::Effect : Shared {};
BattleHeroSkillStateMgr::BattleHeroSkillStateMgr(Ref<BattleHeroEntity> entity) : m_entity(entity) {}
BattleHeroSkillStateMgr::~BattleHeroSkillStateMgr() = default;
void BattleHeroSkillStateMgr::HandleAddStateCmd(int, Ref<GameClient::SkillState>) {}
void BattleHeroSkillStateMgr::HandleRemoveStateCmd(int) {}
void BattleHeroSkillStateMgr::DamageState(List<Ref<GameClient::SStateOperation>>, Ref<GameClient::SSkillData>,
                                          double) {}
void BattleHeroSkillStateMgr::Update(double) {}
void BattleHeroSkillStateMgr::StateAppear(bool) {}
void BattleHeroSkillStateMgr::ChangeStateResetIdleState() {}
void BattleHeroSkillStateMgr::RemoveClientUnitCmd() {}
