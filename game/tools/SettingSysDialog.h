// The settings.
#pragma once

#include "game/core/UnbuiltSys.h"

class SettingSysDialog : public UnbuiltSys {
 public:
  SettingSysDialog() : UnbuiltSys(ESubSys::SettingSys) {}
};
