#include "bench/Client.h"

#include <utility>

#include "engine/device/Settings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "tests/NewPlayer.h"

void StartClient() {
  static bool isThere = false;
  if (std::exchange(isThere, true)) return;
  Clock::UseFixedSteps(1 / 30.);
  Settings::SetInt("FirstMovieBattle_", 1);  // the battle before the first login is over
  Stage::ShowOn(Screen::Headless());
  Scenes::Load("Start");
  Player("").Until("Btn_GameStart", 60);
}

void GoToLobby() {
  static bool isThere = false;
  if (std::exchange(isThere, true)) return;
  StartClient();
  Player player("");
  WalkFromStartToLobby(player, "桃園の志");
}

void ShowFrame() {
  static auto picture = New<Picture>(1280, 720);
  World::Frame();
  Painter::Paint(*Stage::Draw(), *picture);
}
