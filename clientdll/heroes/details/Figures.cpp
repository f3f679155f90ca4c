/*
 * Turns a hero's star, level and rank into figures indexed by Property, and figures into a single
 * number for his power. FiguresOf takes the row of the star, scales part of it by level and has
 * Add lay the gains of the rank on top. The names give the client's field for each index;
 * PropertyOf and getPropDictionary both read them, so their order has to follow the enum.
 */
#include "clientdll/heroes/details/Figures.h"

#include <algorithm>

#include "abi/HeroEnums.h"
#include "clientdll/Exports.h"

using namespace GameClient;

namespace {

// Index 0 means no property and has no name, which is why the loops over this start at 1.
constexpr const char* names[PropertyCount] = {nullptr,
                                              "hp_max_",
                                              "command_",
                                              "strengh_",
                                              "intellect_",
                                              "attack_[1]",
                                              "attack_[2]",
                                              "defence_[1]",
                                              "defence_[2]",
                                              "critical_",
                                              "anti_critical_",
                                              "hit_",
                                              "dodge_",
                                              "anti_defence_[1]",
                                              "anti_defence_[2]",
                                              "state_hit_",
                                              "state_dodge_",
                                              "vampire_",
                                              "heal_effect_",
                                              "speed_",
                                              "final_add_damage_rate_",
                                              "final_minus_damage_rate_",
                                              "hp_",
                                              "angry_",
                                              "control_flag_",
                                              "army_type_",
                                              "level_"};

// Level 1 gives the row's own value, level 13 twice and level 25 three times as much.
constexpr double levelsToDouble = 12;

}  // namespace

int PropertyOf(std::string_view name) {
  for (int i = 1; i < PropertyCount; ++i) {
    if (name == names[i]) return i;
  }
  return 0;
}

// Only hit points, talents, attacks and defences grow with the level; the rest stays as in the
// row. Without a row for the star all figures are 0.
Figures FiguresOf(const HeroRow& hero, int star, int level, int rank) {
  Figures figures{};
  // A hero who is not owned has star 0 and is reckoned as if he had 1.
  Ref<SAttributeField> row = heroAttributes.Get(hero.card_sid_, std::max(star, 1));
  if (!row) return figures;
  double growth = 1 + (level - 1) / levelsToDouble;
  figures[HpMax] = row->m_nHP * growth;
  figures[Command] = row->m_nCommand * growth;
  figures[Strength] = row->m_nStrengh * growth;
  figures[Intellect] = row->m_nIntellect * growth;
  figures[Attack] = row->m_nPhy_attack * growth;
  figures[Magic] = row->m_nMag_attack * growth;
  figures[Defence] = row->m_nPhy_defence * growth;
  figures[MagicDefence] = row->m_nMag_defence * growth;
  figures[Critical] = row->m_nCrit;
  figures[AntiCritical] = row->m_nAnti_crit;
  figures[Hit] = row->m_nHit;
  figures[Dodge] = row->m_nDodge;
  figures[Speed] = hero.speed;
  if (Ref<SOfficialRankProp> gained = rankProps.Get(rank)) {
    // The copy keeps the basis still while figures grow: two shares of 0.1 on 1000 make 1200, not
    // 1210.
    Add(figures, CopySkippingNull<SPropEntity>(gained->attrs_), Figures(figures));
  }
  return figures;
}

void Add(Figures& figures, const List<Ref<SPropEntity>>& properties, const Figures& basis) {
  for (auto property : properties) {
    int index = property->attri_index_;
    // Numbers that are no property are passed over.
    if (index < 1 || index >= PropertyCount) continue;
    bool isShare = property->value_type_ == EPropOpType_Per || property->value_type_ == EPropOpType_BasePer;
    // A share is a fraction here, not a percentage: 0.1 on a basis of 1000 adds 100. Other values
    // are added as they are.
    figures[index] += property->attri_value_ * (isShare ? basis[index] : 1);
  }
}

int PowerOf(const Figures& figures) {
  // Hit points of 5000, attacks of 800 and 200, defences of 300 and 100, 10 critical, 6 dodge and
  // 50 speed give 500 + 1000 + 200 + 80 + 100 = 1880.
  return static_cast<int>(figures[HpMax] / 10 + figures[Attack] + figures[Magic] +
                          (figures[Defence] + figures[MagicDefence]) / 2 +
                          5 * (figures[Critical] + figures[Dodge]) + 2 * figures[Speed]);
}

double ShareOfSkills(const std::array<int, 4>& skills) {
  constexpr double ofLevel = 0.001;
  double share = 1;
  // Closed skills and those at level 1 add nothing: levels 11, 5, 1 and 0 make 1 + 0.010 + 0.004 =
  // 1.014.
  for (int level : skills) share += ofLevel * std::max(level - 1, 0);
  return share;
}
int PowerOf(const Figures& figures, const std::array<int, 4>& skills) {
  return static_cast<int>(PowerOf(figures) * ShareOfSkills(skills));
}

// The slots count from 0 and the properties from 1, so property i lands in slot i - 1. The names
// are literals and stay valid.
int getPropDictionary(Slots<int, 100> prop_indexes, Slots<Address, 100> props) {
  for (int i = 1; i < PropertyCount; ++i) {
    prop_indexes[i - 1] = i;
    props[i - 1] = reinterpret_cast<Address>(names[i]);
  }
  return PropertyCount - 1;
}
