// How the cross-server tournament stands.
#pragma once

#include "abi/CompetitionEnums.h"
#include "engine/base/Ref.h"

class ConquerSystem : public Shared {
 public:
  std::int64_t sys_token_ = 0;  // of the last state that came
  EConquerStage getStage() const { return EConquerStage_Init; }
  static void sendSyncInfoMessage(std::int64_t /*token*/, EConquerStage /*stage*/) {
    NotBuilt("ConquerSystem::sendSyncInfoMessage");
  }
};
