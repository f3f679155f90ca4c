/*
 * Drives one hero's model from his entry to its return to the cache. Movements are asked for at
 * once or stored with a due time, and the frame update hands them to the animator one by one. The
 * same update works out where the model stands: his place, plus how far he was thrown and has
 * stepped aside, unless a stand on the stage replaces all that. Death swaps the body for a ghost
 * object that is loaded later, so its arrival checks again what is still true. After the model is
 * given back, many methods find it null and do nothing.
 */
#include "game/battle/heroes/BattleHeroEntity.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "abi/BattleEnums.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/Ease.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Collider.h"
#include "engine/stage/Renderer.h"
#include "engine/stage/TextMesh.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/FieldResCacheMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/Grave.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/heroes/Weapon.h"
#include "game/battle/tables/FingureMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Battle.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/VNBattleAnimatorController.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/CountryColorMap.h"

// Each known name starts at 0. HeroPropChange sets only names that are here already, so this loop
// decides which numbers are kept at all.
BattleHeroProperty::BattleHeroProperty() {
  for (auto& [name, value] : TableOf(BattleHeroPropertyType()).Members()) m_propertys.Add(name, 0);
}

int BattleHeroComParer::Compare(const Ref<BattleHero>& a, const Ref<BattleHero>& b) {
  // With x of 2 on the left and 5 on the right this gives 1, so the right one goes first; equal x
  // gives 0.
  float left = a->GetHeroEntity()->m_spawnPosition.x, right = b->GetHeroEntity()->m_spawnPosition.x;
  return left < right ? 1 : left > right ? -1 : 0;
}

BattleHeroEntity::BattleHeroEntity(int heroID, Text resourceName, Ref<GameClient::SCardData> cardData,
                                   POSITION_IDX seatID, Ref<GameObject> model, TEAM_IDX team,
                                   GameClient::EForceType force, Vec3 spawnPosition, Quat spawnRotation,
                                   GameClient::ECardArrtibuteType element)
    : BattleEntity(model),
      m_heroID(heroID),
      m_heroResourceID(cardData->card_sid_),
      m_isSoldier(cardData->monster_type_ < GameClient::EMonsterType_Hero),
      m_heroName(cardData->cardName_),
      m_resourceName(resourceName),
      m_prefabName(resourceName),
      m_teamIdx(team),
      m_seatID(seatID),
      m_country(force),
      m_element(element),
      m_spawnPosition(spawnPosition),
      m_spawnRotation(spawnRotation) {
  constexpr float ofBoss = 1.5f, fast = 360;
  m_turnSpeed = fast;  // or he would strike before he faces his enemy
  SetAtSpawnPosition();
  if (auto row = HeroTables::ModelOf(resourceName)) {
    m_prefabName = row->RealPrefabName;
    m_isBoss = row->IsBoss;
    if (m_isBoss) Mark("IsBoss"), Mark(row->Falls);
  }
  // Set before SetScale below, which takes its factor relative to this size.
  m_size = m_isBoss ? ofBoss : 1;
  // The id picks the way to fall, so the same id falls alike each time. A soldier with id 12 gets
  // 12 % 5 = 2, "Flung"; a hero with id 13 gets 13 % 4 = 1, the empty name, for which Mark adds
  // nothing.
  constexpr const char* falls[] = {"Bows", "", "Flung", "Twirls", "Topples"};
  constexpr const char* ofHeroes[] = {"Sinks", "", "Flung", "Twirls"};
  if (!m_isBoss)
    Mark(m_isSoldier ? falls[m_heroID % std::size(falls)] : ofHeroes[m_heroID % std::size(ofHeroes)]);
  if (m_teamIdx == TEAM_IDX::MY_TEAM) Mark("IsOwn");
  SetScale({1, 1, 1});
  if (auto animator = model->First<Animator>()) {
    m_animatorController = New<VNBattleAnimatorController>(animator, m_prefabName, m_isBoss);
    SetAnimatorLayerWeight(1, 0);
  }
  // Who belongs to no kingdom keeps his own colours.
  const auto& colors = CountryColorMap::m_countryColorMap;
  auto found = colors.find(force);
  if (found != colors.end() && m_isSoldier) {
    const Color& color = found->second;
    SetColor("_ColorR", color.r, color.g, color.b, color.a, true);
  }
  model->SetName(Str("hero_", seatID, "_", team, "_", heroID, "_", m_heroResourceID));
  FindPoints();
  // Hidden with the model, but left out of what effects may colour or dissolve.
  if (m_isBoss) HideAlong(m_presence = ShowAura("FX_Presence"));
}

// Until the model is given back: the next who has it falls otherwise.
void BattleHeroEntity::Mark(const Text& kind) {
  if (!kind.IsEmpty()) m_marks.Add(GameObject::Create(kind, m_gameObject));
}

void BattleHeroEntity::FindPoints() {
  // Only points that the model has are stored; GetEffectAttachPoint falls back to the root for the
  // others.
  for (int i = 0; i < ToInt(EffectAttachPoint::COUNT); ++i) {
    Text name = NameOf(static_cast<EffectAttachPoint>(i));
    if (auto point = m_gameObject->Find(name)) m_effectAttachPoints.Set(name, point);
  }
  m_faceTransform = m_gameObject->ChildByPath(Str(m_prefabName, "_Face"));
  m_bodyTransform = m_gameObject->ChildByPath(Str(m_prefabName, "_Body"));
  auto addCollider = [this](const Ref<GameObject>& object) {
    if (auto collider = object->Get<Collider>()) m_collider.Add(collider);
  };
  addCollider(m_gameObject);
  // Needs m_isBoss, so the constructor reads the model's row first. Parts keep their own number as
  // key, while arrows are packed: if only "Arrow1" exists, it comes first in the list.
  for (int i = 0; m_isBoss && i < 2; ++i) {
    if (auto part = m_gameObject->Find(Str("Part", i))) {
      m_parts.Set(i, part);
      addCollider(part);
    }
    if (auto arrow = m_gameObject->Find(Str("Arrow", i))) m_arrowList.Add(arrow);
  }
}

// --- Movements.

Ref<EffectMgr> BattleHeroEntity::Effects() const {
  return VornCore::GetInstance()->GetEffectMgr();
}

void BattleHeroEntity::SetHeroSkillNow(int skillType, double time) {
  // Kept for StepAnimator as well, which sends it again for one step and then puts the parameter
  // back to -1. If the animator is between two movements now, the request waits there instead of
  // being lost.
  m_skillNow = m_skillTypeNeedSet = skillType;
  if (m_animatorController) {
    // The animator takes a step with its old parameters before the new movement is set.
    m_animatorController->Update();
    m_animatorController->SetInteger("SkillType", skillType);
  }
  Effects()->SkillTypeSet(this, skillType, time);
}

void BattleHeroEntity::SetHeroSkillNow(const Text& name, double time) {
  // A name that the table doesn't know gives a negative id, and nothing happens.
  int skillType = HeroTables::AnimationId(name);
  if (skillType >= 0) SetHeroSkillNow(skillType, time);
}

void BattleHeroEntity::React(const char* movement) {
  // Only from his stance, so a reaction never cuts off a blow or a fall. The time is that of his
  // last update.
  if (m_animatorController && m_animatorController->Shows("Stance")) SetHeroSkillNow(movement, m_time);
}

void BattleHeroEntity::AddSoon(std::vector<Soon>& queue, Soon soon) {
  // The queue stays sorted by due time, and upper_bound puts equals behind each other: a new entry
  // due at 3.0 goes after one that is already due at 3.0, so they play in the order they were
  // asked for.
  auto later = std::upper_bound(queue.begin(), queue.end(), soon,
                                [](const Soon& a, const Soon& b) { return a.due < b.due; });
  queue.insert(later, soon);
}

bool BattleHeroEntity::TakeDue(std::vector<Soon>& queue, double time, int& value) {
  // Takes one entry at most, and only once its time has passed: at exactly the due time it still
  // waits. When it returns false, value is left unset.
  if (queue.empty() || time <= queue.front().due) return false;
  value = queue.front().value;
  queue.erase(queue.begin());
  return true;
}

void BattleHeroEntity::SetHeroSkillSoon(int skillType, double setTime, double waitTime) {
  // Set at 10 with a wait of 0.4, it is due at 10.4 and begins in a later frame in which the
  // animator is free.
  AddSoon(m_skillStored, {skillType, setTime + waitTime});
}
void BattleHeroEntity::SetHeroAttackTypeSoon(int attackType, double setTime, double waitTime) {
  AddSoon(m_attackTypeStored, {attackType, setTime + waitTime});
}
void BattleHeroEntity::ClearSkillSoon() {
  m_skillStored.clear();
  m_attackTypeStored.clear();
}

void BattleHeroEntity::Pulse(const char* parameter, int value) {
  // The update in between lets the animator see the value once; without the -1 after it the same
  // movement could start over and over. The caller has checked that there is an animator.
  m_animatorController->SetInteger(parameter, value);
  m_animatorController->Update();
  m_animatorController->SetInteger(parameter, -1);
}

// One movement and one hit at most in each frame, and none while the animator changes between two.
void BattleHeroEntity::StepAnimator(double time) {
  if (!m_animatorController || m_animatorController->IsInTransition(0)) return;
  int value;
  // What was asked for directly goes before the queue, whose entry then waits for a later frame.
  // Its effects began in SetHeroSkillNow; those of a stored movement begin only here, when it
  // really starts.
  if (m_skillTypeNeedSet != -1) {
    Pulse("SkillType", std::exchange(m_skillTypeNeedSet, -1));
  } else if (TakeDue(m_skillStored, time, value)) {
    m_skillNow = value;
    Pulse("SkillType", value);
    Effects()->SkillTypeSet(this, value, time);
  }
  // Hits are chosen apart from movements, by the same rule, so one of each can go out in the same
  // frame.
  if (m_attackedTypeNeedToSet != -1) {
    Pulse("BossHitType", std::exchange(m_attackedTypeNeedToSet, -1));
  } else if (TakeDue(m_attackTypeStored, time, value)) {
    Pulse("BossHitType", value);
  }
}

void BattleHeroEntity::UpdateEntity(double time) {
  constexpr float headSpeed = 0.5f;                 // each frame
  constexpr float stepsFast = 11, isThere = 0.03f;  // of what is left, each second
  Vec3 place = time < m_stepsBackAt ? m_stepsAside : Vec3();
  // Uses m_time of the last frame, so it must come before m_time is set below. A frame of 0.02 s
  // covers 11 * 0.02 = 0.22 of the way that is left; one longer than about 0.09 s covers all of
  // it.
  float part = Clamp01(stepsFast * static_cast<float>(time - m_time));
  BattleEntity::UpdateEntity(time);
  // The base class turns him gradually; on the stage his direction is fixed, so it is set again
  // after that.
  if (m_stand) m_gameObject->SetRotation(m_stand->rotation);
  m_time = time;
  // Each step is only a share of the rest and would never quite arrive, so the last 0.03 is taken
  // at once.
  m_steppedAside = Distance(m_steppedAside, place) < isThere ? place : Lerp(m_steppedAside, place, part);
  m_flown = m_recoil.At(time);
  // Same place, but the model moves by the offsets that were just worked out.
  SetPosition(m_position);
  // A hold that was put off while he was thrown or staged takes effect here.
  if (m_isStill && !m_stand && time >= m_standsAt) EnableAnimator(false);
  StepAnimator(time);
  auto attacker = m_attackhero.Get();
  // Without an attacker he looks to the point one above the origin.
  Vec3 seen = (attacker ? attacker->GetPosition() : Vec3()) + Vec3{0, 1, 0};
  m_lookAtTarget = MoveTowards(m_lookAtTarget, m_lookTo.value_or(seen), headSpeed);
  if (m_animatorController) TurnHead();
}

void BattleHeroEntity::TurnHead() {
  constexpr double round = 9, watches = 2.6, apart = 1.5;  // seconds
  constexpr float speed = 0.08f;                           // each frame
  constexpr float ahead = 0.5f, aside = 0.7f;
  bool lies = !m_stand && m_recoil.IsFlung();
  // A weight of 0 leaves the head to the animation.
  if (m_strikes || lies) return m_animatorController->SetLookAt({}, 0);  // as his gesture says
  bool waits = m_animatorController->Shows("Stance") || m_animatorController->Shows("Cheer");
  // In each round of 9 s he watches the fight for 2.6 s and the viewer for the rest. Each turn
  // shifts that by 1.5 s: with turn 2 the round begins anew at time 6, so he watches the fight
  // from 6 to 8.6, while turn 0 does so from 9 to 11.6.
  bool showsFace = m_viewer && waits && std::fmod(Clock::GameTime() + m_turn * apart, round) > watches;
  // About 13 frames from one end to the other. It rises only once a viewer is set, and none is
  // ever taken away again, so m_viewer can be read below whenever this is above 0.
  m_toViewer = Clamp(m_toViewer + (showsFace ? speed : -speed), 0.f, 1.f);
  if (m_toViewer > 0) {
    m_animatorController->SetLookAt(*m_viewer, aside * Ease(m_toViewer));
  } else {
    Vec3 before = m_lookAtTarget;
    // Without a point to see he looks at one 9 ahead and 1 up, in the direction of his stand.
    if (m_stand)
      before = m_stand->sees.value_or(m_gameObject->Position() + m_stand->rotation * Vec3{0, 1, 9});
    m_animatorController->SetLookAt(before, ahead);
  }
}

// He is shown so only while it is measured.
Vec3 BattleHeroEntity::ReachOf(int movement, double time) const {
  auto clip = Assets::Load<Clip>(Str("BattleAnimationClips/", HeroTables::AnimationName(movement)));
  if (!clip || !m_gameObject) return {};
  ClipOnObject(clip, m_gameObject).Show(static_cast<float>(time));
  // Undoing his rotation gives the reach as if he looked ahead. Standing at x = 2 and turned by
  // 180 degrees, with the weapon's head at (2, 1, -1), the difference is (0, 1, -1) and the result
  // (0, 1, 1).
  Vec3 reach = m_gameObject->Rotation().Inverse() * (WeaponHead(*m_gameObject) - m_gameObject->Position());
  if (m_animatorController) m_animatorController->Update();
  return reach;
}

void BattleHeroEntity::SetHitPart(int hitPart) {
  m_hitPart = hitPart;
  if (m_animatorController) m_animatorController->SetFloat("HitPart", static_cast<float>(hitPart));
}
void BattleHeroEntity::SetIdleState(int idleState) {
  if (m_animatorController) m_animatorController->SetFloat("IdleState", static_cast<float>(idleState));
}
void BattleHeroEntity::SetAnimatorLayerWeight(int layerIdx, float weight) {
  if (m_animatorController) m_animatorController->SetLayerWeight(layerIdx, weight);
}
// Who is thrown keeps still as soon as he is on his feet again.
void BattleHeroEntity::EnableAnimator(bool enable) {
  m_isStill = !enable;
  // The wish is kept in m_isStill, but on the stage or while he gets up the animator runs on even
  // when false is passed. Callers use that: EnableAnimator(false) then starts a halted animator,
  // and UpdateEntity stops it later.
  if (m_animatorController) m_animatorController->EnableAnimator(enable || m_stand || m_time < m_standsAt);
}

// --- Where it is.

Ref<GameObject> BattleHeroEntity::GetGameObject() const {
  return m_deadGO && m_deadGO->IsActive() ? m_deadGO : m_gameObject;
}

void BattleHeroEntity::SetPosition(Vec3 position) {
  BattleEntity::SetPosition(position);
  // The offsets go to the model only, not into his place, so passing m_position again in every
  // frame doesn't add them up.
  if (m_gameObject) m_gameObject->SetPosition(m_stand ? m_stand->place : position + m_flown + m_steppedAside);
}

void BattleHeroEntity::Stage(const std::optional<Stand>& stand) {
  // Compared with the old stand, so all four are worked out before m_stand changes. Going from one
  // stand to another is neither coming nor returning.
  bool returns = m_stand && !stand, comes = !m_stand && stand, flew = m_stand && m_stand->flies,
       flies = stand && stand->flies;
  m_stand = stand;
  SetPosition(m_position);
  constexpr double getsUpFor = 1.4;  // seconds
  if (returns) SetScale({1, 1, 1}), SetRotationInitiate(), m_standsAt = m_time + getsUpFor;
  // As m_stand is set by now, this lets the animator run for the scene.
  if (comes && m_isStill) EnableAnimator(false);
  if (!m_gameObject) return;
  // There one sees him from before: he needn't turn round to show his face.
  if (auto own = m_gameObject->ChildByPath("IsOwn"); own && (comes || returns)) own->SetActive(returns);
  m_gameObject->SetRotation(stand ? stand->rotation : m_rotation);
  if (stand) SetScale(stand->scale);
  // The shadow is touched only when flying begins or ends; leaving the stage counts as not flying,
  // so it comes back then.
  if (flies == flew) return;
  if (auto shadow = m_gameObject->Find("Shadow")) shadow->SetActive(!flies);
}

void BattleHeroEntity::ThrowBack(Vec3 way, bool isSlain) {
  constexpr double getsUpFor = 1.36;  // seconds
  using End = Recoil::End;
  End end = !isSlain ? End::Returns : FliesWhenSlain() ? End::Flung : End::Stays;
  // Starts from where the last throw has brought him by now, so a second blow in mid-air doesn't
  // make him jump back first.
  m_recoil = {m_recoil.At(m_time), way, end, m_time};
  if (end == End::Flung && m_lookTo) FallBefore(*m_lookTo);
  // Before the call below, which reads it to keep the animator running while he is thrown.
  m_standsAt = m_time + getsUpFor;
  if (m_isStill) EnableAnimator(false);  // once he stands
}

void BattleHeroEntity::ShowFaceTo(Vec3 viewer, int turn) {
  constexpr float halfTurned = 55;
  m_viewer = viewer, m_turn = turn;
  // m_stance is what he returns to when he revives; m_spin may be changed by a fall in between.
  m_spin = m_stance = halfTurned;
  SetRotationInitiate();
}

void BattleHeroEntity::FallBefore(Vec3 eye) {
  // Seen from his side's direction, since m_spin is added to the spawn rotation. An eye 3 ahead
  // and 3 to the side gives 45 degrees, one straight behind him 180.
  Vec3 there = m_spawnRotation.Inverse() * (eye - GetPosition());
  m_spin = std::atan2(there.x, there.z) * 180 / std::numbers::pi_v<float>;
  SetRotationInitiate();
  if (!m_stand) m_gameObject->SetRotation(m_rotation);  // at once: what has struck him hides that
}

void BattleHeroEntity::SetAtSpawnPosition() {
  SetPosition(m_spawnPosition);
  SetRotationInitiate();
}

void BattleHeroEntity::PlaceAnew(Vec3 position, Quat rotation) {
  m_spawnPosition = position, m_spawnRotation = rotation;
  m_spin = m_stance = 0;
  SetAtSpawnPosition();
  // SetRotation alone would make him turn there gradually.
  m_gameObject->SetRotation(rotation);
}

// In a formation: the first row comes first, in it a boss, then heroes.
static std::tuple<bool, bool, bool, POSITION_IDX> Rank(const BattleHeroEntity& unit) {
  auto card = GameClient::getCardData(unit.m_heroResourceID);
  bool isHero = card && card->monster_type_ >= GameClient::EMonsterType_Hero;
  // False sorts before true, hence the negations. A unit without a card counts as no hero, and the
  // seat decides between equals.
  return {unit.m_seatID > POSITION_IDX::FRONT3, !unit.m_isBoss, !isHero, unit.m_seatID};
}

void BattleHeroEntity::ResetSpawnPositions() {
  constexpr int smallRow = 4;  // fewer stand further apart
  auto formation = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
  if (!formation) return;
  int inFront = 0, behind = 0, before = 0;  // those who have a better place than he
  bool hasBossBefore = false;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto other = hero->GetHeroEntity();
    if (other->m_teamIdx != m_teamIdx) continue;
    ++(other->m_seatID <= POSITION_IDX::FRONT6 ? inFront : behind);
    // He doesn't rank before himself, so this counts only others.
    before += Rank(*other) < Rank(*this);
    hasBossBefore |= other->m_isBoss && other->m_seatID <= POSITION_IDX::FRONT3;
  }
  // Of the enemies' first row the greatest stand where one sees them best, beside the player's heroes.
  int side = VNFormationTools::GetTeamIdx(ToInt(m_teamIdx)), seat = ToInt(m_seatID);
  // With two better ones before him he takes seat 3, whatever his own seat is.
  if (m_teamIdx != TEAM_IDX::MY_TEAM && m_seatID <= POSITION_IDX::FRONT3) seat = before + 1;
  auto take = [&](const VNFormationMap::Places& places) {
    // A side or seat that the table lacks keeps the place found so far. The calls below therefore
    // go from general to special, and the last that knows the seat wins.
    if (auto seats = places.Find(side)) m_spawnPosition = seats.Find(seat, m_spawnPosition);
  };
  take(formation->m_spawnPositions);
  // Both rows must be small: 3 in front and 2 behind use these places, 4 in front and 1 behind
  // don't.
  if (inFront < smallRow && behind < smallRow) take(formation->m_spawnOddPositions);
  if (m_isBoss) take(formation->m_bossPositions);
  // Nobody is hidden by the boss.
  constexpr float aside = 7.3f;
  bool isBehind = m_teamIdx != TEAM_IDX::MY_TEAM && m_seatID > POSITION_IDX::FRONT6;
  if (hasBossBefore && isBehind) m_spawnPosition.x += aside;
  SetPosition(m_spawnPosition);
}

// --- Points on the model.

Ref<GameObject> BattleHeroEntity::GetEffectAttachPoint(EffectAttachPoint type) const {
  if (!m_gameObject) return nullptr;
  // Depends on the part that was hit last, so SetHitPart has to come before the point is asked
  // for.
  if (m_isBoss) type = HeroTables::BossPoint(m_hitPart, type);
  auto point = m_effectAttachPoints.Find(NameOf(type));
  return point ? point : m_gameObject;
}
Vec3 BattleHeroEntity::GetEffectAttachPos(EffectAttachPoint type) const {
  auto point = GetEffectAttachPoint(type);
  return point ? point->Position() : Vec3();
}
// What is told of him stays over his place while he flies back from it.
Vec3 BattleHeroEntity::GetBloodAttachPos() const {
  constexpr float high = 2.3f;
  // Over his home, not over where the scene has put him: 2.3 high, or 3.45 for a boss.
  if (m_stand) return m_stand->home + Vec3{0, high * m_size, 0};
  auto point = m_effectAttachPoints.Find(NameOf(EffectAttachPoint::POSITION_BLOOD));
  return point ? point->Position() - m_flown : Vec3();
}
List<Vec3> BattleHeroEntity::GetArrowPosList() const {
  auto places = List<Vec3>::New();
  for (auto arrow : m_arrowList) places.Add(arrow->Position());
  return places;
}

// --- Looks.

void BattleHeroEntity::EnableCollider(bool enable) {
  for (auto collider : m_collider) {
    if (collider) collider->SetEnabled(enable);
  }
}

void BattleHeroEntity::HandleUnitDisplayStateCmd(int stateID, Text bodyMaterial) {
  if (m_animatorController) m_animatorController->SetFloat("StateID", static_cast<float>(stateID));
  // Each other stance ends the rage, too.
  Rage(m_isBoss && stateID == BattleStance::Menacing);
  if (bodyMaterial.IsEmpty()) return;
  auto material = VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<Material>(bodyMaterial);
  if (!material || !m_bodyTransform || !m_bodyTransform->IsActiveInHierarchy()) return;
  if (auto renderer = m_bodyTransform->Get<Renderer>()) renderer->SetSharedMaterial(material);
}

bool BattleHeroEntity::IsWise() const {
  auto card = GameClient::getCardData(m_heroResourceID);
  return card && card->attack_type_ == GameClient::ECardAttackType_AP;
}

Ref<GameObject> BattleHeroEntity::ShowAura(const char* what) const {
  auto below = m_gameObject->Find("Shadow");  // which goes with him when he steps aside
  return PubMethod::GetInstanceGObyPath(Str("BattleParticle/", what, IsWise() ? "_Wise" : ""),
                                        below ? below : m_gameObject);
}

void BattleHeroEntity::EndPresence() {
  ::Destroy(std::exchange(m_presence, nullptr));
}

void BattleHeroEntity::Rage(bool rages) {
  // The glow gives way to the flames for good: it is made only in the constructor.
  if (rages) EndPresence();
  if (!m_gameObject || rages == !!m_rage) return;
  constexpr float breaksFor = 0.7f;
  ::Destroy(std::exchange(m_rage, nullptr));
  // Ending it leaves a burst that removes itself after 0.7 s. Asking again for what is already so
  // has returned above, so neither is shown twice.
  rages ? void(m_rage = ShowAura("FX_Rage")) : ShowAura("FX_RageBreaks")->DestroyAfter(breaksFor);
  ResetChangableComponents();
}

void BattleHeroEntity::SetFace(FaceMap::FaceType face) {
  Text suffix = FaceMap::SuffixOf(face);
  if (auto renderer = m_faceTransform ? m_faceTransform->Get<Renderer>() : nullptr;
      renderer && !suffix.IsNone()) {
    auto resources = VornCore::GetInstance()->GetResourceMgr();
    auto load = [&](const Text& model) {
      return resources->GetResourceByName<Material>(Str(model, "_Face", suffix));
    };
    auto material = load(m_prefabName);
    auto row = HeroTables::ModelOf(m_prefabName);
    // A model without such a face of its own borrows that of the model it is based on.
    if (!material && row) material = load(row->BasePrefabName);
    renderer->SetSharedMaterial(material);
  }
  ResetChangableComponents();
}

void BattleHeroEntity::ResetChangableComponents() {
  ClearChangableComponents();
  GetChangableComponents(m_gameObject);
  GetChangableComponents(m_deadGO);
}

// --- What the native library tells of it.

void BattleHeroEntity::HandleUnitSkillInitCmd(List<Ref<GameClient::SSkillData>> skills) {
  // Cleared even when no list comes, so he then has no skills. Of two entries with the same id the
  // later one stays.
  m_skills.Clear();
  if (!skills) return;
  for (auto skill : skills) {
    if (skill) m_skills.Set(skill->skill_id_, New<BattleHeroSkillInfo>(skill));
  }
}

void BattleHeroEntity::HeroPropChange(const Text& propName, double proVal) {
  if (m_property->m_propertys.Contains(propName)) m_property->m_propertys.Set(propName, proVal);
}

void BattleHeroEntity::HandleUnitReviveCmd() {
  m_isDead = m_isMourned = false;
  // Otherwise the body would appear where the blow had thrown it.
  m_recoil = {};
  m_flown = {};
  m_spin = m_stance;
  Active(true);
  if (m_deadGO) m_deadGO->SetActive(false);
}

void BattleHeroEntity::DoUnitDead() {
  bool hasSoul = ClientImport::getShowHun(GameClient::Me(), m_heroID);
  // The ghost is made once and shown again at a later death. Until the first has loaded, the field
  // shows neither body nor ghost.
  if (m_deadGO) {
    m_deadGO->SetActive(hasSoul);
  } else if (hasSoul) {
    VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(
        "GamePlayerPrefab/Ghost", AssetType::AT_Player, {this, &BattleHeroEntity::ShowGhost});
  }
  Active(false);
}

void BattleHeroEntity::ShowGhost(Ref<Shared> asset, Values) {
  // While it was loading the model may have been given back, or an earlier request may have
  // brought the ghost already.
  if (!asset || !m_gameObject || m_deadGO) return;
  // Only the flight along the ground counts: from (4, 0, 2), flown by (1, 2, 3), it stands at (5,
  // 0, 5).
  Vec3 whereHeLay = m_spawnPosition + Vec3{m_flown.x, 0, m_flown.z};
  m_deadGO = Instantiate(asset.As<GameObject>(), whereHeLay, m_spawnRotation);
  m_deadGO->SetActive(m_isDead);  // it may live again by now
  PlantWeapon(m_gameObject, m_deadGO);
  if (auto name = m_deadGO->FindComponent<TextMesh>("Name")) name->text = m_heroName;
  // So EnableCollider reaches the ghost as well as the body.
  if (auto collider = m_deadGO->Get<Collider>()) m_collider.Add(collider);
  GetChangableComponents(m_deadGO);
}

// --- The end.

// Whoever gets the model next finds it as it was at first.
void BattleHeroEntity::DestroyInfoRecircleGO() {
  // Skipped on a second call, so the model goes to the cache only once.
  if (m_gameObject) {
    EndPresence();
    ::Destroy(std::exchange(m_rage, nullptr));
    for (const auto& mark : m_marks) ::Destroy(mark);
    Appear(true);
    // Needs m_collider, which is emptied only further down.
    EnableCollider(true);
    FieldResCacheMgr::GetInstance()->AddCardInstance(m_teamIdx == TEAM_IDX::MY_TEAM, m_heroResourceID,
                                                     m_gameObject);
    m_gameObject = nullptr;
  }
  // Later colours would otherwise still reach the materials of a model that someone else has now.
  ClearChangableComponents();
  ClearSkillSoon();
  m_marks.Clear();
  m_arrowList.Clear();
  m_parts.Clear();
  m_collider.Clear();
  m_effectAttachPoints.Clear();
  m_faceTransform = m_bodyTransform = nullptr;
  if (m_animatorController) m_animatorController->ReleaseAnimatorController();
  m_animatorController = nullptr;
  ::Destroy(m_deadGO);
  m_deadGO = nullptr;
}
