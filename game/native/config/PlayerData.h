// Rows and figures about levels, VIP, titles and which systems are open. RowWords.h tells how the list reads.
#pragma once

#include "abi/EnumNames.h"
#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/player.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/PlayerData.inc"

constexpr int highestVip = 15;

List<Ref<SSmartNameData>> getSmartNameList();  // titles that the player has
// Fills in those to show; answers how many the level has in all, below 0 for an unknown level.
int getSVipFunc(int vip_level, List<Ref<SVipFunc>>& func_list);
List<Ref<SLimitSystemData>> getAllLimitSystemData();

}  // namespace GameClient
