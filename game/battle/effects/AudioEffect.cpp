/*
 * Plays one sound of a skill on the stage's shared players and stops it when the effect ends.
 */
#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/EffectFactory.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/config/PreserveSetting.h"

namespace {

class AudioEffect : public EffectOf<AudioEffectInfo> {
 public:
  using EffectOf::EffectOf;

  // In a faster battle nobody could follow what heroes say.
  void StartEffect(double) override {
    Text name = m_info->PickName();
    bool isSpoken = name.Contains("Lines_");
    if (name.IsEmpty() || name == "0" || (isSpoken && PreserveSetting::GetInstance()->FightSpeedIdx >= 1))
      return;
    // The sound of damage comes from who is struck, if there is one, any other from the attacker.
    // With neither, SideOf gives 0, the middle.
    Ref<BattleHeroEntity> hero = m_cast.damage && m_cast.target ? m_cast.target : m_cast.attacker;
    m_player = m_stage.sounds->PlayAudio(name, m_info->m_volume, hero ? hero->GetGameObject() : nullptr);
  }
  void EndEffect() override { m_stage.sounds->StopAudio(m_player); }

 private:
  Ref<GameObject> m_player;
};

EFFECT(Audio, AudioEffect);

}  // namespace
