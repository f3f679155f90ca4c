#include "bench/Client.h"

#include <cstdlib>
#include <utility>

#include "engine/device/Memory.h"
#include "engine/device/Settings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "game/core/VornCore.h"
#include "tests/NewPlayer.h"

static bool HasDisplay() {
  return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

void StartClient() {
  static bool isThere = false;
  if (std::exchange(isThere, true)) return;
  Memory::KeepReady();
  Clock::UseFixedSteps(1 / 30.);
  Settings::SetInt("FirstMovieBattle_", 1);  // the battle before the first login is over
  Stage::ShowOn(HasDisplay() ? Screen::Open("bench", 1280, 720) : Screen::Headless());
  Player::OnDo(&VornCore::HandleGMCmd);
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

void PaintFrame() {
  static auto picture = New<Picture>(1280, 720);
  static Repainter repainter;
  if (!HasDisplay()) repainter.Paint(*Stage::Draw(), *picture);
}

void ShowFrame() {
  World::Frame();
  PaintFrame();
}
