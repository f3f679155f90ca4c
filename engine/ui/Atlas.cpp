#include "engine/ui/Atlas.h"

#include "engine/draw/Theme.h"

Atlas::Atlas(const Text& name)
    : m_name(name),
      m_isGrey(name.EndsWith("_Gray")),
      m_isClipped(name.EndsWith("_Clip") || name.EndsWith("_Clip_Gray")) {}

void Atlas::Add(const Text& sprite, const Image& image) {
  m_sprites[sprite] = image;
}

Image Atlas::Find(const Text& sprite, Vec2 size) const {
  if (sprite.IsEmpty()) return {};
  auto own = m_sprites.find(sprite);
  if (own != m_sprites.end()) return own->second;
  if (m_closed) return {};
  Image look = Theme::Find(sprite, size);
  if (m_isClipped) look = look.Clipped();
  return m_isGrey ? look.Grey() : look;
}

const Atlas& Atlas::Open() {
  static const Ref<Atlas> open = New<Atlas>("");
  return *open;
}
