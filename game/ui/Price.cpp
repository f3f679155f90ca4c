#include "game/ui/Price.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

Price::Price(ECostType type, double amount, int item)
    : amount(amount),
      owned(type == ECostType_Item ? PubMethod::Owned(item)
                                   : PubMethod::GetCountByType(ERewardType_Max, type)) {}
Price::Price(ERewardType type, double amount, int item)
    : amount(amount),
      owned(type == ERewardType_Item ? PubMethod::Owned(item)
                                     : PubMethod::GetCountByType(type, ECostType_Max)) {}
Price::Price(const SCostEntity& cost) : Price(static_cast<ECostType>(cost.type_), cost.value_, cost.id_) {}
Price::Price(const SCostItem& cost)
    : Price(static_cast<ECostType>(cost.cost_type_), cost.cost_item_num_, cost.cost_item_id_) {}
Price::Price(const PlayerReward& cost)
    : Price(static_cast<ERewardType>(cost.reward_type_), cost.reward_count_, cost.reward_id_) {}
