// The house is as its pages say: whoever is new finds each feature where the list of features has it.
#include <gtest/gtest.h>

#include <algorithm>
#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// Reads the sources, lists and contents as plain text and holds them against each other. The paths
// are relative, so the tests have to run in the folder that contains game, docs and content. Read
// returns an empty string for a file that can't be opened. Names takes the entries out of a
// table's cell, and FeatureOf reduces a path to its feature's folder, which decides what belongs
// together. Some tests also demand a least number of finds, because a pattern that matches nothing
// would otherwise pass.
std::string Read(const fs::path& path) {
  std::ostringstream all;
  all << std::ifstream(path).rdbuf();
  return all.str();
}

// What stands in backticks in a cell.
std::vector<std::string> Names(const std::string& cell) {
  static const std::regex name("`([^`]+)`");
  std::vector<std::string> names;
  for (std::sregex_iterator it(cell.begin(), cell.end(), name), end; it != end; ++it)
    names.push_back((*it)[1]);
  return names;
}

bool Exists(std::initializer_list<std::string> places) {
  return std::any_of(places.begin(), places.end(),
                     [](const std::string& place) { return fs::exists(place); });
}

// "game/pve/expedition" for whatever lies in it; empty for what all features share.
std::string FeatureOf(const std::string& path) {
  // The slash after the folder is required but not taken. So "game/pve/expedition/A.h" gives
  // "game/pve/expedition", while "game/pve/A.h" gives nothing and counts as shared.
  static const std::regex feature(
      "game/(heroes|items|appearance|pets|family|pvp|pve|activities|social|minigames)/\\w+(?=/)");
  std::smatch match;
  return std::regex_search(path, match, feature) ? match.str() : "";
}

}  // namespace

TEST(House, EveryFeatureLiesWhereTheListSays) {
  std::set<std::string> listed;
  std::istringstream lines(Read("docs/features.md"));
  for (std::string line; std::getline(lines, line);) {
    std::vector<std::string> cells;
    std::istringstream row(line);
    for (std::string cell; std::getline(row, cell, '|');) cells.push_back(cell);
    // A row begins with a bar, so cell 0 is empty and the folder stands in cell 2. Headings and
    // ruling lines have no name in backticks there and are passed over.
    if (cells.size() < 7 || Names(cells[2]).empty()) continue;

    std::string folder = Names(cells[2])[0];
    listed.insert("game/" + folder);
    EXPECT_TRUE(Exists({"game/" + folder})) << line;
    // A dash says that the feature has nothing in clientdll. A cell without dash or name means the
    // same folder as in game.
    if (cells[3].find("—") == std::string::npos) {
      std::vector<std::string> elsewhere = Names(cells[3]);
      EXPECT_TRUE(Exists({"clientdll/" + (elsewhere.empty() ? folder : elsewhere[0])})) << line;
    }
    for (const std::string& tree : Names(cells[4])) EXPECT_TRUE(Exists({"content/objects/" + tree})) << line;
    for (const std::string& table : Names(cells[5])) {
      EXPECT_TRUE(Exists({"content/tables/" + table + ".csv", "content/tables/" + table,
                          "content/sharedata/" + table + ".txt", "content/sharedata/" + table}))
          << table << " in " << line;
    }
    for (const std::string& test : Names(cells[6])) {
      EXPECT_TRUE(Exists({"tests/" + test + ".cpp", "tests/" + test + ".journey"})) << test << " in " << line;
    }
  }
  // The other direction: a folder that exists but isn't listed fails as well.
  for (const auto& entry : fs::recursive_directory_iterator("game")) {
    std::string feature = FeatureOf(entry.path().string());
    EXPECT_TRUE(feature.empty() || listed.count(feature)) << feature << " isn't in docs/features.md";
  }
}

TEST(House, FeaturesIncludeOnlyWhatOthersOffer) {
  static const std::regex include("#include \"(game/[^\"]+/(\\w+)\\.h)\"");
  for (const auto& entry : fs::recursive_directory_iterator("game")) {
    if (!entry.is_regular_file()) continue;
    std::string text = Read(entry.path());
    for (std::sregex_iterator it(text.begin(), text.end(), include), end; it != end; ++it) {
      std::string header = (*it)[1], feature = FeatureOf(header);
      // Shared headers and those of the includer's own feature are free to use.
      if (feature.empty() || feature == FeatureOf(entry.path().string())) continue;
      // A header is offered to others by a comment with its own name: for Foo.h, "// Foo: ".
      EXPECT_NE(Read(header).find("// " + it->str(2) + ": "), std::string::npos)
          << entry.path() << " includes " << header << ", which doesn't open with its name: it belongs to "
          << feature << " alone";
    }
  }
}

// A number tells nobody what is said, so its English stands behind it or above its statement, if only the
// beginning.
TEST(House, TextsNamedInCodeSayWhatTheyAre) {
  constexpr std::size_t enough = 8, longestStatement = 12;
  std::map<std::string, std::string> english;
  for (const auto& entry : fs::directory_iterator("content/texts")) {
    std::istringstream lines(Read(entry.path()));
    for (std::string line; std::getline(lines, line);) {
      // The number stands before the first tab, the English after the last one, whatever lies
      // between.
      english[line.substr(0, line.find('\t'))] = line.substr(line.rfind('\t') + 1);
    }
  }
  // Only numbers written out are found; a call with a variable can't be looked up.
  static const std::regex named("\\b(?:Lang|Toast)\\((\\d+)");
  int found = 0;
  for (const auto& entry : fs::recursive_directory_iterator("game")) {
    if (entry.path().extension() != ".cpp") continue;
    // The comments of the last twelve lines, the current one included. A line without a comment
    // adds an empty entry, so the window is measured in lines.
    std::deque<std::string> comments;
    std::istringstream lines(Read(entry.path()));
    for (std::string line; std::getline(lines, line);) {
      std::size_t comment = std::min(line.find("//"), line.size());
      comments.push_back(line.substr(comment));
      if (comments.size() > longestStatement) comments.pop_front();
      std::string code = line.substr(0, comment);
      if (code.find("Lang(") == code.npos && code.find("Toast(") == code.npos) continue;
      for (std::sregex_iterator it(code.begin(), code.end(), named), end; it != end; ++it, ++found) {
        std::string text = english[it->str(1)];
        // A number without a text, or with one of spaces only, ends up empty here and asks for no
        // comment.
        text.erase(text.find_last_not_of(' ') + 1);
        if (text.empty()) continue;
        text.erase(0, text.find_first_not_of(' '));
        // The quotation mark and the first eight characters are enough: for "Not enough coins" a
        // comment has to contain "Not enou after an opening mark.
        EXPECT_TRUE(std::ranges::any_of(
            comments,
            [&](const std::string& said) { return said.find('"' + text.substr(0, enough)) != said.npos; }))
            << entry.path() << " names a text: // \"" << text << '"';
      }
    }
  }
  EXPECT_GT(found, 500);
}

// Who takes an event by its name, which no compiler checks, would hear nothing after a slip.
TEST(House, WhatIsHeardIsSent) {
  std::string sent = Read("abi/EMacroJsonId.h") + Read("game/net/JsonMessages.cpp");
  for (const auto& entry : fs::directory_iterator("game/native/events")) sent += Read(entry.path());
  for (const auto& entry : fs::directory_iterator("abi/callbacks")) {
    std::istringstream lines(Read(entry.path()));
    for (std::string line; std::getline(lines, line);) {
      // Of the callbacks' files only these two kinds of lines count, so a name elsewhere in them
      // doesn't pass as sent.
      if (line.starts_with("RAISES(") || line.starts_with("CHANGES(")) sent += line;
    }
  }
  auto isSent = [&](const std::string& name) {
    // The character after the name must end it, or a name cut short would be found inside the
    // longer one.
    for (const char* end : {"\"", ",", " ", ")"}) {
      if (sent.find(name + end) != std::string::npos) return true;
    }
    return false;
  };
  int heard = 0;
  for (const auto& entry : fs::recursive_directory_iterator("game")) {
    if (entry.path().extension() != ".cpp") continue;
    std::string text = Read(entry.path());
    for (std::string by : {"  On(\"", "On(this, \""}) {
      for (std::size_t at = text.find(by); at != text.npos; at = text.find(by, at + 1)) {
        std::size_t begin = at + by.size();
        std::size_t end = text.find('"', begin);
        std::string name = text.substr(begin, end - begin);
        // An event's handler is given as a member's address right after the name. Anything else
        // there isn't an event and isn't counted.
        if (by == "  On(\"" && text.compare(end, 4, "\", &") != 0) continue;  // a button
        EXPECT_TRUE(isSent(name)) << entry.path() << " hears " << name;
        ++heard;
      }
    }
  }
  EXPECT_GT(heard, 20);
}

// One without a row would be 0: a price that is nothing, a level that everybody has.
TEST(House, FiguresNamedInCodeHaveARow) {
  // Each name is looked up behind a line break, so the first row needs one in front of it, too.
  std::string rows = "\n" + Read("content/sharedata/values.txt");
  for (const auto& entry : fs::directory_iterator("content/sharedata/values")) rows += Read(entry.path());
  // Either a quoted name with GV_ or the argument of a call is caught. Just one of the two groups
  // is filled, so joining them below gives the name.
  static const std::regex named(R"re("(GV_\w+)"|\b(?:Figure|getGlobal\w+)\("(\w+)")re");
  const std::set<std::string> neverAsked = {"GV_MineType1Speed", "GV_MineType2Speed"};
  int found = 0;
  for (const char* folder : {"game", "clientdll"}) {
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      if (!entry.is_regular_file()) continue;
      std::string text = Read(entry.path());
      for (std::sregex_iterator it(text.begin(), text.end(), named), end; it != end; ++it, ++found) {
        // Code may name a whole series: for "Price" a row "Price1" is enough. A single figure
        // needs a space after its name, so that a longer name doesn't stand in for it.
        std::string name = it->str(1) + it->str(2), ofSeveral = name + "1";
        bool isThere = rows.find("\n" + name + " ") != rows.npos || rows.find("\n" + ofSeveral) != rows.npos;
        EXPECT_TRUE(isThere || neverAsked.count(name)) << entry.path() << " asks for " << name;
      }
    }
  }
  EXPECT_GT(found, 200);
}

// Over a window without a way back Escape would ask whether to end the game.
TEST(House, EscapeLeavesEveryWindow) {
  // Only a tree that shades what is behind it, or has an empty close, must offer one of the ways
  // out. A window whose tag has no empty close already counts as one.
  static const std::regex covers("<shade|close=\"\""),
      leaves(
          "escape=\"true\"|<TakesEscape/>|<touchcloses|<screen|/ResultButtons\"|<window(?![^>]*close=\"\")");
  for (const auto& entry : fs::recursive_directory_iterator("content/objects")) {
    if (!entry.is_regular_file() || entry.path().parent_path().filename() == "forms") continue;
    std::string tree = Read(entry.path());
    EXPECT_TRUE(!std::regex_search(tree, covers) || std::regex_search(tree, leaves)) << entry.path();
  }
}
