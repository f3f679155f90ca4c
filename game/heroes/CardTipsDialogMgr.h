// What there is to know about one of the player's heroes, while it is held.
#pragma once

#include "game/core/StillToCome.h"

namespace CardTipsDialogMgr {

inline void ShowTips(int /*cardId*/) {
  StillToCome("CardTipsDialogMgr::ShowTips");
}

}  // namespace CardTipsDialogMgr
