// NpcData: who the people of the lobby and the family hall are, by the names of their scene objects.
#pragma once

#include "game/scene/LevelIdx.h"

namespace NpcData {

ENUM(ENpcType, std::int32_t, MysticShop = 0, MoneyShop = 1, TimeLimitFishing = 2, Family_Robber = 3, Null = 4)

inline constexpr const char *Campaign = "Npc_Campaign", *Expedition = "Npc_Expedition", *Arena = "Npc_Arena",
                            *Pvp = "Npc_Pvp", *Family = "Npc_Family", *SkillActivity = "Npc_SkillActivity",
                            *Story = "Npc_Story", *Fishing = "Npc_Fishing", *Guard = "Npc_Guard",
                            *FamilyPray = "Npc_FamilyPray";

Text GetInfo(Text name);  // what the NPC does, for its plate
ENpcType GetNpcType(Text name, LevelIdx level);
Text GetNpcNameByType(ENpcType type, LevelIdx level);  // "" when there is none

Text GetNpcName(int systemType);  // who announces double rewards of a system; "" for nobody

}  // namespace NpcData
