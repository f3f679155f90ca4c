// Whoever has played before finds all that he had. Beside this file lies the account of somebody who has
// lived through much, a record a line; what new players have says nothing of it.
//
// When this fails, players would lose what is named here with their next save. Give it its old name back.
// What has to change becomes a new field beside the old one, which stays: when somebody returns
// (Moment::Return) the feature moves over what that holds. For what is new in a release play the account
// anew:
//
//   ACCOUNT=take ./test --gtest_filter='PlayedAccount.*'
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <map>
#include <set>

#include "abi/ClientEnums.h"
#include "abi/FamilyRecords.h"
#include "clientdll/activities/quests/Quests.h"
#include "engine/device/Files.h"
#include "engine/device/KeptFile.h"
#include "engine/device/Paths.h"
#include "game/native/import/Callbacks.h"
#include "game/native/import/Client.h"
#include "tests/OfflineGame.h"

namespace {

constexpr const char* kept = "tests/clientdll/PlayedAccount.txt";
constexpr double secondsOfYear = 365 * 86400, secondsBetweenSaves = 11;

KeptFile FileOfPlayer() {
  return KeptFile(Paths::Persistent() + "/offline/played%64%1.txt");
}

// By their names; what was saved last counts.
std::map<std::string, std::string> RecordsIn(const Text& account) {
  std::map<std::string, std::string> records;
  for (const Text& line : account.Split("\n")) {
    std::size_t blank = line.View().find(' ');
    if (blank != std::string_view::npos)
      records[line.String().substr(0, blank)] = line.String().substr(blank + 1);
  }
  return records;
}

// "stacks":, "sid":30013 and so on, in the order of letters.
Lines PartsOf(const std::string& json) {
  Lines parts(1);
  for (char c : json) {
    if (!std::strchr("{}[],", c)) {
      parts.back() += c;
    } else if (!parts.back().empty()) {
      parts.emplace_back();
    }
  }
  std::ranges::sort(parts);
  return parts;
}

// What begins at a bracket. Of a list of records only those that hold more than all before: the others have
// the same fields.
std::string TakeList(const std::string& json, std::size_t& at) {
  char bracket = json[at++];
  std::string list(1, bracket);
  for (std::size_t most = 0;; ++at) {
    std::string part;
    for (bool isText = false; isText || !std::strchr(",]}", json[at]);) {
      if (!isText && std::strchr("[{", json[at])) {
        part += TakeList(json, at);
      } else {
        isText ^= json[at] == '"' && json[at - 1] != '\\';
        part += json[at++];
      }
    }
    bool isOneMore = bracket == '[' && part.starts_with('{') && part.size() <= most;
    if (!isOneMore) list += part + json[at];
    most = std::max(most, part.size());
    if (json[at] != ',') break;
  }
  list.back() = json[at++];
  return list;
}

// By somebody who does whatever the scripts do: each record as it was when it held most.
void TakeNew() {
  std::map<std::string, std::string> fullest;
  OfflineGame game("played");
  game.Say("createPlayer 桃園の志 1");
  std::set<std::filesystem::path> files(std::filesystem::directory_iterator("tests/journeys"), {});
  for (std::string_view begin : {"do ", "  > "}) {
    for (const auto& file : files) {
      for (const Text& line : Files::ReadLines(file.native())) {
        if (line.StartsWith(begin))
          ClientImport::handleTextInput(OfflineGame::client, line.Sub(begin.size()));
      }
      game.Wait(secondsBetweenSaves);
      for (auto& [name, json] : RecordsIn(FileOfPlayer().Read())) {
        if (json.size() > fullest[name].size()) fullest[name] = json;
      }
    }
  }
  std::string lines;
  for (auto& [name, json] : fullest) {
    std::size_t begin = 0;
    lines += name + " " + TakeList(json, begin) + "\n";
  }
  Files::Write(kept, lines);
}

}  // namespace

TEST(PlayedAccount, IsReadWhole) {
  if (std::getenv("ACCOUNT")) TakeNew();
  auto before = RecordsIn(Files::Read(kept));
  {
    OfflineGame game("other");
    FileOfPlayer().Write(Files::Read(kept).View());
    game.Pass(secondsOfYear);  // every moment that it holds is over
    ClientImport::tloginPlayer(OfflineGame::client, "played", "", GameClient::EClientMode_Online, 1);
    for (auto& [name, json] : before) EXPECT_EQ(game.Say(Str("readRecord ", name)), Lines());
  }
  auto after = RecordsIn(FileOfPlayer().Read());
  for (auto& [name, json] : before) {
    Lines lost;
    std::ranges::set_difference(PartsOf(json), PartsOf(after[name]), std::back_inserter(lost));
    std::erase_if(lost, [](auto& part) { return part.starts_with("\"last_login_time\""); });
    EXPECT_EQ(lost, Lines()) << "of " << name;
  }
}

// What was reached is kept by the numbers of deeds.
TEST(PlayedAccount, KnowsItsDeeds) {
  std::string diligence = RecordsIn(Files::Read(kept)).at("Diligence");
  constexpr std::string_view name = "\"heights\":[";
  auto heights = Text(diligence.substr(diligence.find(name) + name.size())).Split(",");
  for (auto [deed, height] : {std::pair(Deed::Level, 60), {Deed::HeroLevel, 60}})
    EXPECT_EQ(heights[ToInt(deed)], Str(height)) << NameOf(deed).View();
  std::set<std::int64_t> numbers;
  for (auto& [deed, number] : TableOf(Deed()).Members())
    EXPECT_TRUE(numbers.insert(number).second) << deed.View();
}

// Some of the other players had other names then.
TEST(PlayedAccount, CallsOthersByTheirNamesOfToday) {
  static std::set<std::string> names;
  OfflineGame game("played");
  ClientImport::set_handleFamilyBrowseLogRsp([](int, int, int, int, List<Address> lines) {
    names.clear();
    for (Address line : lines)
      if (line) names.insert(CopyNative<GameClient::SFamily_Log_Pack>(line)->param1_.String());
  });
  game.Say("createPlayer 桃園の志 1");
  game.Say("family 800003");
  game.Say("familyBrowseLog -1 1");
  auto now = names;
  ASSERT_TRUE(now.contains("無課金侍"));
  game.LogIn("other");
  FileOfPlayer().Write(Text(FileOfPlayer().Read()).Replace("無課金侍", "黄昏の鶴").View());
  game.LogIn("played");
  game.Say("familyBrowseLog -1 1");
  EXPECT_EQ(names, now);

  // Whose name the player has had before keeps his old one, in letters as well; but only for that player.
  game.LogIn("other");
  Text account = Text(FileOfPlayer().Read()).Replace("桃園の志", "無課金侍");
  FileOfPlayer().Write(account.Replace("乱世へようこそ", "黄昏の鶴が来た").View());
  game.LogIn("played");
  EXPECT_EQ(Named(game.Say("searchFriend 無課金侍"), "handleSearchFriendItem").size(), 0u);
  EXPECT_EQ(Named(game.Say("searchFriend 黄昏の鶴"), "handleSearchFriendItem").size(), 1u);
  game.LogIn("other");
  EXPECT_EQ(Named(game.Say("searchFriend 無課金侍"), "handleSearchFriendItem").size(), 1u);
  EXPECT_NE(RecordsIn(FileOfPlayer().Read()).at("Mailbox").find("黄昏の鶴が来た"), std::string::npos);
}
