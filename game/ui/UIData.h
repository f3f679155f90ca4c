// Two components that hold something for game code: the controller of a list's row on the row's object, and
// the tasks of systems that are no components themselves.
#pragma once

#include "engine/scene/Component.h"

class UIData : public Component {
 public:
  Ref<Shared> Data;

 protected:
  void DropReferences() override { Data = nullptr; }
};

class MonoForCorutine : public Component {};
