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

// The folder "content" beside the program or above it, as in a checkout.
Text Content() {
  std::error_code error;
  std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error);
  while (folder.has_relative_path()) {
    folder = folder.parent_path();
    if (Files::FolderExists((folder / "content").native())) return (folder / "content").string();
  }
  return Paths::Working() + "/content";
}

}  // namespace

namespace Paths {

Text Home() {
  if (Set().home.IsNone()) SetHome(UsualHome());
  return Set().home;
}

Text UsualHome() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* user = std::getenv("HOME");
  if (data && *data) return Str(data, "/three-kingdoms");
  return Str(user ? Text(user) : Working(), "/.local/share/three-kingdoms");
}

Text Persistent() {
  return Home() + "/data";
}

Text Packaged() {
  if (Set().packaged.IsNone()) SetPackaged(Content());
  return Set().packaged;
}

Text Data() {
  if (Set().data.IsNone()) SetData(Content());
  return Set().data;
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

void UseFreshHome() {
  static std::string home = std::filesystem::temp_directory_path() / "home-XXXXXX";
  if (!mkdtemp(home.data())) Throw("no room for a fresh home");
  std::atexit([] { Guarded("leaving the home", [] { Files::DeleteFolder(home); }); });
  SetHome(home);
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
