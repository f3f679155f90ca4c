/*
 * Opens the welfare panel over the lobby, puts the page of the chosen type at its right, and works
 * out the red dot and the corner marks. Questions about a type go through its WelfareTab to the
 * page that answers them, while activitySortMap, the server's list, dates the marks. A new list
 * and changed settings both arrive here and reach the open panel by m_curShowRightSysType, the
 * type chosen last. That field outlasts the panel, so both check m_panel before they use it.
 */
#include "game/activities/hub/WelfareSysManager.h"

#include <set>

#include "abi/ActivityRecords.h"
#include "abi/BattleEnums.h"
#include "game/activities/carnival/CarnivalSysManager.h"
#include "game/activities/carnival/FestiCarnivalSysManager.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/hub/ActivityMixSysManager.h"
#include "game/activities/hub/UIWelfarePanelScript.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/activities/lots/IndianaSys.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/SortitionSys.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/items/draws/LotteryCardSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"

using namespace GameClient;

namespace {

constexpr int shownInLobbyToo = 1;  // activity_show_
constexpr const char *newMark = "biaoqiannew", *hotMark = "biaoqianHot";

// A subsystem that GetSubSys doesn't give counts as one with nothing to refresh.
template <class System>
bool HotUpdateOf() {
  auto system = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<System>();
  return system && system->HotUpdate();
}

// Screens of their own that may show new settings at once; true of one that did.
const std::pair<int, bool (*)()> screens[] = {
    {ActivityType_FightRank, [] { return FightRankDialogMgr::GetInstance()->FileHotUpdate(); }},
    {ActivityType_FirstCharge, [] { return FirstChargeSysManager::GetInstance()->FirstChangeHotUpdate(); }},
    {ActivityType_DropRank, [] { return CollectionItemActivitySys::GetInstance()->HotUpdate(); }},
    {ActivityType_GroupPurchase, [] { return GrouponSysMrg::GetInstance()->HotUpdate(); }},
    {ActivityType_SelectGive, [] { return SelectRewardGaveYouSys::GetInstance()->HotUpdate(); }},
    {ActivityType_OnlineRewards, [] { return OnLineTimeSysManager::GetInstance()->HotUpdate(); }},
    {ActivityType_TimeLimitedGodCard, [] { return TimeGodSys::GetInstance()->HotUpdate(); }},
    {ActivityType_SoulBox, &HotUpdateOf<LotteryCardSys>},
    {ActivityType_PrayLots, [] { return SortitionSys::GetIns()->HotUpdate(); }},
    {ActivityType_Snatch, &HotUpdateOf<IndianaSys>},
    {ActivityType_BackFlow, [] { return RegressPackSysManager::GetInstance()->HotUpdate(); }},
    {ActivityType_Carnival, [] { return CarnivalSysManager::GetInstance()->HotUpdate(); }},
    {ActivityType_HolidayCarnival, [] { return FestiCarnivalSysManager::GetInstance()->HotUpdate(); }}};

}  // namespace

WelfareSysManager::WelfareSysManager() {
  On(ServerEvents::handleCommerceConfigFileHotUpdate, &WelfareSysManager::OnConfigChanged);
}

void WelfareSysManager::Destroy() {
  // m_panel is emptied before the panel is destroyed, so whoever asks Panel() meanwhile gets none
  // instead of a dying one.
  if (m_panel) std::exchange(m_panel, nullptr)->destroy();
  ServerListener::Destroy();
}

// --- The screen.

void WelfareSysManager::show(int page) {
  VornCore::EnterCheckSys(ELimitSystemType_Welfare);
  // A panel that is held but no longer there is replaced; one that still stands is used again and
  // only turned to the page.
  if (!m_panel || !m_panel->IsThere()) m_panel = New<UIWelfarePanelScript>();
  m_panel->show(page);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}

// The pages are closed even without a panel. The lobby's scene is given back only if there was
// one, to pair with show().
void WelfareSysManager::hide() {
  PublicDialogSys::GetInstance()->CloseSysTypeDialog(ESysTypeDialog::WelfareEnterDialog);
  closeAllSys();
  if (!m_panel) return;
  std::exchange(m_panel, nullptr)->destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

// Hides all pages first, the present one too, so that only the entered one stands there. A type
// without a page is still remembered, but leaves the right side empty.
void WelfareSysManager::showRightSystem(int type) {
  hideAllSys();
  m_curShowRightSysType = type;
  if (auto tab = WelfareTab::Of(type)) tab->page()->Enter(static_cast<ActivityType>(type));
}
void WelfareSysManager::showLeftBtn(int type) {
  if (m_panel) m_panel->showBtnEnabled(type);
}
void WelfareSysManager::hideAllSys() {
  for (const WelfareTab& tab : WelfareTab::All()) tab.page()->Hide();
}
void WelfareSysManager::closeAllSys() {
  for (const WelfareTab& tab : WelfareTab::All()) tab.page()->Close();
}

// --- What waits there.

bool WelfareSysManager::systemOpened(int type) {
  // A type without a page is neither open nor has it a reward.
  auto tab = WelfareTab::Of(type);
  return tab && tab->page()->Opened(static_cast<ActivityType>(type));
}
bool WelfareSysManager::systemhaveReward(int type) {
  auto tab = WelfareTab::Of(type);
  return tab && tab->page()->HaveReward(static_cast<ActivityType>(type));
}

// Goes through the types of the tabs that tell the lobby and stops at the first that passes. The
// order of the tests matters: showInWelfare is true only for a type with a row, which is why the
// row can be dereferenced for IsListed right after it.
template <class Condition>
bool WelfareSysManager::AnyWaits(Condition condition) {
  for (const WelfareTab& tab : WelfareTab::All()) {
    if (tab.tells == WelfareTab::HubOnly) continue;
    for (ActivityType type : tab.types) {
      if (showInWelfare(type) && condition(type) && IsListed(*GetActivityIndexDataByActivityType(type)) &&
          systemhaveReward(type))
        return true;
    }
  }
  return false;
}
bool WelfareSysManager::haveRedPoint() {
  return AnyWaits([](int) { return true; });
}
bool WelfareSysManager::haveNew() {
  // The senior chest doesn't make the lobby's button look new, though its reward still counts for
  // haveRedPoint.
  return AnyWaits([this](int type) { return type != ActivityType_SeniorChest && showNewInWelfare(type); });
}
bool WelfareSysManager::showInWelfare(int type) {
  auto row = GetActivityIndexDataByActivityType(type);
  return row && row->activity_show_ == shownInLobbyToo;
}
bool WelfareSysManager::showNewInWelfare(int type) {
  // A mark written in the row and one worked out from the begin time are the same text, so either
  // makes it new.
  return GetCornerMark(getActivityIDByActivityType(type)) == newMark;
}

// --- The list of activities.

Text WelfareSysManager::GetCornerMark(int activityId) {
  constexpr int daysNew = 2;
  auto row = getActivityIndexDataByActivityID(activityId);
  if (!row) return "";
  // A mark in the row wins over the activity's age. The word "null" there means no mark at all,
  // while an empty text leaves the choice to the age.
  if (!row->corner_mark_.IsEmpty()) return row->corner_mark_ == "null" ? "" : row->corner_mark_;
  auto activity = activitySortMap ? activitySortMap.Find(activityId) : nullptr;
  if (!activity) return "";
  constexpr double secondsOfDay = 86400;
  // Two days are 172800 seconds: begun 100000 seconds ago it is new, begun 200000 seconds ago it
  // is hot.
  return getDateSec() - static_cast<double>(activity->activity_begin_time) < daysNew * secondsOfDay ? newMark
                                                                                                    : hotMark;
}

int WelfareSysManager::getActivityIDByActivityType(int type) {
  auto activity = RunningActivity(static_cast<ActivityType>(type));
  return activity ? activity->activity_id : -1;
}
Ref<SActivityIndexItem> WelfareSysManager::GetActivityIndexDataByActivityType(int type) {
  int id = getActivityIDByActivityType(type);
  // With -1 no activity of the type runs, so no row is looked up.
  return id == -1 ? nullptr : getActivityIndexDataByActivityID(id);
}

// Pages come and go with the activities; the one that is being read stays while it is held.
void WelfareSysManager::ServerSetButtonIsShow(Map<int, Ref<ActivityInfo>> activities) {
  // Stored first, so that corner marks asked for from here on go by the new list.
  activitySortMap = activities;
  std::set<int> held;
  // Activities may share a type; one of them is enough to hold it. The types missing from the set
  // are told as well, so that ended ones go.
  for (auto [id, activity] : activities) held.insert(activity->activity_type);
  for (int type = 0; type < ActivityType_Max; ++type)
    ActivityMixSysManager::GetInstance()->ModifyActivityState(type, held.contains(type));
  if (m_panel && m_panel->IsThere()) m_panel->show(m_curShowRightSysType);
}

// A page shows its new settings at once; all of them are meant by ActivityType_Max.
void WelfareSysManager::OnConfigChanged(ActivityType type) {
  auto changes = [=](int shown) { return type == shown || type == ActivityType_Max; };
  // The open page comes first. If the change concerns it, it is drawn anew and the screens below
  // aren't tried.
  if (m_panel && m_panel->IsThere() && changes(m_curShowRightSysType)) {
    showRightSystem(m_curShowRightSysType);
    // Reached with the double drop page itself, or with whichever page is shown when all settings
    // changed.
    if (changes(ActivityType_DoubleDropActivity)) VornCore::HandleGMCmd("getDoubleDropActivityInfo");
    return Toast(3389);  // "The event has changed"
  }
  // Ends at the first screen that did refresh, so one change brings one message at most.
  for (const auto& [activity, refresh] : screens) {
    if (changes(activity) && refresh()) return Toast(3389);  // "The event has changed"
  }
}
