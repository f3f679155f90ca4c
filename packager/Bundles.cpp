/*
 * Packs each folder that bundles.xml names into a file of its own, and all these files with an
 * index into one outer pack. For each bundle PackBundles reads the folder, writes its pack, and
 * adds entries for its assets and for the bundle itself. The index is laid out like a Protocol
 * Buffers message, built from numbered fields by AddText and AddNumber. It goes in last, when all
 * entries are known.
 */
#include "packager/Bundles.h"

#include <algorithm>
#include <deque>
#include <filesystem>

#include "engine/base/Bytes.h"
#include "engine/base/Xml.h"
#include "engine/device/Digest.h"
#include "engine/device/Files.h"
#include "engine/device/Pack.h"
#include "game/resources/AssetIndexMgr.h"
#include "game/resources/BundlePath.h"

namespace fs = std::filesystem;

namespace {

const std::string root = "Bundle/Android";

// What bundles can hold, by its folder in content/.
constexpr const char* kinds[] = {"objects", "pictures"};

// Keeps what packs refer to.
class Pack {
 public:
  Pack() = default;
  // Moving a deque leaves its strings where they are, so what m_files refers to stays valid.
  // Declaring this also rules out copies, which would refer to the strings of their source.
  Pack(Pack&&) = default;
  void Add(std::string path, std::string content) {
    const auto& [keptPath, keptContent] = m_kept.emplace_back(std::move(path), std::move(content));
    m_files.push_back({keptPath, keptContent});
  }
  const std::vector<PackedFile>& Files() const { return m_files; }
  std::string Write() const { return WritePack(m_files); }

 private:
  // A deque, since adding at its end doesn't move earlier elements. In a vector they would move as
  // it grows, and m_files would refer to what is gone.
  std::deque<std::pair<std::string, std::string>> m_kept;
  std::vector<PackedFile> m_files;
};

// The files of one folder, as paths in content/.
Pack ReadFolder(const fs::path& content, const fs::path& folder) {
  std::vector<fs::path> paths;
  for (const char* kind : kinds) {
    // A folder may exist under one kind only, or under none, which gives an empty pack.
    if (!fs::exists(content / kind / folder)) continue;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content / kind / folder)) {
      bool isStandIn = entry.path().stem() == "Any";  // for those that aren't there
      if (entry.is_regular_file() && !isStandIn) paths.push_back(entry.path().lexically_relative(content));
    }
  }
  // Directories are listed in no fixed order; sorting keeps the pack and its digest the same for
  // the same content.
  std::sort(paths.begin(), paths.end());
  Pack pack;
  for (const fs::path& path : paths) pack.Add(path, Files::Read((content / path).native()).String());
  return pack;
}

template <class T>
T Parse(const XmlElement& bundle, const char* attribute) {
  auto value = ParseEnum<T>(bundle.Attribute(attribute));
  // A value that the enum doesn't know stops the packing and names the line to look at.
  if (!value) Throw(Str("bundles.xml:", bundle.line, ": no such ", attribute).String());
  return *value;
}

// --- The index, field by field.

void AddText(ByteWriter& message, int field, std::string_view text) {
  // Type 2 is a length followed by bytes, for texts and nested messages alike: field 1 has the key
  // 10.
  message.WriteCompact(field << 3 | 2).WriteLongText(text);
}
void AddNumber(ByteWriter& message, int field, std::uint64_t number) {
  // Type 0 is a bare number: field 3 has the key 24.
  message.WriteCompact(field << 3).WriteCompact(number);
}

void AddAsset(ByteWriter& index, const XmlElement& bundle, std::string_view file) {
  // "BagSys/BagSystemRoot" of "objects/BagSys/BagSystemRoot.xml"
  std::string path = fs::path(file.substr(file.find('/') + 1)).replace_extension();
  ByteWriter asset;
  AddText(asset, 1, Str(BundlePath::Of(Parse<AssetType>(bundle, "as")), path).Lower());
  AddText(asset, 2, bundle.Attribute("name"));
  AddNumber(asset, 3, ToInt(Parse<BundleType>(bundle, "type")));
  // A list is the same field written again: two names in "needs" give two fields 5.
  for (const Text& needed : bundle.Attribute("needs").SplitFilled(" ")) AddText(asset, 5, needed);
  // Assets are field 1 of the index and bundles field 2, so their entries may alternate.
  AddText(index, 1, asset.Bytes());
}

void AddBundle(ByteWriter& index, const XmlElement& bundle, const std::string& file) {
  ByteWriter about;
  AddText(about, 1, bundle.Attribute("name"));
  AddText(about, 2, Md5(file));
  AddNumber(about, 5, ToInt(Parse<BundleType>(bundle, "type")));
  AddNumber(about, 6, file.size());
  AddText(index, 2, about.Bytes());
}

}  // namespace

std::string PackBundles(const Text& content) {
  Pack all;
  ByteWriter index;
  for (const XmlElement& bundle : ParseXml(Files::Read(content + "/bundles.xml"), "bundles.xml").children) {
    Pack folder = ReadFolder(content.View(), bundle.Attribute("folder").View());
    // An empty folder gets neither a file nor an entry.
    if (folder.Files().empty()) continue;
    std::string file = folder.Write();
    for (const PackedFile& asset : folder.Files()) AddAsset(index, bundle, asset.path);
    AddBundle(index, bundle, file);
    Text path = AssetIndexMgr::PathOf(bundle.Attribute("name"), Parse<BundleType>(bundle, "type"));
    // The file is moved away here, so AddBundle must have taken its digest and size before.
    all.Add(root + path.String(), std::move(file));
  }
  all.Add(root + "/Update/bundleinfo.bytes", index.Bytes());
  return all.Write();
}
