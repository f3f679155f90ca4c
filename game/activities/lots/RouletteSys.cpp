/*
 * Carries the roulette from the lobby's request to the reward dialog. Enter asks the server for
 * the state, and the answer opens the screen; Play asks for a spin, whose answer stores the reward
 * and starts the arrow. The reward waits in m_curReward until OnRouletteEnd shows it, which both
 * the end of the turning and Exit call. The last totals stay here, so the red point works without
 * the screen.
 */
#include "game/activities/lots/RouletteSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/activities/lots/RouletteSysUI.h"
#include "game/core/VornCore.h"
#include "game/native/events/LotteryEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

RouletteSys::RouletteSys() {
  On(ServerEvents::handleRouletteActivityInfo, &RouletteSys::handleRouletteActivityInfo);
  On(ServerEvents::handleRouletteRewardInfo, &RouletteSys::handleRouletteRewardInfo);
}

void RouletteSys::Destroy() {
  ServerListener::Destroy();
  // Dropped before Exit, since OnRouletteEnd would otherwise open the reward dialog during the
  // teardown.
  m_curReward = nullptr;
  Exit();
}

bool RouletteSys::CheckSysStateOpen() {
  return CommonActivityMgr::GetInstance()->CheckActivityOpen(ActivityType_Roulette);
}
bool RouletteSys::CheckRedPoint() {
  return CheckSysStateOpen() && m_rewards && m_curCost != noMore && m_totalCost >= m_curCost;
}

void RouletteSys::Enter() {
  m_lock = true;
  VornCore::HandleGMCmd("getRouletteInfo");
}
// Whoever leaves while the arrow turns sees at once what was won.
void RouletteSys::Exit() {
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  OnRouletteEnd();
}

void RouletteSys::handleRouletteActivityInfo(std::int32_t total, std::int32_t needed, Rewards rewards,
                                             std::int32_t secondsLeft) {
  m_totalCost = total;
  m_curCost = needed;
  m_rewards = rewards;
  m_timeLeft.Start(secondsLeft);
  // The first answer after Enter takes m_lock down; later ones refresh an open screen but don't
  // open a closed one.
  if (std::exchange(m_lock, false) && !m_ui) m_ui = New<RouletteSysUI>(this);
  if (m_ui) {
    // With 100 needed and 70 recharged, 30 are missing; from 100 recharged on it is 0 or less.
    int missing = needed - total;
    m_ui->SetData(rewards, needed == noMore ? Lang(10223)            // "No spins are left"
                           : missing < 1    ? Lang(10224)            // "You can spin now"
                                            : Lang(10225, {missing}));  // "Recharge {0} more diamonds for..."
    m_ui->UpdateSec(m_timeLeft.Left());
  }
}

void RouletteSys::handleRouletteRewardInfo(std::int32_t index, Ref<PlayerReward> reward) {
  m_curReward = reward;
  if (m_ui) m_ui->PlayRoulette(index);
}

void RouletteSys::OnClickBtn(ERouletteBtnType btnType) {
  btnType == ERouletteBtnType::ePlay ? Play() : Exit();
}
void RouletteSys::Play() {
  // "This event is not open now"
  if (!CheckSysStateOpen()) return Toast(1);     // it ended while one looked at it
  // noMore is a mark and no price, so it is sorted out before the two sums are compared.
  if (m_curCost == noMore) return Toast(10223);  // "No spins are left"
  if (m_curCost > m_totalCost) return ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::RechargeLack);
  m_suspense.Begin();
  VornCore::HandleGMCmd("getRouletteReward");
}

void RouletteSys::OnRouletteEnd() {
  m_suspense.End();
  if (!m_curReward) return;
  auto goOn = [] {
    VornCore::HandleGMCmd("broadRouletteReward");
    VornCore::HandleGMCmd("getRouletteInfo");
  };
  // The exchange empties m_curReward, so Exit after a finished spin doesn't show the same reward
  // twice.
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
      PubMethod::GetItemNormalData(std::exchange(m_curReward, nullptr)), true, {this, goOn});
}

void RouletteSys::FrequencyUpdate() {
  if (!m_ui) return;
  m_ui->Update();
  if (m_second.Passes()) m_ui->UpdateSec(m_timeLeft.Left());
}
