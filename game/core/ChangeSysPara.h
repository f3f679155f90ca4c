// A request to switch to another feature system: the payload of a ChangeSys event. It stays on the back stack
// after the switch. Features that hand more over derive their own (LobbySysPara, FieldSysPara).
#pragma once

#include "engine/base/Value.h"
#include "game/core/ESubSys.h"

struct ChangeSysPara : Shared {
  explicit ChangeSysPara(ESubSys subSys) : m_targetSys(subSys) {}
  ChangeSysPara(bool bForward, ESubSys subSys, int childSysType = 0)
      : m_targetSys(subSys), m_childSysType(childSysType), m_bForward(bForward) {}

  ESubSys m_targetSys;
  ESubSys m_lastSys = ESubSys::CommonSys;  // the system that was left, once the switch is complete
  int m_childSysType = 0;                  // a sub-mode of the target, for its music too
  bool m_bForward = true;                  // false: a step back; to NONESYS: to wherever one came from
  Value optionalParam;
  bool m_forceChange = false;  // also when the target is current already
};
