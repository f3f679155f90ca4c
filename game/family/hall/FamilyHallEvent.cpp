#include "game/family/hall/FamilyHallEvent.h"

#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/model/Player.h"

static constexpr float secondsBetween = 10;

void FamilyHallEvent::Destroy() {
  StopWaiting();
  ServerListener::Destroy();
}

bool FamilyHallEvent::IsOpen() const {
  return GameClient::GetFamilyActiveOpen(m_activity) == 1;
}

bool FamilyHallEvent::IsHallShown() {
  return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY &&
         VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY;
}

void FamilyHallEvent::AwaitBegin() {
  TimerHelper::KillTimer(m_startTimerId);
  m_startTimerId = TimerHelper::SetRepeatTimer({this, &FamilyHallEvent::StartFunc}, secondsBetween);
}
void FamilyHallEvent::AwaitEnd() {
  TimerHelper::KillTimer(m_overTimerId);
  m_overTimerId = TimerHelper::SetRepeatTimer({this, &FamilyHallEvent::OverFunc}, secondsBetween);
}
void FamilyHallEvent::StopWaiting() {
  TimerHelper::KillTimer(std::exchange(m_startTimerId, -1));
  TimerHelper::KillTimer(std::exchange(m_overTimerId, -1));
}

void FamilyHallEvent::StartFunc() {
  if (!IsOpen()) return;
  TimerHelper::KillTimer(std::exchange(m_startTimerId, -1));
  VornCore::HandleGMCmd(Str("familyEnterActive ", m_activity));
}

void FamilyHallEvent::OverFunc() {
  if (!IsOpen() && LobbySceneMgr::m_curIdx == LevelIdx::FAMILY) OnOver();
}
