// Components that scenes of developers may carry. They do nothing.
#pragma once

#include "engine/scene/Component.h"

class Temp : public Component {
 public:
  Ref<GameObject> mgr;
};

class TestScript : public Component {
 public:
  Ref<GameObject> ref1, ref2, ref3;
};
