#include "engine/device/FileChanges.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace fs = std::filesystem;

namespace {

// Changes wait in the first folder and are decided by its new name. In both, files lie under "write" and
// "delete" as they do in the persistent folder.
fs::path WaitingFolder() {
  return fs::path(Paths::Persistent().View()) / "UpdateWaiting";
}
fs::path Decided() {
  return fs::path(Paths::Persistent().View()) / "UpdateDecided";
}

void Keep(const char* change, std::string_view path, std::string_view content) {
  fs::path inside = fs::path(path).lexically_relative(Paths::Persistent().View());
  fs::path file = WaitingFolder() / change / Files::Inside(".", inside.native()).View();
  Files::CreateFolder(file.parent_path().native());
  Files::Write(file.native(), content);
  Files::Sync(file.native());
}

// Each file below the folder, with the place in the persistent folder that it stands for.
template <class Change>
void ForAll(const fs::path& folder, const Change& change) {
  std::vector<fs::path> files;
  if (!fs::exists(folder)) return;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
    if (!entry.is_directory()) files.push_back(entry.path());
  }
  for (const fs::path& file : files) {
    change(file, fs::path(Paths::Persistent().View()) / file.lexically_relative(folder));
  }
}

bool IsDeleted(const fs::path& place) {
  return fs::exists(WaitingFolder() / "delete" / place.lexically_relative(Paths::Persistent().View()));
}

// Whether nothing is left in it.
bool IsEmptied(const fs::path& folder) {
  return std::all_of(fs::recursive_directory_iterator(folder), fs::recursive_directory_iterator(),
                     [](auto& entry) { return entry.is_directory() || IsDeleted(entry.path()); });
}

// Once it is decided there is no way back. What is deleted makes room: a file for a folder of its name, and
// the other way round.
void CheckPlace(const fs::path& place) {
  fs::path folder = place.parent_path();
  while (!fs::exists(folder)) folder = folder.parent_path();
  bool isFolder = fs::is_directory(folder);
  if (isFolder) Files::CreateFolder(place.parent_path().native());
  if (!isFolder && IsDeleted(folder)) folder = folder.parent_path(), isFolder = true;
  bool canChange =
      isFolder && access(folder.c_str(), W_OK) == 0 && (!fs::is_directory(place) || IsEmptied(place));
  if (!canChange) Throw("can't be changed: " + place.native());
}

}  // namespace

void FileChanges::Complete() {
  ForAll(Decided() / "delete", [](auto&, const fs::path& place) {
    if (Files::Exists(place.native())) Files::Delete(place.native());  // it may be a folder by now
  });
  ForAll(Decided() / "write", [](const fs::path& file, const fs::path& place) {
    Files::CreateFolder(place.parent_path().native());
    if (fs::is_directory(place)) Files::DeleteFolder(place.native());
    fs::rename(file, place);
  });
  Files::DeleteFolder(Decided().native());
}

void FileChanges::Begin() {
  Complete();
  Files::DeleteFolder(WaitingFolder().native());
}

void FileChanges::Write(std::string_view path, std::string_view content) {
  Keep("write", path, content);
}

void FileChanges::Delete(std::string_view path) {
  Keep("delete", path, "");
}

void FileChanges::Commit() {
  if (!Files::FolderExists(WaitingFolder().native())) return;
  for (const char* change : {"delete", "write"}) {
    ForAll(WaitingFolder() / change, [](auto&, const fs::path& place) { CheckPlace(place); });
  }
  fs::rename(WaitingFolder(), Decided());
  Complete();
}
