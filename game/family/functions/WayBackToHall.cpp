/*
 * Remembers one page of the hall and opens it again once the town is free. Keep stores the page,
 * leaving the town notes the system gone to, and arrival or an explicit Take makes the return due;
 * Update then waits for a free lobby and either enters the hall or forgets. All of them share the
 * one Way, so a later Keep replaces an earlier page.
 */
#include "game/family/functions/WayBackToHall.h"

#include <optional>

#include "game/core/SubSysMgr.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/native/model/Player.h"

namespace {

struct Way : Shared {
  std::optional<FalimyChamberFuncType> page;
  ESubSys place = ESubSys::NONESYS;  // the system that the player went to
  bool isTaken = false;
};

void LeaveTown() {
  auto way = TheOne<Way>();
  // A place noted before means that the town is being left once more with the old way still
  // pending, so that way is dropped.
  if (way->place != ESubSys::NONESYS) return WayBackToHall::Forget();
  way->place = VornCore::GetInstance()->CurSubSys();
}

void ReachTown() {
  if (TheOne<Way>()->place != ESubSys::NONESYS) WayBackToHall::Take();
}

void Update() {
  auto way = TheOne<Way>();
  auto lobby = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<LobbySys>();
  if (!way->isTaken || !lobby || !lobby->IsFree()) return;
  // A window over the town leaves place at NONESYS, and then the last system doesn't matter.
  // Otherwise it must be the one noted: whoever went on from there to a third system loses the
  // page.
  bool isFromElsewhere = way->place != ESubSys::NONESYS && way->place != lobby->GetLastSys();
  if (isFromElsewhere || !GameClient::IsInFamily()) return WayBackToHall::Forget();
  FamilySysChamber::GetInstance()->EnterSys(0, *way->page);
}

const InLobby wayBack({.arrives = &ReachTown, .updates = &Update, .closes = &LeaveTown});

}  // namespace

void WayBackToHall::Keep(FalimyChamberFuncType page) {
  Forget();
  TheOne<Way>()->page = page;
}

void WayBackToHall::Take() {
  auto way = TheOne<Way>();
  // True only with a page kept, which is what lets Update read *way->page without a check of its
  // own.
  way->isTaken = way->page.has_value();
}

void WayBackToHall::Forget() {
  auto way = TheOne<Way>();
  way->page.reset();
  way->place = ESubSys::NONESYS;
  way->isTaken = false;
}
