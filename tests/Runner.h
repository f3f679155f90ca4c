// The test program boots once and forks for each test, so that every test finds what was booted untouched.
// Several run at a time; one that crashes or hangs fails alone.
#pragma once

#include <functional>

// What every test finds ready: `static BootOnce boot(&StartClient);` in a file of tests. It may leave no
// thread running, since a fork takes along only the one that forks.
struct BootOnce {
  explicit BootOnce(std::function<void()> boot);
};

// Gives the running test so many seconds from now on, where the usual limit is too short.
void AllowSeconds(int seconds);
