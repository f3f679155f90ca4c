// What libFuzzer, which has the main function, asks of a program.
#include <iostream>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Screen.h"
#include "fuzz/Targets.h"

namespace {

FuzzedReader reader;

// libFuzzer's own function for this has fallen out of use, but it still watches counters of ours.
__attribute__((section("__libfuzzer_extra_counters"))) std::uint8_t steps[1 << 16];

Text WriteSeeds() {
  Text folder = Paths::Home() + "/seeds";
  Files::CreateFolder(folder);
  int number = 0;
  for (const std::string& seed : reader.seeds()) Files::Write(Str(folder, "/", number++), seed);
  return folder;
}

}  // namespace

// Called at each step of the parsers (CMakeLists.txt). Where the program lies differs in each run.
extern "C" void __wrap___sanitizer_cov_trace_pc() {
  auto place = reinterpret_cast<std::uintptr_t>(__builtin_return_address(0)) -
               reinterpret_cast<std::uintptr_t>(&WriteSeeds);
  std::uint8_t& count = steps[(place ^ place >> 16) % sizeof steps];
  if (count < UINT8_MAX) ++count;
}

#define SEEN_BY_SANITIZERS extern "C" __attribute__((visibility("default")))
SEEN_BY_SANITIZERS const char* __asan_default_options() {
  return "detect_leaks=0";
}
SEEN_BY_SANITIZERS const char* __ubsan_default_options() {
  return "abort_on_error=1:print_stacktrace=1";  // so that the input is kept
}

// Takes the target's name from the arguments, and adds the seeds unless single files are to be read.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
  static std::vector<char*> left(*arguments, *arguments + *count);
  auto target = *count > 1 ? ParseEnum<FuzzTarget>(left[1]) : std::nullopt;
  if (!target) {
    std::cerr << "fuzz TARGET [libFuzzer's options], TARGET being one of";
    for (auto& [name, value] : TableOf(FuzzTarget()).Members()) std::cerr << " " << name.View();
    std::cerr << "\n";
    std::exit(2);
  }
  reader = ReaderOf(*target);
  left.erase(left.begin() + 1);
  static Ref<Screen> screen = Screen::Headless();
  Paths::UseFreshHome();
  bool isAgain = std::any_of(left.begin() + 1, left.end(), [](char* file) { return Files::Exists(file); });
  static std::string seeds = isAgain ? "" : WriteSeeds().String();
  if (!isAgain) left.push_back(seeds.data());
  *count = static_cast<int>(left.size());
  left.push_back(nullptr);
  *arguments = left.data();
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
  try {
    reader.read({reinterpret_cast<const char*>(bytes), size});
  } catch (const Error&) {
  }
  return 0;
}
