// What the tables say of heroes' models and movements, and of how their skills are shown.
#pragma once

#include "abi/Types.h"
#include "game/battle/effects/EffectAttachPoint.h"

class BattleHeroEntity;
struct EffectInfoBase;
struct FingureMapData;
struct VNPresentInfo;

namespace HeroTables {

using Skill = Ref<GameClient::SSkillData>;

Ref<FingureMapData> ModelOf(const Text& resourceName);  // none for a model without a row
// Where a boss is hit instead, when it is aimed at that part.
EffectAttachPoint BossPoint(int hitPart, EffectAttachPoint point);

int AnimationId(const Text& name);  // -1 for an unknown one
bool HasAnimation(int id);
Text AnimationName(int id);  // none for an unknown one

Ref<VNPresentInfo> PresentationOf(const Skill& skill);  // none for a skill without one
// The player doesn't want to see heroes prepare their special skills.
bool IsWindUpSkipped(const VNPresentInfo& show);
// Its blow has a scene of its own (SkillScene), in which one doesn't see who strikes.
bool HasScene(const VNPresentInfo& show);
// What is drawn of its blow lands then in the clip BattleParticle/Drawn, and so long after one first sees it.
constexpr float DrawnLandsAt = 0.35f, DrawnLandsAfter = 0.6f;
// From the wind-up's end till the times of its rows count: the rush to the target. None in its scene.
double TimeToStrike(const VNPresentInfo& show);
// From the beginning of an attack till its hits begin: the wind-up, and the way to the target.
double TimeToHits(const Ref<VNPresentInfo>& show);
// What the tables show of a skill: its hits, of which each stage has one, or everything else.
List<Ref<EffectInfoBase>> EffectsOf(const Skill& skill, bool hits);
// What a skill shows besides, another time something else: the rows of "Shot#0", "Shot#1" take turns.
List<Ref<EffectInfoBase>> VariationOf(const Skill& skill, int time);
// When a stage's hit lands after that; stages count from 1.
double HitTime(const Skill& skill, int stage);

}  // namespace HeroTables
