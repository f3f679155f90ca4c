// One side of the splash before a duel.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct PlayerFashion;

struct PlayerVSDialogData : Shared {
  int proId = 1;  // profession
  Text resName, name, level;
  Ref<PlayerFashion> fashion;
  int wingId = 0;
  bool showFashion = false;
  int vipLevel = 0, artifactLv = 0;
  Text family_name_ = "";
};
