#include "engine/device/Device.h"

#include <unistd.h>

#include <algorithm>
#include <thread>

#include "engine/device/Digest.h"
#include "engine/device/Files.h"

namespace {

Vec2 screenSize = {1280, 720};

Text FirstLine(std::string_view path, const Text& otherwise) {
  List<Text> lines = Files::ReadLines(path);
  return lines && lines.Count() > 0 ? lines[0].Trim() : otherwise;
}

}  // namespace

namespace Device {

Text Model() {
  return FirstLine("/sys/class/dmi/id/product_name", "PC");
}

Text Name() {
  char name[256] = {};
  gethostname(name, sizeof name - 1);
  return name;
}

Text UniqueId() {
  // The machine's own id is not for others to see.
  return Md5(Str("three-kingdoms ", FirstLine("/etc/machine-id", Name())));
}

int ProcessorCount() {
  return std::max(1u, std::thread::hardware_concurrency());
}

// Nothing here tells about the graphics without a window, but any desktop outdoes the phones that devices are
// rated against.
Text GraphicsName() {
  return "Desktop graphics";
}

int GraphicsMemory() {
  return 512;
}

int PixelFillRate() {
  return 6000;
}

Vec2 ScreenSize() {
  return screenSize;
}

void SetScreenSize(Vec2 size) {
  screenSize = size;
}

}  // namespace Device
