#include "engine/draw/Theme.h"

namespace Theme {

Image Find(const Text&, Vec2) {
  static Ref<Picture> blank = New<Picture>(64, 64);
  return Image(blank);
}

Color Quality(int level) {
  const Color colors[] = {Color::FromHex("a89c8a"), Color::FromHex("5fa65a"), Color::FromHex("4a8bd0"),
                          Color::FromHex("9a5cc6"), Color::FromHex("e08a2e"), Color::FromHex("cf3d30"),
                          Color::FromHex("e8bf4a")};
  return colors[Clamp(level, 0, 6)];
}

}  // namespace Theme
