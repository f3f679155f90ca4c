/*
 * Composes a skill's description from its row: first whom it reaches and how strongly, then a
 * sentence for each extra that the row has, in a fixed order. The strength stays in the text as
 * the placeholder {0:0}, which isn't filled in here.
 */
#include "clientdll/battle/SkillTexts.h"

#include <cmath>

#include "abi/BattleEnums.h"
#include "clientdll/battle/Fight.h"

using namespace GameClient;

Text DescriptionOf(const SkillRow& skill) {
  // Indexed by the number of SkillReach, so the order must match that enum.
  static constexpr const char* reached[] = {"一体", "の前列か後列", "の前後二体", "全体"};
  bool isOfFront = skill.isClose && skill.reach == SkillReach::Row;  // it covers those behind
  const char* whom = isOfFront ? "の前列" : reached[ToInt(skill.reach)];
  const char* kind = skill.isMagic ? "計略" : "物理";
  Text strength = Str(kind, "攻撃力の{0:0}%");
  // Looks the state up by its number, so it is called for nonzero ones alone. Both kinds of state
  // share state_rounds.
  auto brings = [&](int state) {
    return Str(skill.state_rounds, "ターン「", StateOf(state)->stateName_, "」状態にする。");
  };
  Text says = skill.target_type_ == ETargetType_Enemy
                  ? Str("敵", whom, "に", strength, "の", kind, "ダメージを与える。")
              : skill.target_type_ == ETargetType_Self ? Str("自分の兵力を", strength, "分回復する。")
                                                       : Str("味方", whom, "を", strength, "分回復する。");
  if (skill.critical > 0) says = Str(says, "会心率が", skill.critical, "%高い。");
  if (skill.cures) says = Str(says, "悪い状態も治す。");
  if (skill.state) {
    // A chance of 30 is named as 30%; from 100 on it goes without saying.
    Text chance = skill.state_chance < 100 ? Str(skill.state_chance, "%の確率で") : Text("");
    says = Str(says, chance, brings(skill.state));
  }
  bool isForAll = skill.target_type_ != ETargetType_Enemy && skill.target_type_ != ETargetType_Self &&
                  skill.reach == SkillReach::All;  // they have been named
  if (skill.help) says = Str(says, isForAll ? "" : "味方全体を", brings(skill.help));
  if (skill.drains > 0) says = Str(says, "与えたダメージの", skill.drains, "%を吸収する。");
  if (skill.rage) says = Str(says, "倒すと怒りが", skill.rage, "戻る。");
  // A share, not a percentage: 0.3 is told as 30%.
  if (skill.revives > 0)
    says = Str(says, "倒れた味方一人が", std::round(skill.revives * 100), "%の兵力で立ち上がる。");
  return says;
}
