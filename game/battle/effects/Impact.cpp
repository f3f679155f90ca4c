#include "game/battle/effects/Impact.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/native/model/BattleUnits.h"

namespace {

// Half of somebody's health weighs as much as anything can.
float WeightOf(const GameClient::SDamageInfo& damage, const BattleHeroEntity& target) {
  constexpr float least = 0.25f, half = 0.5f, ofCritical = 0.25f;
  auto whole = static_cast<float>(target.GetHeroProperty()->m_propertys.Find("hp_max_"));
  float share = whole > 0 ? static_cast<float>(damage.damage_sum_) / whole : 0;
  bool isCritical = damage.damage_result_ == GameClient::ESkillResult_CRITICAL;
  return std::min(least + share / half * (1 - least) + (isCritical ? ofCritical : 0), 1.f);
}

// Away from who strikes.
Vec3 WayBack(const BattleHeroEntity& attacker, const BattleHeroEntity& target) {
  Vec3 way = target.GetPosition() - attacker.GetPosition();
  way.y = 0;
  return way.Normalised();
}

}  // namespace

void Impact::Land(const EffectCast& cast, const EffectStage& stage, double time) {
  constexpr float near = 0.45f, far = 1.4f, ofBoss = 0.5f, heavy = 0.5f;
  const auto& damage = cast.damage->damage_info_;
  if (!damage || damage->damage_sum_ <= 0) return;
  m_weight = WeightOf(*damage, *cast.target);
  m_landed = time;
  if (stage.ui) stage.ui->GetSkillScene().Flash();
  float distance = Lerp(near, far, m_weight) * (cast.target->m_isBoss ? ofBoss : 1);
  bool isSlain = GameClient::isSlain(cast.target->m_heroID);
  cast.target->ThrowBack(WayBack(*cast.attacker, *cast.target) * distance, !isSlain);
  if (stage.camera && m_weight > heavy) stage.camera->Frame().Shake((m_weight - heavy) / (1 - heavy));
}

// At greater speeds it is over as much sooner.
void Impact::Update(double time) {
  constexpr double untilHeFlies = 0.07;
  constexpr float least = 0.11f, most = 0.17f;  // game seconds
  if (m_weight <= 0 || time < m_landed + untilHeFlies) return;
  Clock::Hold(Lerp(least, most, std::exchange(m_weight, 0.f)) / std::max(Clock::TimeScale(), 1.f));
}
