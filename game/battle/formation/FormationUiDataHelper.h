// What line-up screens show of heroes and slots.
#pragma once

#include "game/battle/formation/FormationHeroInSlotUI.h"

struct GameCard;

namespace FormationUiDataHelper {

void GetFormationHeroInfoData(const Ref<GameCard>& card,
                              const Ref<FormationHeroInfoData>& data);  // none: nobody
// The slots in the order in which their heroes act, the empty ones last; and how strong all are together.
List<Ref<FormationHeroInfoData>> GetHeroInSlotDataList(const Ref<FormationLogic>& formationLogic,
                                                       int& fightNum);

}  // namespace FormationUiDataHelper
