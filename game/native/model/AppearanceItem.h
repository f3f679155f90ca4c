// What the player's fashions and wings have in common: attributes, and effects on heroes, skills and war
// souls, each by its effect id.
#pragma once

#include "abi/AppearanceRecords.h"

struct AppearanceItem : Shared {
  int guid_ = 0;  // of its row
  std::uint8_t state_ = 0;
  std::uint8_t equip_index_ = 0;  // 1 to 6 while worn; the player's model shows slot 1
  std::int64_t expire_time_ = 0;
  std::uint8_t b_gem_ = 0, source_ = 0;

  template <class K, class T>
  using Effects = Map<K, Ref<T>>;
  Effects<std::uint8_t, DisplayPropValueSpecific> props_ = props_.New();
  Ref<DisplayEffectAttriWarSoul> add_war_soul_ = New<DisplayEffectAttriWarSoul>();
  Effects<int, DisplayEffectALLSkill> add_all_skill_ = add_all_skill_.New();
  Effects<int, DisplayEffectSpecificSkill> add_one_skill_ = add_one_skill_.New();
  Effects<int, DisplayEffectAttri> add_attris_ = add_attris_.New();
  Effects<int, DisplayEffectAttriLeader> leader_effect_attri_ = leader_effect_attri_.New();
};
