// A row of things to gather.
#pragma once

#include "engine/scene/GameObject.h"

namespace GameClient {
// Stands for one row: it takes the row's and the page's objects when built, and the table record
// through setData. The record is passed by Ref, so its declaration suffices.
struct SGatherItemTable;
}

class UIGatherItemScript : public Shared {
 public:
  UIGatherItemScript(Ref<GameObject> /*row*/, Ref<GameObject> /*page*/) { NotBuilt("UIGatherItemScript"); }
  void setData(Ref<GameClient::SGatherItemTable> /*data*/) { NotBuilt("UIGatherItemScript::setData"); }
  void refreshState() { NotBuilt("UIGatherItemScript::refreshState"); }
  void Destroy() { NotBuilt("UIGatherItemScript::Destroy"); }
};
