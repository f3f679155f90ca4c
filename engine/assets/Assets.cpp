#include "engine/assets/Assets.h"

#include <malloc.h>

#include <unordered_map>
#include <vector>

#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Material.h"
#include "engine/scene/GameObject.h"

namespace {

struct Kind {
  const std::type_info* type;
  std::function<Ref<Shared>(const Text& path)> load;
  bool isStandIn;
  std::unordered_map<Text, Ref<Shared>> loaded;
};

std::vector<Kind>& Kinds() {
  static auto* kinds = new std::vector<Kind>();
  return *kinds;
}

// What was destroyed meanwhile is loaded again.
Ref<Shared> LoadOnce(Kind& kind, const Text& path) {
  auto there = kind.loaded.find(path);
  if (there != kind.loaded.end() && there->second) return there->second;
  Ref<Shared> asset;
  Guarded("asset", [&] { asset = kind.load(path); });
  if (asset) kind.loaded[path] = asset;
  return asset;
}

bool IsUnused(const std::pair<const Text, Ref<Shared>>& loaded) {
  Shared* asset = loaded.second.Raw();
  if (asset->IsGone()) return true;
  if (auto* tree = dynamic_cast<GameObject*>(asset)) return ReleaseTree(*tree);
  return asset->Uses() == 1;
}

Ref<Picture> LoadPicture(const Text& path) {
  Text file = Assets::File("pictures", path, ".png");
  return file.IsNone() ? nullptr : Picture::FromFile(file);
}
// One path may lead to a picture and to a material that shows it.
Ref<Material> MakeMaterial(const Text& path) {
  auto material = New<Material>(Files::Name(path));
  material->SetMainTexture(LoadPicture(path));
  return material;
}
Ref<Material> LoadMaterial(const Text& path) {
  return Assets::File("pictures", path, ".png").IsNone() ? nullptr : MakeMaterial(path);
}

const AssetKind<Picture> pictures(&LoadPicture);
const AssetKind<Material> materials(&LoadMaterial, &MakeMaterial);
const AssetKind<GameObject> trees(&ReadTree, &ReadAnyTree);

}  // namespace

AnyAssetKind::AnyAssetKind(const std::type_info& type, Loader load, Loader standIn) {
  Kinds().push_back({&type, std::move(load), false, {}});
  if (standIn) Kinds().push_back({&type, std::move(standIn), true, {}});
}

Text Assets::File(std::string_view folder, const Text& path, std::string_view extension) {
  Text file = Str(Paths::Packaged(), "/", folder, "/", path, extension);
  return Files::Exists(file) ? file : Text();
}

std::optional<XmlElement> Assets::ReadXml(std::string_view folder, const Text& path) {
  Text file = File(folder, path, ".xml");
  if (file.IsNone()) return std::nullopt;
  return ParseXml(Files::Read(file), Str(folder, "/", path, ".xml"));
}

Text Assets::AnyBeside(const Text& path) {
  return path.Sub(0, path.FindLast("/") + 1) + "Any";
}

Ref<Shared> Assets::Load(const Text& path, const std::type_info& wanted) {
  if (path.IsEmpty()) return nullptr;
  if (!Files::StaysInside(path)) {  // it may come from a table or a server
    EngineLog(LogLevel::Error, Str("no asset outside the content: ", path));
    return nullptr;
  }
  for (Kind& kind : Kinds()) {
    if (wanted == typeid(Shared) ? kind.isStandIn : *kind.type != wanted) continue;
    if (Ref<Shared> asset = LoadOnce(kind, path)) return asset;
  }
  return nullptr;
}

void Assets::ReleaseUnused() {
  ForgetTreeFiles();
  // What is let go may have held others.
  std::size_t released;
  do {
    released = 0;
    for (Kind& kind : Kinds()) released += std::erase_if(kind.loaded, IsUnused);
  } while (released);
}

std::int64_t Assets::AllocatedBytes() {
  auto heap = mallinfo2();
  return static_cast<std::int64_t>(heap.uordblks + heap.hblkhd);
}
