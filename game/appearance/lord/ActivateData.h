// A stage in a list: reached, or still ahead.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct ActivateData : Shared {
  Text title, desc;
  bool isActivate = false;
};
