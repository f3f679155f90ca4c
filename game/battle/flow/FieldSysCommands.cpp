// What the native library tells of the battle: units, attacks and rounds.

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/Impact.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/BossEntrance.h"
#include "game/battle/flow/CounsellorSkillMgr.h"
#include "game/battle/flow/Downfall.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/PlayersTurn.h"
#include "game/battle/flow/Staging.h"
#include "game/battle/flow/TurnOrder.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameClientUnit.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"

using namespace GameClient;

// Routes what the native library reports to the figures (m_battleCharactorMgr), the HUD
// (m_battleUIMgr) and the turn state (m_turn). An attack comes as ShowAttackCmd, which sorts the
// damages by target and sets up m_downfall. ShowAttackerEndCmd and ShowAttackEndCmd then ask
// m_downfall whether they must wait, and the latter clears what the attack has left in shared
// fields. While m_inAddSpeedSkip is set, attacks, new states and cooldowns are dropped, but
// deaths, revivals, property changes and removals still go through. The HUD may be absent, so
// handlers check for it first.
void FieldSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::AddClientUnitCmd, &FieldSys::AddClientUnitCmd);
  On(ServerEvents::RemoveClientUnitCmd, &FieldSys::RemoveClientUnitCmd);
  On(ServerEvents::HandleUnitDeadCmd, &FieldSys::HandleUnitDeadCmd);
  On(ServerEvents::HandleUnitReviveCmd, &FieldSys::HandleUnitReviveCmd);
  On(ServerEvents::HandleUnitPropChangeCmd, &FieldSys::HandleUnitPropChangeCmd);
  On(ServerEvents::HandleUnitDisplayStateCmd, &FieldSys::HandleUnitDisplayStateCmd);
  On(ServerEvents::HandleAddStateCmd, &FieldSys::HandleAddStateCmd);
  On(ServerEvents::HandleRemoveStateCmd, &FieldSys::HandleRemoveStateCmd);
  On(ServerEvents::ShowAttackCmd, &FieldSys::ShowAttackCmd);
  On(ServerEvents::ShowAttackerEndCmd, &FieldSys::ShowAttackerEndCmd);
  On(ServerEvents::ShowAttackEndCmd, &FieldSys::ShowAttackEndCmd);
  On(ServerEvents::ShowStateDamageCmd, &FieldSys::ShowStateDamageCmd);
  On(ServerEvents::HandleFightPointCmd, &FieldSys::HandleFightPointCmd);
  On(ServerEvents::HandleCoolDownCmd, &FieldSys::HandleCoolDownCmd);
  On(ServerEvents::HandleRoundBeginCmd, &FieldSys::HandleRoundBeginCmd);
  On(ServerEvents::HandleSkipLoginCmd, &FieldSys::HandleSkipLoginCmd);
  On(ServerEvents::HandleFieldOKCmd, &FieldSys::HandleFieldOKCmd);
  On(ServerEvents::HandleBackgroundCmd, &FieldSys::HandleBackgroundCmd);
  On(ServerEvents::HandleCameraCmd, &FieldSys::HandleCameraCmd);
  On(ServerEvents::HandleAutoFightCmd, &FieldSys::HandleAutoFightCmd);

  On(ServerEvents::HandleUnitSkillInitCmd, &FieldSys::HandleUnitSkillInitCmd);
  On(ServerEvents::HandleUnitSkillBeginCmd, &FieldSys::HandleUnitSkillBeginCmd);
  On(ServerEvents::HandleUnitBeginCmd, &FieldSys::HandleUnitBeginCmd);
  On(ServerEvents::HandleCastOKCmd, &FieldSys::HandleCastOKCmd);
  On(ServerEvents::handleEndPVPTimerCmd, &FieldSys::HandleEndPVPTimerCmd);
  On(ServerEvents::handlePrepareSkillOKCmd, &FieldSys::HandlePrepareSkillOKCmd);
  On(ServerEvents::handleRoundActionOKCmd, &FieldSys::HandleRoundActionOKCmd);
  On(ServerEvents::handleFinishSelectSkill, &FieldSys::HandleFinishSelectSkill);
  On(ServerEvents::handleAddRoundUnitCmd, &FieldSys::RefreshOrder);
  On(ServerEvents::HandleRefreshRoundUnitCmd, &FieldSys::MoveSpeedUnit);

  On(ServerEvents::HandleFieldResultsCmd, &FieldSys::HandleFieldResultsCmd);
  On(ServerEvents::HandleFieldCloseCmd, &FieldSys::HandleFieldCloseCmd);
  On(ServerEvents::handleFightCooldown, &FieldSys::FinishField);
  On(ServerEvents::HandleFighterRoundFailedCmd, &FieldSys::ConquerFighterFailed);
}

// These six events go straight to the HUD and pass none of the FieldSys handlers, so
// m_inAddSpeedSkip is not checked here on their behalf.
void FieldSys::RegisterHud() {
  On(m_battleUIMgr, ServerEvents::ShowSkipAttackCmd, &BattleUIMgr::ShowAttack);
  On(m_battleUIMgr, ServerEvents::handleRefreshHp, &BattleUIMgr::RefreshHp);
  On(m_battleUIMgr, ServerEvents::ShowExtraDamageCmd, &BattleUIMgr::ShowExtraDamageCmd);
  On(m_battleUIMgr, ServerEvents::HandleUnitAttackEndCmd, &BattleUIMgr::HandleUnitAttackEndCmd);
  On(m_battleUIMgr, ServerEvents::setUnitPropCmd, &BattleUIMgr::setUnitPropCmd);
  On(m_battleUIMgr, ServerEvents::handleStateRoundChangeCmd, &BattleUIMgr::HandleStateRoundChangeCmd);
}

// --- Units.

void FieldSys::AddClientUnitCmd(int heroID, Ref<SCardData> cardData, std::uint8_t teamID, std::uint8_t seatID,
                                EForceType force, std::uint8_t attribute, std::uint8_t add_type) {
  if (m_inAddSpeedSkip && !m_isLeft) return;  // of a battle that was left, the last ones are seen at its end
  m_turn->AddHero(heroID);
  bool isMine = teamID == VornCore::GetInstance()->GetDataMgr()->m_localTeamID;
  // The bool counts as a number: an enemy takes one off those still to come, a hero of the
  // player's side takes nothing.
  m_enemiesToCome -= !isMine;
  m_battleCharactorMgr->CreateHero(heroID, cardData, isMine ? TEAM_IDX::MY_TEAM : TEAM_IDX::OPPONENT_TEAM,
                                   seatID, force, SceneType(), add_type != 0,
                                   static_cast<ECardArrtibuteType>(attribute));
  // The hero starts with the library's current values: each property in the table is read once and
  // sent through the same handler that later changes use.
  for (auto& [name, type] : TableOf(BattleHeroPropertyType()).Members()) {
    double value = 0;
    getUnitProp(heroID, name, value);
    HandleUnitPropChangeCmd(heroID, name, value);
  }
  // The name is set before the HUD receives the hero, so that it is already there when AddHero
  // looks at him. A boss adds one to m_bossCount, anyone else zero.
  if (auto hero = m_battleCharactorMgr->GetHero(heroID)) {
    hero->GetHeroEntity()->m_heroName = PubMethod::GetNameInBattle(*cardData, teamID);
    if (m_battleUIMgr) m_battleUIMgr->AddHero(heroID, hero);
    m_bossCount += hero->GetHeroEntity()->m_isBoss;
  }
  ResetPlayerPos();
  m_battleCharactorMgr->SetSceneMgr(m_battleSecenMgr);
  // Banners and a boss's entrance are only for units that come with a nonzero add_type, and not
  // once the player has left the battle.
  if (add_type == 0 || m_isLeft) return;
  RaiseBanners();
  auto joined = m_battleCharactorMgr->GetHero(heroID);
  if (joined && joined->GetHeroEntity()->m_isBoss && m_story) m_story->Entrance()->Join(joined);
}

void FieldSys::RemoveClientUnitCmd(int heroID, std::uint8_t removeType) {
  // During a skip the removal type from the library is overruled, and the unit goes at once.
  m_battleCharactorMgr->RemoveClientUnitCmd(
      heroID, m_inAddSpeedSkip ? std::uint8_t{UnitRemoval::AtOnce} : removeType);
  m_turn->RemoveHero(heroID);
  if (m_battleUIMgr) m_battleUIMgr->RemoveClientUnitCmd(heroID);
  m_turn->ShowRests();
}

// The id is kept in m_dyingHeroID so that ShowAttackEndCmd can tell the HUD of this death again
// when the attack is over.
void FieldSys::HandleUnitDeadCmd(int heroId) {
  if (m_battleUIMgr) m_battleUIMgr->HandleUnitDeadCmd(heroId);
  m_battleCharactorMgr->HandleUnitDeadCmd(heroId, m_inAddSpeedSkip);
  if (!m_dyingHeroID.Contains(heroId)) m_dyingHeroID.Add(heroId);  // it is told in every frame
}

void FieldSys::HandleUnitReviveCmd(int heroId) {
  m_battleCharactorMgr->HandleUnitReviveCmd(heroId);
  if (m_battleUIMgr) m_battleUIMgr->HandleUnitReviveCmd(heroId);
  // Without this, the end of the current attack would report the revived hero to the HUD as dead
  // once more.
  m_dyingHeroID.Remove(heroId);
}

// Its bar follows the blows that are shown (BattleUIMgr::ShowDamage).
void FieldSys::HandleUnitPropChangeCmd(int heroID, Text propName, double proVal) {
  m_battleCharactorMgr->HeroPropChange(heroID, propName, proVal);
}

void FieldSys::HandleUnitDisplayStateCmd(int heroID, int stateID, Text bodyMaterial) {
  m_battleCharactorMgr->HandleUnitDisplayStateCmd(heroID, stateID, bodyMaterial);
  auto hero = m_battleCharactorMgr->GetHero(heroID);
  // Only a boss that exists and takes the menacing stance rages. The stance itself has been
  // applied above in any case; the scene for it is left out during a skip, after leaving, or
  // without a story.
  bool rages = stateID == BattleStance::Menacing && hero && hero->GetHeroEntity()->m_isBoss;
  if (rages && !m_inAddSpeedSkip && !m_isLeft && m_story) m_story->Entrance()->Rage(hero);
}

void FieldSys::HandleAddStateCmd(int srcID, int targetID, Ref<SkillState> state) {
  if (m_inAddSpeedSkip) return;
  m_battleCharactorMgr->HandleAddStateCmd(targetID, state);
  // The last argument tells the HUD whether a unit brought the state, as opposed to the field
  // itself.
  if (m_battleUIMgr) m_battleUIMgr->HandleAddStateCmd(targetID, state, srcID != broughtByField);
}

void FieldSys::HandleRemoveStateCmd(int targetID, int stateSId, int stateId) {
  // Unlike adding, removing is not held back by a skip, so a state that was shown before the skip
  // began can still go. The figure is asked by stateSId, the HUD by stateId.
  m_battleCharactorMgr->HandleRemoveStateCmd(targetID, stateSId);
  if (m_battleUIMgr) m_battleUIMgr->HandleRemoveStateCmd(targetID, stateId);
}

// --- Attacks. The first target of each stage is its main one; whom the player has picked comes first.

// In the scene of a great skill they are struck one after the other.
static void SetOrder(const BattleHeroEntity& attacker, const Ref<SSkillData>& skill,
                     const DamagesByHero& targets) {
  // Without a presentation that has a scene, apart stays 0 and all are struck together. If apart
  // were 0.5, three targets would get 0, 0.5 and 1 as m_struckAfter.
  auto show = HeroTables::PresentationOf(skill);
  double apart = show && HeroTables::HasScene(*show) ? Staging::Of(attacker.m_prefabName).apart : 0,
         after = 0;
  for (int id : targets.Keys()) {
    if (auto hero = BattleCharactorMgr::GetInstance()->GetHero(id))
      hero->GetHeroEntity()->m_struckAfter = after;
    // Time moves on even for an id without a hero, so such a target leaves a gap and does not pull
    // the later ones forward.
    after += apart;
  }
}

void FieldSys::ShowAttackCmd(int attackHeroID, Skill skillData, List<Ref<DamageShowData>> damages,
                             List<Ref<SStateOperation>> states) {
  // Nothing is shown in a skip. The command is sent in place of the show, unless the player has
  // left the battle.
  if (m_inAddSpeedSkip) {
    if (!m_isLeft) VornCore::HandleGMCmd("skipShowAttack");
    return;
  }
  // What the previous attack still has running must end before this one sets the blow fields of
  // its targets and makes a new m_downfall.
  if (m_downfall) m_downfall->End();
  auto attacker = m_battleCharactorMgr->GetHero(attackHeroID);
  // States are grouped by the unit they belong to, as the damages are below, so that the figures
  // can look up both by hero id.
  auto heroStates = Map<int, List<Ref<SStateOperation>>>::New();
  for (auto state : states) {
    heroStates.At(state->unit_id_).Add(state);
  }
  auto targets = DamagesByHero::New();
  auto mainTargets = Map<int, int>::New();  // by stage
  for (auto damage : damages) {
    // An entry without damage_info_ names no target, so it counts neither as a hit nor for the
    // main target of its stage.
    if (!damage->damage_info_) continue;
    int target = damage->damage_info_->target_id_, stage = damage->stage_id_;
    targets.At(target).Add(damage);
    if (auto hero = m_battleCharactorMgr->GetHero(target)) {
      hero->SetHitPart(damage->damage_info_->target_part_);
      auto struck = hero->GetHeroEntity();
      auto striking = attacker ? attacker->GetHeroEntity() : nullptr;
      bool breaksBar = m_battleUIMgr && m_battleUIMgr->Breaks(target, damage->damage_info_->damage_sum_);
      // A blow that breaks the bar has the fixed weight 1; for others Impact weighs it, with a
      // null striker if the attacker is gone. Each damage is judged alone, not as a sum, and if a
      // hero is hit several times, the values of his last entry remain.
      struck->m_blow = breaksBar ? 1 : Impact::WeightOf(*damage->damage_info_, striking, *struck);
      // Any hit by a boss crushes, critical or not; from others only a critical one does.
      struck->m_isCrushed =
          (striking && striking->m_isBoss) || damage->damage_info_->damage_result_ == ESkillResult_CRITICAL;
    }
    // The first target of a stage is kept, except that in stage 1 the one last aimed at replaces
    // it. With hits on 7, 9 and 8 in stage 1 and 9 aimed at, 7 is set first, then 9, and 8 changes
    // nothing.
    if (!mainTargets.Contains(stage) || (stage == 1 && target == m_turn->LastAimed()))
      mainTargets.Set(stage, target);
  }
  // The delays must be in the heroes before the figures and effects below start on the attack.
  if (attacker) SetOrder(*attacker->GetHeroEntity(), skillData, targets);
  // A skill that hits nobody skips all of this and is only announced by the HUD at the end.
  if (targets.Count()) {
    // This stays set until ShowAttackEndCmd sets it back to null.
    if (attacker) SetCurAttackingHero(attacker->GetHeroEntity());
    m_battleCharactorMgr->ShowAttackCmd(attackHeroID, mainTargets.Values(), targets, skillData, heroStates,
                                        m_stateTime);
    if (attacker && skillData->isBeatBack_ == 1 && m_battleUIMgr)
      m_battleUIMgr->SetBeatBackSkill(attackHeroID);
    ShowDamages(attackHeroID, skillData, targets);
    if (attacker) {
      // From here on m_downfall can hold back the two end commands and HandleFieldResultsCmd, so
      // that they do not cut into what it shows. It needs the attacker, so without one none is
      // made.
      m_downfall = Downfall::By(attacker->GetHeroEntity(), skillData, targets, *this, m_stateTime);
      m_story->WaitFor(m_downfall);
    }
  }
  if (m_battleUIMgr) m_battleUIMgr->ShowAttack(attackHeroID, skillData);
}

// Passes each target's damages to his own state manager and, if the attacker is known, to the
// effects. A target that has no hero is passed over, and the others still get theirs. The scene
// hears of the attack once, after all targets.
void FieldSys::ShowDamages(int attackHeroID, Skill skillData, const DamagesByHero& targets) {
  auto attacker = m_battleCharactorMgr->GetHero(attackHeroID);
  for (auto [id, damages] : targets) {
    auto target = m_battleCharactorMgr->GetHero(id);
    if (!target) continue;
    target->GetStateMgr()->ShowDamageCmd(attackHeroID, skillData, damages);
    if (attacker && m_effectMgr) {
      m_effectMgr->DamageHappend(attacker->GetHeroEntity(), target->GetHeroEntity(), nullptr, skillData,
                                 damages, m_stateTime);
    }
  }
  if (m_battleSecenMgr) m_battleSecenMgr->ShowAttack();
}

void FieldSys::ShowAttackerEndCmd(int heroID, Skill skillData) {
  // If Delays takes the call, nothing happens now; the lambda repeats the whole command later. It
  // holds copies of the arguments, since the originals are gone by then.
  if (m_downfall && m_downfall->Delays({this, [=, this] { ShowAttackerEndCmd(heroID, skillData); }})) return;
  m_battleCharactorMgr->ShowAttackerEndCmd(heroID, skillData);
}

void FieldSys::ShowAttackEndCmd(int srcID, int targetID, int corp0_kill, int corp1_kill, Skill skillData) {
  // The repeated call goes through the same check again, so the clearing below is done only when
  // nothing delays it any more.
  auto again = [=, this] { ShowAttackEndCmd(srcID, targetID, corp0_kill, corp1_kill, skillData); };
  if (m_downfall && m_downfall->Delays({this, again})) return;
  // The box shows the count that goes with the local side: corp1_kill for side 1, otherwise
  // corp0_kill.
  if (m_battleUIMgr)
    m_battleUIMgr->ShowKillCountBox(game_client_->local_corp_id_ == 1 ? corp1_kill : corp0_kill);
  m_battleCharactorMgr->ShowAttackEndCmd(srcID, targetID, skillData);
  if (m_battleUIMgr) m_battleUIMgr->HideAttack();
  // The HUD is told of the dead again now that the attack is hidden. The list is emptied only
  // afterwards, or the next attack would report the same heroes.
  for (int id : m_dyingHeroID) {
    if (m_battleUIMgr) m_battleUIMgr->HandleUnitDeadCmd(id);
  }
  m_dyingHeroID.Clear();
  SetCurAttackingHero(nullptr);
  m_turn->ForgetSkill();
}

// What burns him, or bleeds. Some states have a movement of their own for it, with what strikes him.
void FieldSys::ShowStateDamageCmd(int unitID, int damage, Text words) {
  if (m_battleUIMgr) m_battleUIMgr->ShowStateDamageCmd(unitID, damage, words);
  auto hero = m_battleCharactorMgr->GetHero(unitID);
  // He flinches only if he is idle and alive, so that an action under way is not interrupted. The
  // HUD has shown the damage above regardless.
  bool stands = hero && hero->GetCurStateType() == EBattleHeroStateType::IDLE && !hero->GetIsDead();
  if (!stands || damage <= 0) return;
  // The event carries no state id, so the state is found by the damage name that equals the words
  // to be shown.
  auto state = getGameUnit(unitID)->unit_states_.Values().Find(
      [&](auto& one) { return one->state_data_->damageName_ == words; });
  // A stateShow_ of 12 looks for the animation "State_12". If no state matches, or the id is
  // negative, he plays Generic_Wince.
  int own = state ? HeroTables::AnimationId(Str("State_", state->state_data_->stateShow_)) : -1;
  hero->GetHeroEntity()->SetHeroSkillNow(own >= 0 ? own : HeroTables::AnimationId("Generic_Wince"),
                                         m_stateTime);
}

void FieldSys::SetCurAttackingHero(Ref<BattleHeroEntity> hero) {
  m_battleCharactorMgr->SetCurAttackHero(hero);
}

// --- Rounds.

void FieldSys::HandleFightPointCmd(int corp_id, int fight_point, int add_point, int unit_id) {
  bool isMine = corp_id == VornCore::GetInstance()->GetDataMgr()->m_localTeamID;
  if (m_battleUIMgr) m_battleUIMgr->HandleFightPointCmd(isMine, fight_point, add_point, unit_id);
}

void FieldSys::HandleCoolDownCmd(int unitID, Skill skillData, int leftRound) {
  // A skip leaves the cooldowns as they were, since rounds pass without the player choosing
  // anything.
  if (!m_inAddSpeedSkip) m_turn->SetRest(unitID, skillData->skill_id_, leftRound);
}

void FieldSys::HandleRoundBeginCmd(int roundCount, int wait_sec) {
  // The round is counted first, before ShowRests below brings the remaining cooldowns to the HUD.
  m_turn->CountRound();
  m_counsellorSkillMgr->HandleRoundBeginCmd(roundCount);
  if (m_battleUIMgr) {
    // Round 3 of 20 reads "3/20"; without a positive limit it is just "3".
    Text round = m_maxRound > 0 ? Str(roundCount, "/", m_maxRound) : ToText(roundCount);
    m_battleUIMgr->HandleRoundBeginCmd(round, getFightPointRoundMax());
    m_turn->ShowRests();
    // A countdown starts only with a positive wait and from round 1 on.
    if (wait_sec > 0 && roundCount > 0) m_battleUIMgr->SetRemainAttackTime(wait_sec);
    m_battleUIMgr->ShowWaiting(m_battleCharactorMgr->GetMyTeamHeroIdList(), false);
  }
  // The first flag is false only for a show battle. The second relies on the order of the scene
  // types: it holds for PVP and those numbered below it.
  m_order->BeginRound(SceneType() != ESceneType_Show, SceneType() <= ESceneType_PVP);
}

// The player has chosen for all; a rival may not have.
void FieldSys::HandleFinishSelectSkill() {
  if (!m_battleUIMgr) return;
  // HandleRoundActionOKCmd takes this notice away again.
  m_battleUIMgr->ShowWaitForOpposite(true);
  m_battleUIMgr->ShowSkillIcons(false);
}

void FieldSys::HandleSkipLoginCmd() {
  if (m_battleUIMgr) m_battleUIMgr->ShowSkipOp(true, Lang(1183));  // "Skip the battle"
}

void FieldSys::RefreshOrder() {
  m_order->Refresh();
}
void FieldSys::MoveSpeedUnit(int mov_unit, std::uint8_t mov_up) {
  m_order->Move(mov_unit, mov_up);
}

// The library shows something else over the battle, until background 0.
void FieldSys::HandleBackgroundCmd(int backgroundId) {
  // Camera and HUD go off and on together: any id other than Field hides both, and Field brings
  // them back.
  if (m_cameraMgr) m_cameraMgr->EnableCamera(backgroundId == Background::Field);
  if (m_battleUIMgr) m_battleUIMgr->ShowAllUI(backgroundId == Background::Field);
}

void FieldSys::HandleCameraCmd(std::uint8_t cameraId) {
  if (m_cameraMgr) m_cameraMgr->HandleCameraCmd(cameraId);
}
