// Walks an object along a path of the scene, or along a part of it, from when it starts on.
#pragma once

#include "engine/motion/Path.h"
#include "engine/ui/Tweener.h"

class MoveAlongPath : public Component {
 public:
  Ref<Path> path;
  TweenStyle loop = TweenStyle::Once;
  float speed = 2;
  TweenEasing easeType = TweenEasing::Linear;
  int startNodeIdx = -1, endNodeIdx = -1;  // both below 0: the whole path; the second may be the lower one
  bool bMoveAtStart = true;
  Vec3 offset;  // of each point of a part that is walked forwards
  bool bRotateAlongPath = true;

  void Walk();
  void Pause();  // and on again

  void OnStart() override;

 private:
  bool TakeNodes();

  List<Vec3> m_nodes = List<Vec3>::New();
  bool m_isMoving = false;
};
