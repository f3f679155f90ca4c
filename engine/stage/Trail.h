// Trail: a band behind an object that moves, like the track of a blade.
#pragma once

#include <deque>

#include "engine/stage/Renderer.h"

class Trail : public Renderer {
 public:
  float time = 0.4f;  // how long it stays, in seconds
  float startWidth = 0.3f, endWidth = 0;
  bool isPointed = false;  // in front, as a crescent is
  Color color = {1, 1, 1, 0.8f};
  float behind = 0;  // drawn as if it were so much farther away

  void OnDisabled() override;
  void OnLateFrame() override;
  void Draw(ScenePicture& picture) const override;

 private:
  struct Point {
    Vec3 place;
    double since;
  };
  Point At(float index) const;  // 1.5: in the middle between two of them

  std::deque<Point> m_points;  // the newest first
};
