// For developers: how many frames a second are drawn, how much memory is in use, and which version runs. It
// stands on any object of their scene.
#pragma once

#include "engine/scene/Component.h"

class DebugOverlay;
class Label;

class ShowFPS : public Component {
 public:
  float f_UpdateInterval = 0.5f;  // seconds between two measurements

  void OnStart() override;
  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  void Show();

  float m_measured = 0;
  double m_lastInterval = 0;
  int m_frames = 0;
  Ref<DebugOverlay> m_overlay;
  Ref<Label> m_memory, m_fps;
};
