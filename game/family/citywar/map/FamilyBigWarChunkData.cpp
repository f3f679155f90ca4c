/*
 * Tells a quadtree where pieces of ground lie, and switches their renderers on and off as they are
 * swapped in and out. A small piece reads its place from its ChunkComp, a big one from its only
 * renderer. The helper at the end gathers the resource names of such pieces once and keeps them
 * until Clear.
 */
#include "game/family/citywar/map/FamilyBigWarChunkData.h"

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/stage/Renderer.h"
#include "game/family/citywar/map/ChunkComp.h"

COMPONENT(ChunkComp).Field("Center", &ChunkComp::Center).Field("Extends", &ChunkComp::Extends);

// --- One of many parts.

Ref<ChunkComp> FamilyBigWarSmallChunkData::Chunk() {
  if (!m_chunkData && m_gameObject) m_chunkData = m_gameObject->Get<ChunkComp>();
  return m_chunkData;
}
Vec3 FamilyBigWarSmallChunkData::GetCenter() {
  return Chunk() ? m_chunkData->Center : Vec3();
}
Vec3 FamilyBigWarSmallChunkData::GetExtends() {
  return Chunk() ? m_chunkData->Extends : Vec3();
}

const List<Ref<Renderer>>& FamilyBigWarSmallChunkData::Renderers() {
  // No list means not asked yet, an empty one means nothing was found, so the search is not
  // repeated.
  if (!m_renders) m_renders = m_gameObject ? m_gameObject->All<Renderer>() : m_renders.New();
  return m_renders;
}
void FamilyBigWarSmallChunkData::Enable(bool enable) {
  for (auto renderer : Renderers()) {
    if (renderer) renderer->SetEnabled(enable);
  }
}
// Looks for a renderer in the other state. With two on and one off, both Are(true) and Are(false)
// fail; with no renderers both hold, so a swap counts as completed.
bool FamilyBigWarSmallChunkData::Are(bool enabled) {
  return Renderers().FindIndex([=](const auto& one) { return one && one->IsEnabled() != enabled; }) < 0;
}
void FamilyBigWarSmallChunkData::Destory() {
  m_renders = nullptr, m_chunkData = nullptr;
  FamilyBigWarChunkData::Destory();
}

// --- One large part.

FamilyBigWarBigChunkData::FamilyBigWarBigChunkData(Ref<GameObject> gameObject)
    : FamilyBigWarChunkData(gameObject), m_render(gameObject ? gameObject->First<Renderer>() : nullptr) {}

Vec3 FamilyBigWarBigChunkData::GetCenter() {
  return m_render ? m_render->Owner()->Position() : Vec3();
}
Vec3 FamilyBigWarBigChunkData::GetExtends() {
  // The bounds give the whole size, while half is wanted: 40 wide gives 20.
  return m_render ? m_render->GetBounds().Size() / 2 : Vec3();
}
void FamilyBigWarBigChunkData::Enable(bool enable) {
  if (m_render) m_render->SetEnabled(enable);
}
bool FamilyBigWarBigChunkData::Is(bool enabled) const {
  return !m_render || m_render->IsEnabled() == enabled;
}
void FamilyBigWarBigChunkData::Destory() {
  m_render = nullptr;
  FamilyBigWarChunkData::Destory();
}

// --- All that there are.

namespace {

constexpr const char* chunksFolder = "FamilyBigWarWorldChunk/";

List<Text>& Known() {
  static auto* paths = new List<Text>;
  return *paths;
}

// Inner folders are searched too, but each name is put directly behind chunksFolder.
void Gather(const Text& folder) {
  for (Text file : Files::FilesIn(folder)) Known().Add(Str(chunksFolder, Files::BareName(file)));
  for (Text inner : Files::FoldersIn(folder)) Gather(Str(folder, "/", inner));
}

}  // namespace

void FamilyBigWarChunkHelper::Init() {
  // Starting from a new list keeps names from doubling when this is called again.
  Known() = List<Text>::New();
  Gather(Str(Paths::Packaged(), "/objects/", chunksFolder));
}
List<Text> FamilyBigWarChunkHelper::GetPrepareInitiazeResNames() {
  if (!Known()) Init();
  return Known();
}
void FamilyBigWarChunkHelper::Clear() {
  Known() = nullptr;
}
