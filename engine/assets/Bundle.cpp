/*
 * Keeps packs of files open as a source of assets and remembers what was taken from them. A bundle
 * joins the list of open ones when it is made and leaves it in Close, so FindOpen sees its files
 * just in between. Load and LoadMain work out a path and hand it to Take, which holds the asset
 * until Close.
 */
#include "engine/assets/Bundle.h"

#include "engine/assets/Assets.h"
#include "engine/device/Files.h"
#include "engine/scene/GameObject.h"

namespace {

std::vector<Bundle*> open;  // the newest last

// "BagSys/BagSystemRoot" of "objects/BagSys/BagSystemRoot.xml".
Text AssetPath(const PackedFile& file) {
  Text path = file.path.substr(file.path.find('/') + 1);
  return path.Sub(0, path.FindLast("."));
}

}  // namespace

Bundle::Bundle(const Text& bytes) : m_bytes(bytes), m_files(ReadPack(m_bytes)) {
  open.push_back(this);
}

Ref<Bundle> Bundle::Open(const Text& file) {
  Text bytes = Files::Read(file);
  return bytes.IsNone() ? nullptr : FromBytes(bytes);
}

Ref<Bundle> Bundle::FromBytes(const Text& bytes) {
  Ref<Bundle> bundle;
  Guarded("bundle", [&] { bundle = New<Bundle>(bytes); });
  return bundle;
}

Text Bundle::FindOpen(const Text& file) {
  for (auto bundle = open.rbegin(); bundle != open.rend(); ++bundle) {
    for (const PackedFile& packed : (*bundle)->m_files) {
      if (packed.path == file.View()) return packed.content;
    }
  }
  return nullptr;
}

Ref<Shared> Bundle::Take(const Text& path, const std::type_info& kind) {
  Ref<Shared> asset = Assets::LoadAnew(path, kind);
  if (asset) m_taken.Add(asset);
  return asset;
}

// The longest fitting path wins: with "objects/Root.xml" and "objects/BagSys/Root.xml" packed,
// "/Ui/BagSys/Root" finds "BagSys/Root". The slash put before both sides keeps "Root" from fitting
// "MyRoot".
Ref<Shared> Bundle::Load(const Text& name, const std::type_info& kind) {
  Text wanted = Str("/", name).Lower(), found = "";
  for (const PackedFile& file : m_files) {
    Text path = AssetPath(file);
    if (path.Size() > found.Size() && wanted.EndsWith(Str("/", path).Lower())) found = path;
  }
  return Take(found, kind);
}

Ref<Shared> Bundle::LoadMain(const std::type_info& kind) {
  return m_files.empty() ? nullptr : Take(AssetPath(m_files[0]), kind);
}

void Bundle::Close(bool destroyTaken) {
  std::erase(open, this);
  m_files.clear();
  if (destroyTaken) {
    for (const Ref<Shared>& asset : m_taken) {
      if (auto tree = Cast<GameObject>(asset)) tree->Destroy();
    }
  }
  m_taken.Clear();
}
