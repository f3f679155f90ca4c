// The test program: tests [--gtest_filter=...] [--gtest_list_tests] [--jobs=N] [--limit=SECONDS] [--verbose]
// ASAN_OPTIONS=detect_leaks=1:malloc_context_size=30 looks for leaks after each test, and tells who made
// them.
#include <gtest/gtest.h>
#include <sanitizer/common_interface_defs.h>
#include <sanitizer/lsan_interface.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <iostream>
#include <map>
#include <string>
#include <thread>
#include <tuple>
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "tests/Home.h"
#include "tests/Runner.h"

// Leaks are looked for only when asked, since the booted state is never taken down. To know of each piece of
// memory by whose call it was taken costs a fifth of the time.
extern "C" __attribute__((visibility("default"))) const char* __asan_default_options() {
  return "detect_leaks=0:malloc_context_size=2:print_legend=0";
}

namespace {

// Exit codes unlike those with which a test itself or a sanitizer might end the process.
constexpr int kPassed = 42, kFailed = 43, kWaits = 44, kSkipped = 45;

struct Options {
  int jobs = std::max(1u, std::thread::hardware_concurrency());
  int limit = 600;  // a busy machine takes long
  bool verbose = false;
};

struct Running {
  const testing::TestInfo* test;
  std::FILE* output;
};

std::vector<std::function<void()>>& Boots() {
  static std::vector<std::function<void()>> boots;
  return boots;
}

std::vector<std::function<void()>>& LaterBoots() {
  static std::vector<std::function<void()>> boots;
  return boots;
}
bool isAllBooted = false;

std::string FullName(const testing::TestInfo* test) {
  return std::string(test->test_suite_name()) + "." + test->name();
}

class FailurePrinter : public testing::EmptyTestEventListener {
  void OnTestPartResult(const testing::TestPartResult& result) override {
    if (result.passed()) return;
    std::cout << (result.file_name() ? result.file_name() : "?") << ":" << result.line_number() << ": "
              << result.message() << std::endl;
  }
};

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    std::string argument = arguments[i];
    if (std::sscanf(arguments[i], "--jobs=%d", &options.jobs) == 1 && options.jobs > 0) continue;
    if (std::sscanf(arguments[i], "--limit=%d", &options.limit) == 1 && options.limit > 0) continue;
    if (argument != "--verbose") {
      std::cerr << "unknown argument " << argument << "\n";
      std::exit(2);
    }
    options.verbose = true;
  }
  return options;
}

// GoogleTest applies its filter, or lists the tests, also when it runs them zero times.
std::vector<const testing::TestInfo*> SelectTests() {
  GTEST_FLAG_SET(repeat, 0);
  std::ignore = RUN_ALL_TESTS();
  GTEST_FLAG_SET(repeat, 1);
  std::vector<const testing::TestInfo*> selected;
  auto& all = *testing::UnitTest::GetInstance();
  for (int suite = 0; suite < all.total_test_suite_count(); ++suite) {
    for (int test = 0; test < all.GetTestSuite(suite)->total_test_count(); ++test) {
      auto* info = all.GetTestSuite(suite)->GetTestInfo(test);
      if (info->should_run()) selected.push_back(info);
    }
  }
  return selected;
}

// The last part of what a test wrote; a report stands at its end.
std::string ReadOutput(std::FILE* file) {
  constexpr long most = 100'000;
  std::fseek(file, 0, SEEK_END);
  long size = std::ftell(file);
  std::fseek(file, std::max(0l, size - most), SEEK_SET);
  std::string text(std::min(size, most), '\0');
  text.resize(std::fread(text.data(), 1, text.size(), file));
  std::fclose(file);
  return text;
}

// What booting writes is shown only when it fails.
void Boot(const std::vector<std::function<void()>>& boots) {
  std::fflush(nullptr);
  std::FILE* output = std::tmpfile();
  int shown[] = {dup(STDOUT_FILENO), dup(STDERR_FILENO)};
  __sanitizer_set_report_fd(reinterpret_cast<void*>(static_cast<std::intptr_t>(shown[1])));
  dup2(fileno(output), STDOUT_FILENO);
  dup2(fileno(output), STDERR_FILENO);
  std::string error;
  try {
    for (auto& boot : boots) boot();
  } catch (const std::exception& thrown) {
    error = thrown.what();
  }
  std::fflush(nullptr);  // else every test would write it again
  dup2(shown[0], STDOUT_FILENO);
  dup2(shown[1], STDERR_FILENO);
  __sanitizer_set_report_fd(reinterpret_cast<void*>(STDERR_FILENO));
  close(shown[0]), close(shown[1]);
  std::string written = ReadOutput(output);
  auto threads = std::filesystem::directory_iterator("/proc/self/task");
  if (std::distance(begin(threads), end(threads)) > 1)
    error = "a thread is left running, which the tests would miss";
  if (error.empty()) return;
  std::cerr << written << "booting failed: " << error << std::endl;
  std::exit(1);
}

// Tells where the test hangs, then lets the same signal end it; so does a second one, if telling hangs too.
void OnTimeOut(int signal) {
  alarm(5);
  __sanitizer_print_stack_trace();
  raise(signal);
}

[[noreturn]] void RunHere(const testing::TestInfo* test, int output, int limit) {
  setpgid(0, 0);
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  SeedRandom(1);
  rlimit mostWritten{1 << 28, 1 << 28};
  setrlimit(RLIMIT_FSIZE, &mostWritten);
  dup2(output, STDOUT_FILENO);
  dup2(output, STDERR_FILENO);
  std::freopen("/dev/null", "r", stdin);

  struct sigaction onTimeOut {};
  onTimeOut.sa_handler = &OnTimeOut;
  onTimeOut.sa_flags = SA_RESETHAND | SA_NODEFER;
  sigaction(SIGALRM, &onTimeOut, nullptr);
  alarm(limit);
  TakeOwnHome();

  GTEST_FLAG_SET(filter, FullName(test));
  bool passed = RUN_ALL_TESTS() == 0 && !__lsan_do_recoverable_leak_check();
  std::cout.flush();
  std::fflush(nullptr);
  _exit(!passed ? kFailed : testing::UnitTest::GetInstance()->skipped_test_count() ? kSkipped : kPassed);
}

// Why a test failed, in a few words.
std::string Reason([[maybe_unused]] const std::string& name, int status, const std::string& output) {
  if (WIFSIGNALED(status)) {
    std::string how =
        WTERMSIG(status) == SIGALRM ? "hangs" : std::string("ended by ") + strsignal(WTERMSIG(status));
#ifndef __SANITIZE_ADDRESS__  // whose report tells where
    how += "; this shows where: ./test --sanitized --gtest_filter=" + name;
#endif
    return how;
  }
  if (WEXITSTATUS(status) == kFailed) return "failed";
  for (std::string report : {"AddressSanitizer: ", "runtime error: "}) {
    auto at = output.find(report);
    if (at == std::string::npos) continue;
    auto end = std::min(output.find('\n', at), output.find(" on address", at));
    return output.substr(at, end - at);
  }
  return "ended the process itself";
}

// Waits for whichever child ends next, and ends what it started and left behind.
std::pair<pid_t, int> WaitForOne() {
  siginfo_t ended{};
  waitid(P_ALL, 0, &ended, WEXITED | WNOWAIT);
  kill(-ended.si_pid, SIGKILL);
  int status = 0;
  waitpid(ended.si_pid, &status, 0);
  return {ended.si_pid, status};
}

struct Results {
  std::size_t all = 0, ended = 0;
  std::vector<std::string> failed, skipped;       // the tests' names, each with its reason
  std::vector<const testing::TestInfo*> waiting;  // for what is booted later
};

// On a terminal the last line tells how far it is, until something else is written there.
void ShowLastLine(const std::string& line) {
  if (isatty(STDOUT_FILENO)) std::cout << "\r\033[K" << line << std::flush;
}
void ShowProgress(const Results& results) {
  ShowLastLine(std::to_string(results.ended) + " of " + std::to_string(results.all) + " tests, " +
               std::to_string(results.failed.size()) + " failed");
}

void RunAll(const std::vector<const testing::TestInfo*>& tests, const Options& options, Results& results) {
  std::map<pid_t, Running> running;
  for (auto next = tests.begin(); next != tests.end() || !running.empty();) {
    if (next != tests.end() && static_cast<int>(running.size()) < options.jobs) {
      std::FILE* output = std::tmpfile();
      pid_t child = fork();
      if (child == 0) RunHere(*next, fileno(output), options.limit);
      running[child] = {*next++, output};
      continue;
    }
    auto [child, status] = WaitForOne();
    Running ended = running.extract(child).mapped();
    std::string output = ReadOutput(ended.output), name = FullName(ended.test);
    if (WIFEXITED(status) && WEXITSTATUS(status) == kWaits && !isAllBooted) {
      results.waiting.push_back(ended.test);
      continue;
    }
    bool skipped = WIFEXITED(status) && WEXITSTATUS(status) == kSkipped;
    bool passed = skipped || (WIFEXITED(status) && WEXITSTATUS(status) == kPassed);
    if (skipped) results.skipped.push_back(name + ": " + output);
    if (!passed) results.failed.push_back(name + ": " + Reason(name, status, output));
    ++results.ended;
    if (!passed || options.verbose) {
      ShowLastLine("");
      std::cout << "--- " << (passed ? name + ": passed" : results.failed.back()) << "\n"
                << output << std::endl;
    }
    ShowProgress(results);
  }
}

// Nothing is left to the machine: neither the date, nor luck, nor how fast it is.
void TakeOwnTime() {
  Clock::SetLocalNow(DateTime(2026, 3, 1, 12));
  Clock::UseFixedSteps(1 / 30.);
}

Results RunInStages(const std::vector<const testing::TestInfo*>& tests, const Options& options) {
  Results results;
  results.all = tests.size();
  if (tests.empty()) return results;
  ShowProgress(results);
  MakeHome();
  TakeOwnTime();
  Boot(Boots());
  RunAll(tests, options, results);
  if (!results.waiting.empty()) {
    Boot(LaterBoots());
    isAllBooted = true;
    RunAll(results.waiting, options, results);
  }
  RemoveHomes();
  ShowLastLine("");
  return results;
}

}  // namespace

BootOnce::BootOnce(std::function<void()> boot) {
  Boots().push_back(std::move(boot));
}

BootLater::BootLater(std::function<void()> boot) {
  LaterBoots().push_back(std::move(boot));
}

void BootLater::Need() const {
  if (!isAllBooted) _exit(kWaits);
}

void AllowSeconds(int seconds) {
  alarm(seconds);
}

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  Options options = ReadOptions(count, arguments);
  auto& listeners = testing::UnitTest::GetInstance()->listeners();
  delete listeners.Release(listeners.default_result_printer());
  listeners.Append(new FailurePrinter());

  auto tests = SelectTests();
  if (GTEST_FLAG_GET(list_tests)) return 0;
  auto [all, ended, failed, skipped, waiting] = RunInStages(tests, options);
  for (auto& name : skipped) std::cout << "SKIPPED " << name;
  for (auto& name : failed) std::cout << "FAILED " << name << "\n";
  std::cout << tests.size() - failed.size() - skipped.size() << " passed, " << failed.size() << " failed";
  if (!skipped.empty()) std::cout << ", " << skipped.size() << " skipped";
  std::cout << std::endl;
  return failed.empty() && !tests.empty() ? 0 : 1;
}
