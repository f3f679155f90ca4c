// Atlas: a named set of sprites. Grey and clipped looks are atlases of their own, name + "_Gray" and "_Clip".
//
// What a name shows: nothing for "", else the atlas's own picture, else the theme's look. An atlas that was
// closed is known to be whole: there, a name without a picture shows nothing either.
#pragma once

#include <unordered_map>

#include "engine/draw/Image.h"

class Atlas : public Shared {
 public:
  explicit Atlas(const Text& name);

  const Text& GetName() const { return m_name; }
  void Add(const Text& sprite, const Image& image);
  void Close() { m_closed = true; }

  // None when it shows nothing. The size is that of the widget, for looks that differ by it.
  Image Find(const Text& sprite, Vec2 size = {}) const;
  // What a sprite without an atlas shows.
  static const Atlas& Open();

 private:
  Text m_name;
  bool m_isGrey, m_isClipped;
  bool m_closed = false;
  std::unordered_map<Text, Image> m_sprites;
};
