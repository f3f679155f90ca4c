/*
 * Makes changed versions of an image, and keeps them in one map for as long as the program runs.
 * The first request reserves room on a sheet and leaves behind a function that cuts and changes
 * the pixels later; further requests get the same image back.
 */
#include "engine/draw/Image.h"

#include <map>
#include <tuple>

#include "engine/draw/Sheet.h"

namespace {

using Change = Ref<Picture> (Picture::*)();

// The change happens when somebody looks.
Image Changed(const Image& image, Change change, const char* name) {
  // No picture gives no picture, and no entry in the map.
  if (!image) return {};
  struct Known {
    Ref<Picture> source;  // so that no other picture gets its address
    Image changed;
  };
  static std::map<std::tuple<const void*, float, float, float, float, std::string_view>, Known> all;
  const Rect& area = image.area;
  Known& known = all[{image.picture.Raw(), area.x, area.y, area.width, area.height, name}];
  if (!known.source) {
    known.source = image.picture;
    int x = static_cast<int>(area.x), y = static_cast<int>(area.y);
    int width = static_cast<int>(area.width), height = static_cast<int>(area.height);
    // Holds its own reference to the source, as it may run long after the caller's image is gone.
    known.changed = Sheet::Add(width, height, [=, source = image.picture] {
      return (source->Cut(x, y, width, height).Get()->*change)();
    });
    known.changed.border = image.border;
    known.changed.isWoven = image.isWoven;
    known.changed.sharpness = image.sharpness;
  }
  return known.changed;
}

}  // namespace

Image Image::Grey() const {
  return Changed(*this, &Picture::Grey, "grey");
}

Image Image::Bright() const {
  return Changed(*this, &Picture::Bright, "bright");
}

Image Image::Clipped() const {
  return Changed(*this, &Picture::Clipped, "clipped");
}
