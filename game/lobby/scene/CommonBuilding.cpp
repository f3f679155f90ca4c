/*
 * Collects the positions of the numbered path nodes once; without a scene or "PathNodes" the map
 * stays empty.
 */
#include "game/lobby/scene/CommonBuilding.h"

CommonBuilding::CommonBuilding(Ref<GameObject> sceneRoot) {
  Ref<GameObject> root = sceneRoot ? sceneRoot->Find("PathNodes") : nullptr;
  if (!root) return;
  int count = root->FindAll("Node").Count();
  for (int i = 0; i < count; ++i) {
    if (auto node = root->Find(Str("Node", i))) m_pathNodeDic.Add(i, node->Position());
  }
}
