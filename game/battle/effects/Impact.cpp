/*
 * Turns the damage of a hit into what is seen and heard. Land works out a weight from 0 to 1 and
 * from it the throw, dust, camera and sounds; Update uses that weight up once to hold the clock
 * for a moment; End returns the dust. They have to be called in this order with the same stage,
 * since the dust is borrowed from its prefabs.
 */
#include "game/battle/effects/Impact.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/Landing.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/BattleUnits.h"
#include "game/scene/sound/GameAudioMgr.h"

namespace {

// Away from who strikes.
Vec3 WayBack(const BattleHeroEntity& attacker, const BattleHeroEntity& target) {
  Vec3 way = target.GetPosition() - attacker.GetPosition();
  // Heights are left out, so a hero who stands higher isn't pushed up or down.
  way.y = 0;
  return way.Normalised();
}

// Who stands near by is afraid of being next.
void Startle(const BattleHeroEntity& struck) {
  constexpr float near = 4.5f;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto other = hero->GetHeroEntity();
    bool isFriend = other->m_teamIdx == struck.m_teamIdx && id != struck.m_heroID && !other->GetIsDead();
    if (isFriend && Distance(other->GetPosition(), struck.GetPosition()) < near)
      other->React("Generic_Cower");
  }
}

}  // namespace

// A blow for a tenth of the health weighs 0.25 + 0.2 * 0.75 = 0.4, or 0.65 if critical; against a
// boss the same share gives 0.25 + 0.83 * 0.75, about 0.88. Without a known maximum the share is 0
// and the least weight remains.
float Impact::WeightOf(const GameClient::SDamageInfo& damage, const Ref<BattleHeroEntity>& attacker,
                       const BattleHeroEntity& target) {
  if (attacker && attacker->Rages()) return 1;
  constexpr float light = 0.25f, leastOfBoss = 0.75f, half = 0.5f, ofBoss = 0.12f, ofCritical = 0.25f;
  auto whole = static_cast<float>(target.GetHeroProperty()->m_propertys.Find("hp_max_"));
  float share = whole > 0 ? static_cast<float>(damage.damage_sum_) / whole : 0;
  bool isCritical = damage.damage_result_ == GameClient::ESkillResult_CRITICAL;
  float part = share / (target.m_isBoss ? ofBoss : half);
  float least = attacker && attacker->m_isBoss ? leastOfBoss : light;
  return Clamp01(least + part * (1 - least) + (isCritical ? ofCritical : 0));
}

void Impact::Land(const EffectCast& cast, const EffectStage& stage, double time) {
  constexpr float near = 0.45f, far = 1.4f, ofBoss = 0.75f, byBoss = 1.35f, heavy = 0.7f;
  const auto& damage = cast.damage->damage_info_;
  if (!damage || !damage->damage_sum_) return;
  // While the skill scene is shown, just the slain are thrown, and the cowering, dust, camera push
  // and crash are left out; the shake and the thud stay.
  bool isInScene = stage.ui && stage.ui->GetSkillScene().IsShown();
  // Has to come before the return for healing, so that the scene gets healed targets as well.
  m_isInRow = stage.ui && stage.ui->GetSkillScene().Strike(*cast.target, time);
  if (damage->damage_sum_ < 0) return;  // he is healed
  // A struck boss brings his weight along in m_blow; for others it is worked out here.
  m_weight = cast.target->m_isBoss ? cast.target->m_blow : WeightOf(*damage, cast.attacker, *cast.target);
  m_landed = time;
  // A weight of 0.4 gives 0.45 + 0.4 * 0.95 = 0.83 as the length of the throw.
  Vec3 way = WayBack(*cast.attacker, *cast.target) * Lerp(near, far, m_weight);
  if (cast.attacker->m_isBoss) way = way * byBoss;  // out of the reach of his weapon
  if (stage.camera) way = stage.camera->Frame().KeepIn(cast.target->GetPosition(), way);
  bool isSlain = GameClient::isSlain(cast.target->m_heroID);
  bool isFlung = isSlain && cast.target->FliesWhenSlain();  // there is dust where he lands
  // Replaces the way found so far, along with its limit by KeepIn.
  if (isFlung && stage.camera && !isInScene)
    way = WayToLanding(*cast.target, *cast.attacker, m_weight, *stage.camera->GetCamera());
  if (isSlain || !isInScene) cast.target->ThrowBack(way * (cast.target->m_isBoss ? ofBoss : 1), isSlain);
  bool isOwnFall = isSlain && cast.target->m_teamIdx == TEAM_IDX::MY_TEAM;
  if (isOwnFall) {
    if (auto card = GameClient::getCardData(cast.target->m_heroResourceID)) HeroSoundMgr::Cry(card->cardRes_);
  }
  if (cast.attacker->m_isBoss && cast.attacker->m_strikesAt && !isInScene) Startle(*cast.target);
  constexpr float raisesDust = 0.55f;
  if (m_weight > raisesDust && !isInScene && !isOwnFall && !isFlung)
    RaiseDust(stage, cast.target->GetPosition(), way);  // one sees that from near
  constexpr float comesNearer = 0.5f, stays = 0.24f, untilHeLies = 0.6f, follows = 0.4f;
  if (m_weight > comesNearer && stage.camera && !isInScene) {
    // For the slain the camera looks 0.4 of the way ahead, level with the ground, and stays
    // longer; others are thrown less far in its view, so it aims at where they stand.
    Vec3 seen = cast.target->GetPosition() + Vec3{way.x, 0, way.z} * (isSlain ? follows : 0);
    stage.camera->Frame().PushIn(seen, cast.attacker->GetPosition(), m_weight, isSlain ? untilHeLies : stays);
  }
  if (m_weight <= heavy) return;
  // Counts from the threshold, so the shake grows from nothing: a weight of 0.85 shakes at 0.5,
  // and the thud below plays at 0.675.
  if (stage.camera) stage.camera->Frame().Shake((m_weight - heavy) / (1 - heavy));
  // One for all who are struck at once.
  constexpr float thud = 0.35f, heaviest = 0.85f, crash = 0.5f;
  auto sounds = VornCore::GetInstance()->GetAudioMgr();
  sounds->PlaySound("BattleSound/Battle_Fall", Lerp(thud, 1, (m_weight - heavy) / (1 - heavy)));
  if (m_weight > heaviest && !isInScene) sounds->PlaySound("BattleSound/Battle_Crash", crash);
}

void Impact::RaiseDust(const EffectStage& stage, Vec3 from, Vec3 way) {
  m_dust = stage.prefabs->GetPrefabEffect("FX_Skid");
  if (!m_dust) return;
  // Without a parent it stays on the ground where the slide began instead of moving with the hero.
  m_dust->SetParent(nullptr, false);
  m_dust->SetPosition(from);
  m_dust->SetRotation(Quat::Looking(way));
}

// Who hurries isn't held up: the battle would fall behind what is decided in it.
void Impact::Update(double time) {
  constexpr double untilHeFlies = 0.04;
  constexpr float least = 0.04f, most = 0.17f, hurries = 2;  // game seconds; times the usual speed
  // A weight of 0 means that there is nothing to feel or that it has been felt; the short wait
  // lets the throw begin before time is held.
  if (m_weight <= 0 || time < m_landed + untilHeFlies) return;
  // Setting the weight to 0 here keeps each blow to one hold, even when the battle is too fast for
  // it. Slowed time counts as speed 1, so it doesn't lengthen the hold.
  float weight = std::exchange(m_weight, 0.f), speed = std::max(Clock::TimeScale(), 1.f);
  // At the usual speed a weight of 0.5 holds for 0.105, at double speed for half of that; a blow
  // in a row of quick ones gets the least, whatever its weight.
  if (speed <= hurries) Clock::Hold(Lerp(least, m_isInRow ? least : most, weight) / speed);
}

void Impact::End(const EffectStage& stage) {
  stage.prefabs->DestroyPrefabEffect(std::exchange(m_dust, nullptr));
}
