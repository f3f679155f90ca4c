/*
 * Runs the quest screen: it turns the client's quests into rows, answers what the player touches
 * and shows the rewards that come back. Fill is the one place that draws, always from
 * game_client_->quests_ and the current tab, so whatever changes either of them has to lead there.
 * Touches arrive in OnBtnClick and mostly become commands or a change of screen; the results come
 * later through the handlers set in RegisterHandler. The screen exists only between EnterSys and
 * ExitSys, while the handlers don't depend on it.
 */
#include "game/activities/quests/DailyTaskSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "game/activities/common/QuestState.h"
#include "game/config/TesselConfig.h"
#include "game/core/Changes.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using Quest = DailyTaskSys::Quest;
using State = EDailyBoxState;

namespace {

// The check is static, so the red mark can be worked out without a DailyTaskSys at hand.
const RedTip redTip(ELimitSystemType_QuestSystem, &DailyTaskSys::CheckShowRedTips);

// Quests of a type other than these three are on neither tab, and so raise no hint either.
bool IsOn(DailyTaskSysType tab, const Quest& quest) {
  int type = quest->quest_data_->quest_type_;
  return tab == DailyTaskSysType::Achievement ? type == EQuestType_Achievement
                                              : type == EQuestType_Trunk || type == EQuestType_Branch;
}

bool CheckCanGet(DailyTaskSysType tab) {
  for (auto [id, quest] : game_client_->quests_) {
    if (quest->quest_state_ == Reached && IsOn(tab, quest)) return true;
  }
  return false;
}

// What follows the last coloured part of a title is white.
Text GetTitleContent(const Text& title) {
  constexpr std::string_view end = "[-]";
  // In "[ff0000]Boss[-] slain" the tag is found at 12, so the text is cut at 15 and becomes
  // "[ff0000]Boss[-][FFFFFF] slain". Without a tag the whole title turns white; with nothing after
  // the tag it stays as it is.
  auto last = title.View().rfind(end);
  auto from = last == std::string_view::npos ? 0 : last + end.size();
  if (from >= title.View().size()) return title;
  return Str(title.View().substr(0, from), "[FFFFFF]", title.View().substr(from));
}

// Quests of the story first; then what can be taken, and what can be worked on.
void SortTask(const List<Ref<DailyTaskBoxData>>& rows) {
  SortBy(rows, [](auto& row) {
    int state = row->TaskState == State::CanGetReward ? 0 : row->TaskState == State::ChangeSys ? 1 : 2;
    // The tuple sorts upwards, hence the negations: false comes before true, and the larger
    // SortIndex before the smaller. A story quest still being worked on therefore stands above a
    // branch quest whose reward is ready.
    return std::tuple(!row->IsMain, state, -row->SortIndex);
  });
}

}  // namespace

DailyTaskSys::DailyTaskSys() : SubSysBase(ESubSys::DailyTask) {}

bool DailyTaskSys::CheckShowRedTips() {
  return PubMethod::CheckSysOpen(ELimitSystemType_QuestSystem, true) &&
         (CheckCanGet(DailyTaskSysType::TrunkAndBranch) || CheckCanGet(DailyTaskSysType::Achievement));
}

// --- Coming and leaving.

void DailyTaskSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleAchievementCmd, &DailyTaskSys::GoOn);
  On(ServerEvents::handleProtocolResponseCmd, &DailyTaskSys::OnAnswer);
  On(ServerEvents::HandleBranchCmd, &DailyTaskSys::GoOn);
  On(ServerEvents::HandleFinishQuestCmd, &DailyTaskSys::ShowGetReward);
  On(ServerEvents::HandlePlayerLevelUpCmd, &DailyTaskSys::ShowPlayerLevelUp);
  On(ServerEvents::handleUseGiftBox, &DailyTaskSys::handleUseGiftBox);
}

void DailyTaskSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // The base class has its turn on each entry, but the screen is built only when this system is
  // the target.
  if (!para || para->m_targetSys != ESubSys::DailyTask) return;
  // The old lesson is dropped before CheckGuide, which can begin a new one through OnSpecialGuide.
  // That calls Fill, so the screen must exist by then as well.
  m_lesson = {};
  m_dailyTaskUI = New<DailyTaskSysUI>(DailyTaskEventCall(this, &DailyTaskSys::OnBtnClick));
  Follow(m_dailyTaskUI->GetRoot(), {this, &DailyTaskSys::Fill});
  GuideSys::CheckGuide(ESubSys::DailyTask, {this, &DailyTaskSys::OnSpecialGuide}, false);
}

void DailyTaskSys::ExitSys() {
  SubSysBase::ExitSys();
  if (m_dailyTaskUI) std::exchange(m_dailyTaskUI, nullptr)->Destroy();
}

// --- The screen.

void DailyTaskSys::GoOn() {
  GuideSys::ExcuteNextGuide();
}

void DailyTaskSys::Fill() {
  auto rows = List<Ref<DailyTaskBoxData>>::New();
  for (auto [id, quest] : game_client_->quests_) {
    if (!IsOn(m_curTaskType, quest)) continue;
    // Quests neither running nor reached give no row.
    if (auto row = GetBoxData(id, quest)) rows.Add(row);
  }
  SortTask(rows);
  m_dailyTaskUI->ShowHaveTaskBox(rows, CheckCanGet(DailyTaskSysType::TrunkAndBranch),
                                 CheckCanGet(DailyTaskSysType::Achievement));
  m_dailyTaskUI->ShowTab(m_curTaskType);
  // The hints above tell of both tabs, whichever is open; this button answers for the open one
  // alone.
  m_dailyTaskUI->EnbleGetAll(CheckCanGet(m_curTaskType));
  if (!m_lesson.Waits()) return;
  // This needs the rows already sorted and shown, because the index found in the list is used as
  // the index of the row on the screen. A quest that has no row gives no object to point at.
  m_lesson.PointAt(m_dailyTaskUI->BringIntoView(
      rows.FindIndex([this](auto& row) { return row->TaskId == m_lesson.SpecialId(); })));
}

Ref<DailyTaskBoxData> DailyTaskSys::GetBoxData(int id, const Quest& quest) const {
  if (quest->quest_state_ != Running && quest->quest_state_ != Reached) return nullptr;
  constexpr int notNow = -1;
  const SQuestData& data = *quest->quest_data_;
  auto row = New<DailyTaskBoxData>();
  // This is the key in quests_, which comes back to OnBtnClick as questId. The reward table is
  // asked by quest_sid_ instead.
  row->TaskId = id;
  row->IsMain = data.quest_type_ == EQuestType_Trunk;
  // The order matters: a reached quest with go_type_ 3 offers its reward, not the way there.
  // Unreached, 3 gives ChangeSys, -1 gives TimeNotSuit and 0 gives Other.
  row->TaskState = quest->quest_state_ == Reached ? State::CanGetReward
                   : data.go_type_ >= 1           ? State::ChangeSys
                   : data.go_type_ == notNow      ? State::TimeNotSuit
                                                  : State::Other;
  row->SortIndex = data.sort_index_;
  row->TaskAtlas = PubMethod::GetAtlasByAtlasName(data.atlasName_);
  row->TaskIcon = data.icon_;
  row->TaskCount = ProgressOf(*quest);
  row->TaskContent = data.questDesc_;
  row->TitleContent = GetTitleContent(data.questTitle_);
  row->RewardList = PubMethod::GetItemNormalDataList(getRewards(data.quest_sid_));
  return row;
}

void DailyTaskSys::OnBtnClick(DailyTaskSysEventType eventType, int questId) {
  using Event = DailyTaskSysEventType;
  switch (eventType) {
    case Event::Back:
      return PubMethod::NormalBackToLastSysCall();
    case Event::TaskDetail:
      return GuideSys::ExcuteNextGuide();
    case Event::CloseDetail:
      return;
    case Event::DailyTaskClick:
      return ShowTab(DailyTaskSysType::TrunkAndBranch);
    case Event::AchievementClick:
      ShowTab(DailyTaskSysType::Achievement);
      // The tab is filled first, so that the next step of the guide finds its rows in place.
      return GuideSys::ExcuteNextGuide();
    case Event::GetRewardClick:
      // For quest 17 this sends "finishQuest 17". No reward is shown here; ShowGetReward does that
      // when the finished quest is reported.
      return VornCore::HandleGMCmd(Str("finishQuest ", questId));
    case Event::GoFinishTaskClick:
      return PubMethod::OprTaskGoSys(questId, true);
    case Event::GetAll:
      return GetAll();
  }
}

void DailyTaskSys::ShowTab(DailyTaskSysType tab) {
  m_curTaskType = tab;
  Fill();
}
void DailyTaskSys::OnSpecialGuide(Ref<GuideStep> step) {
  if (m_lesson.Begin(step)) Fill();
}

// --- Rewards.

void DailyTaskSys::GetAll() {
  constexpr int quests = 2, achievements = 3;
  // The open tab decides what is taken: "autoUpdateQuest 3" for achievements, "autoUpdateQuest 2"
  // for the rest. From here m_all may claim the rewards that reach ShowGetReward.
  m_all.Begin(
      Str("autoUpdateQuest ", m_curTaskType == DailyTaskSysType::Achievement ? achievements : quests));
}

// The last ones are kept beside the client's settings.
static void Remember(const SQuestData& achievement) {
  constexpr int kept = 10;
  auto recent = TesselConfig::RecentAchievement();
  // The list belongs to one player, so another name empties it.
  if (!(recent->userName == game_client_->player_->playerName_)) recent->finished.Clear();
  recent->userName = game_client_->player_->playerName_;
  Text key = Str(achievement.quest_sid_);
  // Taking the key out first keeps a repeated achievement from costing another its place. With ten
  // others kept, the loop below drops the first key, leaving nine, and the new one makes ten
  // again.
  recent->finished.Remove(key);
  while (recent->finished.Count() >= kept) recent->finished.Remove(recent->finished.Keys()[0]);
  recent->finished.Add(key, {achievement.questTitle_, achievement.achievement_});
  TesselConfig::SetRecentAchievement(recent);
}

void DailyTaskSys::ShowGetReward(Quest quest) {
  // This stands before the gathering below, so achievements taken all at once are remembered too.
  if (quest->quest_data_->quest_type_ == EQuestType_Achievement) Remember(*quest->quest_data_);
  auto rewards = getRewards(quest->quest_data_->quest_sid_);
  // Rewards gathered by m_all get no window of their own here.
  if (m_all.Gathers(rewards)) return;
  auto items = PubMethod::GetItemNormalDataList(rewards);
  // The items are captured by value, since the callback may run after this method has returned.
  auto show = [=] {
    RewardItemTapDialog::GetInstance()->SetRewardItems(items);
    PubMethod::PlaySound(AudioType::JobDone);
  };
  PubMethod::CheckHeroInRewards(items, {this, show});  // who joins is presented, as in the town
}

void DailyTaskSys::handleUseGiftBox(List<Ref<PlayerReward>> rewards) {
  if (!rewards) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  PubMethod::PlaySound(AudioType::JobDone);
}

void DailyTaskSys::ShowPlayerLevelUp(Ref<FromServerData> data) {
  PubMethod::ShowPlayerLevelUp(data, {this, [](bool goesThere) {
                                        if (goesThere) PubMethod::ToLobby(true);
                                      }});
}
