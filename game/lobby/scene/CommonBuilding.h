// The points of a scene between which people stroll: "Node0", "Node1" ... below "PathNodes".
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class CommonBuilding : public Shared {
 public:
  explicit CommonBuilding(Ref<GameObject> sceneRoot);
  Map<int, Vec3> GetPathNodes() const { return m_pathNodeDic; }

 private:
  Map<int, Vec3> m_pathNodeDic = Map<int, Vec3>::New();
};
