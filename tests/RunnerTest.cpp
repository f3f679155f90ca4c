// The test program tried on itself: tests that must fail, run by the program as it is.
#include <gtest/gtest.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <string>

#include "tests/Runner.h"

namespace {

// Raised before the forks, so each test starts with 1 in a copy of its own.
int booted = 0;
BootOnce boot([] { ++booted; });

struct Outcome {
  std::string output;
  int code;
};

// Runs tests that are disabled otherwise.
Outcome RunSubjects(const std::string& arguments) {
  // readlink writes no closing zero; the zeros here and the one byte held back provide it.
  char self[4096] = {};
  if (readlink("/proc/self/exe", self, sizeof self - 1) < 0) return {};
  // The shell joins both outputs into one pipe, so failures written to either are found in the
  // order they came.
  std::string command = std::string("'") + self + "' --gtest_also_run_disabled_tests " + arguments + " 2>&1";
  std::FILE* pipe = popen(command.c_str(), "r");
  Outcome outcome;
  std::array<char, 4096> part;
  // Reads to the end before pclose, or a program with much to say would stop at a full pipe or
  // lose its reader.
  while (std::size_t size = std::fread(part.data(), 1, part.size(), pipe)) {
    outcome.output.append(part.data(), size);
  }
  outcome.code = WEXITSTATUS(pclose(pipe));
  return outcome;
}

}  // namespace

TEST(RunnerSubject, DISABLED_Passes) {
  std::puts("nobody reads this");
}
TEST(RunnerSubject, DISABLED_Fails) {
  std::puts("shown with the failure");
  // Fails because the boot has left 1 there.
  EXPECT_EQ(booted, 5);
}
#ifdef __SANITIZE_ADDRESS__
// The volatile read keeps the compiler from dropping the access that is to be caught.
TEST(RunnerSubject, DISABLED_ReadsFreedMemory) {
  auto* number = new int(3);
  delete number;
  std::printf("%d", *static_cast<volatile int*>(number));
}
#endif
TEST(RunnerSubject, DISABLED_IsKilled) {
  raise(SIGTERM);
}
// The code 0 would pass for success if the runner trusted the exit code alone.
TEST(RunnerSubject, DISABLED_Exits) {
  std::exit(0);
}
// One second from here on, so that the outer test soon has its answer. The loop is needed because
// pause returns after a handled signal.
TEST(RunnerSubject, DISABLED_Hangs) {
  AllowSeconds(1);
  while (true) pause();
}
// Both allocations lose their last pointer, yet the totals below count this test as passed.
TEST(RunnerSubject, DISABLED_Leaks) {
  *static_cast<int* volatile*>(new int*) = new int(3);
}

// The sanitizers tell by themselves where a test crashed or hung.
TEST(Runner, NamesEachTestThatFailsAndWhy) {
  // The quotes keep the shell from expanding the star.
  Outcome outcome = RunSubjects("--gtest_filter='RunnerSubject.*'");
  EXPECT_NE(outcome.code, 0);
  for (const char* line : {
           "shown with the failure\n",
           "FAILED RunnerSubject.DISABLED_Fails: failed\n",
           "FAILED RunnerSubject.DISABLED_Exits: ended the process itself\n",
           "RunnerTest.cpp",
#ifdef __SANITIZE_ADDRESS__
           "FAILED RunnerSubject.DISABLED_ReadsFreedMemory: AddressSanitizer: heap-use-after-free\n",
           "FAILED RunnerSubject.DISABLED_IsKilled: ended by Terminated\n",
           "FAILED RunnerSubject.DISABLED_Hangs: hangs\n",
#else
           "FAILED RunnerSubject.DISABLED_IsKilled: ended by Terminated; this shows where: "
           "./test --sanitized --gtest_filter=RunnerSubject.DISABLED_IsKilled\n",
           "FAILED RunnerSubject.DISABLED_Hangs: hangs; this shows where: "
           "./test --sanitized --gtest_filter=RunnerSubject.DISABLED_Hangs\n",
#endif
       }) {
    EXPECT_NE(outcome.output.find(line), std::string::npos) << line << "\nis missing in\n" << outcome.output;
  }
  // What a passing test prints is held back.
  EXPECT_EQ(outcome.output.find("nobody reads this"), std::string::npos);
#ifdef __SANITIZE_ADDRESS__
  // Seven subjects here: Passes and Leaks pass, the other five fail.
  EXPECT_TRUE(outcome.output.ends_with("\n2 passed, 5 failed\n")) << outcome.output;
#else
  // Without the sanitizer ReadsFreedMemory isn't built, which leaves six subjects and four
  // failures.
  EXPECT_TRUE(outcome.output.ends_with("\n2 passed, 4 failed\n")) << outcome.output;
#endif
}

TEST(Runner, SucceedsOnlyWhenTestsPassed) {
  EXPECT_EQ(RunSubjects("--gtest_filter='RunnerSubject.*Passes'").output, "1 passed, 0 failed\n");
  EXPECT_EQ(RunSubjects("--gtest_filter='RunnerSubject.*Passes'").code, 0);
  // A filter that matches nothing must not look like success, or a misspelt name would go
  // unnoticed.
  EXPECT_NE(RunSubjects("--gtest_filter=NoSuchTest").code, 0);
  EXPECT_NE(RunSubjects("--no-such-argument").code, 0);
}

// Each sees what was booted, and nothing of the other.
TEST(Runner, BootsOnceForAll) {
  EXPECT_EQ(booted++, 1);
}
// In a shared process the increment of the test before would make this 2.
TEST(Runner, StartsEachTestAfresh) {
  EXPECT_EQ(booted++, 1);
}
