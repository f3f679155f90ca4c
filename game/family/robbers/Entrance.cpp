// While robbers are in the family hall, asking for them takes the player there.
#include "abi/ActivityEnums.h"
#include "abi/FamilyResults.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_FamilyRobber, ESubSys::NONESYS);
// The rule gives back a text. Without the event being open it is the reason for the refusal, and
// after the move to the hall it is empty.
const OpenRule rule(
    ELimitSystemType_FamilyRobber,
    [] {
      if (!GetFamilyActiveOpen(FamilyEvent::Robbers)) return Lang(3602);  // "The robber hunt hasn't begun"
      FamilySysChamber::GetInstance()->ExitToLobby(LevelIdx::FAMILY);
      return Text("");
    },
    OpenRule::OfTheRule);

void OnArrival() {
  auto robbers = FamilyRobberSys::GetInstance();
  // Enter and the way back from the hero choice clear m_isOnlyEnter, and a granted fight sets it.
  // An arrival in between therefore doesn't enter the event.
  if (LobbySceneMgr::m_curIdx == LevelIdx::FAMILY && !robbers->m_isOnlyEnter) robbers->Enter(true);
  auto fights = RobberCoutdate::GetInstance();
  // An allowance other than 0 means the counts have already come.
  if (fights->m_guid_count != 0) return;
  fights->SendRobberCoutdateCMd0();
  // With both marks down, an answer that comes later only stores the counts and shows no toast.
  fights->m_exitfighted = fights->m_RobberEnter = false;
}
void OnLeaving() {
  if (LobbySceneMgr::m_curIdx == LevelIdx::FAMILY) FamilyRobberSys::GetInstance()->ExitSys();
}
const InLobby robbers({.arrives = &OnArrival, .closes = &OnLeaving});

}  // namespace
