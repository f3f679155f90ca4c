/*
 * Plays a common ending after a script, by way of steps handed to PlayMore. Prepare must run
 * first: its component notes each screen once, frame by frame, and Spend, which is registered
 * there for the journey's end, relies on that list. Spend moves the clock, lets midnight pass,
 * then returns to the features and places that the script had used.
 */
#include "app/Evening.h"

#include <algorithm>
#include <vector>

#include "abi/ActivityEnums.h"
#include "app/WayOut.h"
#include "engine/play/Journey.h"
#include "engine/play/Used.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

std::vector<ESubSys> visited;

class Visits : public Component {
 public:
  void OnFrame() override {
    ESubSys system = VornCore::GetInstance()->CurSubSys();
    if (std::ranges::find(visited, system) == visited.end()) visited.push_back(system);
  }
};

GameClient::ELimitSystemType TypeOf(ESubSys system) {
  return PubMethod::GetELimitSystemType(New<ChangeSysPara>(system));
}

void Wait(const PlayMore& play, DateTime until) {
  play(Str("do date ", until.ToText("yyyy-MM-dd HH:mm:ss")));
  play("wait 3");
  LeaveForTown(play);
}

void Spend(Player&, const PlayMore& play) {
  ESubSys system = VornCore::GetInstance()->CurSubSys();
  // A script that never reached the lobby, or ends at the login, in a lesson or in a battle, gets
  // no evening.
  bool isInGame = std::ranges::find(visited, ESubSys::LOBBY) != visited.end() && system != ESubSys::LOGIN;
  bool isInLesson = !Sight::Find("Inner").empty();
  if (!isInGame || isInLesson || system == ESubSys::FIELD) return;
  LeaveForTown(play);
  DateTime now = GameClient::server_time();
  constexpr int step = 600;  // seconds, so that a script that takes a little longer ends at the same time
  // Rounds up to the next ten minutes: 12:34:56 is 45296 seconds, so 75 steps, and 76 * 600 gives
  // 12:40:00.
  int steps = static_cast<int>(now.TimeOfDay().TotalSeconds()) / step;
  Wait(play, now.Date().AddSeconds((steps + 1) * step));
  play("do visit Schedule");
  // At 23:59:58 the 3 seconds that Wait plays carry the game over midnight.
  Wait(play, now.Date().AddSeconds(24 * 3600 - 2));
  // The list starts afresh, so places that the taps below lead to aren't visited a second time.
  const std::vector<ESubSys> places = std::exchange(visited, {ESubSys::NONESYS});
  for (const InLobby* feature : InLobby::All()) {
    bool isUsed = feature->opens && Used::IsTouched(Str("LobbySystem/", feature->button));
    if (!isUsed || Sight::Find(feature->button).empty()) continue;
    play(Str("tap ", feature->button));
    play("wait 1");
    LeaveForTown(play);
  }
  for (ESubSys place : places) {
    bool isSeen = std::ranges::find(visited, place) != visited.end();
    if (isSeen || TypeOf(place) == GameClient::ELimitSystemType_None) continue;
    play(Str("do visit ", NameOf(place)));
    play("wait 1");
  }
}

}  // namespace

COMPONENT(Visits);

void Evening::Prepare() {
  Ref<GameObject> object = GameObject::Create("Evening");
  // Without this the object would go with its scene, and later screens wouldn't be noted.
  object->KeepOverScenes();
  object->Add<Visits>();
  EndJourneysWith(&Spend);
}

void Evening::Visit(const Text& name) {
  auto system = ParseEnum<ESubSys>(name);
  if (!system) Throw(Str("there is no system ", name).String());
  if (auto type = TypeOf(*system)) {
    GoTo(type);
  } else {
    PubMethod::ChangeSys(New<ChangeSysPara>(*system));
  }
}
