/*
 * Turns the XML of a mesh into bones and parts, and finds the colours of paints. Parse begins with
 * a copy of the mesh named in "over", if there is one, and adds a part for each child element,
 * with the index of its bone and, for some paints, a picture of cloth. LoadMesh is registered as
 * the loader, so the mesh underneath is loaded through Assets in turn. PaintFor stands apart: it
 * needs no mesh, just the model's name and the paint.
 */
#include "engine/stage/Mesh.h"

#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/scene/Component.h"
#include "engine/stage/Variety.h"

namespace {

Vec3 ParseThree(const XmlElement& file, const char* word, Vec3 otherwise) {
  Text written = file.Attribute(word);
  if (!written.IsEmpty()) ParseField(otherwise, written);
  return otherwise;
}

// What is woven or falls in strands would do so across it.
bool IsBent(Solid solid) {
  return solid == Solid::Lock || solid == Solid::Tuft || solid == Solid::Mane || solid == Solid::Feather;
}

Ref<Picture> ClothOf(Solid solid, Vec3 size, const Text& paint) {
  constexpr float narrow = 0.25f;
  // A part 0.2 wide stays in its plain colour, whatever its paint; one of 0.25 may have a picture.
  if (size.x < narrow || IsBent(solid)) return nullptr;
  if (paint == "metal") return Assets::Load<Picture>("Cloth/Scales");
  // Beside the ears strands would be rings.
  if (paint == "hair") return solid == Solid::Dome ? nullptr : Assets::Load<Picture>("Cloth/Hair");
  if (paint == "cloth")
    return Assets::Load<Picture>(solid == Solid::Cone || solid == Solid::Skirt ? "Cloth/Silk"
                                                                               : "Cloth/Brocade");
  return nullptr;
}

}  // namespace

Ref<Mesh> Mesh::Parse(const Text& name, const XmlElement& file) {
  auto mesh = New<Mesh>();
  mesh->name = name;
  if (Text below = file.Attribute("over"); !below.IsEmpty()) {
    auto worn = Assets::Load<Mesh>(below);
    if (!worn) Throw(Str("there is no mesh ", below).String());
    // Copies, so what is added below leaves the loaded mesh as it was. The indices in the copied
    // parts stay right because new bones go to the end.
    mesh->bones = worn->bones;
    mesh->parts = worn->parts;
  }
  bool isDyed = file.Attribute("dyed") == "true";
  for (const XmlElement& part : file.children) {
    auto solid = ParseEnum<Solid>(part.name);
    if (!solid) Throw(Str("there is no solid ", part.name).String());
    Text bone = part.Attribute("bone"), paint = part.Attribute("paint");
    auto known = std::find(mesh->bones.begin(), mesh->bones.end(), bone);
    // Reckoned before push_back, which may move the list. For an unknown bone it is the length of
    // the list, the very place where the bone then goes: 3 when there are three.
    int index = static_cast<int>(known - mesh->bones.begin());
    if (known == mesh->bones.end()) mesh->bones.push_back(bone);
    Vec3 at = ParseThree(part, "at", {}), size = ParseThree(part, "size", {1, 1, 1});
    bool isOnBack = bone == "Bip01 Cape" || *solid == Solid::Mane || part.Attribute("back") == "true";
    bool isOnHead = bone.EndsWith("Head") || bone == "Bip01 Hair";
    // The values stand in the order of Part's fields, and a new field must be put in at the same
    // place here. Numbers that are left out become 0.
    mesh->parts.push_back({*solid, index, at, size, Quat::FromEuler(ParseThree(part, "turn", {})), paint,
                           isDyed || paint == "cloth", ParseFloat(part.Attribute("behind")).value_or(0),
                           ParseFloat(part.Attribute("hem")).value_or(0),
                           ParseFloat(part.Attribute("reach")).value_or(0),
                           part.Attribute("below") == "skirt", isOnBack, isOnHead,
                           part.Attribute("inlaid") == "true", ClothOf(*solid, size, paint)});
  }
  return mesh;
}

Color PaintFor(const Text& model, const Text& paint) {
  struct Palette {
    const char* paint;
    std::vector<const char*> colors;
  };
  static const Palette palettes[] = {
      {"skin", {"f0c8a0", "e8b88c", "f4d4b4", "d8a070"}},
      {"hair", {"2a2220", "3c2a1e", "1c1c24", "6a3a20", "d8d4cc", "402030"}},
      {"cloth",
       {"c23a2c", "2c62b4", "2e8c5a", "7a3c9c", "d08a1e", "1f8a96", "a83060", "4c4c86", "708c28", "8c4a2a"}},
      {"trim", {"f0c040", "f4f0e0", "e8803c", "9cd8e8", "f0a0b8"}},
      {"metal", {"c8d0d8", "d8b45c", "9aa6b4"}},
      {"dark", {"3a2c28", "2c3040", "4a3420"}},
      {"eyes", {"201818"}},
      {"glints", {"ffffff"}},
  };
  for (const Palette& palette : palettes) {
    if (paint == palette.paint) {
      // The count goes into the choice, so a colour added to a palette can change what existing
      // models wear.
      return Color::FromHex(palette.colors[ChoiceFor(model, paint, static_cast<int>(palette.colors.size()))]);
    }
  }
  // Whatever matches no palette is taken for a hex colour.
  return Color::FromHex(paint);
}

static Ref<Mesh> LoadMesh(const Text& path) {
  auto file = Assets::ReadXml("meshes", path);
  return file ? Mesh::Parse(Files::Name(path), *file) : nullptr;
}
static const AssetKind<Mesh> s_meshes(&LoadMesh);
