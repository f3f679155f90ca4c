#include "game/activities/carnival/Carnival.h"

#include "game/activities/carnival/UICarnivalPanelScript.h"
#include "game/core/VornCore.h"
#include "game/lobby/LobbySceneMgr.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

void Send(EventMainType type, Value para = {}) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(New<GameEvent>(type, para));
}

}  // namespace

Carnival::Carnival(const CarnivalLook& look) : look(look) {}
Carnival::~Carnival() = default;

void Carnival::Destroy() {
  ServerListener::Destroy();
  if (m_panel) std::exchange(m_panel, nullptr)->Destroy();
}

void Carnival::Init() {
  if (!std::exchange(m_isAsked, true)) AskForTasks();
}

// --- What the server tells. A task that is over stays so.

void Carnival::OnTask(const Ref<CarnivalServerData>& task) {
  ShowPending();
  auto known = m_tasks.Find(task->id);
  if (!known || known->state != ECarnivalTaskStatus_Over) {
    m_tasks.Set(task->id, task);
    points = task->point;
    Refresh();
  }
  if (m_knowsState) Send(EventMainType::LobbyRefreshRedTip);
}

void Carnival::SetState(int state, int newPoints, int goalReceived, int newDay, double secondsLeft,
                        int rewards) {
  constexpr double day_ = 86400;
  currentState = ECarnivalSystemStatus(state);
  points = newPoints;
  isGoalReceived = goalReceived == 1;
  day = newDay;
  receivedRewards = rewards;
  m_untilEnd.Start(secondsLeft);
  m_untilGoal.Start(secondsLeft - day_);
  m_knowsState = true;
  Refresh();
}

void Carnival::TellLobby(const char* stateChange) {
  Send(EventMainType::SystemMessageEvent, ::Text(stateChange));
  Send(EventMainType::LobbyRefreshRedTip);
}

void Carnival::ShowPending() {
  auto won = std::exchange(m_pending, nullptr);
  if (won && won.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(won, false, nullptr);
}

ECarnivalTaskStatus Carnival::StateOf(const Ref<CarnivalTask>& task) const {
  auto known = m_tasks.Find(task->id);
  return known ? known->state : ECarnivalTaskStatus_None;
}
int Carnival::ProgressOf(const Ref<CarnivalTask>& task) const {
  auto known = m_tasks.Find(task->id);
  return known ? known->progress : 0;
}
bool Carnival::HasReward(const CarnivalTasks& tasks) const {
  return tasks.FindIndex([this](auto& task) { return StateOf(task) == ECarnivalTaskStatus_Awarding; }) >= 0;
}

bool Carnival::canGetReward() {
  if (!m_tasks.Count()) return false;
  auto goal = Goal();
  if (!goal) return false;
  if (goal->rewards.Count() && points >= goal->firstPoints && !isGoalReceived &&
      currentState == ECarnivalSystemStatus_Awarding)
    return true;
  for (auto [id, task] : m_tasks) {
    if (task->state == ECarnivalTaskStatus_Awarding) return true;
  }
  return false;
}

void Carnival::GetTask(const Ref<CarnivalTask>& task, Things rewards) {
  m_pending = rewards;
  VornCore::HandleGMCmd(Str(look.getTask, " ", task->id));
}
void Carnival::GetGoal(Things rewards) {
  if (m_goalFlag < 1 || !rewards.Count()) return;
  m_goalFlag = 0;  // until the server says that there is more
  m_pending = rewards;
  VornCore::HandleGMCmd(look.getGoal);
}

// --- The screen.

void Carnival::Enter() {
  if (m_panel) return;
  m_panel = New<UICarnivalPanelScript>(this);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}

void Carnival::Exit() {
  if (!m_panel) return;
  std::exchange(m_panel, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
  PubMethod::ShowAppRateMsgBoxWithSDK();
}

void Carnival::UpdateSys(double) {
  if (m_second.Passes() && m_panel) m_panel->ShowTime();
}
void Carnival::Refresh() {
  if (m_panel) m_panel->Refresh();
}
bool Carnival::HotUpdate() {
  if (m_panel) m_panel->ShowDays();
  return static_cast<bool>(m_panel);
}
