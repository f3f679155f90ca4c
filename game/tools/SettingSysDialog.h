// The settings.
#pragma once

#include "game/appearance/TitleManagerSys.h"
#include "game/core/UnbuiltSys.h"

class SettingSysDialog : public UnbuiltSys {
 public:
  SettingSysDialog() : UnbuiltSys(ESubSys::SettingSys) {}
  void ShowTitleManagerSys() { TitleManagerSys::GetInstance()->Show(); }
};
