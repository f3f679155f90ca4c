/*
 * Serves the mine's and the farm's days with one page. Whether a type is open comes from
 * CommonActivityMgr, while the times shown come from the running activity of that type. Enter
 * notes the run as seen, and CheckTips reads that note.
 */
#include "game/activities/bonuses/CommonActivityTimeUIManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/core/Seen.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

const WelfareTab timesTab({ActivityType_Mine, ActivityType_Farm}, &CommonActivityTimeUIManager::GetInstance,
                          WelfareTab::HubOnly);

// The type's number is part of the key, so seeing the mine's page doesn't silence the farm's tip.
Text GetPreStr(ActivityType type) {
  return Str("_actTip_", ToInt(type));
}

}  // namespace

CommonActivityTimeUIManager::CommonActivityTimeUIManager()
    : NoticePage(3583, "CommonActivityTimePanel/CommonActivityTimePanel") {}

bool CommonActivityTimeUIManager::Opened(ActivityType type) {
  return CommonActivityMgr::GetInstance()->CheckActivityOpen(type);
}
bool CommonActivityTimeUIManager::CheckTips(ActivityType type) {
  return Opened(type) && !Seen::Has(GetPreStr(type), RunOf(type));
}

void CommonActivityTimeUIManager::Enter(ActivityType type) {
  // Leaving here also skips the note below, so a page that could not open isn't counted as seen.
  if (!Opened(type)) return Toast(1);  // "This event is not open now"
  // Without a running activity the page is still entered, with the times it had before.
  if (auto activity = RunningActivity(type)) {
    TakeTimes(true, activity->activity_begin_time, activity->activity_end_time,
              activity->activity_end_time - static_cast<std::int64_t>(getDateSec()));
  }
  NoticePage::Enter(type);
  Seen::Note(GetPreStr(type), RunOf(type));
}

void CommonActivityTimeUIManager::OnClickGoBtn() {
  // Any type but the farm leads to the mine; the tab above has only these two.
  GoFromWelfare({m_type == ActivityType_Farm ? ELimitSystemType_Farm : ELimitSystemType_Mine});
}
