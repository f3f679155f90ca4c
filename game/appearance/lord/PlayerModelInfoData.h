// PlayerModelInfoData: which model shows a player or hero, and what it wears.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

struct PlayerFashion;

struct PlayerModelInfoData : Shared {
  std::int64_t PlayerDBId = -1;
  int PlayerId = -1;
  Text PlayerRes = "";                               // the template: a hero's by name, a player's by path
  List<Text> AnimationPathList = List<Text>::New();  // clips that its CharacterAnimPlayer can play
  Ref<PlayerFashion> PlayerFashionData;              // none: as modelled, without wings
  int WingId = 0;
  int ProfId = 0;
  Text RotateColliderName = "";  // the widget on which a drag turns the model
  bool ShowFashion = true;
  bool UseDefautController = true;  // else the model comes without an animator's controller
  bool IsHero = true;
  int artifactLv = 0;  // below 0: the weapon as modelled
};
