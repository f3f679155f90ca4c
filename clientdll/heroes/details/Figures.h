// What heroes and units amount to: their properties by number, as the client reads them.
#pragma once

#include <array>

#include "clientdll/Rows.h"

enum Property {
  HpMax = 1,
  Command,
  Strength,
  Intellect,
  Attack,
  Magic,
  Defence,
  MagicDefence,
  Critical,
  AntiCritical,
  Hit,
  Dodge,
  Pierce,
  MagicPierce,
  StateHit,
  StateDodge,
  Vampire,
  HealEffect,
  Speed,
  MoreDamage,
  LessDamage,
  Hp,
  Anger,
  ControlFlag,
  ArmyType,
  Level,
  PropertyCount
};

using Figures = std::array<double, 100>;

int PropertyOf(std::string_view name);  // 0 for none, "speed_" for one

Figures FiguresOf(const HeroRow& hero, int star, int level, int rank);
// Shares are of the basis, whatever else was added before.
void Add(Figures& figures, const List<Ref<GameClient::SPropEntity>>& properties, const Figures& basis);
int PowerOf(const Figures& figures);
// With skills of these levels, 0 for closed ones: each level of one is worth as much as a thousandth of all
// figures.
int PowerOf(const Figures& figures, const std::array<int, 4>& skills);
double ShareOfSkills(const std::array<int, 4>& skills);  // by which they raise the power
