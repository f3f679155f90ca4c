// ShopSysPara: the request for a shop that is to offer new goods at once.
#pragma once

#include "game/core/ChangeSysPara.h"

struct ShopSysPara : ChangeSysPara {
  ShopSysPara(bool openRefreshDlg, int type)
      : ChangeSysPara(true, ESubSys::Shop, type), OpenRefreshDlg(openRefreshDlg) {}

  bool OpenRefreshDlg;
};
