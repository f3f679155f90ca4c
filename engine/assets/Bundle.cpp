#include "engine/assets/Bundle.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"

Bundle::Bundle(const Text& bytes) {
  XmlElement root = ParseXml(bytes, "bundle");
  if (root.name != "bundle") Throw("no bundle");
  m_assets = std::move(root.children);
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

Ref<Shared> Bundle::Load(const Text& name) {
  for (const XmlElement& asset : m_assets) {
    if (asset.Attribute("name") != name) continue;
    if (asset.children.empty()) return Assets::Load(asset.Attribute("is"), typeid(Shared));
    Ref<GameObject> tree;
    Guarded("bundle", [&] { tree = ReadTree(asset.children[0], Files::Name(name), LayerByName("UI")); });
    if (tree) m_taken.Add(tree);
    return tree;
  }
  return nullptr;
}

Ref<Shared> Bundle::LoadMain() {
  return m_assets.empty() ? nullptr : Load(m_assets[0].Attribute("name"));
}

void Bundle::Close(bool destroyTaken) {
  m_assets.clear();
  if (destroyTaken) {
    for (const Ref<GameObject>& tree : m_taken) Destroy(tree);
  }
  m_taken.Clear();
}
