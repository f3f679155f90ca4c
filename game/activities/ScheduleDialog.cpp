/*
 * Sorts the player's quests into tabs, builds a row for each quest of the open tab and sends
 * claims to the server as text commands. RefreshUI is the centre: it rebuilds the lists from
 * game_client_ on entry, on a change of tab and when quest counts or states arrive. A claim does
 * not touch the quests here; the server's answers bring the reward windows and the redraw.
 * CheckShowRedTips and the hints on the tabs share TabOf and Waits, so they judge a quest alike.
 * The screen m_ui exists from EnterSys to ExitSys.
 */
#include "game/activities/ScheduleDialog.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/activities/TaskRewardsPanel.h"
#include "game/activities/schedule/ScheduleDialogUI.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/ActivityData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/pvp/PVPSys.h"
#include "game/ui/ResourcesLackSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using State = EScheduleBoxState;
using Quest = ScheduleDialog::Quest;

namespace {

// Goes out with the question about a missed meal and comes back with the answer, so that answers
// to other questions are left alone.
constexpr const char* buyBack = "ScheduleDialog_ReGetReward";
// Chests are counted from 0 here but from 1001 by the server: index 2 is chest 1003.
constexpr int firstChest = 1001, secondsOfHour = 3600;
// The order counts: IsMissed tests for less than Reached, which takes in both Locked and Running.
enum QuestState { Locked, Running, Reached, Finished };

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
// A meal that is Reached is not missed even after its end, since it can still be claimed the
// normal way.
bool IsMissed(const Quest& quest) {
  return IsMeal(quest) && quest->quest_state_ < Reached && SecondOfDay() > quest->quest_data_->daily_end_;
}

ScheduleDialogType TabOf(const Quest& quest) {
  const SQuestData& data = *quest->quest_data_;
  if (data.quest_type_ != EQuestType_Daily) return ScheduleDialogType::None;
  // Tested before Locked, so a locked meal stays among the timed quests instead of going to Soon.
  if (IsMeal(quest)) return ScheduleDialogType::TimeLimit;
  if (quest->quest_state_ == Locked) return ScheduleDialogType::Soon;
  // -1 means all day; 0 or more is the second of the day at which the quest starts; anything lower
  // gets no tab.
  return data.daily_reward_ == -1  ? ScheduleDialogType::DailyTask
         : data.daily_reward_ >= 0 ? ScheduleDialogType::TimeLimit
                                   : ScheduleDialogType::None;
}

// Whether what a quest of certain hours is about can be played now.
bool CanBeDone(const SQuestData& data) {
  auto words = data.goOthers_.Split("|");
  if (data.goOthers_.IsEmpty() || data.goOthers_ == "open_sysdialog") return false;
  if (words.Count() > 1 && words[1] == "FAMILY") return false;
  auto target = static_cast<ESubSys>(data.go_type_);
  auto duels = PVPNew::PVPSys::m_pvpOpenInfo;
  // Duels have their own limit type; while m_pvpOpenInfo is null they count as closed.
  if (target == ESubSys::PVPSystem) return duels && PubMethod::CheckSysOpen(duels->limitType, true);
  // A goParam1_ that is no number is taken as 0.
  auto request = New<ChangeSysPara>(true, target, ParseInt32(data.goParam1_).value_or(0));
  return PubMethod::CheckSysOpen(PubMethod::GetELimitSystemType(request), true);
}

// An all-day quest waits only when its reward can be claimed; a timed one also while it is
// unfinished and its target is open.
bool Waits(const Quest& quest, ScheduleDialogType tab) {
  if (tab == ScheduleDialogType::DailyTask) return quest->quest_state_ == Reached;
  if (tab != ScheduleDialogType::TimeLimit) return false;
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

Text Progress(const Quest& quest) {
  // The first counter with a maximum is shown, capped at it: 7 of 5 reads (5/5). Without such a
  // counter the text is empty.
  for (auto [id, counter] : quest->counters_) {
    if (counter->count_max_) {
      return Str("(", std::min(counter->count_, counter->count_max_), "/", counter->count_max_, ")");
    }
  }
  return "";
}

// Two atlases may be named, for the details and for the rows.
Ref<Atlas> AtlasOf(const Text& names, int index) {
  // Index 0 is for the details, 1 for the rows; a name without a bar serves both.
  return PubMethod::GetAtlasByAtlasName(names.Contains("|") ? names.Split("|")[index] : names);
}

// Turns a second of the day into a clock time: 45000 gives 12:30:00. Negative values, such as the
// -1 of all-day quests, give an empty text.
Text TimeOfDay(int second) {
  if (second < 0) return "";
  auto two = [](int number) { return Str(number < 10 ? "0" : "", number); };
  return Str(two(second / 3600), ":", two(second % 3600 / 60), ":", two(second % 60));
}

int CountOf(const ScheduleDialog::Rewards& rewards, ERewardType type) {
  int count = 0;
  for (auto reward : rewards) {
    if (reward->reward_type_ == type) count = static_cast<int>(reward->reward_count_);
  }
  return count;
}

List<Ref<ItemNormalData>> ThingsIn(const ScheduleDialog::Rewards& rewards, bool withExperience) {
  // Activity points are always left out; experience stays only on request, since the details leave
  // it out while the reward windows include it.
  return PubMethod::GetItemNormalDataList(rewards.FindAll([=](auto& reward) {
    return reward->reward_type_ != ERewardType_ActPoint &&
           (withExperience || reward->reward_type_ != ERewardType_PlayerExp);
  }),
                                          false, "Plan1");
}

void SortRows(const List<Ref<ScheduleBoxData>>& rows) {
  auto place = [](const Ref<ScheduleBoxData>& row) {
    // Tuples compare from left to right: first the state in the order of its enum, then the start,
    // then SortIndex, negated so that the higher comes first.
    return std::tuple(row->TaskState, row->dailyReward, -row->SortIndex);
  };
  rows.Sort([&](auto& a, auto& b) { return place(a) < place(b) ? -1 : place(b) < place(a) ? 1 : 0; });
}

// --- The chests.

int PointsFor(int chest) {
  // The settings are numbered from 1, so chest 0 reads GV_ActPointValue1.
  return Setting(Str("GV_ActPointValue", chest + 1));
}

RewardChest::State StateOf(int chest) {
  auto player = game_client_->player_;
  int taken = player->treasure_box_[chest];
  // 0 lets the points decide, 1 means emptied, and any other value keeps the chest shut however
  // many points there are.
  if (taken) return taken == 1 ? RewardChest::Emptied : RewardChest::Shut;
  return player->act_point_ >= PointsFor(chest) ? RewardChest::Shining : RewardChest::Shut;
}
int Chests() {
  return static_cast<int>(game_client_->player_->treasure_box_.size());
}

}  // namespace

ScheduleDialog::ScheduleDialog() : SubSysBase(ESubSys::Schedule) {}
ScheduleDialog::~ScheduleDialog() = default;

// --- What others ask.

bool ScheduleDialog::CheckShowRedTips() {
  // The chests are read through the player, so this has to come first.
  if (!game_client_->player_) return false;
  if (PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) &&
      AnyQuest([](auto& quest) { return Waits(quest, TabOf(quest)); }))
    return true;
  for (int chest = 0; chest < Chests(); ++chest) {
    if (StateOf(chest) == RewardChest::Shining) return true;
  }
  return false;
}
bool ScheduleDialog::HasPlayerPointCanGet() {
  return PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) &&
         AnyQuest([](auto& quest) { return IsMeal(quest) && quest->quest_state_ == Reached; });
}
bool ScheduleDialog::HasUnfinishedQuest() {
  return PubMethod::CheckSysOpen(ELimitSystemType_Schedule, true) && AnyQuest([](auto& quest) {
           return TabOf(quest) == ScheduleDialogType::DailyTask && quest->quest_state_ == Running;
         });
}

// --- Coming and leaving.

void ScheduleDialog::RegisterHandler() {
  SubSysBase::RegisterHandler();
  // Brings the answer to the buy-back question; IsHasHandlerImpl has to accept the same type.
  VornCore::GetIntance()->GetEventMgr()->RegisterHandler(EventMainType::CommonAlertWinEvent, this);
  On(ServerEvents::HandleQuestCountCmd, &ScheduleDialog::RefreshUI);
  On(ServerEvents::HandleQuestStateCmd, &ScheduleDialog::RefreshUI);
  On(ServerEvents::HandleFinishQuestCmd, &ScheduleDialog::OnQuestFinished);
  Handle("HandlePlayerLevelUpCmd", &ScheduleDialog::OnLevelUp);
  On(ServerEvents::handleActPointReward, &ScheduleDialog::OnChestOpened);
  On(ServerEvents::handleUseGiftBox, &ScheduleDialog::OnGiftBox);
}

void ScheduleDialog::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // Both settings are read before RefreshUI, because the rows show the price and CanGetAll
  // compares the level.
  m_levelOfGetAll = Setting("GV_ScheduleGetAllLevelLimit");
  m_priceOfMeal = Setting("GV_GetPowerReward");
  m_ui = New<ScheduleDialogUI>(this);
  m_detailId = -1;
  int tab = para ? para->m_childSysType : 0;
  // A child type outside the real tabs, negative or from None upwards, opens tab 0.
  m_tab = static_cast<ScheduleDialogType>(tab >= 0 && tab < ToInt(ScheduleDialogType::None) ? tab : 0);
  RefreshUI();
  // Comes after the first RefreshUI, so the rows are there when a guide step wants to point at
  // one.
  GuideSys::CheckGuide(ESubSys::Schedule, {this, &ScheduleDialog::OnSpecialGuide}, false);
}

void ScheduleDialog::ExitSys() {
  RewardItemTapDialog::GetInstance()->Destroy();
  // Clears m_ui before destroying the screen, so that RefreshUI, if called meanwhile, returns at
  // once.
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  SubSysBase::ExitSys();
}

void ScheduleDialog::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}

// --- The screen.

void ScheduleDialog::RefreshUI() {
  // The server's events can come while the screen is closed.
  if (!m_ui) return;
  auto rows = List<Ref<ScheduleBoxData>>::New();
  bool daily = false, timeLimited = false;
  for (auto [id, quest] : game_client_->quests_) {
    auto tab = TabOf(quest);
    // Hints are gathered before quests of other tabs are skipped, so a closed tab shows its hint
    // too.
    if (tab == ScheduleDialogType::DailyTask) daily |= Waits(quest, tab);
    // Once one is found, the || spares the other quests the check of CanBeDone.
    if (tab == ScheduleDialogType::TimeLimit) timeLimited = timeLimited || Waits(quest, tab);
    if (tab != m_tab) continue;
    if (auto row = RowOf(quest)) rows.Add(row);
  }
  SortRows(rows);
  m_ui->ShowHints(daily, timeLimited);
  m_ui->ShowRows(rows);
  m_ui->ShowTab(m_tab);
  m_ui->EnbleGetAll(CanGetAll());
  RefreshPoints();
  // The rows are new objects, so the open details are matched by quest id; with m_detailId at -1
  // none are open.
  if (auto shown = rows.Find([this](auto& row) { return row->TaskId == m_detailId; })) RefreshDetail(shown);
  if (!m_lesson.Waits()) return;
  // The row can be brought into view only now that ShowRows has received the sorted list, whose
  // index is used here.
  m_lesson.PointAt(
      m_ui->BringIntoView(rows.FindIndex([this](auto& row) { return row->TaskId == m_lesson.SpecialId(); })));
}

Ref<ScheduleBoxData> ScheduleDialog::RowOf(const Quest& quest) const {
  const SQuestData& data = *quest->quest_data_;
  auto row = New<ScheduleBoxData>();
  row->TaskId = data.quest_sid_;
  row->SortIndex = data.sort_index_;
  row->dailyReward = data.daily_reward_;
  // For an all-day quest this is false, as the time of day is never below -1.
  bool isEarly = SecondOfDay() < data.daily_reward_;
  // Whole hours only: a start at 43200 gives 12.
  Text hour = Str(data.daily_reward_ / secondsOfHour);
  switch (quest->quest_state_) {
    case Locked:
      row->TaskState = State::Soon;
      // A level limit of 0 means that the VIP level is what locks the quest.
      row->LimitContent =
          data.level_limit_ ? Lang(2950, {data.level_limit_}) : Lang(10011, {data.vip_limit_});
      break;
    case Running:
      // Before its start a timed quest shows the hour and gets no way to its target, even if it
      // has one.
      if (m_tab == ScheduleDialogType::TimeLimit && isEarly) {
        row->LimitContent = Str(hour, Lang(2951));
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
      // RefreshUI leaves out a quest for which no row comes back.
      return nullptr;
  }
  // Stands after the switch because it overrules the state set there: a missed meal, locked or
  // running, is offered for buying back.
  if (IsMissed(quest)) {
    row->TaskState = State::ReGetReward;
    row->cost = m_priceOfMeal;
  } else if (IsMeal(quest) && isEarly) {
    // Replaces the text from the switch, so a locked meal names its hour rather than its limit.
    row->LimitContent = Str(hour, Lang(2952));
  }
  row->TaskAtlas = AtlasOf(data.atlasName_, 1);
  row->TaskIcon = data.icon_;
  row->TaskCount = Progress(quest);
  row->TitleContent = data.questTitle_;
  auto rewards = getRewards(data.quest_sid_);
  row->ActPoint = CountOf(rewards, ERewardType_ActPoint);
  row->exp = CountOf(rewards, ERewardType_PlayerExp);
  return row;
}

void ScheduleDialog::RefreshPoints() {
  auto chests = List<RewardChest::State>::New();
  for (int chest = 0; chest < Chests(); ++chest) chests.Add(StateOf(chest));
  m_ui->ShowPoints(game_client_->player_->act_point_, PointsFor(Chests() - 1), chests);
}

bool ScheduleDialog::CanGetAll() const {
  auto player = game_client_->player_;
  // Looks at daily quests of all tabs, not only the open one; m_levelOfGetAll is 0 until EnterSys
  // has read it.
  return player && player->player_level_ >= m_levelOfGetAll && AnyQuest([](auto& quest) {
           return quest->quest_data_->quest_type_ == EQuestType_Daily && quest->quest_state_ == Reached;
         });
}

void ScheduleDialog::OnTab(ScheduleDialogType tab) {
  // Choosing the open tab again would rebuild the same rows for nothing.
  if (tab == m_tab) return;
  m_tab = tab;
  RefreshUI();
}

void ScheduleDialog::OnSpecialGuide(Ref<GuideStep> step) {
  if (m_lesson.Begin(step)) RefreshUI();
}

// --- All about one.

void ScheduleDialog::OnDetail(Ref<ScheduleBoxData> row) {
  // The quest may be gone since its row was built, and RefreshDetail looks it up without asking.
  if (!game_client_->quests_.Contains(row->TaskId)) return;
  m_detailId = row->TaskId;
  RefreshDetail(row);
}

void ScheduleDialog::OnCloseDetail() {
  // Without this the next RefreshUI would open the details again.
  m_detailId = -1;
  m_ui->HideTaskDetail();
}

void ScheduleDialog::RefreshDetail(Ref<ScheduleBoxData> row) {
  const SQuestData& data = *game_client_->quests_[row->TaskId]->quest_data_;
  auto detail = New<TaskDetailData>();
  detail->row = row;
  detail->TaskAtlas = AtlasOf(data.atlasName_, 0);
  detail->StartTime = TimeOfDay(data.daily_reward_);
  detail->EndTime = TimeOfDay(data.daily_end_);
  detail->vipLimit = !data.level_limit_;
  // Goes with vipLimit: with level_limit_ 0 and vip_limit_ 3, the 3 is shown as a VIP level.
  detail->LimitLevel = data.level_limit_ ? data.level_limit_ : data.vip_limit_;
  detail->TaskContent = getQuestDesc(row->TaskId);
  detail->RewardList = ThingsIn(getRewards(row->TaskId), false);
  // The way to the target is offered only if there is one, and not while the reward can be claimed
  // or the quest is still locked.
  detail->showGoBtn =
      !data.goOthers_.IsEmpty() && row->TaskState != State::CanGetReward && row->TaskState != State::Soon;
  m_ui->ShowTaskDetail(detail);
}

void ScheduleDialog::OnGoTo(int questId) {
  PubMethod::OprTaskGoSys(questId, true);
}

// --- Rewards.

void ScheduleDialog::OnGetReward(int questId) {
  // Lets OnQuestFinished show the reward of this quest; OnGetAll sets the opposite.
  m_isGetAll = false;
  VornCore::HandleGMCmd(Str("finishQuest ", questId));
}
void ScheduleDialog::OnGetAll() {
  m_isGetAll = true;
  VornCore::HandleGMCmd("autoUpdateQuest 1");
}

void ScheduleDialog::OnQuestFinished(Quest quest) {
  // After a claim of everything, a window for each finished quest would follow the last.
  if (m_isGetAll) return;
  RewardItemTapDialog::GetInstance()->SetRewardItems(
      ThingsIn(getRewards(quest->quest_data_->quest_sid_), true));
  PubMethod::PlaySound(AudioType::JobDone);
}

void ScheduleDialog::OnGiftBox(Rewards rewards) {
  // Without rewards no window opens, but the rows are still redrawn.
  if (rewards) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1");
    PubMethod::PlaySound(AudioType::JobDone);
  }
  RefreshUI();
}

void ScheduleDialog::OnLevelUp(Ref<FromServerData> data) {
  PubMethod::ShowPlayerLevelUp(data, {this, [](bool goesThere) {
                                        if (goesThere) PubMethod::ToLobby(true);
                                      }});
}

void ScheduleDialog::OnChest(int index) {
  // StateOf reads the player's chests by this index, so it must lie below their number.
  if (index >= Chests()) return;
  if (StateOf(index) == RewardChest::Emptied) return Toast(2957);
  if (StateOf(index) == RewardChest::Shining) {
    // Index 2 sends getActPointReward 1003; the reward is shown when OnChestOpened hears the
    // answer.
    return VornCore::HandleGMCmd(Str("getActPointReward ", firstChest + index));
  }
  constexpr int ofChests = 1;
  auto rewards = Rewards::New();
  int taken = 0;
  // A shut chest is only previewed: its rewards are looked up here and nothing goes to the server.
  getActivityReward(firstChest + index, ofChests, rewards, taken);
  auto preview = New<TaskRewardsPanelData>();
  // The points still lacking: with 60 needed and 45 there, 15.
  preview->actPoint = PointsFor(index) - game_client_->player_->act_point_;
  preview->rewards = PubMethod::GetItemNormalDataList(rewards, false, "Plan1");
  m_ui->PreviewActPointReward(preview);
}

void ScheduleDialog::OnChestOpened(Rewards rewards) {
  RewardItemTapDialog::GetInstance()->SetRewardItems(ThingsIn(rewards, true));
  RefreshPoints();
  PubMethod::PlaySound(AudioType::GetReward);
}

// --- A missed meal is bought back.

void ScheduleDialog::OnReGetReward(int questId) {
  constexpr int question = 8;
  // The answer is matched by its tag alone, so the meal has to be remembered until then.
  m_boughtBackId = questId;
  auto diamonds = PubMethod::GetIconNameAndAtlas(ECostType_Money, 0);
  ResourcesLackSys::ShowFunctionWindow(question, {Str(m_priceOfMeal), Lang(2958)}, {diamonds.icon},
                                       Lang(2959), buyBack, Lang(2960), Lang(2961));
}

bool ScheduleDialog::HandleMessageImpl(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::CommonAlertWinEvent) {
    auto answer = evt->Para.As<Values>();
    // The order matters: the cost is checked only after a yes to this very question, so other
    // answers never reach that check.
    if (answer[0].As<bool>() && answer[1].As<Text>() == buyBack &&
        PubMethod::CheckCanCost(ECostType_Money, m_priceOfMeal)) {
      // Buying back claims a single meal, so an earlier claim of everything must not hide its
      // reward.
      m_isGetAll = false;
      VornCore::HandleGMCmd(Str("getPowerReward ", m_boughtBackId));
    }
  }
  // The base gets the event in any case, including the answers dealt with above.
  return SubSysBase::HandleMessageImpl(evt);
}

bool ScheduleDialog::IsHasHandlerImpl(Ref<GameEvent> evt) {
  // Names the type that HandleMessageImpl deals with itself; the base answers for those registered
  // through it.
  return evt->EvtType == EventMainType::CommonAlertWinEvent || SubSysBase::IsHasHandlerImpl(evt);
}
