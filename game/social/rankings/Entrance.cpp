// How one comes to the rankings.
#include "abi/ActivityEnums.h"
#include "game/social/rankings/RankingListSysPara.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_BillBoard, ESubSys::RanklingList, 0,
                        [] { return New<RankingListSysPara>(); });

}  // namespace
