// The request for the settings, perhaps with the window for a new name.
#pragma once

#include "game/core/ChangeSysPara.h"

struct SettingSysPara : ChangeSysPara {
  explicit SettingSysPara(bool openChangeNameDlg)
      : ChangeSysPara(true, ESubSys::SettingSys), OpenChangeNameDlg(openChangeNameDlg) {}
  bool OpenChangeNameDlg;
};
