// VNQuadtree: shows of a wide flat scene what lies near a point that moves. The scene is divided into cells
// once; whoever has something in it hands it over as IVNQtData, and is told to come and go as the point moves
// from cell to cell:
//
//   m_tree = New<VNQuadtree>(Rect{-1000, -700, 1800, 1500}, nullptr);
//   m_tree->Receive(town);
//   m_tree->Update({focus.x, focus.z});      each frame
//
// Points and rectangles lie on the ground: x, and z as y.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Math.h"
#include "game/scene/VNQtConfig.h"

class IVNQtData {
 public:
  virtual ~IVNQtData() = default;
  virtual Vec3 GetCenter() = 0;
  virtual Vec3 GetExtends() = 0;  // half its size
  virtual void SwapIn() = 0;
  virtual void SwapOut() = 0;
  virtual bool IsSwapInCompleted() = 0;
  virtual bool IsSwapOutCompleted() = 0;
};

// A part of the scene: four smaller ones, or a cell.
class VNQtNode : public Shared {
 public:
  explicit VNQtNode(Rect bound) : m_bound(bound) {}

  const Rect& Bound() const { return m_bound; }
  List<Ref<VNQtNode>> SubNodes() const { return m_subNodes; }
  virtual void SetSubNodes(List<Ref<VNQtNode>> subNodes) { m_subNodes = subNodes; }
  virtual void Receive(Ref<IVNQtData> data);

 private:
  Rect m_bound;
  List<Ref<VNQtNode>> m_subNodes;
};

// A cell: it owns what has its centre there, and is affected by what else reaches into it.
class VNQtLeaf : public VNQtNode {
 public:
  using VNQtNode::VNQtNode;

  void SetSubNodes(List<Ref<VNQtNode>> subNodes) override;  // throws
  void Receive(Ref<IVNQtData> data) override;
  List<Ref<IVNQtData>> AffectedObjects() const { return m_affectedObjects; }
  bool Contains(const Ref<IVNQtData>& data) const;

  void SwapIn();
  void SwapOut();  // what it owns
  bool IsSwapInCompleted() const;
  bool IsSwapOutCompleted() const;

 private:
  List<Ref<IVNQtData>> m_ownedObjects = List<Ref<IVNQtData>>::New();
  List<Ref<IVNQtData>> m_affectedObjects = List<Ref<IVNQtData>>::New();
};

class VNQuadtree : public Shared {
 public:
  VNQuadtree(Rect bound, Ref<VNQtConfig> config);                // none: the usual one
  void SetConfig(Ref<VNQtConfig> config) { m_config = config; }  // the cells stay as they are

  void Receive(Ref<IVNQtData> data) { m_root->Receive(data); }
  void Update(Vec2 focusPoint);

  Rect SceneBound() const { return m_root->Bound(); }
  Vec3 FocusPoint() const { return m_focusPoint; }

  Callback<Ref<VNQtLeaf>, Ref<VNQtLeaf>> FocusCellChanged;  // from, none at first, and to
  Callback<Ref<VNQtLeaf>> CellSwapIn, CellSwapOut;

 private:
  bool UpdateFocus(Vec2 focusPoint);
  void SwapAroundFocus();
  void SwapOut(const Ref<VNQtLeaf>& leaf);
  void ProcessSwapQueues();

  Ref<VNQtConfig> m_config;
  Ref<VNQtNode> m_root;
  Ref<VNQtLeaf> m_focusLeaf;
  Vec3 m_focusPoint;
  List<Ref<VNQtLeaf>> m_holdingLeaves = List<Ref<VNQtLeaf>>::New();  // shown
  List<Ref<VNQtLeaf>> m_swapInQueue = List<Ref<VNQtLeaf>>::New();
  List<Ref<VNQtLeaf>> m_swapOutQueue = List<Ref<VNQtLeaf>>::New();
  double m_lastSwapTriggeredTime = 0, m_lastSwapProcessedTime = 0;
};

namespace VNQtProcessor {

using VNQtForeachLeaf = std::function<void(const Ref<VNQtLeaf>&)>;

bool Intersects(const Rect& nodeBound, const Ref<IVNQtData>& data);
bool Intersects(const Rect& nodeBound, Vec2 targetCenter, float targetRadius);  // a square; touching counts
void BuildRecursively(const Ref<VNQtNode>& node, float cellSizeThreshold);
void TraverseAllLeaves(const Ref<VNQtNode>& node, const VNQtForeachLeaf& func);
Ref<VNQtLeaf> FindLeafRecursively(const Ref<VNQtNode>& node, Vec2 point);  // none outside
void GenerateSwappingLeaves(const Ref<VNQtNode>& node, const Ref<VNQtLeaf>& active,
                            const List<Ref<VNQtLeaf>>& holdingLeaves, List<Ref<VNQtLeaf>>& inLeaves,
                            List<Ref<VNQtLeaf>>& outLeaves, float cellSwapInDist);
void GenerateLeavesByDist(const Ref<VNQtNode>& node, const Ref<VNQtLeaf>& active, float dist,
                          const List<Ref<VNQtLeaf>>& leaves);

}  // namespace VNQtProcessor
