/*
 * Holds the state shared by the carnivals: each task's progress, the points, the goal's rewards
 * and two countdowns. Server messages refresh this state and the screen reads it. When the player
 * claims something, its rewards are put aside under the task's id and a command is sent; they are
 * shown only when a later message confirms them. The screen exists between Enter and Exit, while
 * the state is kept without it.
 */
#include "game/activities/carnival/Carnival.h"

#include "game/activities/carnival/UICarnivalPanelScript.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

Carnival::Carnival(const CarnivalLook& look) : look(look) {}

void Carnival::Destroy() {
  ServerListener::Destroy();
  // The member is emptied before the screen is destroyed, so whatever runs during that finds no
  // screen here.
  if (m_carnivalUI) std::exchange(m_carnivalUI, nullptr)->Destroy();
}

void Carnival::Init() {
  if (!std::exchange(m_isInit, true)) AskForTasks();
}

// --- What the server tells. A task that is over stays so.

void Carnival::refreshOneCarnivalState(const Ref<CarnivalServerData>& task) {
  if (task->state == ECarnivalTaskStatus_Over) ShowClaimed(task->id);
  // A late message for a finished task is dropped whole, its points included, so it can't set the
  // total back.
  auto known = m_progressData.Find(task->id);
  if (!known || known->state != ECarnivalTaskStatus_Over) {
    m_progressData.Set(task->id, task);
    currentPoints = task->point;
  }
}

void Carnival::refreshAllCarnivalState(int state, int newPoints, int goalReceived, int newDay,
                                       double secondsLeft, int rewards) {
  constexpr double aDay = 86400;
  // This has to come before getRewardNum is overwritten below: a step from 2 to 3 is what shows
  // that the claimed reward was given.
  if (rewards > getRewardNum) ShowClaimed(theGoal);
  currentState = ECarnivalSystemStatus(state);
  currentPoints = newPoints;
  hadGetReward = goalReceived == 1;
  days = newDay;
  getRewardNum = rewards;
  m_untilEnd.Start(secondsLeft);
  // The goal's countdown ends a day before the carnival does: with 259200 seconds left it starts
  // at 172800.
  m_untilGoal.Start(secondsLeft - aDay);
  bool isHeld = currentState != ECarnivalSystemStatus_None && currentState != ECarnivalSystemStatus_Over;
  // Only an open screen needs closing, so the message about the end appears just to those who have
  // it open.
  if (isHeld || !m_carnivalUI) return;
  Toast(3615);  // "The carnival is over"
  Exit();
}

void Carnival::OnGlobalRewardFlag(int flag) {
  globalRewardFlag = flag;
}

void Carnival::ShowClaimed(int task) {
  auto won = m_claimed.Find(task);
  // Taken out before it is shown, so a repeated message finds nothing and opens no second box.
  m_claimed.Remove(task);
  if (won && won.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(won, false);
}

ECarnivalTaskStatus Carnival::carnivalState(int id) const {
  auto known = m_progressData.Find(id);
  return known ? known->state : ECarnivalTaskStatus_None;
}
int Carnival::carnivalProgress(int id) const {
  auto known = m_progressData.Find(id);
  return known ? known->progress : 0;
}
bool Carnival::HasReward(const CarnivalTasks& tasks) const {
  return tasks.FindIndex(
             [this](auto& task) { return carnivalState(task->id) == ECarnivalTaskStatus_Awarding; }) >= 0;
}

int Carnival::GoalsReached() {
  // Counts steps from the lowest up and stops at the first not reached. With 100 points for 4
  // rewards the steps are 25, 50, 75 and 100, so 60 points give 2. Without a goal the count is 0.
  auto goal = getData();
  int count = 0;
  while (goal && count < goal->checkItems.Count() && currentPoints >= goal->checkPoint(count)) ++count;
  return count;
}
bool Carnival::CanGetGoal() {
  // Rewards reached are compared with those received: 3 reached and 2 received leave one to get, 3
  // and 3 none.
  return globalRewardFlag > 0 && GoalsReached() > getRewardNum;
}

bool Carnival::canGetReward() {
  if (!m_progressData.Count() || !getData()) return false;
  if (CanGetGoal()) return true;
  for (auto [id, task] : m_progressData) {
    if (task->state == ECarnivalTaskStatus_Awarding) return true;
  }
  return false;
}

void Carnival::GetTask(const Ref<CarnivalItemsData>& task, Things rewards) {
  // Stored before the command goes out, so the rewards are there when the answer comes.
  m_claimed.Set(task->id, rewards);
  VornCore::HandleGMCmd(Str(look.getTask, " ", task->id));
}
void Carnival::GetGoal(Things rewards) {
  // The flag is also the lock against asking twice: the first call sets it to 0, and further ones
  // end here until OnGlobalRewardFlag raises it.
  if (globalRewardFlag < 1 || !rewards.Count()) return;
  globalRewardFlag = 0;  // until the server says that there is more
  m_claimed.Set(theGoal, rewards);
  VornCore::HandleGMCmd(look.getGoal);
}

// --- The screen.

void Carnival::Enter() {
  if (m_carnivalUI) return;
  m_carnivalUI = New<UICarnivalPanelScript>(this);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}

void Carnival::Exit() {
  // Without an open screen nothing may follow, or the scene would be switched back and the rating
  // prompt shown for a carnival that wasn't open.
  if (!m_carnivalUI) return;
  std::exchange(m_carnivalUI, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
  PubMethod::ShowAppRateMsgBoxWithSDK();
}

void Carnival::UpdateSys(double) {
  // The timer is asked first, so it goes on even while no screen is open.
  if (m_second.Passes() && m_carnivalUI) m_carnivalUI->update();
}
bool Carnival::HotUpdate() {
  if (m_carnivalUI) m_carnivalUI->initMainButtons();
  return static_cast<bool>(m_carnivalUI);
}
