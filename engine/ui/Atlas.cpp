#include "engine/ui/Atlas.h"

#include "engine/draw/Theme.h"

namespace {

// One changed copy for each picture, since the sprites of an atlas share theirs.
Ref<Picture> Changed(const Ref<Picture>& picture, bool grey) {
  static std::unordered_map<Ref<Picture>, Ref<Picture>> copies[2];
  Ref<Picture>& copy = copies[grey][picture];
  if (!copy) copy = grey ? picture->Grey() : picture->Clipped();
  return copy;
}

}  // namespace

Atlas::Atlas(const Text& name) : m_name(name) {
  if (name.EndsWith("_Gray")) m_variant = Variant::Grey;
  if (name.EndsWith("_Clip")) m_variant = Variant::Clipped;
}

void Atlas::Add(const Text& sprite, const Image& image) {
  m_sprites[sprite] = image;
}

Image Atlas::Find(const Text& sprite, Vec2 size) const {
  if (sprite.IsEmpty()) return {};
  auto own = m_sprites.find(sprite);
  if (own != m_sprites.end()) return own->second;
  if (m_closed) return {};
  Image look = Theme::Find(sprite, size);
  if (look && m_variant != Variant::Plain) look.picture = Changed(look.picture, m_variant == Variant::Grey);
  return look;
}

const Atlas& Atlas::Open() {
  static const Ref<Atlas> open = New<Atlas>("");
  return *open;
}
