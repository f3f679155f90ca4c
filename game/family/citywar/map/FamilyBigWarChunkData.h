// Pieces of the map's ground, for maps that are too large to be shown whole: they come and go as towns do.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"
#include "game/scene/VNQuadtree.h"

class ChunkComp;
class Renderer;

class FamilyBigWarChunkData : public Shared, public IVNQtData {
 public:
  explicit FamilyBigWarChunkData(Ref<GameObject> gameObject) : m_gameObject(gameObject) {}

  Vec3 GetCenter() override { return {}; }
  Vec3 GetExtends() override { return {}; }
  void SwapIn() override {}
  void SwapOut() override {}
  bool IsSwapInCompleted() override { return true; }
  bool IsSwapOutCompleted() override { return true; }
  virtual void Destory() { m_gameObject = nullptr; }

 protected:
  Ref<GameObject> m_gameObject;
};

// One of many parts, whose place its ChunkComp tells.
class FamilyBigWarSmallChunkData : public FamilyBigWarChunkData {
 public:
  using FamilyBigWarChunkData::FamilyBigWarChunkData;

  Vec3 GetCenter() override;
  Vec3 GetExtends() override;
  void SwapIn() override { Enable(true); }
  void SwapOut() override { Enable(false); }
  bool IsSwapInCompleted() override { return Are(true); }
  bool IsSwapOutCompleted() override { return Are(false); }
  void Destory() override;

 private:
  Ref<ChunkComp> Chunk();
  const List<Ref<Renderer>>& Renderers();
  void Enable(bool enable);
  bool Are(bool enabled);

  Ref<ChunkComp> m_chunkData;
  List<Ref<Renderer>> m_renders;  // none until they are first asked for
};

// One large part.
class FamilyBigWarBigChunkData : public FamilyBigWarChunkData {
 public:
  explicit FamilyBigWarBigChunkData(Ref<GameObject> gameObject);

  Vec3 GetCenter() override;
  Vec3 GetExtends() override;
  void SwapIn() override { Enable(true); }
  void SwapOut() override { Enable(false); }
  bool IsSwapInCompleted() override { return Is(true); }
  bool IsSwapOutCompleted() override { return Is(false); }
  void Destory() override;

 private:
  void Enable(bool enable);
  bool Is(bool enabled) const;

  Ref<Renderer> m_render;
};

// The trees of such pieces, by their paths.
namespace FamilyBigWarChunkHelper {

void Init();
List<Text> GetPrepareInitiazeResNames();
void Clear();

}  // namespace FamilyBigWarChunkHelper
