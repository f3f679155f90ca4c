/*
 * Runs the schedule screen: sorts the player's quests into three tabs, shows the activity chests
 * and turns touches into server commands. Fill rereads the quests, builds their rows through
 * GetScheduleBoxData, and brings chests, hints, an open detail and the guide's target up to date
 * in the same pass. OnBtnClick receives the touches; rewards arrive later, through the handlers
 * bound in RegisterHandler. What others ask about red dots, meals and unfinished quests is
 * answered from the client's data, without need of an open screen.
 */
#include "game/activities/schedule/ScheduleDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/base/SortBy.h"
#include "game/activities/common/QuestState.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/activities/schedule/ScheduleDialogUI.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/ActivityData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using State = EScheduleBoxState;
using Quest = ScheduleDialog::Quest;

namespace {

// Chest 0 has the id firstChest and the others follow without gaps; OnGiftClick and PreviewChest
// both count on that.
constexpr int firstChest = ACT_POINT_ID_MAIN, secondsOfHour = 3600;

const RedTip redTip(ELimitSystemType_Schedule, &ScheduleDialog::CheckShowRedTips);

int Setting(const Text& name) {
  return static_cast<int>(getGlobalVar(name));
}

double SecondOfDay() {
  return getLocalDateTime().TimeOfDay().TotalSeconds();
}

// Meals wait for the player at their hours, whatever else is locked.
bool IsMeal(const Quest& quest) {
  int id = quest->quest_data_->quest_sid_;
  return id >= 20006 && id <= 20008;
}
bool QuestCanReGetReward(const Quest& quest) {
  // A meal is missed when its end has passed and it is still below Reached: with daily_end_ 50400
  // that is after 14:00 local time. The comparison leans on the numeric order of the states.
  return IsMeal(quest) && quest->quest_state_ < Reached && SecondOfDay() > quest->quest_data_->daily_end_;
}

ScheduleDialogType GetScheduleDialogType(const Quest& quest) {
  const SQuestData& data = *quest->quest_data_;
  if (data.quest_type_ != EQuestType_Daily) return ScheduleDialogType::None;
  // Meals are tested before Locked, so a locked meal stays among the timed quests instead of going
  // to Soon. For the rest daily_reward_ decides: -1 is a task for the whole day, 0 or more is the
  // second at which it starts, and anything lower has no tab.
  if (IsMeal(quest)) return ScheduleDialogType::TimeLimit;
  if (quest->quest_state_ == Locked) return ScheduleDialogType::Soon;
  return data.daily_reward_ == -1  ? ScheduleDialogType::DailyTask
         : data.daily_reward_ >= 0 ? ScheduleDialogType::TimeLimit
                                   : ScheduleDialogType::None;
}

// Whether what a quest of certain hours is about can be played now. Of one that names no system nobody knows.
bool CanBeDone(const SQuestData& data) {
  auto words = data.goOthers_.Split("|");
  if (data.go_type_ < 1 || data.goOthers_.IsEmpty() || data.goOthers_ == "open_sysdialog") return false;
  if (words.Count() > 1 && words[1] == "FAMILY") return false;
  auto target = static_cast<ESubSys>(data.go_type_);
  // For duels the system to check comes from the duels' own opening data; without it the answer is
  // no.
  auto duels = PVPNew::PVPSys::m_pvpOpenInfo;
  if (target == ESubSys::PVPSystem) return duels && PubMethod::CheckSysOpen(duels->limitType, true);
  auto request = New<ChangeSysPara>(true, target, ParseInt32(data.goParam1_).value_or(0));
  return PubMethod::CheckSysOpen(PubMethod::GetELimitSystemType(request), true);
}

// Merchants come for an hour; who stays in the town is there for one of his systems at least.
bool IsHostAway(const SQuestData& data) {
  auto systems = NewSysOpenDialog::GetSysOpenInfoByColliderName(data.goOthers_);
  // An empty list means that the name has no systems bound to it, so nobody counts as away. With
  // three systems, one open is enough to be present.
  return systems.Count() && systems.FindIndex([](auto& row) {
    return PubMethod::CheckSysOpen(static_cast<ELimitSystemType>(row->guid_));
  }) < 0;
}

bool NeedShowTips(ScheduleDialogType type, const Quest& quest) {
  if (type == ScheduleDialogType::DailyTask) return quest->quest_state_ == Reached;
  if (type != ScheduleDialogType::TimeLimit) return false;
  // A timed quest also hints while it can be played, before anything is earned; a daily task hints
  // when its reward is ready.
  return quest->quest_state_ == Reached ||
         (quest->quest_state_ != Finished && CanBeDone(*quest->quest_data_));
}

template <class Test>
bool AnyQuest(Test passes) {
  for (auto [id, quest] : game_client_->quests_) {
    if (passes(quest)) return true;
  }
  return false;
}

// --- What is shown of a quest.

// Two may be named, for the details and for the rows.
Text GetAtlasName(const Text& name, int index) {
  // Index 0 is for the details and 1 for the rows: "A|B" gives A and B, while a name without a bar
  // serves both.
  return name.Contains("|") ? name.Split("|")[index] : name;
}

Text GetTimeStrByTodaySec(int second) {
  // A negative second, such as the -1 of whole-day tasks, has no time to show. Otherwise 45000
  // gives 12:30 and 32700 gives 9:05, with the hour not padded.
  if (second < 0) return "";
  return Str(second / 3600, ":", ToText(second / 60 % 60, "00"));
}

// Experience and activity points are told apart from the things.
void TakePoints(const ScheduleDialog::Rewards& rewards, ScheduleBoxData& row) {
  // Counts are set and not summed, so of two rewards of one kind the later stands.
  for (auto reward : rewards) {
    int count = static_cast<int>(reward->reward_count_);
    if (reward->reward_type_ == ERewardType_PlayerExp) row.exp = count;
    if (reward->reward_type_ == ERewardType_ActPoint) row.ActPoint = count;
    if (reward->reward_type_ == ERewardType_PlayPoint) row.stamina = count;
  }
}
List<Ref<ItemNormalData>> GetRewardList(const ScheduleDialog::Rewards& rewards) {
  // Leaves out what the row already carries as experience and activity points; stamina stays in.
  // The list for the popups, below, drops the activity points alone.
  return PubMethod::GetItemNormalDataList(rewards.FindAll([](auto& reward) {
    return reward->reward_type_ != ERewardType_PlayerExp && reward->reward_type_ != ERewardType_ActPoint;
  }));
}
List<Ref<ItemNormalData>> GetRewardInfoDataList(const ScheduleDialog::Rewards& rewards) {
  return PubMethod::GetItemNormalDataList(
      rewards.FindAll([](auto& reward) { return reward->reward_type_ != ERewardType_ActPoint; }));
}

void SortTask(const List<Ref<ScheduleBoxData>>& rows) {
  // State leads, so rewards ready to take stand first and completed tasks last; then comes the
  // earlier start. The minus puts the larger SortIndex first: 7 becomes -7 and stands before 3.
  SortBy(rows, [](auto& row) { return std::tuple(row->TaskState, row->dailyReward, -row->SortIndex); });
}

// --- The chests.

int PointsFor(int chest) {
  return Setting(Str("GV_ActPointValue", chest + 1));
}

GiftState GetGiftState(int chest) {
  auto player = game_client_->player_;
  int taken = player->treasure_box_[chest];
  // A mark of 1 is a chest already taken; another non-zero mark keeps it closed whatever the
  // points. With 0 the points decide, and meeting the threshold exactly is enough.
  if (taken) return taken == 1 ? GiftState::Empty : GiftState::Close;
  return player->act_point_ >= PointsFor(chest) ? GiftState::Open : GiftState::Close;
}
int Chests() {
  return static_cast<int>(game_client_->player_->treasure_box_.size());
}
bool ChestWaits() {
  for (int chest = 0; chest < Chests(); ++chest) {
    if (GetGiftState(chest) == GiftState::Open) return true;
  }
  return false;
}

}  // namespace

ScheduleDialog::ScheduleDialog() : SubSysBase(ESubSys::Schedule) {}

// --- What others ask.

bool ScheduleDialog::CheckShowRedTips() {
  // ChestWaits reads the player's record, so this has to be answered first. The quests count while
  // the schedule is open, the chests either way.
  if (!game_client_->player_) return false;
  if (PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) &&
      AnyQuest([](auto& quest) { return NeedShowTips(GetScheduleDialogType(quest), quest); }))
    return true;
  return ChestWaits();
}
bool ScheduleDialog::HasPlayerPointCanGet() {
  return PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) &&
         AnyQuest([](auto& quest) { return IsMeal(quest) && quest->quest_state_ == Reached; });
}
bool ScheduleDialog::HasUnfinishedQuest() {
  return PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) && AnyQuest([](auto& quest) {
           return GetScheduleDialogType(quest) == ScheduleDialogType::DailyTask &&
                  quest->quest_state_ == Running;
         });
}

// --- Coming and leaving.

void ScheduleDialog::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleFinishQuestCmd, &ScheduleDialog::ShowGetReward);
  On(ServerEvents::HandlePlayerLevelUpCmd, &ScheduleDialog::ShowPlayerLevelUp);
  On(ServerEvents::handleActPointReward, &ScheduleDialog::ShowActPointReward);
  On(ServerEvents::handleUseGiftBox, &ScheduleDialog::handleUseGiftBox);
  On(ServerEvents::handleProtocolResponseCmd, &ScheduleDialog::OnAnswer);
}

void ScheduleDialog::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // Both settings are read before the screen is made, since Fill and the rows it builds take the
  // numbers from these members.
  m_getAllLevelLimit = Setting("GV_ScheduleGetAllLevelLimit");
  m_getPowerReward = Setting("GV_GetPowerReward");
  m_scheduleDialogUI = New<ScheduleDialogUI>(ScheduleEventCall(this, &ScheduleDialog::OnBtnClick));
  // Used when the tab isn't kept as it was left. Values from 0 to 254 are cast as they are; -1 or
  // 255 falls back to 0, DailyTask.
  int tab = para->m_childSysType;
  if (!m_curTaskType.IsAsLeft())
    m_curTaskType =
        static_cast<ScheduleDialogType>(tab >= 0 && tab < ToInt(ScheduleDialogType::None) ? tab : 0);
  Follow(m_scheduleDialogUI->GetRoot(), {this, &ScheduleDialog::Fill});
  GuideSys::CheckGuide(ESubSys::Schedule, {this, &ScheduleDialog::OnSpecialGuide}, false);
}

void ScheduleDialog::ExitSys() {
  if (m_scheduleDialogUI) std::exchange(m_scheduleDialogUI, nullptr)->Destroy();
  SubSysBase::ExitSys();
}

// What para holds depends on the event: a row for TaskDetail, an int for rewards, ways and chests.
// As has to name the type that the screen sent.
void ScheduleDialog::OnBtnClick(ScheduleDialogEventType eventType, Value para) {
  using Event = ScheduleDialogEventType;
  switch (eventType) {
    case Event::Back:
      return PubMethod::NormalBackToLastSysCall();
    case Event::TaskDetail:
      return OnDetail(para.As<Ref<ScheduleBoxData>>());
    case Event::CloseDetail:
      m_curShowDetailTaskId = -1;
      return m_scheduleDialogUI->HideTaskDetail();
    case Event::DailyTaskToggle:
      return ShowTab(ScheduleDialogType::DailyTask);
    case Event::TimeLimitToggle:
      return ShowTab(ScheduleDialogType::TimeLimit);
    case Event::SoonToggle:
      return ShowTab(ScheduleDialogType::Soon);
    case Event::GetRewardClick:
      return VornCore::HandleGMCmd(Str("finishQuest ", para.As<int>()));
    case Event::GoToClick:
      return PubMethod::OprTaskGoSys(para.As<int>(), true);
    case Event::GiftClick:
      return OnGiftClick(para.As<int>());
    case Event::GetAll:
      // While m_all gathers, ShowGetReward and ShowActPointReward leave their rewards to it and
      // open no popup of their own.
      return m_all.Begin("autoUpdateQuest 1");
    case Event::ReGetRewardClick:
      return OnReGetReward(para.As<int>());
  }
}

// --- The screen.

void ScheduleDialog::Fill() {
  auto rows = List<Ref<ScheduleBoxData>>::New();
  // A chest ready to open counts towards the hint on the daily tab.
  bool dailyTaskHint = ChestWaits(), timeLimitHint = false, givesExperience = false;
  for (auto [id, quest] : game_client_->quests_) {
    auto tab = GetScheduleDialogType(quest);
    if (tab == ScheduleDialogType::DailyTask) dailyTaskHint |= NeedShowTips(tab, quest);
    // The || stops asking after the first hit; for a timed quest the question can lead through
    // several system checks.
    if (tab == ScheduleDialogType::TimeLimit) timeLimitHint = timeLimitHint || NeedShowTips(tab, quest);
    auto row = GetScheduleBoxData(quest);
    // Counted before the tab is compared, so experience waiting on another tab is seen too.
    givesExperience |= row && row->TaskState == State::CanGetReward && row->exp > 0;
    if (row && tab == m_curTaskType) rows.Add(row);
  }
  SortTask(rows);
  m_scheduleDialogUI->ShowScheduleBox(rows, dailyTaskHint, timeLimitHint);
  m_scheduleDialogUI->SetCheckState(m_curTaskType);
  m_scheduleDialogUI->EnbleGetAll(CheckShowGetAll(), givesExperience);
  RefreshActPointPanel();
  if (m_scheduleDialogUI->IsPreviewing()) PreviewChest(m_previewed);  // midnight takes the points
  // An open detail is redrawn from its new row. If the quest still exists but stands on another
  // tab, the detail is left as it is.
  if (auto shown = rows.Find([this](auto& row) { return row->TaskId == m_curShowDetailTaskId; })) {
    RefreshDetailTask(shown);
  } else if (!game_client_->quests_.Contains(m_curShowDetailTaskId)) {  // it was yesterday's
    OnBtnClick(ScheduleDialogEventType::CloseDetail, nullptr);
  }
  if (!m_lesson.Waits()) return;
  // The index belongs to the sorted rows just shown, so this has to come after SortTask and
  // ShowScheduleBox.
  m_lesson.PointAt(m_scheduleDialogUI->BringIntoView(
      rows.FindIndex([this](auto& row) { return row->TaskId == m_lesson.SpecialId(); })));
}

Ref<ScheduleBoxData> ScheduleDialog::GetScheduleBoxData(const Quest& quest) const {
  const SQuestData& data = *quest->quest_data_;
  auto row = New<ScheduleBoxData>();
  row->TaskId = data.quest_sid_;
  row->SortIndex = data.sort_index_;
  row->dailyReward = data.daily_reward_;
  // With the -1 of whole-day tasks this is false, so their hour is not used. For the others 43200
  // gives 12, and so does 45000, as minutes are dropped.
  bool isEarly = SecondOfDay() < data.daily_reward_;
  Text hour = Str(data.daily_reward_ / secondsOfHour);
  switch (quest->quest_state_) {
    case Locked:
      row->TaskState = State::Soon;
      // "Opens at level {0}", "Opens at VIP level {0}"
      row->LimitContent =
          data.level_limit_ ? Lang(2950, {data.level_limit_}) : Lang(10011, {data.vip_limit_});
      break;
    case Running:
      // An absent merchant leaves the row at Default, with a text about his coming instead of a
      // way to him.
      if (IsHostAway(data)) {
        // ":00 it begins (behind an hour)", "A merchant who will come again"
        row->LimitContent = isEarly ? Str(hour, Lang(2951)) : Lang(10773);
      } else if (!data.goOthers_.IsEmpty()) {
        row->TaskState = State::ChangeSys;
      }
      break;
    case Reached:
      row->TaskState = State::CanGetReward;
      break;
    case Finished:
      row->TaskState = State::Complete;
      break;
    default:
      return nullptr;
  }
  // Stands after the switch because it overrides the state chosen there: a missed meal is offered
  // for its price.
  if (QuestCanReGetReward(quest)) {
    row->TaskState = State::ReGetReward;
    row->cost = m_getPowerReward;
  } else if (IsMeal(quest) && isEarly) {
    row->LimitContent = Str(hour, Lang(2952));  // ":00 it can be taken (behind an hour)"
  }
  row->TaskAtlas = PubMethod::GetAtlasByAtlasName(GetAtlasName(data.atlasName_, 1));
  row->TaskIcon = data.icon_;
  row->TaskCount = ProgressOf(*quest);
  row->TitleContent = data.questTitle_;
  TakePoints(getRewards(data.quest_sid_), *row);
  return row;
}

void ScheduleDialog::RefreshActPointPanel() {
  auto data = New<ActPointPanelData>();
  data->curActPoint = game_client_->player_->act_point_;
  // The last chest's threshold serves as the maximum, so thresholds are expected to rise with the
  // chest's number.
  data->maxActPoint = PointsFor(Chests() - 1);
  for (int chest = 0; chest < Chests(); ++chest) data->giftStates.Add(GetGiftState(chest));
  m_scheduleDialogUI->ShowActPointPanel(data);
}

bool ScheduleDialog::CheckShowGetAll() const {
  auto player = game_client_->player_;
  // Daily quests of every tab count here; a waiting chest alone doesn't bring up the button.
  return player && player->player_level_ >= m_getAllLevelLimit && AnyQuest([](auto& quest) {
           return quest->quest_data_->quest_type_ == EQuestType_Daily && quest->quest_state_ == Reached;
         });
}

void ScheduleDialog::ShowTab(ScheduleDialogType tab) {
  if (tab == m_curTaskType) return;
  m_curTaskType = tab;
  Fill();
}

void ScheduleDialog::OnSpecialGuide(Ref<GuideStep> step) {
  // The pointing itself happens at the end of Fill, so a step that Begin accepts is followed by a
  // refill.
  if (m_lesson.Begin(step)) Fill();
}

// --- All about one.

void ScheduleDialog::OnDetail(Ref<ScheduleBoxData> row) {
  // The row may be older than the quest list, and RefreshDetailTask looks the quest up without a
  // test, so a quest gone meanwhile is turned away here.
  if (!game_client_->quests_.Contains(row->TaskId)) return;
  m_curShowDetailTaskId = row->TaskId;
  RefreshDetailTask(row);
}

void ScheduleDialog::RefreshDetailTask(Ref<ScheduleBoxData> row) {
  const SQuestData& data = *game_client_->quests_[row->TaskId]->quest_data_;
  auto detail = New<TaskDetailData>();
  detail->row = row;
  detail->TaskAtlas = PubMethod::GetAtlasByAtlasName(GetAtlasName(data.atlasName_, 0));
  detail->StartTime = GetTimeStrByTodaySec(data.daily_reward_);
  detail->EndTime = GetTimeStrByTodaySec(data.daily_end_);
  // A level limit of 0 means that the VIP limit applies, as in the text of locked rows.
  detail->vipLimit = !data.level_limit_;
  detail->LimitLevel = data.level_limit_ ? data.level_limit_ : data.vip_limit_;
  detail->TaskContent = getQuestDesc(row->TaskId);
  detail->RewardList = GetRewardList(getRewards(row->TaskId));
  // The way is offered when there is a target whose host is present, unless a reward waits or the
  // task is locked. A completed task keeps its button.
  detail->showGoBtn = !data.goOthers_.IsEmpty() && !IsHostAway(data) &&
                      row->TaskState != State::CanGetReward && row->TaskState != State::Soon;
  m_scheduleDialogUI->ShowTaskDetail(detail);
}

// --- Rewards.

void ScheduleDialog::ShowGetReward(Quest quest) {
  auto rewards = getRewards(quest->quest_data_->quest_sid_);
  if (m_all.Gathers(rewards)) return;
  RewardItemTapDialog::GetInstance()->SetRewardItems(GetRewardInfoDataList(rewards));
  PubMethod::PlaySound(AudioType::JobDone);
}

void ScheduleDialog::handleUseGiftBox(Rewards rewards) {
  if (rewards) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    PubMethod::PlaySound(AudioType::JobDone);
  }
}

void ScheduleDialog::ShowPlayerLevelUp(Ref<FromServerData> data) {
  PubMethod::ShowPlayerLevelUp(data, {this, [](bool goesThere) {
                                        if (goesThere) PubMethod::ToLobby(true);
                                      }});
}

void ScheduleDialog::OnGiftClick(int index) {
  if (index >= Chests()) return;
  if (GetGiftState(index) == GiftState::Empty) return Toast(2957);  // "Taken already"
  if (GetGiftState(index) == GiftState::Open) {
    return VornCore::HandleGMCmd(Str("getActPointReward ", firstChest + index));
  }
  // Left for closed chests: those short of points, or with a mark other than 0 and 1.
  PreviewChest(index);
}

void ScheduleDialog::PreviewChest(int index) {
  constexpr int ofChests = 1;
  auto rewards = Rewards::New();
  int taken = 0;
  getActivityReward(firstChest + index, ofChests, rewards, taken);
  auto preview = New<TaskRewardsPanelData>();
  // What is still lacking: a threshold of 60 with 45 points gives 15.
  preview->actPoint = PointsFor(index) - game_client_->player_->act_point_;
  preview->rewards = PubMethod::GetItemNormalDataList(rewards);
  // Remembered for Fill, which repeats the preview while it is open so that the lacking points
  // stay right.
  m_previewed = index;
  m_scheduleDialogUI->PreviewActPointReward(preview);
}

void ScheduleDialog::ShowActPointReward(Rewards rewards) {
  if (m_all.Gathers(rewards)) return;
  RewardItemTapDialog::GetInstance()->SetRewardItems(GetRewardInfoDataList(rewards));
  PubMethod::PlaySound(AudioType::GetReward);
}

// --- A missed meal is bought back.

void ScheduleDialog::OnReGetReward(int questId) {
  constexpr int question = 8;
  // "Recover the reward", "Cancel", "Recover"
  auto ask = ResourcesLackSys::Asks(question, {Str(m_getPowerReward), Lang(2958)},  // "recovering the..."
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon}, Lang(2959),
                                    "ScheduleDialog_ReGetReward", Lang(2960), Lang(2961));
  // The command goes out when AskToSpend returns true. Its callback enters this method again from
  // the top, so the price is put to the test anew before anything is sent.
  if (AskToSpend({"meal", ask}, Terms().Take(ECostType_Money, m_getPowerReward),
                 {this, [=, this] { OnReGetReward(questId); }}))
    VornCore::HandleGMCmd(Str("getPowerReward ", questId));
}
