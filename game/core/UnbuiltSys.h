// The base of a feature system that is still to come: entering it says so in the log and leads back to the
// lobby.
#pragma once

#include "game/core/SubSysBase.h"

class UnbuiltSys : public SubSysBase {
 public:
  using SubSysBase::SubSysBase;
  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
};
