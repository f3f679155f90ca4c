// Friends.
#pragma once

#include "game/core/UnbuiltSys.h"

class NewFriendSystem : public UnbuiltSys {
 public:
  NewFriendSystem() : UnbuiltSys(ESubSys::Friend) {}
  void ReqMsg() { NotBuilt("NewFriendSystem::ReqMsg"); }
};
