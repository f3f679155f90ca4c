// VornInstance: the component on the one root object "VornCore", through which the engine drives the core.
#pragma once

#include "engine/scene/Component.h"

class VornCore;

class VornInstance : public Component {
 public:
  void OnCreated() override;
  void OnStart() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

 private:
  Task InitGameCore();

  Ref<VornCore> m_gameCore;
};

// The first scene's only inhabitant: makes the root object unless there is one, and goes.
class VornBoot : public Component {
 public:
  void OnCreated() override;
};
