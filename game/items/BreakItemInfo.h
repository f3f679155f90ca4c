// One material that a step of equipment needs.
#pragma once

#include "engine/scene/GameObject.h"

namespace GameClient {
struct SCostEntity;
}

class BreakItemInfo : public Shared {
 public:
  explicit BreakItemInfo(Ref<GameObject> /*cell*/) { NotBuilt("BreakItemInfo"); }
  void SetItemData(Ref<GameClient::SCostEntity> /*cost*/) {
    NotBuilt("BreakItemInfo::SetItemData");
  }  // none hides it
  Ref<GameClient::SCostEntity> GetSCostEntity() { return NotBuilt("BreakItemInfo::GetSCostEntity"); }
  void Destroy() { NotBuilt("BreakItemInfo::Destroy"); }
};
