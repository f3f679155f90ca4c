/*
 * One page serves many kinds of activity, with m_type naming the one in view. The server's
 * messages fill m_activities, which maps a type to its end time and its entries by id; Begin
 * starts such a record afresh, and the single answers change entries in it. TasksOf turns the
 * config tables into tasks of one common shape, and Draw joins both sides by id. A type must
 * therefore have been reported before Enter lets anyone in. Clicks send commands and leave the
 * states to the handlers.
 */
#include "game/activities/hub/ActivityMixSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "engine/ui/Label.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// All these types share one instance, so what differs between them has to be chosen by m_type.
const WelfareTab mixTab({ActivityType_Lottery, ActivityType_LargeCharge, ActivityType_PhysicalPreferential,
                         ActivityType_GrandGift, ActivityType_ConsumeAccumulated, ActivityType_WelfareMonday,
                         ActivityType_WeekendReward, ActivityType_GatherItem, ActivityType_SportsGift,
                         ActivityType_BattleTrials, ActivityType_FortuneGift, ActivityType_ConsumeGift},
                        &ActivityMixSysManager::GetInstance);

// How the state of each type is asked for, and its reward collected: "{verb} {id}".
struct Commands {
  // An empty reward means that ClickGetReward sends nothing from this table.
  const char *status, *reward;
  // With type 12 and entry 5, true gives "getConsumeRewards 12 5"; false leaves the type out, as
  // in "getChargeTotalReward 5".
  bool namesType;  // behind both verbs
};
// Holds more types than the tab above, since SendGetStatusCmd also asks on behalf of other pages,
// such as that of the share gift. FortuneGift and ConsumeGift have no reward verb because
// ClickGetReward handles them before it looks here.
const std::pair<int, Commands> commands[] = {
    {ActivityType_ConsumeAccumulated, {"getConsumeActivityStatus", "getConsumeRewards", true}},
    {ActivityType_PhysicalPreferential, {"getConsumeActivityStatus", "getConsumeRewards", true}},
    {ActivityType_GrandGift, {"getConsumeActivityStatus", "getConsumeRewards", true}},
    {ActivityType_SportsGift, {"getCompetitiveActivityInfo", "getActivityReward", true}},
    {ActivityType_ShareGift, {"requestSharedAllInfo", "", false}},
    {ActivityType_SeniorChest, {"getSeniorChestData", "", false}},
    {ActivityType_BattleTrials, {"getCompetitiveActivityInfo", "getActivityReward", true}},
    {ActivityType_Lottery, {"getConsumeActivityStatus", "getConsumeRewards", true}},
    {ActivityType_LargeCharge, {"getChargeTotalItems", "getChargeTotalReward", false}},
    {ActivityType_WelfareMonday, {"getWelfareMondayStatus", "requestWelfareMondayItem", true}},
    {ActivityType_WeekendReward, {"getWelfareMondayStatus", "requestWelfareMondayItem", true}},
    {ActivityType_TimeLimitedLogin, {"timeLimitedLoginRequest", "", false}},
    {ActivityType_GatherItem, {"gatherItemRequest", "gatherItemReward", false}},
    {ActivityType_FortuneGift, {"fortunegift_reqstat", "", false}},
    {ActivityType_ConsumeGift, {"consumegift_reqstat", "", false}},
    {ActivityType_HolidayCarnival, {"hoildayCarnivalActCurIndex", "", false}},
    {ActivityType_Monthcard, {"", "", false}}};

// Build calls this once m_type is set; a new type gets the common row unless it is given a case.
const char* RowTreeOf(int type) {
  switch (type) {
    case ActivityType_GatherItem:
      return "ActivityMixSys/GatherItem";
    case ActivityType_SportsGift:
      return "SportsGiftSys/SportsItem";
    case ActivityType_BattleTrials:
      return "BattleTrialSys/BattleTrial";
    default:
      return "ActivityMixSys/ActivityItem";
  }
}

// These two are collected through a command of their own, with the type and the id behind it.
bool HasTargets(int type) {
  return type == ActivityType_FortuneGift || type == ActivityType_ConsumeGift;
}
// Entries of these types are ActivitySportsServerData, which bring their own count and target from
// the server.
bool IsContest(int type) {
  return type == ActivityType_SportsGift || type == ActivityType_BattleTrials;
}

// What the list of activities names for it.
List<int> getActivitys(int type) {
  auto ids = List<int>::New();
  auto index = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(type);
  if (!index) return ids;
  // "3# 8" gives 3 and 8. A piece that is no number becomes 0 rather than being left out, and
  // TasksOf then skips it if no row has that id.
  for (Text piece : index->item_indexs_.SplitFilled("#")) ids.Add(ParseInt32(piece.Trim()).value_or(0));
  return ids;
}

// A thing to gather; without a number, any of its kind.
Ref<ItemNormalData> ThingOf(const GatherItemInfo& info) {
  constexpr int any = 0, ofQuality = 7;
  auto thing =
      PubMethod::GetItemNormalData(PlayerReward::Of(info.item_type_, info.item_id_, info.item_count_));
  // A named item keeps its own look; what follows is for the wildcard id 0.
  if (info.item_id_ != any) return thing;
  // Runes, wings and fashion have a picture for "any of this kind"; other types keep the icon they
  // came with.
  thing->ItemIcon = info.item_type_ == ERewardType_Rune      ? "shoujifuwen"
                    : info.item_type_ == ERewardType_Wing    ? "shoujiyuyi"
                    : info.item_type_ == ERewardType_Fashion ? "shoujishizhuang"
                                                             : thing->ItemIcon;
  if (info.quality_ > 0) thing->QualityBgName = PubMethod::GetQualityBGName(ofQuality, 0, false);
  return thing;
}

// --- Each kind of row as a task.

ActivityMixTask TaskFrom(const SActivityItem& row) {
  ActivityMixTask task{row.item_id_, row.description_, row.getChestReward()};
  // Without this the target stays unset, and Draw then writes no progress for the row.
  if (row.show_progress_) task.target = row.complete_value_;
  if (row.show_go_btn_) task.jump = row.jump_sys_;
  task.dialog = row.jump_talk_;
  return task;
}

// Those of a contest lead on as well: whoever reads of a goal wants to go there.
ActivityMixTask TaskFrom(const SCompetitiveActivityItem& row) {
  // No target is set, because Draw takes MaxNum from the server's entry for a contest.
  ActivityMixTask task{row.guid_, row.c_desc_, row.getRewards()};
  task.jump = row.c_jumpSys_;
  return task;
}

ActivityMixTask TaskFrom(const SFortuneGift_Reward& row) {
  ActivityMixTask task{row.guid_, row.desc_, row.getRewards(), row.target_num_};
  // The comma puts both assignments under the one condition.
  if (row.showGo_ == 1) task.jump = row.jumpSys_, task.dialog = row.jumpTalk_;
  return task;
}

ActivityMixTask TaskFrom(const SConsumeGiftUnitData& row) {
  ActivityMixTask task{row.guid_, row.desc_, row.getRewards(), row.consume_num_};
  if (row.showGo_ == 1) task.jump = row.jumpSys_, task.dialog = row.jumpTalk_;
  return task;
}

ActivityMixTask TaskFrom(const SGatherItemTable& row) {
  ActivityMixTask task{row.guid_, row.c_desc_, row.getRewards()};
  if (row.showGoBtn_ == 1) task.jump = row.c_jumpSys_, task.dialog = row.c_jumpTalk_;
  // Only this kind of task fills needed, which Draw passes to ShowNeeded.
  for (const auto& info : row.getGatherInfos()) task.needed.Add(ThingOf(*info));
  return task;
}

}  // namespace

// Ties each server event to a handler. Where a handler takes its type as a template argument, the
// registration decides which activity the message is filed under, so event and type must match.
ActivityMixSysManager::ActivityMixSysManager() : WelfarePage("ActivityMixSys/ActivityMixPanel") {
  using Mix = ActivityMixSysManager;
  On(HandleConsumeTotalStatusCmd, &Mix::OnConsume);
  On(HandleConsumeItemStatusCmd, &Mix::OnConsumeItem);
  On(HandleGetActivityRewardCmd, &Mix::OnConsumeReward);
  On(handlePlayerChargeTotalItems, &Mix::OnCharged);
  On(handlePlayerLargeChargeAward, &Mix::OnChargeReward);
  On(HandleMondayWelfareStatusCmd, &Mix::OnMonday);
  On(HandleMondayWelfareSingleStatusCmd, &Mix::OnMondayReward);
  On(handleGatherCardStatusCmd, &Mix::OnGathering);
  On(handleGatherCardRewardCmd, &Mix::OnGathered);
  On("HandleSportsGiftStatusCmd", &Mix::OnContestOf<ActivityType_SportsGift>);
  On("HandleBattleTrialsStatusCmd", &Mix::OnContestOf<ActivityType_BattleTrials>);
  On("HandleSportsGiftRewardCmd", &Mix::OnContestReward<ActivityType_SportsGift>);
  On("HandleBattleTrialsRewardCmd", &Mix::OnContestReward<ActivityType_BattleTrials>);
  On(handleSynFortuneGiftStat, &Mix::OnUnits<FortuneGiftUnitStat>);
  On(handleSynConsumeGiftStat, &Mix::OnUnits<ConsumeGiftUnitStat>);
  On(handleSynFortuneGiftUnit, &Mix::OnUnit<ActivityType_FortuneGift, FortuneGiftUnitStat>);
  On(handleSynConsumeGiftUnit, &Mix::OnUnit<ActivityType_ConsumeGift, ConsumeGiftUnitStat>);
  On(handleFortuneGiftReward, &Mix::OnUnitReward);
  On(handleConsumeGiftReward, &Mix::OnUnitReward);
}

void ActivityMixSysManager::SendGetStatusCmd() {
  // Asks for every type in the table, whatever page is in view. Type 12 with a verb that names it
  // gives "getConsumeActivityStatus 12".
  for (const auto& [type, command] : commands)
    VornCore::HandleGMCmd(command.namesType ? Str(command.status, " ", type) : Text(command.status));
  VornCore::HandleGMCmd("commerceAct_reqstat");
}

// Both the server's flag and the clock must agree. With an end time of 1000 it is open at 999 and
// closed at 1000; a type not yet reported counts as closed.
bool ActivityMixSysManager::Opened(ActivityType type) {
  auto activity = m_activities.Find(type);
  return activity && activity->isOpen && getDateSec() < static_cast<double>(activity->endTime);
}
// Looks at the entries alone and not at whether the activity is still open, which is for Opened to
// tell.
bool ActivityMixSysManager::HaveReward(ActivityType type) {
  auto activity = m_activities.Find(type);
  if (!activity) return false;
  for (auto [id, entry] : activity->entries) {
    if (entry->state == State::Reached) return true;
  }
  return false;
}

// Changes the flag and keeps the entries and end time. A type that was not reported is left out
// rather than created.
void ActivityMixSysManager::ModifyActivityState(int type, bool isOpen) {
  if (auto activity = m_activities.Find(type)) activity->isOpen = isOpen;
}

// --- The rows.

List<ActivityMixSysManager::Task> ActivityMixSysManager::TasksOf(int type) const {
  auto tasks = List<Task>::New();
  // Rows that the lookup does not find are skipped, so an id without config yields no task.
  auto addAll = [&](const List<int>& ids, auto rowOf) {
    for (int id : ids) {
      if (auto row = rowOf(id)) tasks.Add(TaskFrom(*row));
    }
  };
  if (IsContest(type)) {
    // The lookup needs the type beside the id, hence the lambda where others pass the function
    // itself.
    addAll(getCompetitiveActivityItemIds(type), [=](int id) { return getCompetitiveActivityItem(id, type); });
  } else if (type == ActivityType_FortuneGift) {
    addAll(getFortuneGiftDataIds(), &getFortuneGiftData);
  } else if (type == ActivityType_ConsumeGift) {
    addAll(getConsumeGiftDataIds(), &getConsumeGiftData);
  } else if (type == ActivityType_GatherItem) {
    addAll(getActivitys(type), &getGatherItemTableData);
  } else {
    addAll(getActivitys(type), [](int id) {
      auto row = getActivityItemByID(id);
      // A limit of 3 admits VIP 3 and above. Once a row is found the player is read without a
      // check, so the client must have one by then.
      bool isMeant = row && game_client_->player_->player_vip_level_ >= row->vip_level_limit_;
      return isMeant ? row : nullptr;
    });
  }
  return tasks;
}

// Goes through the same list as the page, so a row beyond the player's VIP level is not found
// either.
ActivityMixSysManager::Task ActivityMixSysManager::TaskOf(int type, int id) const {
  for (const Task& task : TasksOf(type)) {
    if (task.id == id) return task;
  }
  // The empty rewards make Taken skip its reward box.
  return {id, "", Rewards::New()};
}

// --- The page.

void ActivityMixSysManager::Enter(ActivityType type) {
  if (!Opened(type)) return Toast(1);  // "This event is not open now"
  // m_type still holds the former type here. Build picks the row template by type, so a panel
  // built for another one cannot be kept.
  if (type != m_type) Close();         // its rows are others
  WelfarePage::Enter(type);
  // How far their tasks are is told only when it is asked for.
  if (IsContest(type)) VornCore::HandleGMCmd(Str("getCompetitiveActivityInfo ", ToInt(type)));
}

void ActivityMixSysManager::Build() {
  // The template depends on m_type, so a change of type needs a new build.
  m_rows = {m_root->Find("Grid"), PubMethod::Template(RowTreeOf(m_type))};
}

// What can be collected goes first, then what is open, then the rest, each by its number.
void ActivityMixSysManager::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  // Keeps the tasks that the server has an entry for. The sorting and drawing below rely on this,
  // as they use the entry without checking for null.
  auto tasks = TasksOf(m_type).FindAll(
      [this](const Task& task) { return static_cast<bool>(GetActivityData(m_type, task.id)); });
  SortBy(tasks, [this](const Task& task) {
    State state = GetActivityData(m_type, task.id)->state;
    // False sorts before true, so Reached leads. Entries 4 open, 2 taken and 9 reached come out as
    // 9, 4, 2.
    return std::tuple(state != State::Reached, state, task.id);
  });
  m_rows.Update(tasks, [this](GoalRow& row, const Task& task) {
    auto entry = GetActivityData(m_type, task.id);
    // Null for the plain entries, which then use their progress and the target of the task.
    auto contest = Cast<ActivitySportsServerData>(entry);
    int count = contest ? contest->currNum : entry->progress,
        target = contest ? contest->MaxNum : task.target;
    row.Show(task.description, task.rewards);
    row.ShowNeeded(task.needed);
    // A count of 12 towards 10 reads "10/10"; a target of 0 gives no text. Trials are told they
    // have nowhere to go, since their button is bound separately below.
    row.SetState(entry->state, target ? Str(std::min(count, target), "/", target) : Text(""),
                 m_type != ActivityType_BattleTrials && (!task.jump.IsEmpty() || !task.dialog.IsEmpty()));
    row.WhenCollected({this, [this, id = task.id] { ClickGetReward(id); }});
    // The task is copied into the callback, because the list it comes from is gone by the time of
    // a click.
    row.WhenGoing({this, [this, task] { ClickChangeSys(task); }});
    // For a trial the button of an unfinished row leads to GuideToNpc instead of ClickChangeSys.
    if (m_type == ActivityType_BattleTrials)
      VNCommonFunc::ChangeBtnMsg(row.Object()->Find("Sprite_NotComplete"),
                                 {this, [this, id = task.id](Ref<GameObject>) { GuideToNpc(id); }});
  });
}

void ActivityMixSysManager::ShowTime() {
  auto activity = m_activities.Find(m_type);
  // The end time is in seconds, like the clock. Once it has passed the difference is negative and
  // goes to TimeLeft as it is; an unknown type gives 0.
  double left = activity ? static_cast<double>(activity->endTime) - getDateSec() : 0;
  Widgets::SetText(m_root, "Label_Time", PubMethod::TimeLeft(static_cast<std::int64_t>(left)));
}

void ActivityMixSysManager::ClickGetReward(int id) {
  // Returns at once, as these types have no reward verb in the table.
  if (HasTargets(m_type))
    return VornCore::HandleGMCmd(Str("commerceAct_singleoperate ", ToInt(m_type), " 1 ", id));
  for (const auto& [type, command] : commands) {
    // Passes over the other types, and those whose reward verb is empty. The entry's state is not
    // touched here; it waits for the server's answer.
    if (type != m_type || !*command.reward) continue;
    VornCore::HandleGMCmd(command.namesType ? Str(command.reward, " ", type, " ", id)
                                            : Str(command.reward, " ", id));
  }
}

void ActivityMixSysManager::ClickChangeSys(const Task& task) {
  auto systems = SystemsIn(task.jump);
  // Systems take precedence: the dialog is considered only if the jump text names none. A dialog
  // name that does not parse does nothing.
  if (systems.Count()) return GoFromWelfare(systems);
  if (auto dialog = ParseEnum<ActivityShowDialogType>(task.dialog.View())) Open(*dialog);
}

// Whoever wants a trial is led through the town to where it begins.
void ActivityMixSysManager::GuideToNpc(int trial) {
  // The row is used without a check, so the id has to be one that was drawn; TasksOf has already
  // dropped ids without a row.
  for (ELimitSystemType system :
       SystemsIn(getCompetitiveActivityItem(trial, ActivityType_BattleTrials)->c_jumpSys_)) {
    // A system without a config row sends no event, yet the hub is still hidden afterwards.
    if (auto row = getLimitSystemData(system))
      VornCore::GetInstance()->GetEventMgr()->SendEvent(
          New<GameEvent>(EventMainType::LobbyNPCGuide, row->npc_name_));
  }
  WelfareSysManager::GetInstance()->hide();
}

void ActivityMixSysManager::Open(ActivityShowDialogType dialog) {
  auto hub = WelfareSysManager::GetInstance();
  auto openPage = [&](int type) {
    // A page that is not open is left alone, and the hub keeps showing the present one.
    if (!hub->systemOpened(type)) return;
    hub->showRightSystem(type);
    hub->showLeftBtn(type);
  };
  switch (dialog) {
    case ActivityShowDialogType::BuyCoin:
    case ActivityShowDialogType::BuyEnergy: {
      bool coins = dialog == ActivityShowDialogType::BuyCoin;
      Text refusal =
          PubMethod::ChangeSysCheckOpen(coins ? ESysTypeDialog::MoneyToCoin : ESysTypeDialog::PowerPoint);
      // An empty refusal counts as success and the hub makes way. Otherwise it stays, with the
      // reason shown over it.
      return refusal.IsEmpty() ? hub->hide() : Toast(refusal);
    }
    case ActivityShowDialogType::FirstCharge:
      hub->hide();
      return FirstChargeSysManager::GetInstance()->show();
    case ActivityShowDialogType::SignIn:
      return openPage(ActivityType_DailySign);
    case ActivityShowDialogType::SignReward:
      return openPage(ActivityType_DailyReward);
    case ActivityShowDialogType::FightRank:
      // Checked before hiding, so that the player stays in the hub when the ranking has ended.
      if (FightRankDialogMgr::GetInstance()->isOver) return Toast(2);  // "The ranking of power is over"
      hub->hide();
      return FightRankDialogMgr::GetInstance()->Show();
    case ActivityShowDialogType::Null:
      return;
  }
}

// --- What the server tells.

Ref<ActivityMixSysManager::Activity> ActivityMixSysManager::Begin(int type, bool isOpen,
                                                                  std::int64_t endTime) {
  // Replaces the whole record, so entries of an earlier message do not linger. The caller must add
  // the full set again; it can do so after Set, since the map and the caller share the same
  // object.
  auto activity = New<Activity>();
  activity->isOpen = isOpen;
  activity->endTime = endTime;
  m_activities.Set(type, activity);
  return activity;
}

// Null if either the type or the id is unknown; callers use it as the test for both.
Ref<ActivityMixServerData> ActivityMixSysManager::GetActivityData(int type, int id) const {
  auto activity = m_activities.Find(type);
  return activity ? activity->entries.Find(id) : nullptr;
}

void ActivityMixSysManager::SetState(int type, int id, int state) {
  // Changes entries that exist and creates none. The number is clamped first, so -1 is stored as
  // 0.
  if (auto entry = GetActivityData(type, id))
    entry->state = static_cast<State>(std::clamp(state, 0, ToInt(State::Taken)));
}

void ActivityMixSysManager::Taken(int type, int id) {
  SetState(type, id, ToInt(State::Taken));
  // The message carries no rewards, so they are looked up in the config. Without any, the state
  // changes and no box appears.
  auto rewards = TaskOf(type, id).rewards;
  if (rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

namespace {

// Puts a new entry under the id, replacing one that was there. The state is held between 0 and 2,
// so 5 is stored as 2.
template <class Entries>
void Add(const Entries& entries, int id, int progress, int state) {
  auto entry = New<ActivityMixServerData>();
  entry->id = id;
  entry->progress = progress;
  entry->state = static_cast<RewardState::Code>(std::clamp(state, 0, 2));
  entries.Set(id, entry);
}

}  // namespace

// The value belongs to the activity as a whole, so every entry receives the same progress.
void ActivityMixSysManager::OnConsume(int type, int status, std::int64_t endTime,
                                      List<Ref<SConsumeRewardData>> items, int value) {
  auto activity = Begin(type, status == ActivityStatus::IsHeld, endTime);
  for (const Ref<SConsumeRewardData>& item : items) {
    if (item) Add(activity->entries, item->item_id_, value, item->status_);
  }
}
void ActivityMixSysManager::OnConsumeItem(int type, Ref<SConsumeRewardData> item, int value) {
  auto activity = m_activities.Find(type);
  if (!activity) return;
  if (item) SetState(type, item->item_id_, item->status_);
  // One item is named, but the count is common to all, so the others must move along with it or
  // they would show the old number.
  for (auto [id, entry] : activity->entries) entry->progress = value;
}
void ActivityMixSysManager::OnConsumeReward(Ref<SConsumeRewardData> item) {
  // The answer does not say its type, so it is read as being for the page in view; an id unknown
  // there is dropped.
  if (!item || item->status_ != ToInt(State::Taken) || !GetActivityData(m_type, item->item_id_)) return;
  Taken(m_type, item->item_id_);
}

void ActivityMixSysManager::OnCharged(int, int open, int money, std::int64_t endTime,
                                      List<Ref<SPlayerChargeTotalItems>> items) {
  auto activity = Begin(ActivityType_LargeCharge, open == ActivityStatus::IsHeld, endTime);
  for (const Ref<SPlayerChargeTotalItems>& item : items) {
    // The state passes through RunningState::Back before Add clamps it, unlike the consume items,
    // whose status is used directly.
    if (item) Add(activity->entries, item->item_id_, money, RunningState::Back(item->state_));
  }
}
// Here the message brings the rewards itself, so they are shown as received instead of through
// Taken, which would read them from the config.
void ActivityMixSysManager::OnChargeReward(int id, int, int, Rewards rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  SetState(ActivityType_LargeCharge, id, ToInt(State::Taken));
}

// Type, flag and end time all come from the data. Progress is counted for each task by itself, not
// shared as in OnConsume.
void ActivityMixSysManager::OnMonday(Ref<MondayWelfareData> data) {
  if (!data) return;
  auto activity =
      Begin(data->activity_type_, data->sys_status_ == ActivityStatus::IsHeld, data->activity_end_time_);
  for (auto [id, task] : data->tasks_status_) {
    if (task) Add(activity->entries, id, task->current_value, task->task_status);
  }
}
void ActivityMixSysManager::OnMondayReward(int type, int id, int result) {
  // Any other result leaves the entry as it was and shows nothing.
  if (result != ActivityResult::Done) return;
  Taken(type, id);
}

void ActivityMixSysManager::OnGathering(int open, std::int64_t endTime, Map<int, int> states) {
  auto activity = Begin(ActivityType_GatherItem, open == ActivityStatus::IsHeld, endTime);
  // No count is sent for gathering, so progress is 0; the row shows the things needed instead.
  for (auto [id, state] : states) Add(activity->entries, id, 0, state);
}
void ActivityMixSysManager::OnGathered(int id, int result) {
  // The result is itself a state and is stored even when nothing was won; the rewards follow only
  // for Taken.
  SetState(ActivityType_GatherItem, id, result);
  if (result == ToInt(State::Taken)) Taken(ActivityType_GatherItem, id);
}

void ActivityMixSysManager::OnContest(int type, int state, std::int64_t endTime,
                                      List<Ref<SActivityReward>> items) {
  auto activity = Begin(type, state == ActivityStatus::IsHeld, endTime);
  for (const Ref<SActivityReward>& item : items) {
    // This type is what the cast in Draw looks for; a plain entry would lose the count and target
    // sent by the server.
    auto entry = New<ActivitySportsServerData>();
    entry->id = item->item_id_;
    entry->state = static_cast<State>(std::clamp(item->state_, 0, ToInt(State::Taken)));
    entry->currNum = item->cur_;
    entry->MaxNum = item->total_;
    activity->entries.Set(entry->id, entry);
  }
}

// Serves both kinds of unit, since they share the same field names. The type comes with the
// message here, whereas OnUnit has it fixed by its registration.
template <class Unit>
void ActivityMixSysManager::OnUnits(int, int type, int open, std::int64_t endTime, List<Unit> units) {
  auto activity = Begin(type, open == ActivityStatus::IsHeld, endTime);
  for (const Unit& unit : units)
    Add(activity->entries, unit.guid_, unit.progress_, RunningState::Back(unit.stat_));
}
template <int type, class Unit>
void ActivityMixSysManager::OnUnit(Unit unit) {
  // Drops units that were not part of the full state, and so ensures that the activity exists
  // before the next line reaches into it.
  if (!GetActivityData(type, unit.guid_)) return;
  Add(m_activities[type]->entries, unit.guid_, unit.progress_, RunningState::Back(unit.stat_));
}
// The type comes with the message, so this works even when another page is in view.
void ActivityMixSysManager::OnUnitReward(int, int type, int id) {
  Taken(type, id);
}
