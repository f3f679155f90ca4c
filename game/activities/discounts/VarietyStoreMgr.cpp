/*
 * Takes the store's times from the core whenever it is asked whether the page is open, and lets
 * the base class judge them. HaveReward goes through the same call, so it works with fresh times
 * too.
 */
#include "game/activities/discounts/VarietyStoreMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemRecords.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"

using namespace GameClient;

namespace {
const WelfareTab varietyTab({ActivityType_ShopGoodsRefresh}, &VarietyStoreMgr::GetInstance,
                            WelfareTab::HubOnly);
}

// The core keeps what the server tells of it, and no event says when that has changed.
bool VarietyStoreMgr::Opened(ActivityType type) {
  auto data = VornCore::GetInstance()->GetDataMgr()->GetVarietyStoreData();
  // The time left is worked out here: an end at 5000 and a clock at 4400 give 600. The signed type
  // lets it fall below zero after the end.
  TakeTimes(data->open_flag, data->begin_time, data->end_time,
            data->end_time - static_cast<std::int64_t>(getDateSec()));
  return NoticePage::Opened(type);
}
bool VarietyStoreMgr::HaveReward(ActivityType type) {
  return Opened(type) && !WasSeen("refreshStore");
}

void VarietyStoreMgr::OnClickGoBtn() {
  SetSeen("refreshStore");
  GoFromWelfare(List<ELimitSystemType>{ELimitSystemType_ShopCommon});
}
