// The way of a new player into the lobby, without lessons, for tests and benchmarks that begin there.
#pragma once

#include "engine/play/Player.h"

inline void WalkFromStartToLobby(Player& player, std::string_view name) {
  player.Until("Btn_GameStart", 60);
  player.Tap("Btn_GameStart");
  player.Tap("GameRuleBox/Btn_Confirm");
  player.Until("EnterGameBox", 60);
  player.Tap("EnterGameBox/Btn_EnterGame");
  player.Until("Input_Name", 60);
  player.Do("lessons off");
  player.Type("Input_Name", name);
  player.Tap("Button_Submit");
  player.Tap("Btn_Right");
  player.Until("LobbySystem", 60);
  player.Wait(0.1);
}
