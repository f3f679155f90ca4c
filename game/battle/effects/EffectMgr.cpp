/*
 * Turns what happens in a battle into effects and takes each from waiting through running to dead.
 * The calls for skills, damage, team skills and movements fetch records from the tables; Add has
 * the factory make an effect of each, and Sort orders the list by start time. UpdateEffectMgr then
 * compares the battle's clock with each record's times to start, update, end and remove them.
 * Initiate has to come first, because without a factory Add drops everything.
 */
#include "game/battle/effects/EffectMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/SortBy.h"
#include "engine/draw/Reader.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/effects/VNSkillTypeEventInfoContainer.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/tables/VNTeamSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/resources/GameResourceMgr.h"

using Infos = List<Ref<EffectInfoBase>>;

EffectMgr::EffectMgr() = default;

void EffectMgr::Initiate(Ref<BattleSceneMgr>, Ref<VNCameraMgr> cameraMgr, Ref<BattleCharactorMgr>,
                         Ref<BattleUIMgr> battleUISys, List<Text> prefabEffects, List<Text> audioEffects) {
  // A second Initiate first ends the effects of the former battle and shuts its factory down.
  if (m_effectFactory) Uninitiate();
  m_effectFactory =
      New<EffectFactory>(EffectStage{cameraMgr, battleUISys, New<PrefabEffectFactory>(prefabEffects),
                                     New<AudioEffectFactory>(audioEffects)});
}

void EffectMgr::Uninitiate() {
  // Must come before the factory is let go, as ClearEffects still needs it to recycle the prefabs.
  // Unused assets are released last, when the factory has given up its own.
  ClearEffects();
  if (auto factory = std::exchange(m_effectFactory, nullptr)) factory->Uninitiate();
  Assets::ReleaseUnused();
}

Ref<PrefabEffectFactory> EffectMgr::GetPrefabFactory() const {
  return m_effectFactory ? m_effectFactory->GetPrefabFactory() : nullptr;
}

// They are large: reading them when they come into sight would hold the picture.
void EffectMgr::ReadAhead(const Skill& skillData) {
  for (const auto& effect : HeroTables::EffectsOf(skillData, false)) {
    auto placed = Cast<PositionEffectInfo>(effect);
    auto shown =
        placed
            ? VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<GameObject>(placed->m_prefabName)
            : nullptr;
    if (!shown) continue;
    for (const auto& body : shown->All<MeshRenderer>()) {
      auto material = body->GetSharedMaterial();
      if (auto picture = material ? material->GetMainTexture() : nullptr) Reader::ReadAhead(*picture);
    }
  }
}

// --- What happens.

void EffectMgr::SkillHappend(Hero source, Hero target, Heroes targets, Skill skillData,
                             double skillStartTime) {
  SetEventList(source, target, targets, HeroTables::EffectsOf(skillData, false), skillStartTime);
  // The counter rises with each skill, whoever uses it, and isn't set back between battles.
  SetEventList(source, target, targets, HeroTables::VariationOf(skillData, m_skillsShown++), skillStartTime);
}

void EffectMgr::DamageHappend(Hero source, Hero target, Heroes targets, Skill skillData,
                              List<Ref<GameClient::DamageShowData>> damages, double damageTime) {
  Infos hits = HeroTables::EffectsOf(skillData, true);
  // With damage at 10, 0.4 to the hits and m_struckAfter 0.1, this is 10.5. The record's own start
  // time is added to it when the effect is made. The target must not be none.
  double begin =
      damageTime + HeroTables::TimeToHits(HeroTables::PresentationOf(skillData)) + target->m_struckAfter;
  for (const auto& damage : damages) {
    // Stages count from 1, so stage 1 takes hits[0]. A stage without a record, such as 0, gets a
    // plain hit of half a second, so that its damage still has an effect to carry it.
    int stage = damage->stage_id_;
    Ref<EffectInfoBase> hit = stage >= 1 && stage <= hits.Count()
                                  ? hits[stage - 1]
                                  : ReadEffectInfo(ToInt(VNSkillEffectType::Hit), 0, 0.5, "");
    Add(hit, {source, target, targets, damage}, begin);
  }
  Sort();
}

void EffectMgr::TeamSkillHappened(Hero attackHero, Hero target, Heroes targets, bool /*localAttack*/,
                                  Text presentID, double time) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNTeamSkillEventContainer>();
  if (Infos effects = table ? table->m_teamSkillEffects.Find(presentID) : nullptr) {
    SetEventList(attackHero, target, targets, effects, time);
  }
}

void EffectMgr::SkillTypeSet(Hero source, int skillType, double skillStartTime) {
  auto card = GameClient::getCardData(source->m_heroResourceID);
  if (!card) return EngineLog(LogLevel::Warning, Str("Debug  :SkillTypeSet:  ", source->m_heroResourceID));
  auto table = VNLocalDataManager::GetLocalDataMap<VNSkillTypeEventInfoContainer>();
  if (!table) return;
  // Every list that fits is added, not just the first: a boss of MY_TEAM gets those of his card,
  // of "AllBosses" and of "OwnHeroes". The hero is his own target.
  auto show = [&](const Text& model) {
    auto movements = table->m_skillInfoMap.Find(model);
    auto shown = movements ? movements.Find(skillType) : nullptr;
    if (shown) SetEventList(source, source, nullptr, shown->m_effectList, skillStartTime);
  };
  show(card->cardRes_);
  show(source->m_isBoss ? "AllBosses" : "AllHeros");
  if (source->m_teamIdx == TEAM_IDX::MY_TEAM) show("OwnHeroes");
  if (!source->m_isDrawn) show("Undrawn");
}

// What all have who are struck, each gets when he is.
static bool IsOnEach(const Ref<EffectInfoBase>& info) {
  constexpr int onAll = 2;
  auto flash = Cast<FlashEffectInfo>(info);
  auto continuous = Cast<ContinuousEffectInfo>(info);
  return (flash && flash->m_positive == onAll) || (continuous && continuous->m_positive == onAll);
}

void EffectMgr::SetEventList(Hero source, Hero target, Heroes targets, Infos eventList,
                             double skillStartTime) {
  for (const auto& info : eventList) {
    if (!info) continue;
    // Three heroes struck after 0, 0.1 and 0.2 seconds get three effects, begun that much apart.
    // Each cast lists only its one hero; with the full list, every effect would concern all three
    // again.
    if (!targets || !IsOnEach(info)) {
      Add(info, {source, target, targets}, skillStartTime);
    } else {
      for (const auto& one : targets) Add(info, {source, one, {one}}, skillStartTime + one->m_struckAfter);
    }
  }
  Sort();
}

void EffectMgr::Add(const Ref<EffectInfoBase>& info, const EffectCast& cast, double since) {
  auto effect = m_effectFactory ? m_effectFactory->CreateEffect(info, cast, since) : nullptr;
  if (effect) m_effects.Add(effect);
}

void EffectMgr::Sort() {
  SortBy(m_effects, [](auto& effect) { return effect->GetEffectInfo()->m_startTime; });
}

// --- The frame.

// What an effect shows may bring new ones, or end them all.
void EffectMgr::UpdateEffectMgr(double time) {
  // Goes over a copy because StartEffect and the others may change m_effects. If one of them
  // clears the list, the rest of the copy is already marked DEAD and is passed over.
  for (const auto& effect : m_effects.Copy()) {
    auto info = effect->GetEffectInfo();
    if (info->m_section == EffectSection::RUNNING && time > info->m_endTime) {
      // Marked before EndEffect runs, so that a ClearEffects called from in there doesn't end it a
      // second time.
      info->m_section = EffectSection::DEAD;
      effect->EndEffect();
    } else if (info->m_section == EffectSection::WAITING && time > info->m_startTime) {
      info->m_section = EffectSection::RUNNING;
      // Planned from 2 to 3 and first seen at 2.1, it now runs from 2.1 to 3.1. This comes before
      // StartEffect, which so finds the real times in the record.
      info->Shift(time - info->m_startTime);
      effect->StartEffect(time);
    } else if (info->m_section == EffectSection::RUNNING && time > info->m_startTime &&
               time < info->m_endTime) {
      effect->UpdateEffect(time);
    }
  }
  m_effects.RemoveAll([](auto& effect) { return effect->GetEffectInfo()->m_section == EffectSection::DEAD; });
}

void EffectMgr::EndSince(double time) {
  for (const auto& effect : m_effects) {
    auto info = effect->GetEffectInfo();
    bool isHeard = info->m_effectType == VNSkillEffectType::Audio;
    // Start times of running effects are those of the frame they really began in. Waiting effects
    // and sounds are left alone; the others end at the first update whose time is past the new
    // end.
    if (info->m_section == EffectSection::RUNNING && info->m_startTime >= time && !isHeard)
      info->m_endTime = time;
  }
}

void EffectMgr::ClearEffects() {
  // The list is swapped out first, so that an effect added during EndEffect lands in the new list
  // and doesn't disturb this loop.
  auto effects = std::exchange(m_effects, List<Ref<EffectBase>>::New());
  for (const auto& effect : effects) {
    auto section = std::exchange(effect->GetEffectInfo()->m_section, EffectSection::DEAD);
    // Effects that still wait get EndEffect too, without a StartEffect before it, so each kind has
    // to bear that.
    if (section != EffectSection::DEAD) effect->EndEffect();
  }
  if (m_effectFactory) m_effectFactory->GetPrefabFactory()->ReCycleAll();
}
