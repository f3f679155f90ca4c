#include "engine/assets/Assets.h"

#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Memory.h"
#include "engine/device/Paths.h"
#include "engine/draw/Material.h"
#include "engine/scene/GameObject.h"

namespace {

struct Loaded {
  Ref<Shared> asset;
  int asked = 0;  // when somebody wanted it last, counted in releases
};
int releases = 0;

struct Kind {
  const std::type_info* type;
  std::function<Ref<Shared>(const Text& path)> load;
  bool isStandIn;
  std::unordered_map<Text, Loaded> loaded;
};

// Built on first use, because global objects register kinds from their constructors, and those of
// other files may run before this one's. It is never deleted, so it outlasts them too.
std::vector<Kind>& Kinds() {
  static auto* kinds = new std::vector<Kind>();
  return *kinds;
}

// Those that came from bundles.
std::vector<Ref<Shared>>& LoadedAnew() {
  static auto* loaded = new std::vector<Ref<Shared>>();
  return *loaded;
}

Ref<Shared> LoadNow(const Kind& kind, const Text& path) {
  Ref<Shared> asset;
  Guarded([&] { return Str("the asset ", path).String(); }, [&] { asset = kind.load(path); });
  return asset;
}

// What was destroyed meanwhile is loaded again.
Ref<Shared> LoadOnce(Kind& kind, const Text& path) {
  auto there = kind.loaded.find(path);
  if (there != kind.loaded.end() && there->second.asset) {
    there->second.asked = releases;
    return there->second.asset;
  }
  Ref<Shared> asset = LoadNow(kind, path);
  // Looks the path up again instead of reusing the iterator: a loader that loads others of its
  // kind may have made the map rehash. A null result isn't kept, so the next request runs the
  // loader again.
  if (asset) kind.loaded[path] = {asset, releases};
  return asset;
}

bool IsUnused(const Ref<Shared>& loaded) {
  Shared* asset = loaded.Raw();
  if (asset->IsGone()) return true;
  if (auto* tree = dynamic_cast<GameObject*>(asset)) return ReleaseTree(*tree);
  // The one use left is the store's own reference.
  return asset->Uses() == 1;
}

// Tries the kinds that fit until one has such an asset.
template <class Load>
Ref<Shared> FromKinds(const Text& path, const std::type_info& wanted, const Load& load) {
  if (path.IsEmpty()) return nullptr;
  if (!Files::StaysInside(path)) {  // it may come from a table or a server
    EngineLog(LogLevel::Error, Str("no asset outside the content: ", path));
    return nullptr;
  }
  for (Kind& kind : Kinds()) {
    if (wanted == typeid(Shared) ? kind.isStandIn : *kind.type != wanted) continue;
    if (Ref<Shared> asset = load(kind, path)) return asset;
  }
  return nullptr;
}

// Scenes ask a thousand times for pictures of things that have none, and no file is added while the game
// runs.
Text ReadPackaged(const Text& file) {
  static std::unordered_set<Text> missing;
  Text path = Str(Paths::Packaged(), "/", file);
  if (missing.contains(path)) return nullptr;
  Text content = Files::Read(path);
  if (content.IsNone()) missing.insert(path);
  return content;
}

// One path may lead to a picture and to a material that shows it.
Ref<Material> MakeMaterial(const Text& path) {
  auto material = New<Material>(Files::Name(path));
  material->SetMainTexture(Assets::ReadPicture(path));
  return material;
}
Ref<Material> LoadMaterial(const Text& path) {
  Ref<Material> material = MakeMaterial(path);
  return material->GetMainTexture() ? material : nullptr;
}

// The order counts: of these three, a picture's path asked for as plain Shared gives the picture
// and not the material.
const AssetKind<Picture> pictures(&Assets::ReadPicture);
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

Text Assets::Read(std::string_view folder, const Text& path,
                  std::initializer_list<std::string_view> extensions) {
  auto first = [&](auto read) {
    Text content;
    for (std::string_view extension : extensions) {
      if (content.IsNone()) content = read(Str(folder, "/", path, extension));
    }
    return content;
  };
  // The place goes before the extension: a .png in a bundle wins over a .webp among the packaged
  // files.
  Text packed = first(Bundle::FindOpen);
  return packed.IsNone() ? first(ReadPackaged) : packed;
}

std::optional<XmlElement> Assets::ReadXml(std::string_view folder, const Text& path) {
  Text content = Read(folder, path, {".xml"});
  if (content.IsNone()) return std::nullopt;
  return ParseXml(content, Str(folder, "/", path, ".xml"));
}

Ref<Picture> Assets::ReadPicture(const Text& path) {
  Text file = Read("pictures", path, {".webp", ".png"});
  return file.IsNone() ? nullptr : Picture::FromBytes(file);
}

Text Assets::AnyBeside(const Text& path) {
  return path.Sub(0, path.FindLast("/") + 1) + "Any";
}

Ref<Shared> Assets::Load(const Text& path, const std::type_info& kind) {
  return FromKinds(path, kind, LoadOnce);
}

Ref<Shared> Assets::LoadAnew(const Text& path, const std::type_info& kind) {
  Ref<Shared> asset = FromKinds(path, kind, LoadNow);
  if (asset) LoadedAnew().push_back(asset);
  return asset;
}

void Assets::ReleaseUnused() {
  constexpr int kept = 4;  // releases, so that who comes back to a screen finds it ready
  ++releases;
  ForgetTreeFiles();
  // What is let go may have held others.
  std::size_t released;
  do {
    released = std::erase_if(LoadedAnew(), IsUnused);
    for (Kind& kind : Kinds()) {
      released += std::erase_if(kind.loaded, [](auto& loaded) {
        const Loaded& known = loaded.second;
        // An asset last asked for at count 10 outlives releases 11 to 14 and can go at 15, as 15 -
        // 10 > 4. One that is already gone doesn't wait.
        return known.asset.Raw()->IsGone() || (releases - known.asked > kept && IsUnused(known.asset));
      });
    }
  } while (released);
}

std::int64_t Assets::AllocatedBytes() {
  return static_cast<std::int64_t>(Memory::GetUsed());
}
