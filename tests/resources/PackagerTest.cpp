// What the packager makes of content/, run as the build runs it.
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

class Packager : public testing::Test {
 protected:
  void Write(const char* file, const char* text) {
    Text path = Str(Paths::Home(), "/content/", file);
    Files::CreateFolder(Files::Folder(path));
    Files::Write(path, text);
  }
  // What it said: nothing when all went well.
  Text Run() {
    Write("bundles.xml", "<bundles></bundles>");
    // The packager is looked for beside the test's own program, so both have to be built into one
    // folder, wherever the tests are started from.
    std::string folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    Text said = Paths::Home() + "/said";
    // Single quotes keep a path with spaces in one piece for the shell. The redirect empties the
    // file first, so a second Run() in a test doesn't see what the first one said.
    Text command = Str("'", folder, "/packager' '", Paths::Home(), "/content' '", Paths::Home(),
                       "/shipped' 2>'", said, "'");
    bool isGood = std::system(command.CStr()) == 0;
    EXPECT_EQ(isGood, Files::Read(said).IsEmpty());
    return Files::Read(said);
  }
  Text Shipped(const char* file) { return Files::Read(Str(Paths::Home(), "/shipped/", file)); }
};

}  // namespace

TEST_F(Packager, MakesOneTableOfTheFilesOfAllFeatures) {
  Write("sharedata/items.txt", "# Things.\nid | name\n1 | sword\n");
  Write("sharedata/items/runes.txt", "id | price\n2 | 30\n");
  Write("tables/Tips.csv", "id,text\n1,a\n");
  Write("tables/Tips/runes.csv", "id,text\n2,b\n");
  // A table may consist of its folder alone, and a key that stands twice in the same file is let
  // through.
  Write("tables/Only/runes.csv", "id\n1\n1\n");
  EXPECT_EQ(Run(), "");
  // A .txt table keeps each file whole, header included, under a line with its name; the .csv
  // tables are joined under one header.
  EXPECT_EQ(Shipped("sharedata/items.txt"),
            "--- items.txt\n# Things.\nid | name\n1 | sword\n--- runes.txt\nid | price\n2 | 30\n");
  EXPECT_EQ(Shipped("clientdata/Tips.csv"), "id,text\n1,a\n2,b\n");
  EXPECT_EQ(Shipped("clientdata/Only.csv"), "id\n1\n1\n");
}

TEST_F(Packager, RefusesAKeyOfTwoFeaturesAndAnotherHeader) {
  Write("sharedata/items.txt", "id | name\n1 | sword\n");
  Write("sharedata/items/runes.txt", "id | name\n1 | rune\n");
  EXPECT_TRUE(Run().Contains("items/runes.txt: 1 stands in "));
  // The content stays from run to run, so the new key, 2 instead of 1, is all that makes this one
  // pass.
  Write("sharedata/items/runes.txt", "id | name\n2 | rune\n");
  EXPECT_EQ(Run(), "");
  Write("tables/Tips.csv", "id,text\n1,a\n");
  Write("tables/Tips/runes.csv", "id,other\n2,b\n");
  EXPECT_TRUE(Run().Contains("runes.csv: the first line isn't the table's"));
}
