#include "bench/Client.h"

#include <utility>

#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/play/Player.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"

void StartClient() {
  static bool isThere = false;
  if (std::exchange(isThere, true)) return;
  Clock::UseFixedSteps(1 / 30.);
  Paths::UseFreshHome();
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
  player.Tap("Btn_GameStart");
  player.Tap("GameRuleBox/Btn_Confirm");
  player.Until("EnterGameBox", 60);
  player.Tap("EnterGameBox/Btn_EnterGame");
  player.Until("Input_Name", 60);
  player.Type("Input_Name", "桃園の志");
  player.Tap("Button_Submit");
  player.Tap("Btn_Right");
  player.Until("SucceedGuide", 60);
  player.Tap("SucceedGuide/Btn_Cancel");
  player.Gone("SucceedGuide");
}

void ShowFrame() {
  static auto picture = New<Picture>(1280, 720);
  World::Frame();
  Painter::Paint(*Stage::Draw(), *picture);
}
