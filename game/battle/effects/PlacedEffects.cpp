// Particles that appear somewhere: where a hero's hand was, on the hero all the time, or on a seat of the
// formation.
#include "abi/BattleEnums.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/stage/MeshRenderer.h"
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

  void EndEffect() override {
    for (const auto& object : std::exchange(m_gameObjects, {}))
      this->m_stage.prefabs->DestroyPrefabEffect(object);
  }

 protected:
  void ShowOnHeroes(Vec3 rotation) {
    const EffectCast& cast = this->m_cast;
    auto heroes = this->m_info->m_positive == 1   ? List<Ref<BattleHeroEntity>>{cast.attacker}
                  : this->m_info->m_positive == 0 ? List<Ref<BattleHeroEntity>>{cast.target}
                                                  : cast.targets;
    if (!heroes) return;
    for (const auto& hero : heroes) {
      bool isHitInVain = hero && hero->m_evades && this->m_info->m_bone == EffectAttachPoint::FX_Hit;
      auto bone = hero && !isHitInVain ? hero->GetEffectAttachPoint(this->m_info->m_bone) : nullptr;
      auto object = bone ? this->m_stage.prefabs->GetPrefabEffect(this->m_info->m_resourceName) : nullptr;
      if (!object) continue;
      object->SetParent(bone, false);
      object->SetLocalPosition(this->m_info->m_relativePosition);
      object->SetLocalEuler(rotation);
      if (this->m_info->m_bone == EffectAttachPoint::FX_Hit)
        object->SetLocalScale(Vec3{1, 1, 1} * SizeOf(*cast.attacker, *hero));
      m_gameObjects.push_back(object);
    }
  }

  std::vector<Ref<GameObject>> m_gameObjects;

 private:
  // The heavier the blow, the larger its burst, and largest that of a boss.
  static float SizeOf(const BattleHeroEntity& attacker, const BattleHeroEntity& struck) {
    constexpr float smallest = 0.5f, largest = 1.1f, byBoss = 1.3f, onBoss = 0.82f;  // who is large himself
    return Lerp(smallest, largest, struck.m_blow) * (attacker.m_isBoss ? byBoss : 1) *
           (struck.m_isBoss ? onBoss : 1);
  }
};

// The way of the weapon in his right hand: a cut, unless it stands here.
Text WayOf(const BattleHeroEntity& attacker) {
  static const Map<Text, Text> ways = {{"Spear", "Thrust"},   {"Serpent", "Thrust"}, {"Prongs", "Thrust"},
                                        {"Vane", "Thrust"},    {"Rod", "Smash"},      {"Mallet", "Smash"},
                                        {"Gourd", "Smash"},    {"Zither", "Smash"},   {"Staff", "Smash"},
                                        {"Cauldron", "Smash"}, {"Shield", "Smash"},   {"Bow", "None"}};
  auto hand = attacker.GetGameObject()->Find("WeaponBone_R");
  auto weapons = hand && hand->ChildCount() ? hand->Child(0) : nullptr;
  if (!weapons) return "Smash";
  for (int i = 0; i < weapons->ChildCount(); ++i) {
    if (weapons->Child(i)->IsActive()) return ways.Find(weapons->Child(i)->Name(), "Cut");
  }
  return "Smash";
}

// A blow is drawn in the colour of his kingdom.
Text ColorOf(const BattleHeroEntity& attacker) {
  static const Map<int, Text> colors = {{GameClient::EForceType_Wei, "Blue"},
                                        {GameClient::EForceType_Shu, "Green"},
                                        {GameClient::EForceType_Wu, "Red"},
                                        {GameClient::EForceType_EastHan, "Violet"}};
  return colors.Find(ToInt(attacker.m_country), "Gold");
}

// What comes from the attacker's side runs from the left, or from the right for enemies.
void SetCourse(const GameObject& effect, const BattleHeroEntity& attacker) {
  for (const char* name : {"Course", "Ways"}) {
    if (auto course = effect.Find(name))
      course->SetLocalEuler({0, attacker.m_teamIdx == TEAM_IDX::MY_TEAM ? 0.f : 180.f, 0});
  }
}

// Of all "Ways" of an effect that of the attacker's weapon stays.
void ShowWay(const GameObject& effect, const BattleHeroEntity& attacker) {
  auto ways = effect.Find("Ways");
  if (!ways) return;
  Text kind = WayOf(attacker);
  for (int i = 0; i < ways->ChildCount(); ++i) {
    auto one = ways->Child(i);
    one->SetActive(one->Name() == kind);
    if (auto way = one->FindComponent<MeshRenderer>("Way"); way && one->IsActive())
      way->SetSharedMaterial(Assets::Load<Material>(Str("Blows/", kind, ColorOf(attacker))));
  }
}

class FlashEffect : public OnHeroesEffect<FlashEffectInfo> {
 public:
  using OnHeroesEffect::OnHeroesEffect;

  void StartEffect(double) override {
    ShowOnHeroes(m_info->m_rotation);
    for (const auto& object : m_gameObjects) {
      ShowWay(*object, *m_cast.attacker);
      SetCourse(*object, *m_cast.attacker);
      if (m_info->m_bone != EffectAttachPoint::FX_Hit) object->SetParent(nullptr, true);  // his wound is
    }
  }
};

class ContinuousEffect : public OnHeroesEffect<ContinuousEffectInfo> {
 public:
  using OnHeroesEffect::OnHeroesEffect;

  void StartEffect(double) override { ShowOnHeroes(m_info->m_relativeRotation); }
  void UpdateEffect(double) override {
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
    int side = isMine == m_info->m_positiveHeroEffect;
    m_gameObject->SetPosition(GetPlace(side));
    m_gameObject->SetEuler(m_info->m_rotation);
    if (side) m_gameObject->Turn(180);
    SetCourse(*m_gameObject, *m_cast.attacker);
  }

  void EndEffect() override { m_stage.prefabs->DestroyPrefabEffect(m_gameObject); }

 private:
  Vec3 GetPlace(int side) const {
    if (!ToInt(m_info->m_position)) return AmidTargets();
    auto table = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
    auto seats = table ? table->m_spawnPositions.Find(side) : nullptr;
    if (!seats || !seats.Contains(ToInt(m_info->m_position))) return {};
    Vec3 offset = m_info->m_relativePos;
    return seats[ToInt(m_info->m_position)] + (side ? Vec3{-offset.x, offset.y, -offset.z} : offset);
  }

  Vec3 AmidTargets() const {
    auto seats = m_cast.SeatsOfTargets(m_info->m_positiveHeroEffect);
    if (seats.empty()) return {};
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
