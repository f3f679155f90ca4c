// Scripted play: each script in tests/journeys is a test, played by the client itself from the start. A
// first line "#! --online" gives the client more arguments. NAME.sequel is played after NAME.journey by a
// client that starts anew and has what the first one kept, and then once more on a disk that is full.
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/device/Paths.h"
#include "tests/Runner.h"

namespace fs = std::filesystem;

namespace {

class Journey : public testing::Test {
 public:
  explicit Journey(fs::path script) : m_script(std::move(script)) {}

  void TestBody() override {
    AllowSeconds(600);
    std::string pictures = "--pictures '" + (Built() / "pictures" / m_script.stem()).string() + "'";
    Play(m_script, pictures);
    fs::path sequel = fs::path(m_script).replace_extension("sequel");
    if (HasFailure() || !fs::exists(sequel)) return;
    Play(sequel, pictures);
    Play(sequel, "", "trap '' XFSZ; ulimit -f 0; ");
  }

 private:
  static fs::path Built() { return fs::canonical("/proc/self/exe").parent_path(); }

  static void Play(const fs::path& script, const std::string& pictures, const std::string& before = "") {
    std::string play = before + "ASAN_OPTIONS=detect_leaks=0 '" + (Built() / "client").string() +
                       "' --headless " + MoreArguments(script) + " --home '" + Paths::Home().String() +
                       "/played' --journey '" + script.string() + "' " + pictures;
    EXPECT_EQ(std::system(play.c_str()), 0) << play;
  }

  static std::string MoreArguments(const fs::path& script) {
    std::string line;
    std::ifstream file(script);
    std::getline(file, line);
    return line.starts_with("#!") ? line.substr(2) : "";
  }

  fs::path m_script;
};

[[maybe_unused]] const bool registered = [] {
  std::error_code none;
  std::set<fs::path> files(fs::directory_iterator("tests/journeys", none), {});
  for (auto& file : files) {
    if (file.extension() != ".journey") continue;
    testing::RegisterTest("Journeys", file.stem().c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [file]() -> Journey* { return new Journey(file); });
  }
  return true;
}();

}  // namespace
