// Shows of the city war's map only the towns near the point that the camera looks at.
#pragma once

#include "game/scene/VNQuadtree.h"

class FamilyBigWarWorldChunkMgr : public Shared {
 public:
  void Init(Rect bound);  // on the ground
  void Update(Vec3 position) {
    if (m_quetree) m_quetree->Update({position.x, position.z});
  }
  void ReceiveTown(Ref<IVNQtData> townChunk);  // hidden until it comes near
  void Destory() { m_quetree = nullptr; }

  Rect Bound;

 private:
  Ref<VNQuadtree> m_quetree;
};
