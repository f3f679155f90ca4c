// The program is killed at each change that it makes to files: the next start finds what was there before, or
// after.
#include <fcntl.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <functional>

#include <gtest/gtest.h>

#include "clientdll/AccountFile.h"
#include "engine/device/FileChanges.h"
#include "engine/device/Files.h"
#include "engine/device/KeptFile.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

int untilEnd = 0;  // so many changes are made yet; 0 for all
int waits = 0;     // for the disk

void Count() {
  if (untilEnd && --untilEnd == 0) _exit(9);
}

}  // namespace

// They stand before those of the system, for this program and its libraries.
extern "C" {
[[gnu::visibility("default")]] ssize_t write(int file, const void* bytes, std::size_t count) {
  Count();
  return syscall(SYS_write, file, bytes, count);
}
[[gnu::visibility("default")]] int rename(const char* from, const char* to) noexcept {
  Count();
  return static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}
[[gnu::visibility("default")]] int fsync(int file) {
  ++waits;
  return static_cast<int>(syscall(SYS_fsync, file));
}
}

namespace {

// True when the program came to the end of what it does.
bool Survives(int changes, const std::function<void()>& what) {
  pid_t child = fork();
  if (!child) {
    untilEnd = changes;
    what();
    _exit(0);
  }
  int status = 0;
  waitpid(child, &status, 0);
  return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

struct Keeper {
  const char* name;
  std::function<void(const std::string& content)> keep;
  std::function<std::string()> next;  // what the next start finds
};

TEST(Killed, AtEachChangeOfWhatMatters) {
  Text folder = Paths::Persistent();
  auto kept = [=] { return KeptFile(folder + "/kept", [](const std::string&, bool) { return true; }); };
  auto account = [=] {
    AccountFile file;
    file.Open(folder + "/account");
    return file;
  };
  const Keeper keepers[] = {{"a file", [=](auto& content) { kept().Write(content + "\n"); },
                             [=] {
                               std::string content = kept().Read();
                               return content.substr(0, content.size() - 1);
                             }},
                            {"an account",
                             [=](auto& content) {
                               AccountFile file = account();
                               file.Change("Heroes", content);
                               file.Save();
                             },
                             [=] { return account().Saved("Heroes"); }},
                            {"an update",
                             [=](auto& content) {
                               FileChanges::Begin();
                               FileChanges::Write(folder + "/one", content);
                               FileChanges::Write(folder + "/other", content);
                               FileChanges::Commit();
                             },
                             [=] {
                               FileChanges::Complete();
                               std::string one = Files::Read(folder + "/one").String();
                               return one == Files::Read(folder + "/other").String() ? one : "a part";
                             }}};
  for (const Keeper& keeper : keepers) {
    int changes = 0;
    for (bool isDone = false; !isDone;) {
      keeper.keep("old");
      isDone = Survives(++changes, [&] { keeper.keep("new"); });
      std::string found = keeper.next();
      EXPECT_TRUE(found == "new" || (found == "old" && !isDone))
          << keeper.name << ", " << changes << ": " << found;
    }
    EXPECT_GT(changes, 2) << keeper.name;
  }
}

// No frame waits for them, and none is seen before they are kept.
TEST(Killed, WithSettingsThatWereSeen) {
  Clock::UseFixedSteps(1);
  Text file = Paths::Home() + "/settings";
  auto start = [](const Text& home) {
    Paths::SetHome(home);
    Settings::Has("");
  };
  Settings::Flush();
  waits = 0;
  for (int page = 0; page < 30; ++page) {
    Settings::SetInt("page", page);
    World::Frame();
    EXPECT_TRUE(KeptFile(file).Read().ends_with(Str("page=", page, "\n").View()));
  }
  Text before = Files::Read(file);
  Settings::SetInt("page", 29);
  World::Frame();
  EXPECT_EQ(Files::Read(file), before);
  EXPECT_EQ(waits, 0);

  for (int page : {30, 31}) {
    Settings::SetInt("page", page);
    World::Frame();
    Text home = Paths::Home(), killed = Files::Read(file) + "page=";  // in the midst of the next one
    start(home + "/other");  // which still writes the settings of the home that it leaves
    Files::Write(file, killed);
    start(home);
    EXPECT_EQ(Settings::GetInt("page"), page);
  }
}

}  // namespace
