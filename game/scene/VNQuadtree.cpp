/*
 * Divides a scene into a tree of cells and has the objects near a moving point swapped in and the
 * others out. The tree is built once; objects then go down from the root to the leaves they touch.
 * Update works on two timers: one looks for a new focus leaf and starts the swapping around it,
 * the other checks the queues. A leaf waits in m_swapInQueue until its objects are complete and
 * then counts as held in m_holdingLeaves.
 */
#include "game/scene/VNQuadtree.h"

#include "engine/scene/Clock.h"

using namespace VNQtProcessor;

// --- Parts of the scene.

void VNQtNode::Receive(Ref<IVNQtData> data) {
  if (!Intersects(m_bound, data)) return;
  for (const auto& part : m_subNodes) part->Receive(data);
}

void VNQtLeaf::SetSubNodes(List<Ref<VNQtNode>>) {
  Throw("leafNode is forbidden to own own subNodes");
}

void VNQtLeaf::Receive(Ref<IVNQtData> data) {
  if (!Intersects(Bound(), data)) return;
  // An object that spans several leaves is owned by the one that contains its centre and affects
  // the others. The z of the scene serves as the y of the cells.
  Vec3 centre = data->GetCenter();
  (Bound().Contains({centre.x, centre.z}) ? m_ownedObjects : m_affectedObjects).Add(data);
}

bool VNQtLeaf::Contains(const Ref<IVNQtData>& data) const {
  return m_ownedObjects.Contains(data) || m_affectedObjects.Contains(data);
}

void VNQtLeaf::SwapIn() {
  for (const auto& objects : {m_ownedObjects, m_affectedObjects}) {
    for (auto object : objects) object->SwapIn();
  }
}

void VNQtLeaf::SwapOut() {
  // The affected objects are left out, since other leaves may still need them; VNQuadtree::SwapOut
  // decides about those.
  for (auto object : m_ownedObjects) object->SwapOut();
}

bool VNQtLeaf::IsSwapInCompleted() const {
  auto isLate = [](const Ref<IVNQtData>& object) { return !object->IsSwapInCompleted(); };
  return m_ownedObjects.FindIndex(isLate) < 0 && m_affectedObjects.FindIndex(isLate) < 0;
}

bool VNQtLeaf::IsSwapOutCompleted() const {
  // Waits for the owned objects alone, as SwapOut of the leaf asks no others to go.
  return m_ownedObjects.FindIndex([](const auto& object) { return !object->IsSwapOutCompleted(); }) < 0;
}

// --- The tree.

VNQuadtree::VNQuadtree(Rect bound, Ref<VNQtConfig> config)
    : m_config(config ? config : New<VNQtConfig>()), m_root(New<VNQtNode>(bound)) {
  BuildRecursively(m_root, m_config->CellSizeThreshold);
}

void VNQuadtree::Update(Vec2 focusPoint) {
  double now = Clock::GameTime();
  if (now - m_lastSwapTriggeredTime > m_config->SwapTriggerInterval) {
    if (UpdateFocus(focusPoint)) SwapAroundFocus();
    m_lastSwapTriggeredTime = now;
  }
  if (now - m_lastSwapProcessedTime > m_config->SwapPrecessInterval) {
    ProcessSwapQueues();
    m_lastSwapProcessedTime = now;
  }
}

bool VNQuadtree::UpdateFocus(Vec2 focusPoint) {
  m_focusPoint = {focusPoint.x, focusPoint.y, 0};
  Ref<VNQtLeaf> leaf = FindLeafRecursively(m_root, focusPoint);
  // A point outside the scene, or still in the same leaf, changes nothing, so the old focus stays.
  if (!leaf || leaf == m_focusLeaf) return false;
  // Called while m_focusLeaf is still the old leaf, which is none the first time.
  FocusCellChanged(m_focusLeaf, leaf);
  m_focusLeaf = leaf;
  return true;
}

void VNQuadtree::SwapAroundFocus() {
  List<Ref<VNQtLeaf>> in, out;
  GenerateSwappingLeaves(m_root, m_focusLeaf, m_holdingLeaves, in, out, m_config->CellSwapInDist);
  for (auto leaf : in) {
    // A leaf that is still loading isn't held yet and so turns up here again; it mustn't be
    // swapped in twice.
    if (m_swapInQueue.Contains(leaf)) continue;
    leaf->SwapIn();
    m_swapInQueue.Add(leaf);
    CellSwapIn(leaf);
  }
  for (auto leaf : out) SwapOut(leaf);
}

void VNQuadtree::SwapOut(const Ref<VNQtLeaf>& leaf) {
  leaf->SwapOut();
  // Must come before the search below: the leaf contains its own affected objects, and while it
  // was held they would never go.
  m_holdingLeaves.Remove(leaf);
  for (auto object : leaf->AffectedObjects()) {
    if (m_holdingLeaves.FindIndex([&](const auto& held) { return held->Contains(object); }) < 0)
      object->SwapOut();
  }
  m_swapOutQueue.Add(leaf);
  CellSwapOut(leaf);
}

void VNQuadtree::ProcessSwapQueues() {
  m_swapInQueue.RemoveAll([this](const auto& leaf) {
    if (!leaf->IsSwapInCompleted()) return false;
    m_holdingLeaves.Add(leaf);
    return true;
  });
  m_swapOutQueue.RemoveAll([](const auto& leaf) { return leaf->IsSwapOutCompleted(); });
}

// --- How it works.

bool VNQtProcessor::Intersects(const Rect& nodeBound, const Ref<IVNQtData>& data) {
  // The extents are half sizes: a centre at 10 with 2 to each side gives a rectangle from 8 that
  // is 4 wide.
  Vec3 centre = data->GetCenter(), half = data->GetExtends();
  return nodeBound.Overlaps({centre.x - half.x, centre.z - half.z, 2 * half.x, 2 * half.z});
}

bool VNQtProcessor::Intersects(const Rect& nodeBound, Vec2 targetCenter, float targetRadius) {
  // Compares with the square around the circle, edges included. With a radius of 300, a cell that
  // begins 250 away on both axes counts, though its corner is about 354 away.
  return nodeBound.x <= targetCenter.x + targetRadius && nodeBound.Right() >= targetCenter.x - targetRadius &&
         nodeBound.y <= targetCenter.y + targetRadius && nodeBound.Top() >= targetCenter.y - targetRadius;
}

void VNQtProcessor::BuildRecursively(const Ref<VNQtNode>& node, float cellSizeThreshold) {
  const Rect& whole = node->Bound();
  float width = whole.width / 2, height = whole.height / 2;
  // With a threshold of 50, a scene of 400 is divided into 200, 100 and 50, and a cell of 50 gets
  // leaves of 25, whose size is below the threshold. The threshold must be above 0, or the halving
  // wouldn't end.
  bool dividesOn = width >= cellSizeThreshold && height >= cellSizeThreshold;
  auto parts = List<Ref<VNQtNode>>::New();
  for (Vec2 at : {Vec2{0, 0}, Vec2{width, 0}, Vec2{0, height}, Vec2{width, height}}) {
    Rect bound = {whole.x + at.x, whole.y + at.y, width, height};
    parts.Add(dividesOn ? New<VNQtNode>(bound) : Ref<VNQtNode>(New<VNQtLeaf>(bound)));
  }
  node->SetSubNodes(parts);
  // The parts are leaves here, and those throw when they are given parts.
  if (!dividesOn) return;
  for (const auto& part : parts) BuildRecursively(part, cellSizeThreshold);
}

void VNQtProcessor::TraverseAllLeaves(const Ref<VNQtNode>& node, const VNQtForeachLeaf& func) {
  if (auto leaf = Cast<VNQtLeaf>(node)) return func(leaf);
  for (const auto& part : node->SubNodes()) TraverseAllLeaves(part, func);
}

Ref<VNQtLeaf> VNQtProcessor::FindLeafRecursively(const Ref<VNQtNode>& node, Vec2 point) {
  // None means that the point lies outside this node. Inside it, the first part that has the point
  // is taken, and it is an error if there is none.
  if (!node->Bound().Contains(point)) return nullptr;
  if (auto leaf = Cast<VNQtLeaf>(node)) return leaf;
  for (const auto& part : node->SubNodes()) {
    if (auto leaf = FindLeafRecursively(part, point)) return leaf;
  }
  Throw("cannot find leaf");
}

void VNQtProcessor::GenerateSwappingLeaves(const Ref<VNQtNode>& node, const Ref<VNQtLeaf>& active,
                                           const List<Ref<VNQtLeaf>>& holdingLeaves,
                                           List<Ref<VNQtLeaf>>& inLeaves, List<Ref<VNQtLeaf>>& outLeaves,
                                           float cellSwapInDist) {
  auto near = List<Ref<VNQtLeaf>>::New();
  GenerateLeavesByDist(node, active, cellSwapInDist, near);
  // What is near and not held comes in, what is held and no longer near goes out; leaves that are
  // both stay untouched.
  inLeaves = near.FindAll([&](const auto& leaf) { return !holdingLeaves.Contains(leaf); });
  outLeaves = holdingLeaves.FindAll([&](const auto& leaf) { return !near.Contains(leaf); });
}

void VNQtProcessor::GenerateLeavesByDist(const Ref<VNQtNode>& node, const Ref<VNQtLeaf>& active, float dist,
                                         const List<Ref<VNQtLeaf>>& leaves) {
  // Measures from the centre of the active leaf, not from the focus point, so the result is the
  // same anywhere in that leaf. A branch out of reach is dropped with all its leaves.
  if (!Intersects(node->Bound(), active->Bound().Centre(), dist)) return;
  if (auto leaf = Cast<VNQtLeaf>(node)) return leaves.Add(leaf);
  for (const auto& part : node->SubNodes()) GenerateLeavesByDist(part, active, dist, leaves);
}
