// The settings.
#pragma once

#include "game/core/StillToCome.h"
#include "game/core/UnbuiltSys.h"

class SettingSysDialog : public UnbuiltSys {
 public:
  SettingSysDialog() : UnbuiltSys(ESubSys::SettingSys) {}
  void ShowTitleManagerSys() { StillToCome("SettingSysDialog::ShowTitleManagerSys"); }
};
