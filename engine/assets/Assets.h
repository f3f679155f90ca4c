// Assets: what ships in the folder content/, by path and kind, loaded when first asked for and kept while
// somebody holds it, and a little longer.
//
//   Ref<GameObject> box = Instantiate(Assets::Load<GameObject>("BagSys/BagSystemRoot"), parent);
//   Ref<Picture> banner = Assets::Load<Picture>("Activity/Banner");
//
// One path may hold several kinds. What is missing, broken or of another kind is none; a broken one is
// logged. A loaded object tree is a template (GameObject.h): what is changed on it shows in later copies.
#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/base/Xml.h"

class Picture;

namespace Assets {

Ref<Shared> Load(const Text& path, const std::type_info& kind);  // Shared itself: of any kind

template <class T>
Ref<T> Load(const Text& path) {
  return Cast<T>(Load(path, typeid(T)));
}

// The same, but never one that was loaded before: for bundles.
Ref<Shared> LoadAnew(const Text& path, const std::type_info& kind);

// A picture that nobody keeps but who asked for it.
Ref<Picture> ReadPicture(const Text& path);

void ReleaseUnused();           // lets go of what nobody else holds, nor asked for lately
std::int64_t AllocatedBytes();  // of the whole program

// The file of an asset, or none: File("sounds", "LobbyBG", ".wav").
Text File(std::string_view folder, const Text& path, std::string_view extension);
// The content of the first one that is there, in a bundle that is open or else among the files.
Text Read(std::string_view folder, const Text& path, std::initializer_list<std::string_view> extensions);
// The content of one that is written as XML; nothing when it has no file.
std::optional<XmlElement> ReadXml(std::string_view folder, const Text& path);
// "Any" in the folder of the path: for kinds in which one file stands in for all beside it that have none.
Text AnyBeside(const Text& path);

}  // namespace Assets

// Makes a kind of assets known: `static const AssetKind<Picture> pictures(&LoadPicture);` in a .cpp. The
// operation answers none when there is no such asset, and throws for a broken one.
//
// A kind that ships without most of its files has a stand-in, which answers for whatever is missing; not to
// those who would take any kind.
class AnyAssetKind {
 protected:
  using Loader = std::function<Ref<Shared>(const Text& path)>;
  AnyAssetKind(const std::type_info& type, Loader load, Loader standIn);
};

template <class T>
class AssetKind : AnyAssetKind {
 public:
  explicit AssetKind(Ref<T> (*load)(const Text& path), Ref<T> (*standIn)(const Text& path) = nullptr)
      : AnyAssetKind(typeid(T), load, standIn ? Loader(standIn) : Loader()) {}
};
