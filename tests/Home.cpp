#include "tests/Home.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"

namespace {

constexpr int opened = 500;  // a number that nobody else gets
std::string homes;

void Open(const std::string& folder) {
  int file = open(folder.c_str(), O_PATH | O_DIRECTORY);
  dup2(file, opened);
  close(file);
}

std::string MakeFolder(const std::filesystem::path& where) {
  std::string folder = where / "tests-XXXXXX";
  if (!mkdtemp(folder.data())) Throw("no folder for the tests");
  return folder;
}

}  // namespace

void MakeHome() {
  homes = MakeFolder(std::filesystem::temp_directory_path());
  Files::CreateFolder(homes + "/booted");
  Open(homes + "/booted");
  Paths::SetHome(Str("/proc/self/fd/", opened));
  Settings::SetInt("FirstMovieBattle_", 1);  // the battle before the first login is over
}

void TakeOwnHome() {
  std::string home = MakeFolder(homes);  // not by the process's number: a long run gets one again
  Files::CopyFolder(homes + "/booted", home);
  Open(home);
}

void RemoveHomes() {
  Settings::Flush();  // so that the program's end has nothing to write any more
  Files::DeleteFolder(homes);
}
