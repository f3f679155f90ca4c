// FacesViewer: a flat picture of somebody who walks in a scene turns to the camera, and looks where he goes.
#pragma once

#include "engine/scene/Component.h"

class FacesViewer : public Component {
 public:
  void OnEnabled() override { m_before = Owner()->Position(); }
  void OnLateFrame() override;

 private:
  Vec3 m_before;
  bool m_looksRight = false;  // as painted they look to the left
};
