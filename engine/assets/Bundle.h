// Bundle: assets that come from outside, as updates bring them: a pack (engine/device/Pack.h) of files laid
// out as in the folder content/: "objects/BagSys/BagSystemRoot.xml", "pictures/Activity/Banner.png". The
// first is the main one.
//
//   Ref<Bundle> bundle = Bundle::Open(file);
//   box = Cast<GameObject>(bundle->Load("/Ui/BagSys/BagSystemRoot", typeid(GameObject)));
//   bundle->Close(false);
//
// As long as it is open, whatever is loaded anywhere finds its files first: the parts that a tree is made of
// may lie in another open bundle. What was taken outlives the bundle, unless Close says otherwise. The same
// file may be opened again at once.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/device/Pack.h"

class Bundle : public Shared {
 public:
  // None for what is no bundle, which is logged.
  static Ref<Bundle> Open(const Text& file);
  static Ref<Bundle> FromBytes(const Text& bytes);
  ~Bundle() override { Close(false); }

  // By its path, whatever folders stand in front of it and in any letter case; none when it has no such
  // asset.
  Ref<Shared> Load(const Text& name, const std::type_info& kind);
  Ref<Shared> LoadMain(const std::type_info& kind);
  void Close(bool destroyTaken);  // after this it has no assets

  // What the open bundles have of a file: FindOpen("pictures/Activity/Banner.png"); none when they haven't.
  static Text FindOpen(const Text& file);

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  explicit Bundle(const Text& bytes);

  Ref<Shared> Take(const Text& path, const std::type_info& kind);

  Text m_bytes;
  std::vector<PackedFile> m_files;
  List<Ref<Shared>> m_taken = List<Ref<Shared>>::New();
};
