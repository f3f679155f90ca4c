// Invites other players into the family, and asks to join theirs.
#pragma once

#include "engine/base/Error.h"
#include "engine/base/Ref.h"

class FamilyRoleHandleMgr : public Shared {
 public:
  static Nothing getInstance() { return NotBuilt("FamilyRoleHandleMgr"); }
};
