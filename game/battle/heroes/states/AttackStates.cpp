#include "game/battle/heroes/states/AttackStates.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/stage/Camera.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/heroes/states/RestStates.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/tables/VNSkillMap.h"
#include "game/battle/tables/VNTeamSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/BattleUnits.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"

namespace {

constexpr float backTime = 0.15f;       // seconds
constexpr float targetDistance = 2.3f;  // how far before a line a rush ends

Ref<BattleHero> HeroOf(int id) {
  return BattleCharactorMgr::GetInstance()->GetHero(id);
}

// Only a special skill darkens the field.
bool IsSpecial(int hero, const Ref<GameClient::SSkillData>& skill) {
  auto usual = GameClient::getDefaultSkill(hero);
  return usual && usual->skill_id_ != skill->skill_id_;
}

void ShowUI(const BattleHeroStateMgr& hero, bool show) {
  if (auto hud = hero.GetBattleUISys()) hud->ShowHeroUI(show);
  if (ConquerBattleTopSys::IsShown()) ConquerBattleTopSys::ShowPanel(show);
}
void ShowUpperPanels(const BattleHeroStateMgr& hero, bool show) {
  if (auto hud = hero.GetBattleUISys()) hud->ShowUpperPanels(show);
}
void Darken(const BattleHeroStateMgr& hero, bool isDark) {
  if (auto scene = hero.GetSceneMgr()) scene->Darken(isDark);
}
void ShowHeroes(const std::function<bool(int id)>& isShown) {
  BattleCharactorMgr::GetInstance()->ShowOnly(isShown);
}
SkillScene* SceneOf(const BattleHeroStateMgr& hero) {
  auto hud = hero.GetBattleUISys();
  return hud ? &hud->GetSkillScene() : nullptr;
}
void ShowField(const BattleHeroStateMgr& hero) {
  if (auto scene = SceneOf(hero); scene && scene->IsShown()) hero.GetBattleUISys()->EndSkillScene();
  ShowUI(hero, true);
  ShowUpperPanels(hero, true);
  Darken(hero, false);
  ShowHeroes([](int) { return true; });
}
// Who would hide a blow steps aside, and back when he doesn't hide the next one: nobody goes to and fro.
void ClearView(const BattleHeroEntity& attacker, Vec3 from, const BattleHeroEntity& target, double time) {
  constexpr float room = 1.5f, ofWeapon = 2.2f;  // the player's heroes hold theirs to the right
  constexpr float hides = 3.4f, behind = 0.9f;   // how far before them one hides them
  constexpr double untilItIsQuiet = 1.8;
  const auto& all = BattleCharactorMgr::GetInstance()->GetHeros();
  for (auto [id, hero] : all) hero->GetHeroEntity()->MakeWay({}, time);
  auto camera = Camera::Main();
  if (!camera) return;
  Vec3 right = camera->Owner()->Right(), to = target.GetPosition();
  right.y = 0, right = right.Normalised();
  Vec3 ahead = {-right.z, 0, right.x};
  float left = std::min(Dot(from, right), Dot(to, right)) - room;
  float end = std::max(Dot(from, right), Dot(to, right)) + room;
  bool isBossThere = attacker.m_isBoss && attacker.m_strikesAt;  // later: he goes back to the right
  auto ways = Map<int, Vec3>::New();
  auto placeOf = [&](int id) { return all[id]->GetHeroEntity()->GetPosition() + ways.Find(id); };
  auto isSeen = [&](Vec3 place) {
    constexpr float edge = 0.07f;  // of the picture
    float x = camera->WorldToViewport(place).x;
    return x > edge && x < 1 - edge;
  };
  for (auto [id, hero] : all) {
    auto other = hero->GetHeroEntity();
    if (id == attacker.m_heroID || id == target.m_heroID || other->GetIsDead()) continue;
    float x = Dot(placeOf(id), right), before = Dot(to - other->GetPosition(), ahead);
    float toLeft = x - left + (other->m_teamIdx == TEAM_IDX::MY_TEAM ? ofWeapon : 0), toRight = end - x;
    if (toLeft <= 0 || toRight <= 0 || before < -behind || before > hides) continue;
    bool goesLeft = (isBossThere || toLeft < toRight) && isSeen(placeOf(id) - right * toLeft);
    Vec3 way = right * (goesLeft ? -toLeft : toRight);
    ways.Set(id, ways.Find(id) + way);
    for (auto [next, neighbour] : all) {
      bool isFree = next != id && next != attacker.m_heroID && next != target.m_heroID;
      if (!isFree || Distance(placeOf(next), placeOf(id)) >= room) continue;
      Vec3 on = way.Normalised(), further = on * (room - Dot(placeOf(next) - placeOf(id), on));
      ways.Set(next, ways.Find(next) + (isSeen(placeOf(next) + further) ? further : ahead * -room));
    }
  }
  for (auto [id, way] : ways) all[id]->GetHeroEntity()->MakeWay(way, time + untilItIsQuiet);
}
// Who strikes from near stands beside whom he strikes, as the camera sees them: one's own at the left.
Vec3 AcrossPicture(const BattleHeroEntity& attacker) {
  auto camera = Camera::Main();
  Vec3 right = camera ? camera->Owner()->Right() : Vec3{0, 0, -1};
  right.y = 0;
  return right.Normalised() * (attacker.m_teamIdx == TEAM_IDX::MY_TEAM ? 1 : -1);
}
// Of what flies at him: it comes from the middle of the picture's other half.
Vec3 LastOfWayTo(const BattleHeroEntity& struck) {
  constexpr float seen = 1.8f;
  auto camera = Camera::Main();
  Vec3 right = camera ? camera->Owner()->Right() : Vec3();
  return struck.GetPosition() + right * (struck.m_teamIdx == TEAM_IDX::MY_TEAM ? seen : -seen);
}
void EnableColliders(bool enable) {
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) hero->EnableCollider(enable);
}

// Towards the middle of the field, so far before the line.
Vec3 BeforeLine(Vec3 place) {
  float away = Clamp(std::abs(place.z) - targetDistance, 0.f, targetDistance);
  return {place.x, place.y, place.z > 0 ? away : -away};
}

}  // namespace

// --- The wind-up.

void BattleHeroStatePrepare::Begin() {
  m_prepareLength = -1;
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  if (!show || HeroTables::IsWindUpSkipped(*show)) return GoForward();
  if (show->m_needPrepare && show->m_prepareBlackScreen) {
    ShowCaster();
    if (auto hud = m_stateAgency.GetBattleUISys()) hud->ShowBuffPanel(false);
    EnableColliders(false);
  }
  m_heroEntity->ClearSkillSoon();
  if (!show->m_needPrepare) return GoForward();
  Play(show->m_positivePrepareType);
  m_prepareLength = show->m_prepareTime;
}

// Who isn't drawn is seen from near, alone on the darkened field.
void BattleHeroStatePrepare::ShowCaster() {
  int attacker = m_heroEntity->m_heroID;
  if (!IsSpecial(attacker, m_para->m_skillData)) return;
  ShowUI(m_stateAgency, false);
  ShowUpperPanels(m_stateAgency, false);
  auto hud = m_stateAgency.GetBattleUISys();
  if (hud) hud->ShowGreatSkill(*m_heroEntity, m_para->m_skillData);
  VornCore::GetInstance()->GetEffectMgr()->ReadAhead(m_para->m_skillData);
  if (m_heroEntity->m_isDrawn) return;  // ink lies over the field
  Darken(m_stateAgency, true);
  ShowHeroes([=](int id) { return id == attacker; });
}

void BattleHeroStatePrepare::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (m_prepareLength >= 0 && Elapsed() > m_prepareLength) GoForward();
}

void BattleHeroStatePrepare::GoForward() {
  // The close-up ends in the frame in which the field is back, however long frames are.
  if (m_prepareLength >= 0) VornCore::GetInstance()->GetEffectMgr()->EndSince(m_enterTime);
  m_prepareLength = -1;
  m_para->m_targetStateType = EBattleHeroStateType::MOVE_FORWARD;
  m_stateAgency.ChangeState(m_para);
}

// Cut short, by the battle's end for instance, it leaves no dark field behind.
void BattleHeroStatePrepare::Exit() {
  EnableColliders(true);
  if (!m_para || m_para->m_targetStateType != EBattleHeroStateType::PREPARE) return;
  if (auto hud = m_stateAgency.GetBattleUISys()) hud->EndGreatSkill();
  ShowField(m_stateAgency);
}

// --- The rush to the target. From afar one strikes at once, and where nobody sees the rush.

void BattleHeroStateMoveForward::Begin() {
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  if (show) DarkenField(*show);
  m_heroEntity->m_strikes = true;
  m_startPos = m_heroEntity->GetPosition();
  m_targetPos = show && !show->m_farAttack ? FindTarget() : m_heroEntity->m_spawnPosition;
  double toStrike = show ? HeroTables::TimeToStrike(*show) : 0;
  m_forwardTimeLength = static_cast<float>(std::max(toStrike, 0.));
  auto target = HeroOf(m_para->m_stageTargets.First());
  bool isShotAt = show && show->m_farAttack && !HeroTables::HasScene(*show) && m_para->m_targets.Count() == 1;
  if (target && (isShotAt || m_forwardTimeLength > 0)) {
    auto struck = target->GetHeroEntity();
    ClearView(*m_heroEntity, isShotAt ? LastOfWayTo(*struck) : m_targetPos, *struck, m_stateTime);
  }
  ShowSkill(m_stateTime + toStrike);
  if (m_forwardTimeLength <= 0) {
    Strike();
  } else if (HeroTables::HasAnimation(show->m_positiveForwardType)) {
    Play(show->m_positiveForwardType);
  }
  if (auto hud = m_stateAgency.GetBattleUISys()) hud->ShowHeroSpeak(m_heroEntity->m_heroID);
}

// After a wind-up that was a show, the blow is one as well.
void BattleHeroStateMoveForward::DarkenField(const VNPresentInfo& show) {
  int attacker = m_heroEntity->m_heroID;
  if (!IsSpecial(attacker, m_para->m_skillData)) return;
  bool darkens = show.m_blackScreen && m_heroEntity->m_teamIdx == TEAM_IDX::MY_TEAM;
  bool hasScene = HeroTables::HasScene(show);
  if (darkens) ShowUI(m_stateAgency, false);
  ShowUpperPanels(m_stateAgency, !hasScene);
  Darken(m_stateAgency, darkens);
  ShowHeroes([&](int id) { return !darkens || id == attacker || m_para->m_targets.Contains(id); });
  if (hasScene) BeginScene();
}

// Who strikes isn't seen there but as a giant behind them.
void BattleHeroStateMoveForward::BeginScene() {
  auto scene = SceneOf(m_stateAgency);
  if (!scene) return;
  auto struck = Struck();
  ShowHeroes([&](int id) { return m_para->m_targets.Contains(id); });
  scene->Begin(struck, *m_heroEntity, m_stateTime);
}

List<Ref<BattleHeroEntity>> BattleHeroStateMoveForward::Struck() const {
  auto struck = List<Ref<BattleHeroEntity>>::New();
  for (auto [id, damages] : m_para->m_targets) {
    if (auto hero = HeroOf(id)) struck.Add(hero->GetHeroEntity());
  }
  return struck;
}

// What comes before the strike accompanies the rush.
void BattleHeroStateMoveForward::ShowSkill(double strike) {
  auto target = HeroOf(m_para->m_stageTargets.First());
  if (!target) return;
  VornCore::GetInstance()->GetEffectMgr()->SkillHappend(m_heroEntity, target->GetHeroEntity(), Struck(),
                                                        m_para->m_skillData, strike);
}

Vec3 BattleHeroStateMoveForward::FindTarget() {
  auto target = HeroOf(m_para->m_stageTargets.First());
  if (!target) return {};
  auto entity = target->GetHeroEntity();
  auto formation = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
  if (m_para->m_skillData->target_type_ == GameClient::ETargetType_Loc && formation) {
    int side = VNFormationTools::GetTeamIdx(ToInt(entity->m_teamIdx));
    return BeforeLine(
        formation->m_spawnPositions[side].Find(ToInt(POSITION_IDX::FRONT3), entity->m_spawnPosition));
  }
  // So far away that his weapon's head lies on whom he strikes, before the near side of his chest.
  constexpr float before = 0.3f, near = 0.32f;
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  Vec3 ahead = AcrossPicture(*m_heroEntity);
  Vec3 reach = m_heroEntity->ReachOf(show->m_positiveAttackType, HeroTables::HitTime(m_para->m_skillData, 1));
  Vec3 viewer = Vec3{ahead.z, 0, -ahead.x} * (m_heroEntity->m_teamIdx == TEAM_IDX::MY_TEAM ? 1 : -1);
  Vec3 place = entity->m_spawnPosition + viewer * before - ahead * near, there = Quat::Looking(ahead) * reach;
  constexpr float chest = 1.3f, leaps = 0.8f;  // for that of a boss, which is high
  float high = entity->m_isBoss ? chest * entity->GetGameObject()->LocalScale().y : reach.y;
  m_heroEntity->m_strikesAt = place + Vec3{0, high, 0};
  return place + Vec3{-there.x, Clamp(high - reach.y, 0.f, leaps), -there.z};
}

void BattleHeroStateMoveForward::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (auto scene = SceneOf(m_stateAgency)) scene->Follow();
  if (Elapsed() > m_forwardTimeLength) return Strike();
  if (!m_heroEntity->m_isBoss) m_heroEntity->SetLookAtTarget(m_targetPos);
  m_heroEntity->SetPosition(
      Lerp(m_startPos, m_targetPos, static_cast<float>(Elapsed()) / m_forwardTimeLength));
}

void BattleHeroStateMoveForward::Strike() {
  m_para->m_targetStateType = EBattleHeroStateType::ATTACK;
  m_stateAgency.ChangeState(m_para);
}

void BattleHeroStateMoveForward::Exit() {
  m_heroEntity->SetPosition(m_targetPos);
  m_heroEntity->SetRotationInitiate();
}

// --- The strike.

void BattleHeroStateAttack::Begin() {
  m_remainAttackTime = -1;
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  if (!show) return;
  if (HeroTables::IsWindUpSkipped(*show)) m_remainAttackTime = show->m_attackLength;
  m_slays = m_para->m_targets.Keys().FindIndex([](int id) { return GameClient::isSlain(id); }) >= 0;
  auto target = HeroOf(m_para->m_stageTargets.First());
  if (!target) return;
  // Whom his great skill helps himself moves as its scene wants it.
  if (HeroTables::HasAnimation(show->m_positiveAttackType) && !m_heroEntity->IsStaged())
    Play(show->m_positiveAttackType);
  LookAt(target->GetHeroEntity(), *show);
}

void BattleHeroStateAttack::LookAt(const Ref<BattleHeroEntity>& target, const VNPresentInfo& show) {
  if (!show.m_farAttack) {
    m_heroEntity->SetRotation(Quat::Looking(AcrossPicture(*m_heroEntity)));
  } else if (m_para->m_targets.Count() == 1 && (!m_heroEntity->m_isBoss || show.m_lookAtTarget)) {
    m_heroEntity->SetLookAtTarget(target->GetPosition());
  } else if (target->m_teamIdx != m_heroEntity->m_teamIdx) {
    m_heroEntity->SetRotation(m_heroEntity->m_spawnRotation);  // to all of them
  }
}

void BattleHeroStateAttack::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (auto scene = SceneOf(m_stateAgency)) scene->Follow();
  if (m_remainAttackTime < 0 && HasStruck()) return m_stateAgency.ShowAttackBackCmd(m_para->m_skillData);
  if (m_remainAttackTime <= 0 || Elapsed() <= m_remainAttackTime) return;
  m_remainAttackTime = -1;
  VornCore::HandleGMCmd("skipShowAttack");
}

// He doesn't wait beside whom he has struck till he is told that it is over; only who has slain somebody
// does.
bool BattleHeroStateAttack::HasStruck() const {
  constexpr float sooner = 0.16f;
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  bool isNear =
      show && !show->m_farAttack && !HeroTables::HasScene(*show) && m_para->m_stageTargets.Count() == 1;
  return isNear && !m_slays && Elapsed() >= show->m_attackLength - sooner;
}

void BattleHeroStateAttack::ShowAttackerEndCmd(const Ref<GameClient::SSkillData>& skillData) {
  if (m_para && m_para->m_skillData->skill_raw_id_ != skillData->skill_raw_id_) return;
  auto show = m_para ? HeroTables::PresentationOf(m_para->m_skillData) : nullptr;
  if (m_para && m_para->m_stageTargets.Count()) m_para->m_stageTargets.RemoveAt(0);
  if (show && show->m_eagleHit && m_para->m_stageTargets.Count()) {
    m_para->m_targetStateType = EBattleHeroStateType::MOVE_FORWARD;
    m_stateAgency.ChangeState(m_para);
  } else {
    m_stateAgency.ShowAttackBackCmd(skillData);
  }
}

void BattleHeroStateAttack::Exit() {
  ShowField(m_stateAgency);
  m_heroEntity->m_strikes = false;
  m_heroEntity->m_strikesAt = {};
  m_heroEntity->SetRotationInitiate();
}

// --- The way back.

void BattleHeroStateMoveBack::Begin() {
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  if (!show || show->m_farAttack) return Arrive();
  if (HeroTables::HasAnimation(show->m_positiveBackType)) Play(show->m_positiveBackType);
  m_startPos = m_heroEntity->GetPosition();
}

void BattleHeroStateMoveBack::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (Elapsed() >= backTime) return Arrive();
  float part = static_cast<float>(Elapsed()) / backTime;
  m_heroEntity->SetPosition(Lerp(m_startPos, m_heroEntity->m_spawnPosition, part));
}

void BattleHeroStateMoveBack::Arrive() {
  SetHeroAtSpawnPos();
  m_stateAgency.ChangeToIdle();
}

void BattleHeroStateMoveBack::Exit() {
  SetHeroAtSpawnPos();
  if (auto hud = m_stateAgency.GetBattleUISys()) hud->ShowAddAngry();
}

// --- Who is hit. The attacker begins at the same moment, so that the flinch has to wait for the blow. Who is
// slain falls from the blow, too, and stays down until the attack has ended and his death is told.

void BattleHeroStateBeAttacked::Begin() {
  m_meets = -1;
  auto first = m_para->m_damages.Count() ? m_para->m_damages.First() : nullptr;
  auto show = HeroTables::PresentationOf(m_para->m_skillData);
  m_isSlain = GameClient::isSlain(m_heroEntity->m_heroID);
  if (!first) return;
  m_heroEntity->SetHitPart(first->damage_info_->target_part_);
  m_heroEntity->m_evades = m_para->m_damages.FindIndex([](auto& damage) {
    return damage->damage_info_->damage_result_ != GameClient::ESkillResult_MISSING;
  }) < 0;
  if (!show) return;
  auto landing = [&](const Ref<GameClient::DamageShowData>& damage) {
    return HeroTables::TimeToHits(show) + m_heroEntity->m_struckAfter +
           HeroTables::HitTime(m_para->m_skillData, std::max(damage->stage_id_, 1));
  };
  auto last = m_para->m_damages.Last();
  if (HeroTables::HasScene(*show) && first->damage_info_->damage_sum_) {  // which throws him
    m_meets = HeroTables::AnimationId(m_heroEntity->WayDown());
    return;
  }
  if (m_isSlain) {
    int falls =
        m_heroEntity->FliesWhenSlain() ? HeroTables::AnimationId("Generic_Flung") : show->m_passiveDeadType;
    m_heroEntity->SetHeroSkillSoon(falls, m_stateTime, landing(last));
  }
  if (!m_isSlain || first->stage_id_ != last->stage_id_) Meet(first, landing(first));
  if (!m_heroEntity->m_evades)
    m_heroEntity->SetHeroAttackTypeSoon(show->m_passiveBossSkillType, m_stateTime, landing(first));
}

// Who steps aside or parries sees the blow coming.
void BattleHeroStateBeAttacked::Meet(const Ref<GameClient::DamageShowData>& damage, double landing) {
  constexpr double ahead = 0.14;
  bool parries = damage->damage_info_->damage_result_ == GameClient::ESkillResult_BLOCK;
  if (m_heroEntity->m_evades || parries) {
    m_meets = HeroTables::AnimationId(parries ? "Generic_Parry" : "Generic_Dodge");
    landing -= ahead;
  } else {
    m_meets = HeroTables::PresentationOf(m_para->m_skillData)->m_passiveAttackedType;
    if (m_meets == HeroTables::AnimationId("Generic_Hit")) m_meets = HeroTables::AnimationId(HowStruck());
  }
  m_heroEntity->SetHeroSkillSoon(m_meets, m_stateTime, landing);
}

// He flinches, is bent back, or knocked off his feet. Nobody would see a boss flinch.
Text BattleHeroStateBeAttacked::HowStruck() const {
  constexpr float light = 0.5f, heavy = 0.8f;
  float blow = m_heroEntity->m_blow;
  if (blow < light && !m_heroEntity->m_isBoss) return "Generic_Flinch";
  return blow < heavy ? "Generic_Hit" : "Generic_HeavyHit";
}

void BattleHeroStateBeAttacked::HandleAttackEndCmd(const Ref<GameClient::SSkillData>& skillData) {
  auto show = HeroTables::PresentationOf(skillData);
  if (m_isSlain) m_heroEntity->HandleUnitDeadCmd();  // as everybody is told in the next frame
  if (!show) return m_stateAgency.ChangeToIdle();
  if (m_heroEntity->GetIsDead()) {
    m_stateAgency.ChangeState(New<BattleHeroStateDeadPara>(show->m_passiveDeadType, false));
  } else {
    m_heroEntity->ClearSkillSoon();  // a stunned one's movements don't end, and the next would come now
    bool recovers = m_heroEntity->GetSkillNow() == m_meets;
    int idle = recovers ? BattleHeroStateIdlePara::goesOn : show->m_passiveIdleType;
    m_stateAgency.ChangeState(New<BattleHeroStateIdlePara>(idle));
  }
}

void BattleHeroStateBeAttacked::Exit() {
  m_heroEntity->m_evades = false;
  m_heroEntity->SetRotationInitiate();
}

// --- A part in a skill of the whole team.

void BattleHeroStateTeamSkill::Begin() {
  auto part = m_para->m_teamSkillCharInfo;
  m_heroEntity->SetPosition({part->m_posX, 0, part->m_posZ});
  m_heroEntity->SetRotationByEuler(0, part->m_rotY, 0);
  Play("Idle");
  m_skillSet = false;
}

void BattleHeroStateTeamSkill::UpdateState(double time) {
  BattleHeroStateBase::UpdateState(time);
  if (m_skillSet || Elapsed() <= m_para->m_teamSkillCharInfo->m_startTime) return;
  m_skillSet = true;
  m_heroEntity->ClearSkillSoon();
  Play(m_para->m_teamSkillCharInfo->m_animationName);
}
