// PVPSysPara: the request for live duels: which kind, and how the last one ended.
#pragma once

#include "game/core/ChangeSysPara.h"

namespace PVPNew {

ENUM(EPVPEnterState, std::int32_t, Normal = 0, Win = 1, Fail = 2)

struct PVPSysPara : ChangeSysPara {
  PVPSysPara(bool bForward, int childSysType, EPVPEnterState enterType)
      : ChangeSysPara(bForward, ESubSys::PVPSystem, childSysType), m_enterType(enterType) {}

  EPVPEnterState m_enterType;
};

}  // namespace PVPNew
