// CardTipsDialogMgr: what there is to know about a hero, in one small window: of the player, or of others.
#pragma once

#include <cstdint>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct NormalCardHeadData;

namespace CardTipsDialogMgr {

void ShowTips(int cardId);                 // as the player has him
void ShowTips(int cardId, bool initProp);  // initProp: as he is at the first
// Out of another player's line-up of that kind; leadName is that player's.
void ShowTipsByHeadData(Ref<NormalCardHeadData> head, std::int64_t p_Id, std::uint8_t type, Text leadName);
void HideTips();

}  // namespace CardTipsDialogMgr
