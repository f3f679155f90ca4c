// Sways: hangs from the object above it, as hair from a head or a cape from shoulders, and follows that a
// little later: it streams behind who runs, swings on when he stops, and rests while he does.
#pragma once

#include "engine/scene/Component.h"

class Sways : public Component {
 public:
  Vec3 from = {0, 0.5f, -0.1f};  // where it hangs, as the object above sees it
  Vec3 to = {0, 0.3f, -0.8f};    // from there to its end; these are for what a head wears
  float most = 45;               // degrees
  float forwards = 0.3f;         // so far its end may swing towards +z, where the body is

  void OnEnabled() override { m_isNew = true; }
  void OnLateFrame() override;

 private:
  void Turn(Quat rotation);

  Vec3 m_end, m_speed;  // in the world
  bool m_isNew = true, m_rests = false;
};
