// MovingPicture: a picture that is drawn anew in each frame, by how long it has been seen.
#pragma once

#include "engine/scene/Clock.h"
#include "engine/ui/TextureWidget.h"

class MovingPicture : public TextureWidget {
 public:
  void OnEnabled() override {
    TextureWidget::OnEnabled();
    m_passed = 0;
  }
  void OnFrame() override {
    m_passed += Clock::Delta();
    MarkChanged();
  }

 protected:
  float m_passed = 0;  // seconds since it is seen
};
