/*
 * Turns a sprite's name into an image, trying pictures first and the theme last. The constructor
 * splits the path into a folder and the grey and clipped variants; Find rejects unlisted names,
 * asks FindPicture, which remembers its results, and applies the variants to whatever came out.
 */
#include "engine/ui/Atlas.h"

#include "engine/assets/Assets.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Theme.h"

// Takes an ending off a name that has it.
static bool TakeEnding(Text& name, std::string_view ending) {
  if (!name.EndsWith(ending)) return false;
  name = name.Sub(0, static_cast<int>(name.Size() - ending.size()));
  return true;
}

Atlas::Atlas(const Text& path) : m_path(path), m_name(Files::Name(path)), m_folder(path) {
  // The order counts: "Common_Clip_Gray" loses both endings, while "Common_Gray_Clip" loses only
  // the last and keeps "Common_Gray" as its folder.
  m_isGrey = TakeEnding(m_folder, "_Gray");
  m_isClipped = TakeEnding(m_folder, "_Clip");
  Text names = Assets::File("pictures", Str(m_folder, "/names"), ".txt");
  if (names.IsNone()) return;
  for (const Text& name : Files::ReadLines(names)) m_names.insert(name);
}

bool Atlas::HasPictures() const {
  return Files::FolderExists(Str(Paths::Packaged(), "/pictures/", m_folder));
}

const Image& Atlas::FindPicture(const Text& sprite) const {
  // An empty image is entered first and stays if nothing loads, so a missing picture is looked for
  // only once. References into the map stay valid when others are added.
  auto [known, isNew] = m_pictures.try_emplace(sprite);
  if (isNew) {
    Text folder = m_folder.IsEmpty() ? "Looks" : m_folder;
    Ref<Picture> picture = Assets::Load<Picture>(Str(folder, "/", sprite));
    const Text& meaning = Theme::MeaningOf(sprite);
    if (!picture && meaning != sprite) picture = Assets::Load<Picture>(Str("Looks/", meaning));
    if (picture) known->second = picture;
  }
  return known->second;
}

Image Atlas::Find(const Text& sprite, Vec2 size) const {
  if (sprite.IsEmpty() || (!m_names.empty() && !m_names.count(sprite))) return {};
  const Image& picture = FindPicture(sprite);
  // The theme paints by names, and those in an atlas of heads are people's, whatever they say. Switches are
  // on or off, where buttons of the same names would be grey.
  bool isHead = m_name.StartsWith("Heads") && !sprite.StartsWith("Hero_"), isSwitch = m_name == "Switches";
  Text name = isHead ? Str("Head_", sprite) : isSwitch ? Str("Switch_", sprite) : sprite;
  // The theme's look isn't kept in the map, as it depends on the size.
  Image look = picture ? picture : Theme::Find(name, size);
  if (m_isClipped) look = look.Clipped();
  return m_isGrey ? look.Grey() : look;
}

const Atlas& Atlas::Open() {
  // The empty path leads FindPicture to "Looks".
  static const Ref<Atlas> open = New<Atlas>("");
  return *open;
}

static Ref<Atlas> LoadAtlas(const Text& path) {
  Ref<Atlas> atlas = New<Atlas>(path);
  return atlas->HasPictures() ? atlas : nullptr;
}

// The second function makes an atlas even where there is no folder of pictures; its names can
// still find a look by their meaning or in the theme.
static const AssetKind<Atlas> s_atlases(&LoadAtlas, [](const Text& path) { return New<Atlas>(path); });
