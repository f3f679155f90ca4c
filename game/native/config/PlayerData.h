// Rows and figures about levels, VIP, titles and which systems are open. RowWords.h tells how the list reads.
#pragma once

#include "abi/Types.h"
#include "game/native/config/RowWords.h"

namespace GameClient {

#include "game/native/config/PlayerData.inc"

List<Ref<SSmartNameData>> getSmartNameList();    // titles that the player has
List<Ref<SVipFunc>> getSVipFunc(int vip_level);  // those to show
List<Ref<SLimitSystemData>> getAllLimitSystemData();

}  // namespace GameClient
