#include "tests/Play.h"

#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/core/ChangeSysPara.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Runner.h"

namespace {

// The way of a new player into the lobby.
BootLater game([] {
  Clock::UseFixedSteps(1 / 30.);
  Clock::SetLocalNow(DateTime(2026, 3, 1, 12));
  SeedRandom(1);
  Player::OnDo(&VornCore::HandleGMCmd);
  Scenes::Load("Start");
  Player player;
  player.Until("Btn_GameStart", 60);
  player.Tap("Btn_GameStart");
  player.Tap("GameRuleBox/Btn_Confirm");
  player.Until("EnterGameBox", 20);
  player.Tap("EnterGameBox/Btn_EnterGame");
  player.Until("Input_Name", 60);
  player.Type("Input_Name", "劉備");
  player.Tap("Button_Submit");
  player.Tap("Btn_Right");
  player.Until("LobbySystem", 60);
  player.Tap("SucceedGuide/Btn_Cancel");
  player.Gone("SucceedGuide");
});

}  // namespace

Play::Play() {
  game.Need();
}

void Play::Do(const ::Text& command) {
  Player::Do(command);
  Wait(0.1);
}

void Play::Open(ESubSys system) {
  PubMethod::ChangeSys(New<ChangeSysPara>(system));
  When([=, this] { return core->CurSubSys() == system; });
  Wait(0.1);
}

void Play::When(const std::function<bool()>& comes, double seconds) {
  for (double waited = 0; !comes(); waited += Clock::UnscaledDelta()) {
    if (waited > seconds) Throw("it doesn't come");
    World::Frame();
  }
}
