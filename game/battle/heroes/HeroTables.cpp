/*
 * Looks up models, animations and skills in the local tables and works out from them when a
 * skill's blow and hits fall. A lookup whose table or row is missing gives a neutral answer: none,
 * -1, 0, an empty list or the value passed in. The times build on each other: TimeToHits adds the
 * wind-up to TimeToStrike, and HitTime counts from there.
 */
#include "game/battle/heroes/HeroTables.h"

#include "abi/HeroRecords.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/tables/AnimationIDMap.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/VNSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"

namespace HeroTables {

Ref<FingureMapData> ModelOf(const Text& resourceName) {
  auto models = VNLocalDataManager::GetLocalDataMap<FingureMap>();
  return models ? models->m_finfureMapDataDic.Find(resourceName) : nullptr;
}

EffectAttachPoint BossPoint(int hitPart, EffectAttachPoint point) {
  auto models = VNLocalDataManager::GetLocalDataMap<FingureMap>();
  auto points = models ? models->m_normalBoneToBossBoneMap.Find(hitPart) : nullptr;
  // The point stays as it is both when the part has no row and when its row doesn't name this
  // point.
  return points ? points.Find(point, point) : point;
}

int AnimationId(const Text& name) {
  auto animations = VNLocalDataManager::GetLocalDataMap<AnimationIDMap>();
  return animations ? animations->m_animationIDMap.Find(name, -1) : -1;
}
bool HasAnimation(int id) {
  return !AnimationName(id).IsNone();
}
Text AnimationName(int id) {
  auto animations = VNLocalDataManager::GetLocalDataMap<AnimationIDMap>();
  return animations ? animations->m_animationNameMap.Find(id) : Text();
}

Ref<VNPresentInfo> PresentationOf(const Skill& skill) {
  auto skills = VNLocalDataManager::GetLocalDataMap<VNSkillMap>();
  return skills && skill ? skills->m_presentInfoMap.Find(skill->skillRes_) : nullptr;
}

bool IsWindUpSkipped(const VNPresentInfo& show) {
  // Only a wind-up with a black screen can be skipped. For such a skill either this or HasScene is
  // true, not both; for other skills neither is.
  return show.m_needPrepare && show.m_prepareBlackScreen &&
         VornCore::GetInstance()->GetDataMgr()->GetSkipHeroOp();
}

bool HasScene(const VNPresentInfo& show) {
  return show.m_needPrepare && show.m_prepareBlackScreen && !IsWindUpSkipped(show);
}

double TimeToStrike(const VNPresentInfo& show) {
  // A far attack has no rush, and a negative time in the table counts as 0.
  return show.m_farAttack || HasScene(show) ? 0 : std::max(show.m_rushTime, 0.f);
}

double TimeToHits(const Ref<VNPresentInfo>& show) {
  if (!show) return 0;
  // With a wind-up of 1.2 and a rush of 0.4 the hits begin after 1.6. If the skill has its scene,
  // the rush drops out and 1.2 is left; if the wind-up is skipped, only the rush of 0.4 is.
  double seconds = show->m_needPrepare && !IsWindUpSkipped(*show) ? std::max(show->m_prepareTime, 0.f) : 0;
  return seconds + TimeToStrike(*show);
}

List<Ref<EffectInfoBase>> VariationOf(const Skill& skill, int time) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNSkillInfoContainer>();
  auto nameOf = [&](int variation) { return Str(skill->skillRes_, "#", variation); };
  // Counts the rows from #0 up to the first gap, so a row behind a gap isn't used. With two rows,
  // time 3 gives #1. The time mustn't be negative, or the remainder could name a row that doesn't
  // exist.
  int count = 0;
  while (table && skill && table->m_skillInfoMap.Contains(nameOf(count))) ++count;
  return count ? table->m_skillInfoMap[nameOf(time % count)]->m_effectList : List<Ref<EffectInfoBase>>::New();
}

List<Ref<EffectInfoBase>> EffectsOf(const Skill& skill, bool hits) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNSkillInfoContainer>();
  auto shown = table && skill ? table->m_skillInfoMap.Find(skill->skillRes_) : nullptr;
  if (!shown) return List<Ref<EffectInfoBase>>::New();
  // Keeps either the hit rows or all others, so the two calls together cover the whole list.
  return shown->m_effectList.FindAll(
      [&](auto& info) { return (info->m_effectType == VNSkillEffectType::Hit) == hits; });
}

double HitTime(const Skill& skill, int stage) {
  auto hits = EffectsOf(skill, true);
  // Stage 1 is the first hit row. Any stage outside the rows gives 0, the moment the hits begin.
  return stage >= 1 && stage <= hits.Count() ? hits[stage - 1]->m_startTime : 0;
}

}  // namespace HeroTables
