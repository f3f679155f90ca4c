/*
 * Answers questions about NPCs from fixed tables keyed by the names of their scene objects.
 * GetNpcType and GetNpcNameByType read the same table in opposite directions, so they agree as
 * long as both get the same level. GetNpcName leads from a system to such a name. What isn't
 * listed gives "" or Null, so callers have to expect these.
 */
#include "game/lobby/scene/NpcData.h"

#include "abi/ActivityEnums.h"
#include "engine/base/Map.h"
#include "game/ui/Say.h"

namespace NpcData {

// Levels other than FAMILY share the lobby's table. The same name can thus have a type in one and
// none in the other: Guard is Family_Robber in FAMILY and Null elsewhere. The tables are static,
// so the reference stays good after the return.
static const Map<Text, ENpcType>& Types(LevelIdx level) {
  static const Map<Text, ENpcType> lobby = {{"Npc_ShenMiShangRen", ENpcType::MysticShop},
                                            {"Npc_YunYouShangRen", ENpcType::MoneyShop},
                                            {Fishing, ENpcType::TimeLimitFishing}};
  static const Map<Text, ENpcType> family = {{Guard, ENpcType::Family_Robber}};
  return level == LevelIdx::FAMILY ? family : lobby;
}

Text GetInfo(Text name) {
  static const Map<Text, int> texts = {{Campaign, 1632},
                                       {Expedition, 1633},
                                       {Arena, 1634},
                                       {"RankList", 1635},
                                       {"Npc_Mine", 1636},
                                       {"Npc_Lottery", 1637},
                                       {"Npc_Conquer", 1638},
                                       {"Npc_ZaHuo", 1639},
                                       {"Mail", 1640},
                                       {"Npc_HuLaoZhengBa", 1641},
                                       {Pvp, 1642},
                                       {Family, 1643},
                                       {"Npc_ShenMiShangRen", 1644},
                                       {"Npc_YunYouShangRen", 1645},
                                       {Guard, 1646},
                                       {SkillActivity, 1647},
                                       {"Npc_RanSe", 1648},
                                       {"Npc_Home_Robber", 1649},
                                       {"Npc_Home_Robber1", 1650},
                                       {"Npc_Dungeon", 1651},
                                       {Story, 1652},
                                       {"Npc_Guard2", 1653},
                                       {Fishing, 10792}};
  // The numbers are what Lang turns into text. A name without an entry, such as FamilyPray, gets
  // "".
  return texts.Contains(name) ? Lang(texts[name]) : "";
}

ENpcType GetNpcType(Text name, LevelIdx level) {
  return Types(level).Find(name, ENpcType::Null);
}

Text GetNpcNameByType(ENpcType type, LevelIdx level) {
  // Goes through the table, which has each type once. A second name for a type would leave it to
  // the map's order which one is found. MysticShop in FAMILY has no match and gives "".
  for (auto [name, known] : Types(level)) {
    if (known == type) return name;
  }
  return "";
}

using namespace GameClient;

// Related systems share one announcer: the normal and the hard field both give Campaign, and the
// equipment and rune activities both give Guard.
Text GetNpcName(int systemType) {
  switch (systemType) {
    case ELimitSystemType_FieldNormal:
    case ELimitSystemType_FieldHard:
      return Campaign;
    case ELimitSystemType_Expedition:
      return Expedition;
    case ELimitSystemType_SkillActivityNoPhysic:
    case ELimitSystemType_SkillActivityNoMgic:
    case ELimitSystemType_SkillActivityNoMan:
      return SkillActivity;
    case ELimitSystemType_EquipActivity:
    case ELimitSystemType_RuneActivity:
      return Guard;
    case ELimitSystemType_GeneralStory:
      return Story;
    default:
      return "";
  }
}

}  // namespace NpcData
