// A head in the column that shows who acts when.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Atlas;

struct LeftBoxUIData : Shared {
  int Id = 0;
  bool MyTeam = false;
  Text HeadIcon;
  Ref<Atlas> HeadAtlas;
  Text StateIcon = "";
  bool ShowAlways = false;
};
