// AudioListener: the ears, where its object is. There is one.
#pragma once

#include "engine/scene/Component.h"

class AudioListener : public Component {
 public:
  // Halts everything that plays, for the whole program.
  static void SetPaused(bool paused);
  static void SetVolume(float volume);  // of all sounds together, 0 to 1
  static float GetVolume();
  static double Time();                    // in which sounds go on
  static float DistanceTo(Vec3 position);  // 0 without a listener

  void OnEnabled() override;
  void OnDisabled() override;
  void OnPause(bool paused) override;
};
