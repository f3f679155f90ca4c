// Particles that appear somewhere: where a hero's hand was, on the hero all the time, or on a seat of the
// formation.
#include "game/battle/effects/ByAttacker.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/config/VNLocalDataManager.h"

namespace {

// The base of the two that show on heroes.
template <class Info>
class OnHeroesEffect : public EffectOf<Info> {
 public:
  using EffectOf<Info>::EffectOf;

  // The list is swapped for an empty one before the objects go back to the factory, so a second
  // call finds nothing to return.
  void EndEffect() override {
    for (const auto& object : std::exchange(m_gameObjects, {}))
      this->m_stage.prefabs->DestroyPrefabEffect(object);
  }

 protected:
  // The value of m_positive picks who is shown on: 1 the attacker, 0 the main target, anything
  // else the list of targets. A missing list ends the method, while a missing hero within it is
  // merely passed over.
  void ShowOnHeroes(Vec3 rotation) {
    const EffectCast& cast = this->m_cast;
    auto heroes = this->m_info->m_positive == 1   ? List<Ref<BattleHeroEntity>>{cast.attacker}
                  : this->m_info->m_positive == 0 ? List<Ref<BattleHeroEntity>>{cast.target}
                                                  : cast.targets;
    if (!heroes) return;
    for (const auto& hero : heroes) {
      bool isOfMovement = !cast.targets;  // such as dust: who is staged hardly touches the ground
      if (hero && hero->IsStaged() && isOfMovement) continue;
      // A blow is an effect on FX_Hit or one whose m_positive is 3. A hero who evades gets none of
      // these, but other effects still show on him.
      bool isOfBlow = this->m_info->m_bone == EffectAttachPoint::FX_Hit || this->m_info->m_positive == 3;
      bool isHitInVain = hero && hero->m_evades && isOfBlow;
      // The bone is looked up first, so no copy is taken from the pool when there is nowhere to
      // hang it. Past the check on the object, the hero is known to exist.
      auto bone = hero && !isHitInVain ? hero->GetEffectAttachPoint(this->m_info->m_bone) : nullptr;
      auto object = bone ? this->m_stage.prefabs->GetPrefabEffect(this->m_info->m_resourceName) : nullptr;
      if (!object) continue;
      object->SetParent(bone, false);
      object->SetLocalPosition(this->m_info->m_relativePosition);
      object->SetLocalEuler(rotation);
      if (this->m_info->m_bone == EffectAttachPoint::FX_Hit) {
        // Bursts take their size from the blow, which replaces the scale of 1 that the factory
        // set. For the main target, m_strikesAt then overrides the place given by the bone, so it
        // has to be applied after the local position.
        object->SetLocalScale(Vec3{1, 1, 1} * SizeOf(*cast.attacker, *hero));
        if (cast.attacker->m_strikesAt && hero == cast.target)
          object->SetPosition(*cast.attacker->m_strikesAt);
      }
      constexpr float ofRage = 1.5f;
      // This multiplies what was set above: a burst of size 1.1 becomes 1.65.
      if (cast.attacker->Rages() && hero != cast.attacker && !hero->IsStaged())
        object->SetLocalScale(object->LocalScale() * ofRage);
      // Set both ways, since the copy is reused and may still show what its last user switched on.
      if (auto heavy = object->Find("Heavy")) heavy->SetActive(hero->m_isCrushed);
      m_gameObjects.push_back(object);
    }
  }

  std::vector<Ref<GameObject>> m_gameObjects;

 private:
  // The heavier the blow, the larger its burst, and largest that of a boss, who would hide a small one.
  static float SizeOf(const BattleHeroEntity& attacker, const BattleHeroEntity& struck) {
    constexpr float byBoss = 1.2f;
    // A blow of 0.5 gives 0.85 on an ordinary hero and 0.875 on a boss. Struck by a boss, the
    // ordinary hero's burst grows to 0.85 * 1.2 = 1.02.
    float size = struck.m_isBoss ? Lerp(0.8f, 0.95f, struck.m_blow) : Lerp(0.6f, 1.1f, struck.m_blow);
    return size * (attacker.m_isBoss ? byBoss : 1);
  }
};

class FlashEffect : public OnHeroesEffect<FlashEffectInfo> {
 public:
  using OnHeroesEffect::OnHeroesEffect;

  void StartEffect(double) override {
    ShowOnHeroes(m_info->m_rotation);
    for (const auto& object : m_gameObjects) {
      ShowByAttacker(*object, *m_cast.attacker);
      bool goesWithHim = m_info->m_bone == EffectAttachPoint::FX_Hit;  // where he was struck
      // Letting go of the bone while keeping the world placement leaves the effect where it
      // appeared when the hero moves on.
      if (!goesWithHim) object->SetParent(nullptr, true);
    }
  }
  // Where somebody is hidden nobody sees the clouds in which he went.
  void UpdateEffect(double) override {
    bool isOfMovement = !m_cast.targets;
    if (!isOfMovement || !m_cast.attacker->IsHidden()) return;
    for (const auto& object : m_gameObjects) object->SetActive(false);
  }
};

class ContinuousEffect : public OnHeroesEffect<ContinuousEffectInfo> {
 public:
  using OnHeroesEffect::OnHeroesEffect;

  void StartEffect(double) override { ShowOnHeroes(m_info->m_relativeRotation); }
  void UpdateEffect(double) override {
    // Without m_billBoard or a camera the effect keeps the rotation it got at the start. Otherwise
    // it is turned again with each update, as hero and camera may both have moved.
    auto camera = m_info->m_billBoard && m_stage.camera ? m_stage.camera->GetCamera() : nullptr;
    if (!camera) return;
    for (const auto& object : m_gameObjects) {
      if (object) object->LookAt(camera->Owner()->Position());
    }
  }
};

class PositionEffect : public EffectOf<PositionEffectInfo> {
 public:
  using EffectOf::EffectOf;

  void StartEffect(double) override {
    m_gameObject = m_stage.prefabs->GetPrefabEffect(m_info->m_prefabName);
    if (!m_gameObject) {
      return EngineLog(LogLevel::Warning, Str("Debug  :m_info.m_prefabName:   ", m_info->m_prefabName));
    }
    bool isMine = VNFormationTools::GetTeamIdx(m_cast.attacker->m_teamIdx) == TEAM_IDX::MY_TEAM;
    // Side is 1 when the two agree: for one of mine with the flag set, or one of theirs with it
    // unset. It chooses the half of the formation and also whether the effect is turned round.
    int side = isMine == m_info->m_positiveHeroEffect;
    m_gameObject->SetPosition(GetPlace(side));
    m_gameObject->SetEuler(m_info->m_rotation);
    if (side) m_gameObject->Turn(180);
    ShowByAttacker(*m_gameObject, *m_cast.attacker);
  }

  // If no template was found the object is null, which the factory ignores.
  void EndEffect() override { m_stage.prefabs->DestroyPrefabEffect(m_gameObject); }

 private:
  Vec3 GetPlace(int side) const {
    // Position 0 names no seat and means the middle of the targets. A seat that the table lacks
    // gives a default place instead of an error.
    if (!ToInt(m_info->m_position)) return AmidTargets();
    auto table = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
    auto seats = table ? table->m_spawnPositions.Find(side) : nullptr;
    if (!seats || !seats.Contains(ToInt(m_info->m_position))) return {};
    Vec3 offset = m_info->m_relativePos;
    // Side 1 looks the other way, so the offset is turned by half about the upright axis: (1, 2,
    // 3) becomes (-1, 2, -3).
    return seats[ToInt(m_info->m_position)] + (side ? Vec3{-offset.x, offset.y, -offset.z} : offset);
  }

  Vec3 AmidTargets() const {
    auto seats = m_cast.SeatsOfTargets(m_info->m_positiveHeroEffect);
    if (seats.empty()) return {};
    // Starting from the first seat keeps the origin out of the area. The result is the middle of
    // the box and not the average: seats at x 0, 0 and 6 give 3.
    Bounds area{seats[0], seats[0]};
    for (Vec3 seat : seats) area.Include(seat);
    return area.Centre();
  }

  Ref<GameObject> m_gameObject;
};

EFFECT(Flash, FlashEffect);
EFFECT(Continuous, ContinuousEffect);
EFFECT(Position, PositionEffect);

}  // namespace
