// The player's turn: a skill, then whom it hits.

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/UICamera.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

// --- The skills.

void FieldSys::HandleUnitSkillInitCmd(int cardID, List<Skill> skills) {
  auto hero = m_battleCharactorMgr->GetHero(cardID);
  bool hasNone = !skills || (SceneType() == ESceneType_Show && hero && hero->GetHeroEntity()->m_isBoss);
  if (hasNone) skills = List<Skill>::New();
  m_battleCharactorMgr->HandleUnitSkillInitCmd(cardID, skills);
  m_cardSkills.Set(cardID, skills);
  if (auto coolDowns = m_coolDownMap.Find(cardID)) {
    coolDowns.Clear();
    for (auto skill : skills) {
      if (skill) coolDowns.Set(skill->skill_id_, 0);
    }
  }
  ShowCoolDowns();
}

void FieldSys::HandleUnitSkillBeginCmd(int cardID) {
  m_waitingForAttackHero = cardID;
  if (!m_battleUIMgr) return;
  if (SceneType() == ESceneType_Show && std::exchange(m_isFirstAttack, false))
    m_battleUIMgr->ShowFirstBattle();
  m_battleUIMgr->SetCurSkillHeroID(cardID);
  if (m_cardSkills.Contains(cardID) && !OfferSkills(cardID)) return;
  ShowCoolDowns();
  auto hero = m_battleCharactorMgr->GetHero(cardID);
  if (hero && m_battleSecenMgr) m_battleSecenMgr->SkillBegin(hero->GetHeroEntity());
}

// The last one that can be cast is chosen at first, else the usual one.
bool FieldSys::OfferSkills(int cardID) {
  auto skills = m_cardSkills[cardID];
  m_curSkill = getDefaultSkill(cardID);
  m_battleUIMgr->ShowSkillIcons(true);
  if (!m_curSkill && !skills.Count()) return false;
  if (!m_curSkill) m_curSkill = skills.First();
  m_battleUIMgr->SetSkils(skills, m_curSkill);
  int chosen = m_curSkill->skill_id_;
  for (auto skill : skills) {
    int refusal = canCastSkill(cardID, skill->skill_id_);
    m_battleUIMgr->SkillAvailable(skill, refusal);
    if (!refusal) chosen = skill->skill_id_;
  }
  SetSelectSkill(chosen);
  ResetSkillTarget(cardID, m_curSkill->skill_id_);
  return true;
}

void FieldSys::SetSelectSkill(int skillID) {
  if (canCastSkill(m_waitingForAttackHero, skillID) != 0) return;
  auto skills = m_cardSkills.Find(m_waitingForAttackHero);
  auto skill =
      skills ? skills.Find([=](const Skill& known) { return known->skill_id_ == skillID; }) : nullptr;
  if (!skill) return;
  m_curSkill = skill;
  if (m_battleUIMgr) m_battleUIMgr->SkillSelected(skill);
  ResetSkillTarget(m_waitingForAttackHero, skillID);
}

void FieldSys::OnHeroClickSkill(int skillID) {
  SetSelectSkill(skillID);
}

// --- The targets.

void FieldSys::ResetSkillTarget(int skillHeroID, int skillID) {
  m_skillTarget = nullptr;
  m_targets = getSkillTargets(skillHeroID, skillID);
  if (!m_battleUIMgr) return;
  m_battleUIMgr->SetSkillTarget(skillHeroID, skillID, m_targets);
  auto first = m_targets.Count() ? m_battleCharactorMgr->GetHero(m_targets.First()->target_id_) : nullptr;
  if (first) m_battleUIMgr->SetGuideTarget(first);
}

void FieldSys::ClearTarget() {
  m_targets.Clear();
  if (m_battleUIMgr) m_battleUIMgr->ClearTarget();
}

void FieldSys::HandleUnitBeginCmd() {
  m_skillTarget = nullptr;
  RefreshOrder();
}

void FieldSys::HandleCastOKCmd() {
  HandleEndPVPTimerCmd();
  ClearTarget();
}

void FieldSys::HandleEndPVPTimerCmd() {
  if (m_battleUIMgr) m_battleUIMgr->ShowSkillIcons(false);
}

// --- The finger on the field. A boss may be hit at one of its parts.

Ref<BattleHero> FieldSys::GetClickHero() {
  if (!m_cameraMgr || UICamera::HoveredWidget()) return nullptr;
  auto hit = VNCommonFunc::CameraRayCollideWithObject(m_cameraMgr->GetCamera());
  if (!hit) return nullptr;
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    if (hero->GetGameObject() == hit) return hero;
    for (auto [partId, part] : hero->GetParts()) {
      if (!(part == hit)) continue;
      m_partID = partId;
      return hero;
    }
  }
  return nullptr;
}

void FieldSys::OnMouseDown() {
  m_partID = -1;
  m_skillTarget = GetClickHero();
  m_skillTargetID = m_skillTarget ? m_skillTarget->GetHeroEntity()->m_heroID : -1;
}

void FieldSys::OnShortPress() {
  if (!m_skillTarget || !m_curSkill) return;
  auto entity = m_skillTarget->GetHeroEntity();
  if (m_targets.FindIndex([&](const auto& target) { return target->target_id_ == entity->m_heroID; }) >= 0) {
    if (m_partID == -1) m_battleCharactorMgr->PlayAttackTargetEffect(entity->GetPosition());
    VornCore::SkillAttack(m_waitingForAttackHero, m_curSkill->skill_id_, m_skillTargetID, m_partID);
  } else if (m_targets.Count() && !m_story->HasGuide()) {
    Toast(10726);
  }
  if (m_story->HasGuide()) OnDialogFinished(nullptr);
}

// What is on the hero, for as long as it is pressed.
void FieldSys::OnLongPress(Vec3 pos) {
  auto entity = m_skillTarget ? m_skillTarget->GetHeroEntity() : nullptr;
  auto buffs = entity ? getUnitBuffData(entity->m_heroID) : nullptr;
  if (!buffs || !m_battleUIMgr) return;
  bool isMine = entity->m_teamIdx == TEAM_IDX::MY_TEAM;
  bool isPlayer = isMine && isLeaderCard(entity->m_heroResourceID) &&
                  isPlayerSide(game_client_->local_corp_id_);
  auto player = game_client_->player_;
  m_battleUIMgr->ShowPressArrow(pos);
  m_battleUIMgr->RefreshBuffPanel(buffs, getUnitBuffStateData(entity->m_heroID), isMine,
                                  isPlayer && player ? player->playerName_ : entity->m_heroName,
                                  NameOf(entity->m_element));
}
