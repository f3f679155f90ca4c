/*
 * Announces the renewal of shop goods on a welfare page. It keeps no state of its own: flag and
 * times are read from the shared store data whenever they are needed. The button notes the visit
 * in the device's settings and leads to the shop.
 */
#include "game/activities/VarietyStoreMgr.h"

#include "abi/ItemRecords.h"
#include "engine/device/Settings.h"
#include "engine/ui/Label.h"
#include "game/activities/common/Countdown.h"
#include "game/activities/welfare/GoalPage.h"
#include "game/core/TheOne.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab tab({ActivityType_ShopGoodsRefresh}, &VarietyStoreMgr::getInstance, WelfareTab::HubOnly);

// Fetched anew on each call, so the page follows the data manager without being told of changes.
Ref<VarietyStoreData> Data() {
  return VornCore::GetIntance()->GetDataMgr()->GetVarietyStoreData();
}

}  // namespace

Ref<VarietyStoreMgr> VarietyStoreMgr::getInstance() {
  return TheOne<VarietyStoreMgr>();
}

bool VarietyStoreMgr::Opened(ActivityType) {
  return Data()->open_flag;
}
bool VarietyStoreMgr::HaveReward(ActivityType type) {
  return Opened(type) && !Settings::GetInt("refreshStore", 0);
}

void VarietyStoreMgr::Build() {
  SetTexts(m_root->Find("Button_Go"), {{"Label", 3382}});
  AddBtnMsg(m_root, "Button_Go", {this, [this](Ref<GameObject>) { OnClickGoBtn(); }});
}
void VarietyStoreMgr::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  auto date = [](std::int64_t time) { return getDateTime(static_cast<double>(time)); };
  GetComponentByName<Label>(m_root, "Label_TimeBeginEnd")
      ->SetText(PubMethod::GetBeginEndTime(date(Data()->begin_time), date(Data()->end_time)));
}
void VarietyStoreMgr::ShowTime() {
  // Worked out from the end date each time; once that has passed, it stays at 0 instead of going
  // negative.
  int left = std::max(static_cast<int>(static_cast<double>(Data()->end_time) - getDateSec()), 0);
  GetComponentByName<Label>(m_root, "Label_TimeCountDown")->SetText(TimeLeftText(left, 3383, 3384));
}

void VarietyStoreMgr::OnClickGoBtn() {
  // From here on HaveReward is false on this device, as the default of 0 no longer applies.
  Settings::SetInt("refreshStore", 1);
  GoFromWelfare(List<ELimitSystemType>{ELimitSystemType_ShopCommon});
}
