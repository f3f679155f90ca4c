/*
 * Follows an event of the family hall by asking for its state every ten seconds. AwaitBegin
 * repeats StartFunc until the event is open, when it ends that wait and sends the command to
 * enter; AwaitEnd repeats OverFunc, which calls the subclass's OnOver. Starting either wait is up
 * to the subclass.
 */
#include "game/family/hall/FamilyHallEvent.h"

#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/model/Player.h"

static constexpr float secondsBetween = 10;

void FamilyHallEvent::Destroy() {
  // The timers call back into this object, so they are stopped before the rest is taken down.
  StopWaiting();
  ServerListener::Destroy();
}

bool FamilyHallEvent::IsOpen() const {
  return GameClient::GetFamilyActiveOpen(m_activity);
}

bool FamilyHallEvent::IsHallShown() {
  return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY &&
         VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY;
}

void FamilyHallEvent::AwaitBegin() {
  m_startTimerId = TimerHelper::SetRepeatTimer({this, &FamilyHallEvent::StartFunc}, secondsBetween);
}
void FamilyHallEvent::AwaitEnd() {
  m_overTimerId = TimerHelper::SetRepeatTimer({this, &FamilyHallEvent::OverFunc}, secondsBetween);
}
void FamilyHallEvent::StopWaiting() {
  m_startTimerId.Stop();
  m_overTimerId.Stop();
}

void FamilyHallEvent::StartFunc() {
  if (!IsOpen()) return;
  m_startTimerId.Stop();
  VornCore::HandleGMCmd(Str("familyEnterActive ", m_activity));
  GameClientAdapter::answerAtOnce(2);  // the hall isn't seen without who has come
}

void FamilyHallEvent::OverFunc() {
  // The timer runs on: OnOver comes again at the next tick unless the subclass calls StopWaiting
  // or the scene changes.
  if (!IsOpen() && LobbySceneMgr::m_curIdx == LevelIdx::FAMILY) OnOver();
}
