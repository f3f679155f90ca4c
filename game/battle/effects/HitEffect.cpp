/*
 * Plays one hit on its target. StartEffect passes the blow to Impact, shows the number through the
 * battle UI and raises a shader property on the target; each update lets Impact hold the clock and
 * lowers that property towards its default. EndEffect completes the fade and has Impact give back
 * its dust.
 */
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/effects/Impact.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/BattleUnits.h"
#include "game/resources/ShaderPropertyDefaultValueMap.h"

namespace {

// A hit lands: its number rises, and who is hurt is thrown back and flashes.
// Healing and blows in vain are hits as well.
class HitEffect : public EffectOf<HitEffectInfo> {
 public:
  HitEffect(const EffectInfoBase& info, const EffectCast& cast, const EffectStage& stage, double since)
      : EffectOf(info, cast, stage, since) {
    // Replaces the end that was read with the row, so Progress runs over a length of 1 for each
    // hit.
    m_info->m_endTime = m_info->m_startTime + 1;
  }

  void StartEffect(double time) override {
    const auto& damage = m_cast.damage;
    if (!damage) return;
    m_impact.Land(m_cast, m_stage, time);
    ShowDamage(damage);
    // Healing has a negative sum and a blow in vain 0, so neither flashes.
    m_flashes = damage->damage_info_ && damage->damage_info_->damage_sum_ > 0;
    if (m_flashes) m_cast.target->SetFloatProperty(property, 6);
  }
  void UpdateEffect(double time) override {
    m_impact.Update(time);
    constexpr float sooner = 15;  // than his number goes: he isn't grey while time is held
    // The fade is over at a Progress of 1/15; at 1/30 it is halfway between 2 and the default.
    Fade(std::min(m_info->Progress(time) * sooner, 1.f));
  }
  void EndEffect() override {
    Fade(1);
    m_impact.End(m_stage);
  }

 private:
  static constexpr const char* property = "_Hit";

  void ShowDamage(const Ref<GameClient::DamageShowData>& damage) {
    if (!m_stage.ui) return;
    int attacker = m_cast.attacker->m_heroID, target = m_cast.target->m_heroID;
    auto unit = GameClient::getGameUnit(target);
    auto raise = damage->raise_skill_;
    m_stage.ui->ShowDamage(m_cast.attacker->m_teamIdx == TEAM_IDX::MY_TEAM, attacker, target,
                           GameClient::getKindomRelation(attacker, target), damage,
                           raise ? GameClient::getSkillData(raise->skill_id_, 255) : nullptr,
                           unit ? GameClient::getAttackedState(unit) : List<Text>::New());
  }

  void Fade(float way) {
    const auto& defaults = ShaderPropertyDefaultValueMap::m_floatProperties;
    // The 6 from the start lasts until the first update; from there the value runs from 2 down the
    // Lerp.
    if (m_flashes && defaults.Contains(property))
      m_cast.target->SetFloatProperty(property, Lerp(2, defaults[property], way));
    // From here on this effect no longer writes the property, so it can't overwrite the flash of a
    // later hit on the same target.
    if (way >= 1) m_flashes = false;  // he may flash again
  }

  Impact m_impact;
  bool m_flashes = true;
};

EFFECT(Hit, HitEffect);

}  // namespace
