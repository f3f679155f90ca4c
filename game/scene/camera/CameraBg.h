// What lies behind the bars beside a camera's picture: shown only on screens that aren't 16:9.
#pragma once

#include "engine/scene/Component.h"

class CameraBg : public Component {
 public:
  void OnStart() override;
};
