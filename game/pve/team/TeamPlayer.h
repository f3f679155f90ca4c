// How rows of the team's screens show a player: "icon", "nameLabel", "levelLabel", "vipLabel".
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

struct TeamPlayer {
  int head = 0;
  Text name;
  int level = 0, vip = 0;
};
void ShowPlayer(const Ref<GameObject>& row, const TeamPlayer& player);

// A number in pictures.
void SetDigits(const Ref<GameObject>& row, const char* name, int number);

// A new object from "TeamSys/" below the parent, or below the UI camera.
Ref<GameObject> MakeTeamObject(const char* name, Ref<GameObject> parent = nullptr);

// Commands end at a blank: who has one in the name can't be named in them.
bool CanBeNamed(const Text& player);
