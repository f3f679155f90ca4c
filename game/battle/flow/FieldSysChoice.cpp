// The player's turn (PlayersTurn): when it begins and ends, and what the finger does on the field.

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/ui/UICamera.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/PlayersTurn.h"
#include "game/battle/flow/TurnOrder.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

void FieldSys::HandleUnitSkillInitCmd(int cardID, List<Skill> skills) {
  auto hero = m_battleCharactorMgr->GetHero(cardID);
  bool hasNone = !skills || (SceneType() == ESceneType_Show && hero && hero->GetHeroEntity()->m_isBoss);
  if (hasNone) skills = List<Skill>::New();
  m_battleCharactorMgr->HandleUnitSkillInitCmd(cardID, skills);
  m_turn->SetSkills(cardID, skills);
}

void FieldSys::HandleUnitSkillBeginCmd(int cardID) {
  if (m_battleUIMgr && SceneType() == ESceneType_Show && std::exchange(m_isFirstAttack, false)) {
    m_battleUIMgr->ShowFirstBattle();
    Pause();  // somebody may be speaking
  }
  if (!m_turn->Begin(cardID)) return;
  auto hero = m_battleCharactorMgr->GetHero(cardID);
  if (hero && m_battleSecenMgr) m_battleSecenMgr->SkillBegin(hero->GetHeroEntity());
}

void FieldSys::HandleUnitBeginCmd() {
  m_turn->ForgetAim();
  m_order->Refresh();
}

void FieldSys::HandleCastOKCmd() {
  HandleEndPVPTimerCmd();
  m_turn->ClearTargets();
}

void FieldSys::HandleEndPVPTimerCmd() {
  if (m_battleUIMgr) m_battleUIMgr->ShowSkillIcons(false);
}

void FieldSys::HandlePrepareSkillOKCmd(int cur_unit_id, int next_unit_id) {
  m_order->ChooseNext(cur_unit_id, next_unit_id);
}

void FieldSys::HandleRoundActionOKCmd() {
  m_turn->ClearTargets();
  m_order->EndChoices();
}

void FieldSys::OnHeroClickSkill(int skillID) {
  m_turn->Choose(skillID);
}

// --- The finger on the field. A boss may be hit at one of its parts, others at their arrows as well.

void FieldSys::OnMouseDown() {
  m_turn->Aim(nullptr);
  if (!m_cameraMgr || UICamera::HoveredWidget()) return;
  auto hit = VNCommonFunc::CameraRayCollideWithObject(m_cameraMgr->GetCamera());
  if (!hit) {
    int chosen = m_battleUIMgr ? m_battleUIMgr->ChosenAt(UICamera::LastTouchWorldPoint()) : -1;
    return m_turn->Aim(m_battleCharactorMgr->GetHero(chosen));
  }
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    if (hero->GetGameObject() == hit) return m_turn->Aim(hero);
    for (auto [partId, part] : hero->GetParts()) {
      if (part == hit) return m_turn->Aim(hero, partId);
    }
  }
}

void FieldSys::OnShortPress() {
  if (!m_turn->CanStrike()) return;
  if (!m_turn->Strike() && !m_story->HasGuide()) Toast(10726);  // "Choose somebody with an arrow"
  if (m_story->HasGuide()) OnDialogFinished(nullptr);
  GameClientAdapter::answerAtOnce();  // skills don't flicker where the next hero is to choose
}

// What is on the hero, while the battle goes on behind it.
void FieldSys::OnLongPress(Vec3 pos) {
  auto aimed = m_turn->Aimed();
  auto entity = aimed ? aimed->GetHeroEntity() : nullptr;
  if (!entity || !getUnitBuffData(entity->m_heroID) || !m_battleUIMgr) return;
  m_battleUIMgr->ShowPressArrow(pos);
  m_battleUIMgr->FollowBuffs({m_life.Get(), [this, entity] {
                                m_battleUIMgr->RefreshBuffPanel(
                                    getUnitBuffData(entity->m_heroID), getUnitBuffStateData(entity->m_heroID),
                                    entity->m_teamIdx == TEAM_IDX::MY_TEAM, entity->m_heroName,
                                    NameOf(entity->m_element));
                              }});
}
