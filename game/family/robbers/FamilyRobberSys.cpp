/*
 * Runs the robber event in the hall, from entering it to the choice of heroes. Enter waits for the
 * event to begin; OnEntered then creates the manager of the figures and asks for the robbers,
 * whose arrival in OnRobbers draws them and the count. A touch on a robber sends a request, and
 * the granted fight closes the event here and hands that robber's record to the hero choice.
 * m_robberNpcMgr exists only between entering and leaving, so the handlers check it first.
 */
#include "game/family/robbers/FamilyRobberSys.h"

#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "game/core/VornCore.h"
#include "game/family/robbers/FamilyRobberNpcMgr.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

FamilyRobberSys::FamilyRobberSys() : FamilyHallEvent(FamilyEvent::Robbers) {
  using namespace ServerEvents;
  On(handleFamilyEnterActiveRspCmd, &FamilyRobberSys::OnEntered);
  On(handleRobberInfoRspCmd, &FamilyRobberSys::OnRobbers);
  On(handleReqFightRobber, &FamilyRobberSys::OnFightGranted);
}

// --- From the way into the hall to the way out.

void FamilyRobberSys::Enter(bool) {
  AwaitBegin();
  m_isOnlyEnter = false;
}

void FamilyRobberSys::ExitSys() {
  // The member is null before the teardown starts, so nothing can reach the manager while it is
  // being emptied.
  if (m_robberNpcMgr) std::exchange(m_robberNpcMgr, nullptr)->DestoryAllNpc();
  if (IsOpen()) VornCore::HandleGMCmd("familyLeaveActive 2");
  StopWaiting();
}

void FamilyRobberSys::Destroy() {
  // Clears the figures as ExitSys does, but sends no command for leaving.
  if (m_robberNpcMgr) std::exchange(m_robberNpcMgr, nullptr)->DestoryAllNpc();
  FamilyHallEvent::Destroy();
}

void FamilyRobberSys::OnEntered() {
  if (!IsOpen()) return;
  // Must exist before the robbers are asked for: OnRobbers draws nothing without it. Entering
  // again keeps the one that is there.
  if (!m_robberNpcMgr) m_robberNpcMgr = New<FamilyRobberNpcMgr>();
  VornCore::HandleGMCmd("familyRobberInfo");
  AwaitEnd();
  RobberCoutdate::GetInstance()->SendRobberCoutdateCMd0();
}

void FamilyRobberSys::OnOver() {
  ExitSys();
  LobbySceneMgr::GetInstance()->ShowRobberBubble("");
  // ExitSys has stopped the waiting, so it has to be started again for the next time.
  Enter(false);
}

// --- Who is there, and how many will come.

void FamilyRobberSys::OnRobbers(std::int32_t isOver, std::int32_t group, std::int32_t left, Robbers infos) {
  if (isOver == FamilyEvent::HasEnded) return;
  // Kept even when the hall isn't shown, because OnFightGranted looks for the robber's record
  // here.
  m_robbers = infos;
  if (!m_robberNpcMgr || !IsHallShown()) return;
  m_robberNpcMgr->RefreshRobber();
  auto family = game_client_->family_active_;
  int groups = 0, inGroup = 0;
  getRobberCountInfo(family ? family->GetBuildLev(enum_family_build_robber) : 0, groups, inGroup);
  // Those left of this group plus all groups still to come. With 3 groups of 4, group 1 and 2
  // left, that is 2 + 4 * 2 = 10, shown as "10/12".
  int inAll = left + inGroup * (groups - group);
  // "Robbers! Left: {0}"
  LobbySceneMgr::GetInstance()->ShowRobberBubble(inAll ? Lang(10244, {Str(inAll, "/", groups * inGroup)})
                                                       : Lang(10245));  // "All robbers were driven away!"
}

// --- A fight against one of them.

void FamilyRobberSys::OnTriggerRobber(Text name) {
  // Remembered until the answer, which carries no id of its own.
  m_robberId = m_robberNpcMgr ? m_robberNpcMgr->GetSingleItemIdByName(name) : -1;
  if (!m_robberNpcMgr || m_robberNpcMgr->IsFightingByName(name)) return Toast(669);  // "Another member is..."
  VornCore::HandleGMCmd(Str("familyReqFightRobber ", m_robberId));
}

void FamilyRobberSys::OnFightGranted(Result ret) {
  if (ret == FamilyEvent::NotThisRobber) return Toast(668);  // "This robber can't be fought now"
  auto robber =
      m_robbers.Find([=, this](const Ref<SFamily_RobberInfo>& one) { return one->robber_id == m_robberId; });
  if (!robber) return;
  ExitSys();
  // Keeps the lobby's arrival from entering the event until BackToLastSysImpl clears it.
  m_isOnlyEnter = true;
  PubMethod::ChangeSys(New<RobberPara>(FieldEnterType::FamilyRobber, robber, ESubSys::RobberHeroChooseSys));
}
