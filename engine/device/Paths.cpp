#include "engine/device/Paths.h"

#include <cstdlib>
#include <filesystem>

#include "engine/device/Files.h"

namespace {

struct Folders {
  Text home, packaged, data;
  PlatformKind platform = PlatformKind::Other;
};

Folders& Set() {
  static Folders folders;
  return folders;
}

Text DefaultHome() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* user = std::getenv("HOME");
  if (data && *data) return Str(data, "/three-kingdoms");
  return Str(user ? Text(user) : Paths::Working(), "/.local/share/three-kingdoms");
}

}  // namespace

namespace Paths {

Text Home() {
  if (Set().home.IsNone()) SetHome(DefaultHome());
  return Set().home;
}

Text Persistent() {
  return Home() + "/data";
}

Text Packaged() {
  return Set().packaged.IsNone() ? Working() + "/content" : Set().packaged;
}

Text Data() {
  return Set().data.IsNone() ? Working() + "/content" : Set().data;
}

Text Working() {
  return std::filesystem::current_path().string();
}

PlatformKind Platform() {
  return Set().platform;
}

void SetHome(std::string_view folder) {
  Set().home = folder;
  Files::CreateFolder(Persistent());
}

void SetPackaged(std::string_view folder) {
  Set().packaged = folder;
}

void SetData(std::string_view folder) {
  Set().data = folder;
}

void SetPlatform(PlatformKind platform) {
  Set().platform = platform;
}

}  // namespace Paths
