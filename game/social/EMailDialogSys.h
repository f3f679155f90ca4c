// The mail.
#pragma once

#include "game/core/UnbuiltSys.h"

class EMailDialogSys : public UnbuiltSys {
 public:
  EMailDialogSys() : UnbuiltSys(ESubSys::Email) {}
  static bool CheckMailShow() { return NotBuilt("EMailDialogSys::CheckMailShow"); }  // some mail is unread
};
