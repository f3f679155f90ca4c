/*
 * Turns each state on a hero into a list of effects from StateEffectMap and keeps, for every
 * distinct thing an effect can change, the wishes of all states for it. HandleAddStateCmd and
 * HandleRemoveStateCmd pass a state's effects one by one to Add and Remove, which decide which
 * wish counts; Show puts it on the hero and End brings back the usual look. Apart from that,
 * DamageState queues state operations with the time of their hit, and Update hands them to the
 * native library once that time has passed.
 */
#include "game/battle/heroes/BattleHeroSkillStateMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"
#include "game/resources/ShaderPropertyDefaultValueMap.h"

using Kind = VNStateEffectType;

// --- States.

void BattleHeroSkillStateMgr::HandleAddStateCmd(Ref<GameClient::SkillState> state) {
  // A state whose stateShow_ has no row is not recorded, so its later removal finds nothing and
  // does nothing either.
  auto table = VNLocalDataManager::GetLocalDataMap<StateEffectMap>();
  auto effects = table ? table->m_effects.Find(state->state_data_->stateShow_) : nullptr;
  if (!effects) return;
  // The effects are kept along with the sid because the removal command brings only the sid.
  m_states.push_back({state->state_data_->state_sid_, effects});
  for (const Info& info : effects) Add(info);
}

void BattleHeroSkillStateMgr::HandleRemoveStateCmd(int stateID) {
  // If a sid was added twice, one removal takes away the earlier entry only.
  auto state =
      std::find_if(m_states.begin(), m_states.end(), [=](const State& s) { return s.sid == stateID; });
  if (state == m_states.end()) return;
  // Taken out before the erase, which makes the iterator invalid.
  auto effects = state->effects;
  m_states.erase(state);
  for (const Info& info : effects) Remove(info);
}

// --- What they want to show. Templates and properties are shared by name, everything else is there once.

Text BattleHeroSkillStateMgr::KeyOf(const Info& info) {
  // The key is the kind, a blank and the name of the template or property. Two states that colour
  // the same property so meet in one entry, while different properties stay apart. Kinds without a
  // name end in the blank, and ChangeStateResetIdleState builds its key in just that form.
  Text name;
  if (auto prefab = Cast<PrefabStateEffectInfo>(info)) name = prefab->m_prefabName;
  if (auto color = Cast<ColorStateEffectInfo>(info)) name = color->m_propertyName;
  if (auto number = Cast<FloatStateEffectInfo>(info)) name = number->m_propertyName;
  return Str(info->m_stateEffectType, " ", name);
}

void BattleHeroSkillStateMgr::Add(const Info& info) {
  Text key = KeyOf(info);
  if (!m_shown.Contains(key)) m_shown.Add(key, New<Shown>());
  auto shown = m_shown[key];
  shown->wishes.Add(info);
  // Of several ways to stand the strongest one shows.
  if (info->m_stateEffectType == Kind::IdleState) {
    // Ascending, because the last wish is the one that shows: if 3 is there and 1 arrives, the
    // list becomes 1, 3 and the hero keeps standing in the way of 3.
    shown->wishes.Sort([](const Info& a, const Info& b) {
      return a.As<IdleStateEffectInfo>()->m_idleState - b.As<IdleStateEffectInfo>()->m_idleState;
    });
  }
  Show(shown->wishes.Last(), *shown);
}

void BattleHeroSkillStateMgr::Remove(const Info& info) {
  Text key = KeyOf(info);
  auto shown = m_shown.Find(key);
  // An effect that isn't among the wishes changes nothing on the hero.
  if (!shown || !shown->wishes.Remove(info)) return;
  if (!shown->wishes.Count()) {
    // End needs the entry's object, so it comes before the entry is dropped. Dropping it with its
    // last wish also keeps the rule that every entry in m_shown has a wish, on which the calls of
    // Last rely.
    End(info, *shown);
    m_shown.Remove(key);
  } else if (info->m_stateEffectType != Kind::Prefab) {
    // A template is left out here: its one object goes on for the remaining wishes, and Show would
    // start it again.
    Show(shown->wishes.Last(), *shown);
  }
}

void BattleHeroSkillStateMgr::Show(const Info& info, Shown& shown) {
  if (auto prefab = Cast<PrefabStateEffectInfo>(info)) {
    // Several wishes for a template share one object, so a further state gets no second one;
    // switching it off and on restarts it.
    if (shown.object) {  // plays again
      shown.object->SetActive(false);
      return shown.object->SetActive(true);
    }
    auto templates = VornCore::GetInstance()->GetEffectMgr()->GetPrefabFactory();
    shown.object = templates ? templates->GetPrefabEffect(prefab->m_prefabName) : nullptr;
    // Without an object the wish still stays in the list, and the next state that wants this
    // template tries again.
    if (!shown.object) return;
    shown.object->SetParent(m_entity->GetEffectAttachPoint(prefab->m_bone), false);
    shown.object->SetLocalPosition(prefab->m_relativePos);
    shown.object->SetLocalEuler(prefab->m_rotation);
    // On a hidden hero the object is made with scale zero, and StateAppear brings it to full size
    // later.
    shown.object->SetLocalScale(m_entity->IsHidden() ? Vec3() : Vec3{1, 1, 1});
  } else if (auto color = Cast<ColorStateEffectInfo>(info)) {
    m_entity->SetColor(color->m_propertyName, color->m_color.r, color->m_color.g, color->m_color.b,
                       color->m_color.a, false);
  } else if (auto number = Cast<FloatStateEffectInfo>(info)) {
    m_entity->SetFloatProperty(number->m_propertyName, number->m_color);
  } else if (auto size = Cast<ScaleStateEffectInfo>(info)) {
    m_entity->SetScale(size->m_scale);
  } else if (auto layer = Cast<LayerWeightStateEffectInfo>(info)) {
    m_entity->SetAnimatorLayerWeight(layer->m_layerIdx, layer->m_layerWeight);
  } else if (auto idle = Cast<IdleStateEffectInfo>(info)) {
    m_entity->SetIdleState(idle->m_idleState);
  } else {
    // What is left are the kinds that stop the animator; End switches it on again.
    m_entity->EnableAnimator(false);
  }
}

// Undoes what Show did once no state wants it any more. It doesn't touch m_shown, which lets
// RemoveClientUnitCmd call it while going through that map.
void BattleHeroSkillStateMgr::End(const Info& info, Shown& shown) {
  if (info->m_stateEffectType == Kind::Prefab) {
    auto templates = VornCore::GetInstance()->GetEffectMgr()->GetPrefabFactory();
    if (templates) templates->DestroyPrefabEffect(shown.object);
  } else if (auto color = Cast<ColorStateEffectInfo>(info)) {
    const auto& usual = ShaderPropertyDefaultValueMap::m_colorProperties;
    // A property without a known default keeps the last colour it was given; the float properties
    // below are treated alike.
    if (!usual.Contains(color->m_propertyName)) return;
    Color c = usual[color->m_propertyName];
    m_entity->SetColor(color->m_propertyName, c.r, c.g, c.b, c.a, false);
  } else if (auto number = Cast<FloatStateEffectInfo>(info)) {
    const auto& usual = ShaderPropertyDefaultValueMap::m_floatProperties;
    if (usual.Contains(number->m_propertyName))
      m_entity->SetFloatProperty(number->m_propertyName, usual[number->m_propertyName]);
  } else if (info->m_stateEffectType == Kind::Scale) {
    m_entity->SetScale({1, 1, 1});
  } else if (auto layer = Cast<LayerWeightStateEffectInfo>(info)) {
    m_entity->SetAnimatorLayerWeight(layer->m_layerIdx, 0);
  } else if (info->m_stateEffectType == Kind::IdleState) {
    m_entity->SetIdleState(0);
  } else {
    m_entity->EnableAnimator(true);
  }
}

void BattleHeroSkillStateMgr::StateAppear(bool appear) {
  for (auto [key, shown] : m_shown) {
    // Only template objects are scaled; colours, floats and the rest stay on the model. Scaling
    // keeps the objects active, so they don't restart when they appear.
    if (shown->object) shown->object->SetLocalScale(appear ? Vec3{1, 1, 1} : Vec3());
  }
}

void BattleHeroSkillStateMgr::ChangeStateResetIdleState() {
  // Sets the strongest wish again without changing the list; with no such wish the hero is left as
  // it is.
  if (auto idle = m_shown.Find(Str(Kind::IdleState, " "))) Show(idle->wishes.Last(), *idle);
}

// --- What an attack does to the hero's states waits for its hit.

void BattleHeroSkillStateMgr::DamageState(List<Ref<GameClient::SStateOperation>> states,
                                          Ref<GameClient::SSkillData> skillData, double time) {
  // Each operation waits for its own stage. With time 10, 0.8 seconds to the hits and a stage that
  // lands 0.3 after that, it is due at 11.1. A stage without a hit row adds 0 and falls due when
  // the hits begin.
  double toHits = HeroTables::TimeToHits(HeroTables::PresentationOf(skillData));
  for (auto state : states) {
    m_damageStates.push_back({time + toHits + HeroTables::HitTime(skillData, state->stage_id_), state});
  }
}

void BattleHeroSkillStateMgr::Update(double time) {
  // Brings the due operations to the front and keeps their order of arrival, which is also the
  // order they are carried out in. One whose time equals the current time waits for the next
  // update.
  auto later = std::stable_partition(m_damageStates.begin(), m_damageStates.end(),
                                     [=](const Waiting& waiting) { return waiting.time < time; });
  // The due ones are moved out before any is carried out, so the loop below doesn't depend on
  // m_damageStates, should an operation lead to a change of it.
  std::vector<Waiting> due(m_damageStates.begin(), later);
  m_damageStates.erase(m_damageStates.begin(), later);
  for (auto& waiting : due) GameClient::doStateOperation(waiting.state);
}

// The model may go to another hero: nothing stays on it.
void BattleHeroSkillStateMgr::RemoveClientUnitCmd() {
  // Every entry is ended while its objects and wishes are still at hand, and only then are the
  // lists emptied. Operations that still wait for a hit are dropped without being carried out.
  for (auto [key, shown] : m_shown) End(shown->wishes.Last(), *shown);
  m_shown.Clear();
  m_states.clear();
  m_damageStates.clear();
}
