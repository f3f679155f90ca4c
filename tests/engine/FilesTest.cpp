/*
 * Checks reading and writing of files and what rests on it: digests, settings, homes that last as
 * long as a program, and packs. Most tests write below the persistent folder by way of In and read
 * the result back. Some count or list all that lies there, so they need a folder that starts
 * empty. Much of it is about how failure is told: a none text, an empty list or an Error,
 * depending on the call. The settings belong to the current home, so changing the home changes the
 * store.
 */
#include "engine/device/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/device/Digest.h"
#include "engine/device/Pack.h"
#include "engine/device/Paths.h"
#include "engine/device/Settings.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

// Only joins the path. Folders on the way have to be made first, or writing throws.
Text In(const char* name) {
  return Str(Paths::Persistent(), "/", name);
}

}  // namespace

TEST(Files, KeepBytesAsTheyAre) {
  // The length is given because a plain string would end at the zero byte.
  Text contents = std::string_view("\xEF\xBB\xBF a\r\n\0b\xFF", 9);
  Files::Write(In("a"), contents);
  EXPECT_EQ(Files::Read(In("a")), contents);
  Files::Append(In("a"), "more");
  EXPECT_EQ(Files::Read(In("a")), contents + "more");
  Files::Write(In("a"), "");
  // An empty file reads as an empty text, while a missing one, below, reads as none.
  EXPECT_EQ(Files::Read(In("a")), "");
  EXPECT_EQ(Files::FilesIn(Paths::Persistent()).Count(), 1);  // nothing is left beside it

  Files::Delete(In("a"));
  // Deleting what is already gone is no error.
  Files::Delete(In("a"));
  EXPECT_TRUE(Files::Read(In("a")).IsNone());
  EXPECT_TRUE(Files::Read(Paths::Persistent()).IsNone());  // a folder
}

TEST(Files, WhatCantBeReadIsntMissing) {
  EXPECT_TRUE(Files::ReadIfThere(In("missing/a")).IsNone());
  EXPECT_TRUE(Files::ReadIfThere("missing/a").IsNone());
  // The link is there but its target isn't, as with a disk that is not mounted. ReadIfThere
  // throws, so that nobody takes the file for missing and starts afresh; Read answers none in both
  // cases.
  std::filesystem::create_symlink("/not/mounted", In("link").View());
  for (const char* file : {"link", "link/a", "link/a/b"}) {
    EXPECT_THROW(Files::ReadIfThere(In(file)), Error) << file;
    EXPECT_TRUE(Files::Read(In(file)).IsNone()) << file;
  }
}

TEST(Files, TellWhyTheyCantBeWritten) {
  EXPECT_THROW(Files::Write(In("missing/a"), "x"), Error);
  EXPECT_THROW(Files::Append(In("missing/a"), "x"), Error);
  Files::CreateFolder(In("folder/inner"));
  // A folder stands where the file should go. Delete refuses it as well, though it accepts a name
  // that doesn't exist.
  EXPECT_THROW(Files::Write(In("folder"), "x"), Error);
  EXPECT_THROW(Files::Delete(In("folder")), Error);
  Files::Write(In("file"), "x");
  EXPECT_THROW(Files::CreateFolder(In("file/a")), Error);
}

TEST(Files, ReadLinesWithoutTheirEnds) {
  // Both kinds of line end are taken off, the blank line and the leading space stay, and the last
  // line counts without an end.
  Files::Write(In("lines"), "3\r\n5\n\n last");
  EXPECT_EQ(Join(Files::ReadLines(In("lines")), "|"), "3|5|| last");
  Files::Write(In("lines"), "3\n");
  EXPECT_EQ(Files::ReadLines(In("lines")).Count(), 1);
  Files::Write(In("lines"), "");
  EXPECT_EQ(Files::ReadLines(In("lines")).Count(), 0);
  // No file is told apart from an empty one, which gives a list of no lines.
  EXPECT_FALSE(Files::ReadLines(In("missing")));
}

TEST(Files, FoldersAreCopiedAndDeletedWhole) {
  Files::CreateFolder(In("1.2.3/jp/Bundle"));
  Files::Write(In("1.2.3/jp/a"), "x");
  Files::Write(In("1.2.3/b"), "x");
  Files::CopyFolder(In("1.2.3"), In("copy"));
  EXPECT_EQ(Join(Files::FoldersIn(Paths::Persistent()), "|"), "1.2.3|copy");
  // Only what lies directly in the folder is listed, so jp/a is not among it.
  EXPECT_EQ(Join(Files::FilesIn(In("1.2.3")), "|"), "b");
  Files::DeleteFolder(In("1.2.3"));
  EXPECT_FALSE(Files::FolderExists(In("1.2.3")));
  EXPECT_EQ(Files::Read(In("copy/jp/a")), "x");
  // A folder that is gone can be deleted again, and listing it gives nothing instead of throwing.
  Files::DeleteFolder(In("1.2.3"));
  EXPECT_EQ(Files::FoldersIn(In("1.2.3")).Count(), 0);
}

TEST(Files, NamesComeApart) {
  EXPECT_EQ(Files::Name("http://x/y/bundle0.pkg"), "bundle0.pkg");
  EXPECT_EQ(Files::BareName("/a.b/bundle0.pkg"), "bundle0");
  // The dot belongs to the folder here and must not be taken for the start of an extension.
  EXPECT_EQ(Files::BareName("/a.b/bundle0"), "bundle0");
  EXPECT_EQ(Files::Folder("/a.b/c/d.e"), "/a.b/c");
  EXPECT_EQ(Files::ChangeExtension("ChaosFightBg.mat", "assetbundle"), "ChaosFightBg.assetbundle");
  EXPECT_EQ(Files::ChangeExtension("a.b/ChaosFightBg", "assetbundle"), "a.b/ChaosFightBg.assetbundle");
}

// Names are judged part by part: "..a/b.." passes since no part is just "..", while "a/../b" is
// refused although it would end up inside.
TEST(Files, NamesFromOutsideStayInside) {
  for (const char* name : {"a", "a/b.csv", "..a/b..", "a//b"}) EXPECT_TRUE(Files::StaysInside(name)) << name;
  for (const char* name : {"", "/a", "..", "../a", "a/../b", "a/.."}) {
    EXPECT_FALSE(Files::StaysInside(name)) << name;
    EXPECT_THROW(Files::Inside("/folder", name), Error) << name;
  }
  // The system ends a path at a zero byte, so it would open another file than the one that was
  // checked.
  EXPECT_FALSE(Files::StaysInside(std::string_view("a\0b", 3)));
  EXPECT_EQ(Files::Inside("/folder", "a/b"), "/folder/a/b");
}

TEST(Digest, IsWhatOthersCompute) {
  EXPECT_EQ(Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  // Only the length is fixed here, and that the second argument changes the result.
  EXPECT_EQ(PasswordDigest("secret", "1").Size(), 64u);
  EXPECT_FALSE(PasswordDigest("secret", "1") == PasswordDigest("secret", "2"));
}

TEST(Settings, OutlastTheProgram) {
  // Holds the very characters that could break a file of name=value lines: an equals sign, a line
  // end, quotes and a backslash.
  Text key = "Zhao = \\n\n\"1\"_FightSpeed";
  Settings::SetInt(key, -3);
  Settings::SetText("note", "a=\\b\n\"c\"");
  Settings::SetText("empty", "");
  Settings::Flush();
  // Set after the Flush, so only leaving this home can bring it to the disk.
  Settings::SetInt("unsaved", 1);
  EXPECT_EQ(Settings::GetInt("unsaved"), 1);

  Text home = Paths::Home();
  Paths::SetHome(home + "/other");  // another home is another store, and the first is saved when it is left
  EXPECT_FALSE(Settings::Has(key));
  Paths::SetHome(home);
  EXPECT_EQ(Settings::GetInt(key), -3);
  EXPECT_EQ(Settings::GetInt("unsaved"), 1);
  EXPECT_EQ(Settings::GetText("note"), "a=\\b\n\"c\"");
  EXPECT_TRUE(Settings::Has("empty"));

  Settings::DeleteAll();
  EXPECT_FALSE(Settings::Has(key));
}

TEST(Settings, ReachTheDiskSoonAfterTheLastChange) {
  Clock::UseFixedSteps(1);
  Settings::SetInt("first", 1);
  Settings::Flush();
  // No Flush follows this one; the frames alone must get it saved.
  Settings::SetInt("last", 1);
  for (int second = 0; second <= 10; ++second) World::Frame();
  EXPECT_TRUE(Files::Read(Paths::Home() + "/settings").Contains("last=1"));
}

TEST(Settings, AnswerTheOtherValueForWhatIsMissing) {
  Settings::SetText("text", "7");
  // A text isn't turned into a number, even if it looks like one: the answer is 5 and not 7.
  EXPECT_EQ(Settings::GetInt("text", 5), 5);
  EXPECT_EQ(Settings::GetInt("missing"), 0);
  EXPECT_EQ(Settings::GetText("missing"), "");
  EXPECT_EQ(Settings::GetText("missing", "x"), "x");
}

TEST(Paths, FreshHomeGoesWithTheProgram) {
  // Worked out before the fork, because the child moves to another home and has to leave its
  // address where the parent looks.
  std::string home = Str(Paths::Persistent(), "/home").String();
  pid_t program = fork();
  if (program == 0) {
    Paths::UseFreshHome();
    Settings::SetInt("changed", 1);
    Files::Write(home, Paths::Home());
    // Ends the child by std::exit, which still runs what was registered for the end of the
    // program; _exit would skip that. The code 0 says that the home existed until then.
    std::exit(Files::FolderExists(Paths::Persistent()) ? 0 : 1);
  }
  // Starts as a failure, so a waitpid that fails can't pass for a good end.
  int status = -1;
  waitpid(program, &status, 0);
  EXPECT_EQ(status, 0);
  // Without this the next check would prove nothing, since an empty path is no folder either.
  EXPECT_FALSE(Files::Read(home).IsEmpty());
  EXPECT_FALSE(Files::FolderExists(Files::Read(home)));
}

TEST(Files, PacksAreReadOnlyWhenTheyAreWhole) {
  std::string pack = WritePack({{"a/b.txt", "first"}, {"c", ""}, {"d", "last"}});
  Files::Write(In("pack"), pack);
  FileView view(In("pack"));
  std::vector<PackedFile> files = ReadPack(view);
  ASSERT_EQ(files.size(), 3u);
  EXPECT_EQ(files[0].path, "a/b.txt");
  EXPECT_EQ(files[0].content, "first");
  EXPECT_EQ(files[2].content, "last");
  EXPECT_TRUE(ReadPack(WritePack({})).empty());

  for (std::size_t size = 0; size < pack.size(); ++size) {  // wherever it was cut
    EXPECT_THROW(ReadPack(std::string_view(pack).substr(0, size)), Error) << size;
  }
  // Either the writing or the reading may refuse such a path.
  for (const char* path : {"../a", "/a", "a/../../b", ""})
    EXPECT_THROW(ReadPack(WritePack({{path, "x"}})), Error);
  // Comes after the cuts because it changes the pack in place, and those need it as it was
  // written.
  pack[4 + 16 + 7] = 0;  // the second has the first one's number
  EXPECT_THROW(ReadPack(pack), Error);
  // A view throws where Files::Read would answer none.
  EXPECT_THROW(FileView(In("missing")), Error);
  EXPECT_THROW(FileView(Paths::Persistent()), Error);
}
