// Friends.
#pragma once

#include "game/core/UnbuiltSys.h"

namespace Xsdk {

// A friend on the platform that the player came through.
struct PersonInfo : Shared {
  Text openId, nickName;
};

}  // namespace Xsdk

class NewFriendSystem : public UnbuiltSys {
 public:
  NewFriendSystem() : UnbuiltSys(ESubSys::Friend) {}
  List<Ref<Xsdk::PersonInfo>> LumoFriends = LumoFriends.New();
  void ReqMsg() { NotBuilt("NewFriendSystem::ReqMsg"); }
  bool CheckShowRedTips() { return NotBuilt("NewFriendSystem::CheckShowRedTips"); }
};
