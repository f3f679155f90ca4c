// The test program boots once and forks for each test, so that every test finds what was booted untouched.
// Several run at a time; one that crashes or hangs fails alone.
#pragma once

#include <functional>

// What every test finds ready: `static BootOnce boot(&StartClient);` in a file of tests. It may leave no
// thread running, since a fork takes along only the one that forks.
struct BootOnce {
  explicit BootOnce(std::function<void()> boot);
};

// What takes long to start and only some tests need: it is booted once the others have run, for those that
// asked.
//   static BootLater game(&StartGame);
//   Play::Play() { game.Need(); }
class BootLater {
 public:
  explicit BootLater(std::function<void()> boot);
  void Need() const;  // ends the test, which starts again when everything is booted
};

// Gives the running test so many seconds from now on, where the usual limit is too short.
void AllowSeconds(int seconds);
