#include "game/family/functions/WayBackToHall.h"

#include <optional>

#include "engine/scene/Clock.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/native/model/Player.h"

namespace {

struct Way {
  std::optional<FalimyChamberFuncType> page;
  double since = 0;
  bool isOpen = false;               // what the player went to: it may take a moment
  ESubSys place = ESubSys::NONESYS;  // where that is, unless it lies over the town
};
struct KeptWay : Shared, Way {};

Way& TheWay() {
  return *TheOne<KeptWay>();
}

void LeaveTown() {
  Way& way = TheWay();
  if (way.place != ESubSys::NONESYS) return WayBackToHall::Forget();
  way.isOpen = true;
  way.place = VornCore::GetIntance()->CurSubSys();
}

void Update() {
  constexpr double longestOpening = 2;  // seconds; then it was refused
  Way& way = TheWay();
  auto lobby = VornCore::GetIntance()->GetSubSysMgr()->GetSubSys<LobbySys>();
  if (!way.page || !lobby) return;
  bool isElsewhere = way.place != ESubSys::NONESYS && way.place != lobby->GetLastSys();
  if (isElsewhere || !GameClient::IsInFamily()) return WayBackToHall::Forget();
  if (!lobby->IsFree()) {
    way.isOpen = true;
  } else if (way.isOpen) {
    FamilySysChamber::Getinstance()->EnterSys(0, *way.page);
  } else if (Clock::GameTime() > way.since + longestOpening) {
    WayBackToHall::Forget();
  }
}

const InLobby wayBack({.updates = &Update, .closes = &LeaveTown});

}  // namespace

void WayBackToHall::Keep(FalimyChamberFuncType page) {
  TheWay() = {.page = page, .since = Clock::GameTime()};
}

void WayBackToHall::Forget() {
  TheWay() = {};
}
