// Whatever a disk does to an account, the player goes on: as it was last, or a little before.
#include "clientdll/AccountFile.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>

#include "engine/base/Error.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

Text Path() {
  return Str(Paths::Persistent(), "/account.txt");
}

// An account that began with ten heroes, and has won two more since.
void Play() {
  AccountFile first;
  first.Open(Path());
  first.Change("Player", R"({"level":3})");
  first.Change("Heroes", "[10]");
  first.Save();
  for (const char* heroes : {"[11]", "[12]"}) {
    first.Change("Heroes", heroes);
    first.Save();
  }
}

struct Found {
  std::string heroes;
  bool isOlder;
};
Found Open() {
  AccountFile file;
  file.Open(Path());
  EXPECT_EQ(file.Saved("Player"), R"({"level":3})");
  return {file.Saved("Heroes"), file.IsOlder()};
}

}  // namespace

TEST(AccountFile, SurvivesADamagedByteAnywhere) {
  Play();
  Text sound = Files::Read(Path()), copy = Files::Read(Path() + ".last");
  std::size_t lastPiece = sound.View().rfind("Heroes");  // may look as if the program had been killed
  EXPECT_EQ(Open().heroes, "[12]");
  for (std::size_t place = 0; place < sound.Size() - 1; place += 3) {
    std::string damaged = sound.String();
    damaged[place] = '\1';
    Files::Write(Path(), damaged);
    Files::Write(Path() + ".last", copy);
    Found found = Open();
    EXPECT_TRUE(found.isOlder || place >= lastPiece) << place;
    EXPECT_TRUE(found.heroes == "[10]" || found.heroes == "[11]") << place << ": " << found.heroes;
  }
}

TEST(AccountFile, SurvivesBeingCutOffAnywhere) {
  Play();
  Text sound = Files::Read(Path()), copy = Files::Read(Path() + ".last");
  for (std::size_t size = 0; size < sound.Size(); size += 3) {
    Files::Write(Path(), sound.View().substr(0, size));
    Files::Write(Path() + ".last", copy);
    EXPECT_FALSE(Open().heroes.empty()) << size;
  }
}

// Whoever takes it for missing begins anew, and writes over an account that may be sound.
TEST(AccountFile, RefusesWhatIsThereAndCantBeRead) {
  const std::pair<const char*, void (*)(const Text& path)> ways[] = {
      {"a link that leads nowhere",
       [](const Text& path) { std::filesystem::create_symlink("/not/mounted", path.View()); }},
      {"a link to itself",
       [](const Text& path) { std::filesystem::create_symlink(path.View(), path.View()); }},
      {"a pipe", [](const Text& path) { mkfifo(path.CStr(), 0600); }},
      {"changed by an editor", [](const Text& path) { Files::Write(path, "Player {\"level\":60}\n= 1\n"); }}};
  for (auto [way, spoil] : ways) {
    Play();
    for (const char* file : {"", ".last"}) {
      Files::Delete(Path() + file);
      spoil(Path() + file);
    }
    EXPECT_THROW(AccountFile().Open(Path()), Error) << way;
    for (const char* file : {"", ".last"}) Files::Delete(Path() + file);
  }
  Text folder = Str(Paths::Persistent(), "/saves");
  std::filesystem::create_symlink("/not/mounted", folder.View());
  EXPECT_THROW(AccountFile().Open(folder + "/account.txt"), Error);
  EXPECT_NO_THROW(AccountFile().Open(Paths::Persistent() + "/none/yet/account.txt"));
}
