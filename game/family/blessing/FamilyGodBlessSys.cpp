/*
 * Drives the client's side of the blessing event in the family hall, turning server events into
 * the statue, its chests and the enemy window. OnEntered asks for the current state once the hall
 * is shown, OnBlessings stores the counts and refreshes the chests, and OnEnemy opens a window on
 * whoever turned up. Clicks on the statue and the chests leave as text commands. The figures in
 * m_data outlive the scene objects, which ExitSys drops.
 */
#include "game/family/blessing/FamilyGodBlessSys.h"

#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/family/blessing/FamilyGodBlessNpcMgr.h"
#include "game/family/blessing/FamilyGodBlessSysUI.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

FamilyGodBlessSys::FamilyGodBlessSys() : FamilyHallEvent(FamilyEvent::Blessing) {
  using namespace ServerEvents;
  On(handleFamilyEnterActiveRspCmd, &FamilyGodBlessSys::OnEntered);
  On(handleFamilyBlesssPlayerInfoRspCmd, &FamilyGodBlessSys::OnBlessings);
  On(handleFamilyStartBless, &FamilyGodBlessSys::OnEnemy);
  On(handleFamilyChestRewardRspCmd, &FamilyGodBlessSys::OnChest);
}

// --- From the way into the hall to the way out.

void FamilyGodBlessSys::Enter() {
  AwaitBegin();
}

// Each pointer is emptied before its object is torn down, so a second call, as from Destroy after
// the event has ended, finds no object left to destroy.
void FamilyGodBlessSys::ExitSys() {
  if (m_npcMgr) std::exchange(m_npcMgr, nullptr)->DestoryAllBox();
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  StopWaiting();
}

void FamilyGodBlessSys::Destroy() {
  ExitSys();
  FamilyHallEvent::Destroy();
}

void FamilyGodBlessSys::OnEntered() {
  if (!IsOpen() || !IsHallShown()) return;
  game_client_->family_chests.Clear();
  VornCore::HandleGMCmd("familyBlessPlayerInfo");
  m_data->m_sysStatus = true;
  if (!m_npcMgr) m_npcMgr = New<FamilyGodBlessNpcMgr>();
  m_npcMgr->ShowGodNpc();
  AwaitEnd();
}

// The counts are stored even while the hall is hidden, so GetBaseData stays current; only the
// drawing needs the hall. An Over answer leaves the earlier figures untouched.
void FamilyGodBlessSys::OnBlessings(Result ret, List<std::int32_t>, std::int32_t washed, std::int32_t mended,
                                    std::int32_t gilded, bool hasChest) {
  if (ret == FamilyEvent::Over) return;
  m_data->m_rewardStatus = hasChest;
  m_data->WashCount = washed;
  m_data->FixCount = mended;
  m_data->GlobCount = gilded;
  if (!IsHallShown()) return;
  // Either this handler or OnEntered may be the first to need the manager, so both create it on
  // demand.
  if (!m_npcMgr) m_npcMgr = New<FamilyGodBlessNpcMgr>();
  m_npcMgr->InitGodBlessNpcMgr();
  m_npcMgr->RefreshBox();
}

// It may begin again.
void FamilyGodBlessSys::OnOver() {
  // This has to come before ExitSys, which lets go of the manager.
  if (m_npcMgr) m_npcMgr->HideGodNpc();
  ExitSys();
  LobbySceneMgr::GetInstance()->HideParticle();
  Enter();
}

// --- The statue.

void FamilyGodBlessSys::onClickHandleBtn(int kind) {
  constexpr int enough = 250;
  if (Clock::GameTime() < m_nextBlessing) return Toast(656);  // "The next blessing is being prepared..."
  if (!IsOpen()) Toast(657);  // "It hasn’t begun (the fishing or the blessing of the statue)"
  // Indexed by kind, so the order must stay wash, mend, gild. With FixCount at 250 kind 1 is
  // refused, at 249 it is sent; a kind outside 0 to 2 skips this limit.
  int counts[] = {m_data->WashCount, m_data->FixCount, m_data->GlobCount};
  // "Enough of this: help with something else"
  if (kind >= 0 && kind < std::ssize(counts) && counts[kind] >= enough) return Toast(10274);
  VornCore::HandleGMCmd(Str("familyGodBlessReq ", kind));
}

void FamilyGodBlessSys::OnEnemy(std::int32_t portrait, std::int32_t level, std::int32_t kind,
                                std::int32_t power, List<Ref<SCardDisplayInfo>> heroes) {
  constexpr double pause = 5;
  if (!IsOpen()) {
    OnOver();
  } else if (IsHallShown()) {
    if (m_ui) m_ui->Destroy();
    m_ui = New<FamilyGodBlessSysUI>();
    m_ui->ShowUI(portrait, level, kind, power, heroes);
  }
  // An enemy that arrives at 100 holds back new requests until 105, when the strict comparison in
  // onClickHandleBtn lets them through again.
  m_nextBlessing = Clock::GameTime() + pause;
}

// --- The chests.

void FamilyGodBlessSys::OnTriggerBox(Text name) {
  // Cleared first, so that a miss leaves no earlier id for OnChest to match.
  m_triggerMaker = -1;
  if (m_npcMgr && m_npcMgr->TriggerBox(name, m_triggerMaker))
    VornCore::HandleGMCmd(Str("familyBlessChest ", m_triggerMaker));
}

void FamilyGodBlessSys::OnChest(Result ret, List<Ref<PlayerReward>> rewards) {
  if (ret == FamilyEvent::ChestIsOpen) Toast(658);  // "This chest was opened already"
  if (ret == FamilyEvent::NoChestYet) Toast(659);   // "Each enemy who is beaten opens one chest"
  if (ret == FamilyEvent::Over) {
    Toast(660);  // "The blessing is over"
    m_data->m_sysStatus = false;
    if (m_npcMgr) m_npcMgr->HideGodNpc();
  }
  // Only a granted chest goes on to the rewards and the opening animation.
  if (ret != FamilyEvent::Done) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
  for (const auto& box : m_npcMgr ? m_npcMgr->Boxes() : List<Ref<BoxItem>>::New()) {
    if (box->GetId() == m_triggerMaker) box->PlayAnim(ChestAnimType::Open);
  }
}
