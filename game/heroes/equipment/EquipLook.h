// EquipLook: how a piece of a hero's equipment looks in the views of the equipment page: its rows, its name
// in the colour of its quality, and what it gives, in words.
#pragma once

#include <limits>

#include "abi/HeroRecords.h"
#include "engine/scene/GameObject.h"

struct EquipLook {
  explicit EquipLook(const Ref<GameClient::Equip>& piece);
  explicit operator bool() const { return conf && level && star; }  // else rows are missing

  bool IsAwakened() const { return conf->star_ < piece->star_; }
  bool GrowsByExperience() const { return conf->strengthen_flag_ == 1; }
  Text Icon(bool awakened) const { return awakened ? conf->iconAwaken_ : conf->icon_; }
  Text Name(bool awakened) const;

  Ref<GameClient::Equip> piece;
  Ref<GameClient::SEquipConf> conf;
  Ref<GameClient::SEquipStrengthen> level;
  Ref<GameClient::SEquipAwaken> star;
};

// One line of what a piece gives. Shares are written as percentages with two decimals at most.
struct EquipAttribute {
  static EquipAttribute Of(const GameClient::SPropEntity& property);

  int index = 0;
  bool isShare = false;
  Text icon, name = nullptr;  // none: it has no line
  double value = 0;           // as it is written

  double Written(double raw) const;
  Text WithSign(double written) const { return Str("+", written, isShare ? "%" : ""); }
};
std::vector<EquipAttribute> AttributesOf(const GameClient::Equip& piece);  // four at most
// On the lines of a view: "Obj_Attribute_0" to "Obj_Attribute_3". What isn't needed is hidden.
void ShowAttributes(const Ref<GameObject>& view, const char* lines,
                    const std::vector<EquipAttribute>& attributes);

// "Sprite_QualityBox", "Sprite_ItemIcon", "Label_Lv" and "StarInfo" of a cell.
void ShowEquip(const Ref<GameObject>& cell, const EquipLook& look, bool awakened, int stars);

// The first cost that is no item; none without one.
Ref<GameClient::SCostEntity> MoneyOf(const List<Ref<GameClient::SCostEntity>>& costs);
// What the levels from the given one on cost that so much experience brings: up to the next break, as far as
// the player's and the hero's level let it grow, and no more than `most` in all.
int CostOfLevels(const GameClient::Equip& piece, int level, int experience, int heroLevel,
                 std::int64_t most = std::numeric_limits<std::int64_t>::max());
int PlayerLevel();

constexpr int playerLevelForExperience = 23, playerLevelForAwakening = 30;
