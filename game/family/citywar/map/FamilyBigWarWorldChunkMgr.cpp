/*
 * Keeps the towns in a quadtree over the ground; Init has to come first, since towns received
 * before it are dropped.
 */
#include "game/family/citywar/map/FamilyBigWarWorldChunkMgr.h"

#include "engine/scene/World.h"

void FamilyBigWarWorldChunkMgr::Init(Rect bound) {
  if (!World::FindAny("WorldChunk")) GameObject::Create("WorldChunk");
  Bound = bound;
  m_quetree = New<VNQuadtree>(bound, nullptr);
}

void FamilyBigWarWorldChunkMgr::ReceiveTown(Ref<IVNQtData> townChunk) {
  if (!m_quetree) return;
  townChunk->SwapOut();
  m_quetree->Receive(townChunk);
}
