// Each parser of bytes from outside is fuzzed for some seconds, under the sanitizers. The seed is fixed, so
// that most of what is found comes back; fuzz/Targets.h tells how to go on.
#ifdef __SANITIZE_ADDRESS__
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "fuzz/Targets.h"

namespace fs = std::filesystem;

namespace {

class Fuzzing : public testing::Test {
 public:
  explicit Fuzzing(const Text& target) : m_target(target) {}

  void TestBody() override {
    fs::path built = fs::canonical("/proc/self/exe").parent_path();
    Text run = Str("cd '", built.string(), "' && ./fuzz ", m_target,
                   " -seed=7 -max_total_time=5 -timeout=10 -print_final_stats=1");
    EXPECT_EQ(std::system(run.CStr()), 0);
  }

 private:
  Text m_target;
};

[[maybe_unused]] const bool registered = [] {
  for (auto& [name, value] : TableOf(FuzzTarget()).Members()) {
    testing::RegisterTest("Fuzzing", name.CStr(), nullptr, nullptr, __FILE__, __LINE__,
                          [name = name]() -> Fuzzing* { return new Fuzzing(name); });
  }
  return true;
}();

}  // namespace
#endif
