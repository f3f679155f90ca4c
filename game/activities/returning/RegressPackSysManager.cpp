/*
 * Keeps the state of a returning player's event and opens its panel. Server events write task
 * states, the open flag and the credit into the records of game_client_, and the static queries
 * work from those records, so they answer without a panel too. Enter and Exit own the panel and
 * switch the lobby scene along with it.
 */
#include "game/activities/returning/RegressPackSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/BindFriendSys.h"
#include "game/activities/returning/SummonFriendsSys.h"
#include "game/activities/returning/UIRegressPackPanelScript.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

RegressPackSysManager::RegressPackSysManager() {
  On(ServerEvents::handleBackFlowReqRward, &RegressPackSysManager::OnRewards);
  On(ServerEvents::handleBackFlowPrivilegeState, &RegressPackSysManager::OnPrivilege);
  On(ServerEvents::handleBackFlowEndState, &RegressPackSysManager::OnEnd);
  On(ServerEvents::handleBackflowCreditChange, &RegressPackSysManager::OnCredit);
}

void RegressPackSysManager::Destroy() {
  Exit();
  ServerListener::Destroy();
}

// --- What is known.

bool RegressPackSysManager::systemOpen() {
  return game_client_->backflow_info->is_open > 0;
}
List<Ref<SBackflowData>> RegressPackSysManager::Tasks() {
  auto tasks = List<Ref<SBackflowData>>::New();
  int count = game_client_->backflow_datas_.Count();
  // Ids are expected to run from 1 to the number of rows, and one without a row is skipped. The
  // cast to eight bits limits them to 255.
  for (int id = 1; id <= count; ++id) {
    auto task = getBackflowDataByGuid(static_cast<std::uint8_t>(id));
    // A task for 15 days suits someone who was away for 20, while one for 30 days is left out.
    if (task && task->cur_levelDays <= game_client_->backflow_info->logout_days_) tasks.Add(task);
  }
  return tasks;
}
bool RegressPackSysManager::canGetReward() {
  auto isReached = [](auto& task) { return task->state_ == RewardState::Reached; };
  return Tasks().FindIndex(isReached) >= 0;
}
int RegressPackSysManager::partyOverTime() {
  // Never negative: with the end at 1000, a clock at 940 gives 60 and one at 1010 gives 0.
  return std::max(static_cast<int>(static_cast<double>(game_client_->backflow_info->end_time) - getDateSec()),
                  0);
}
bool RegressPackSysManager::HasPrivileges() {
  auto info = game_client_->backflow_info;
  // Stricter than systemOpen, which accepts anything above zero: an is_open of 2 keeps the event
  // open without privileges.
  return info->is_open == 1 && info->logout_days_ >= info->level2Days;
}
bool RegressPackSysManager::JudgeOpenDouble(int system) {
  return HasPrivileges() && game_client_->backflow_info->dropRate.Contains(system);
}

bool RegressPackSysManager::HotUpdate() {
  VornCore::HandleGMCmd("commerceAct_singleoperate 57 3");
  // Tells only whether the panel is open, not how the request went.
  return static_cast<bool>(m_panel);
}

// --- What the server tells.

void RegressPackSysManager::OnRewards(List<Ref<SBackflowAwardInfo>> answers) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (const Ref<SBackflowAwardInfo>& answer : answers) {
    auto task = game_client_->backflow_datas_.Find(answer->guid);
    // A refused or unknown entry is passed over alone; the others in the same answer still count
    // and share one dialog.
    if (answer->result != ActivityResult::Done || !task) continue;
    task->state_ = answer->state;
    rewards.AddRange(task->rewards_);
  }
  if (!rewards.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}
void RegressPackSysManager::OnPrivilege(std::uint8_t id, std::uint8_t state) {
  if (auto task = game_client_->backflow_datas_.Find(id)) task->state_ = state;
}
void RegressPackSysManager::OnEnd(std::int32_t isOpen) {
  // Only zero ends the event. Any other value is ignored and does not open it again.
  if (isOpen) return;
  game_client_->backflow_info->is_open = 0;
  // Must come before Exit, which empties m_panel; the message is meant only for someone looking at
  // the panel.
  if (m_panel) Toast(3360);  // "This event isn't on now"
  Exit();
}
void RegressPackSysManager::OnCredit(std::int32_t value) {
  game_client_->player_->backflow_credit_ = value;
}

// --- The screen.

void RegressPackSysManager::Enter() {
  if (m_panel) return;
  m_panel = New<UIRegressPackPanelScript>(this);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}
void RegressPackSysManager::Exit() {
  // Without a panel nothing below runs, so a shop opened from elsewhere stays open and the scene
  // is not switched back twice.
  if (!m_panel) return;
  BackflowShopSys::GetIns()->Close();
  SummonFriendsSys::GetIns()->Close();
  BindFriendSys::GetIns()->Close();
  std::exchange(m_panel, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
