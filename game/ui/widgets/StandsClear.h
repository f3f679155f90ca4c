// StandsClear: the plate of a passing text, which is as wide as the text and stands where it spoils least of
// what matters below, near the middle of the upper edge. When that changes, it moves on; when the player goes
// on to another screen, the text, which lies in the object above, ends.
#pragma once

#include "engine/scene/Component.h"

class StandsClear : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

 protected:
  void DropReferences() override { m_ground = nullptr; }

 private:
  void OnPress(Ref<GameObject>);
  void MoveWhenSpoiling(float bearable);
  bool IsOfAnotherScreen(const Ref<GameObject>& ground);

  int m_windows = 0;         // on the screen, when it looked last
  float m_settledFor = 0;    // what it spoils where it stands: the least that was to be had
  Ref<GameObject> m_ground;  // of the screen over which it stands
  bool m_isOpen = false;     // it stands over the scene, without any
  bool m_wentOn = false;
  std::int64_t m_touchedAt = 0;  // in which frame
};
