// Atlas: a named set of sprites, loaded as an asset: Assets::Load<Atlas>("ShareResources/Common"). Grey and
// torn looks are atlases of their own, name + "_Gray" and "_Clip".
//
// What a sprite's name shows: nothing for "", else its picture content/pictures/ATLAS/SPRITE.webp, without an
// atlas that in "Looks", else the one there of what the name means (Theme::Names), else the theme's look.
// Where names.txt beside the pictures lists all names of the atlas, any other shows nothing.
#pragma once

#include <unordered_map>
#include <unordered_set>

#include "engine/draw/Image.h"

class Atlas : public Shared {
 public:
  explicit Atlas(const Text& path);

  const Text& GetName() const { return m_name; }
  const Text& GetPath() const { return m_path; }
  bool HasPictures() const;  // of its own

  // None when the name shows nothing. The size is that of the widget, for looks that differ by it.
  Image Find(const Text& sprite, Vec2 size = {}) const;
  // What a sprite without an atlas shows.
  static const Atlas& Open();

 private:
  const Image& FindPicture(const Text& sprite) const;

  Text m_path, m_name, m_folder;
  bool m_isGrey, m_isClipped;
  std::unordered_set<Text> m_names;                    // empty: nobody has listed them
  mutable std::unordered_map<Text, Image> m_pictures;  // those asked for, none included
};
