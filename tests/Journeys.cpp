// Scripted play: each script in tests/journeys is a test, played by the client itself from the start. A
// first line "#! --online" gives the client more arguments. NAME.sequel is played after NAME.journey by a
// client that starts anew and has what the first one kept, and then once more on a disk that is full.
//
// What each line changed for the player is compared with the record beside the script, for one that fails as
// far as it came. With RECORDS=take in the environment that takes over what is new; only those that explore
// or play online have none. The others end alike, with an evening in town and the next day, unless a sequel
// goes on. With PICTURES=FOLDER the scripts save their pictures, with CALLED_AWAY=yes they also try whether
// each window ends with its screen, and with ERRANDS=yes whether one comes back to where he was.
//
// Once all have run, tests name the commands and buttons that none of them used, and the objects of trees
// that none of them showed.
#include <fnmatch.h>
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/base/Xml.h"
#include "engine/device/Paths.h"
#include "engine/play/Differences.h"
#include "engine/scene/ComponentClass.h"
#include "tests/Runner.h"

namespace fs = std::filesystem;

namespace {

bool IsSet(const char* variable, std::string_view value) {
  const char* set = std::getenv(variable);
  return set && set == value;
}

Lines ReadLines(const fs::path& path) {
  Lines lines;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) lines.push_back(line);
  return lines;
}

bool IsOfScript(const std::string& line) {
  return !line.starts_with(' ');
}

// As much of a record as so many lines of the script brought.
Lines FirstOf(const Lines& record, std::ptrdiff_t count) {
  auto end = record.begin();
  while (end != record.end() && (!IsOfScript(*end) || count-- > 0)) ++end;
  return {record.begin(), end};
}

// A few of the changes, each with the line of the script that it came after.
std::string Describe(const std::vector<Difference>& differences, const Lines& record) {
  constexpr std::size_t most = 40;
  Lines told;
  for (const Difference& difference : differences) {
    std::size_t line = difference.at;
    while (line > 0 && (line == record.size() || record[line].starts_with(' '))) --line;
    told.push_back(line < record.size() ? "after \"" + record[line] + "\"" : "");
    for (const std::string& was : difference.was) told.push_back("  was  " + was);
    for (const std::string& is : difference.is) told.push_back("  is   " + is);
  }
  std::string all;
  for (std::size_t i = 0; i < std::min(told.size(), most); ++i) all += told[i] + "\n";
  return told.size() > most ? all + "and " + std::to_string(told.size() - most) + " lines more\n" : all;
}

std::set<fs::path> Scripts() {
  std::error_code none;
  std::set<fs::path> files(fs::directory_iterator("tests/journeys", none), {});
  std::erase_if(files, [](const fs::path& file) { return file.extension() != ".journey"; });
  return files;
}

class Journey : public testing::Test {
 public:
  explicit Journey(fs::path script) : m_script(std::move(script)) {}

  void TestBody() override {
    AllowSeconds(3600);
    fs::path sequel = fs::path(m_script).replace_extension("sequel");
    bool goesOn = fs::exists(sequel);
    Play(m_script, Recorded(m_script) + (goesOn || !HasRecord(m_script) ? "" : " --evening"));
    Compare(m_script);
    if (HasFailure() || !goesOn) return;
    Play(sequel, Recorded(sequel) + " --evening");
    Compare(sequel);
    Play(sequel, "", "trap '' XFSZ; ulimit -f 0; ");
  }

  static fs::path NewRecord(const fs::path& script) {
    return Built() / "records" / (script.filename().string() + ".record");
  }
  static fs::path UsedBy(const fs::path& script) { return NewRecord(script).string() + ".used"; }
  // What depends on a real server, or tries everything, is different each time.
  static bool HasRecord(const fs::path& script) {
    Lines lines = ReadLines(script);
    return MoreArguments(script).find("--online") == std::string::npos &&
           std::ranges::none_of(lines, [](auto& line) { return line.starts_with("explore "); });
  }

 private:
  static fs::path Built() { return fs::canonical("/proc/self/exe").parent_path(); }

  static std::string Recorded(const fs::path& script) {
    fs::create_directories(NewRecord(script).parent_path());
    fs::remove(NewRecord(script));
    std::string arguments = "--record '" + NewRecord(script).string() + "'";
    const char* beside = std::getenv("BESIDE");
    if (beside && HasRecord(script))
      arguments += " --beside '" + (fs::path(beside) / script.filename()).string() + "'";
    const char* pictures = std::getenv("PICTURES");
    return pictures ? arguments + " --pictures '" + (fs::path(pictures) / script.stem()).string() + "'"
                    : arguments;
  }

  static void Play(const fs::path& script, const std::string& more, const std::string& before = "") {
    std::string tries;
    if (before.empty()) {  // else there is no room for a copy
      tries += IsSet("CALLED_AWAY", "yes") ? " --called-away" : "";
      tries += IsSet("ERRANDS", "yes") ? " --errands" : "";
    }
    std::string play = before + "ASAN_OPTIONS= '" + (Built() / "client").string() + "' --headless " +
                       MoreArguments(script) + tries + " --home '" + Paths::Home().String() +
                       "/played' --journey '" + script.string() + "' " + more;
    int status = std::system(play.c_str());
    EXPECT_EQ(status, 0) << play;
    if (status != 0) fs::remove(UsedBy(script));  // what the rest would have used isn't unused
    // Where it crashed, the test ends as it did. A shell tells of that by a number above 128.
    if (WIFSIGNALED(status)) raise(WTERMSIG(status));
    if (WEXITSTATUS(status) > 128) raise(WEXITSTATUS(status) - 128);
  }

  static void Compare(const fs::path& script) {
    fs::path kept = script.string() + ".record";
    if (!HasRecord(script) || !fs::exists(NewRecord(script))) return;  // it crashed
    if (IsSet("RECORDS", "take") && !HasFailure()) {
      fs::copy_file(NewRecord(script), kept, fs::copy_options::overwrite_existing);
      return;
    }
    Lines record = ReadLines(NewRecord(script)), before = ReadLines(kept);
    if (HasFailure()) before = FirstOf(before, std::ranges::count_if(record, IsOfScript));
    std::vector<Difference> differences = ::Compare(before, record);
    if (differences.empty()) return;
    ADD_FAILURE() << "Something else happens than " << kept.string() << " tells:\n"
                  << Describe(differences, record)
                  << "If that is right, take it over: RECORDS=take ./test --gtest_filter=Journeys."
                  << script.stem().string();
  }

  static std::string MoreArguments(const fs::path& script) {
    std::string line;
    std::ifstream file(script);
    std::getline(file, line);
    return line.starts_with("#!") ? line.substr(2) : "";
  }

  fs::path m_script;
};

// --- What no script uses, the players meet first.

const BootLater afterTheScripts([] {});

std::string ReadAll(const fs::path& path) {
  std::ostringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

std::set<std::string> CommandsOfTheGame() {
  static const std::regex verb("Verb \\w+\\(\\s*\"(\\w+)\"");
  std::set<std::string> commands;
  for (const auto& file : fs::recursive_directory_iterator("clientdll")) {
    if (file.path().extension() != ".cpp") continue;
    std::string code = ReadAll(file.path());
    for (std::sregex_iterator it(code.begin(), code.end(), verb), end; it != end; ++it) {
      commands.insert("asked " + it->str(1));
    }
  }
  return commands;
}

// "*/Btn_Close" stands for it on every screen.
bool IsNamed(const std::string& thing, const std::set<std::string>& names) {
  return names.contains(thing) || names.contains("*" + thing.substr(std::min(thing.find('/'), thing.size())));
}

// What all scripts together have used (Used.h).
std::set<std::string> UsedByScripts() {
  std::set<std::string> used;
  for (const fs::path& script : Scripts()) {
    if (!Journey::HasRecord(script)) continue;
    for (const fs::path& played : {script, fs::path(script).replace_extension("sequel")}) {
      if (!fs::exists(played)) continue;
      fs::path told = Journey::UsedBy(played);
      if (!fs::exists(told)) return {};
      for (const std::string& line : ReadLines(told)) used.insert(line);
    }
  }
  return used;
}

// What can't be used, or need not be, is named with its reason.
TEST(AllScripts, UseEveryCommandAndButton) {
  afterTheScripts.Need();
  std::set<std::string> wanted = CommandsOfTheGame(), used = UsedByScripts(), named;
  if (used.empty()) GTEST_SKIP() << "not all scripts were played to their end";
  for (const std::string& line : used) {
    if (line.starts_with("shown ")) wanted.insert(line.substr(6));
  }
  for (const std::string& line : ReadLines("tests/journeys/unused.txt")) {
    named.insert(line.substr(0, line.find("  ")));
  }
  std::string unused;
  for (const std::string& thing : wanted) {
    if (!used.contains(thing) && !used.contains("touched " + thing) && !IsNamed(thing, named))
      unused += thing + "\n";
  }
  EXPECT_EQ(unused, "")
      << "No script uses these. Add a tap where one already stands, or name them in unused.txt.";
}

struct Unseen {
  std::string name, place;  // "BagSys/BagSystemRoot/Btn_Sale", "objects/BagSys/BagSystemRoot.xml:9"
};

// Of an object that nobody saw, nor anything in it, it alone is told; what only holds a place has no look.
class UnseenIn {
 public:
  UnseenIn(std::string tree, const std::set<std::string>& used, std::vector<Unseen>& unseen)
      : m_tree(std::move(tree)), m_used(used), m_unseen(unseen) {}

  struct Found {
    bool hasLook, isSeen;
  };
  Found Look(const XmlElement& element, bool isRoot = true) {
    Text name = element.Attribute("name");
    bool isPart = name.IsEmpty() && ComponentClass::ByName(element.name);
    bool isObject = isRoot || (element.name != "set" && !isPart);
    std::string place = "objects/" + m_tree + ".xml:" + std::to_string(element.line);
    Found found = {isObject && element.name != "object", isObject && m_used.contains("seen " + place)};
    std::size_t before = m_unseen.size();
    for (const XmlElement& part : element.children) {
      if (part.name == "parameters") continue;
      auto [hasLook, isSeen] = Look(part, false);
      found = {found.hasLook || hasLook, found.isSeen || isSeen};
    }
    if (isObject && found.hasLook && !found.isSeen) {
      m_unseen.resize(before);
      std::string below = isRoot ? "" : "/" + (name.IsEmpty() ? element.name : name).String();
      m_unseen.push_back({m_tree + below, place});
    }
    return found;
  }

 private:
  std::string m_tree;
  const std::set<std::string>& m_used;
  std::vector<Unseen>& m_unseen;
};

std::vector<Unseen> FindUnseen() {
  std::vector<Unseen> unseen;
  std::set<std::string> used = UsedByScripts();
  const fs::path folder = "content/objects";
  std::set<fs::path> files(fs::recursive_directory_iterator(folder), {});
  for (const fs::path& file : files) {
    if (used.empty() || file.extension() != ".xml") continue;
    std::string tree = fs::relative(file, folder).replace_extension("").string();
    UnseenIn(tree, used, unseen).Look(ParseXml(ReadAll(file), file.string()));
  }
  return unseen;
}

// What a player never sees may be a fault: a condition that never holds, a name that nobody looks up.
TEST(AllScripts, ShowEveryObject) {
  afterTheScripts.Need();
  if (UsedByScripts().empty()) GTEST_SKIP() << "not all scripts were played to their end";
  std::vector<Unseen> unseen = FindUnseen();
  std::string inVain, left;
  for (const std::string& line : ReadLines("tests/journeys/unseen.txt")) {
    if (line.empty() || line.starts_with("#")) continue;
    bool isByChance = line.starts_with("?");
    const char* pattern = line.c_str() + (isByChance ? 1 : 0);
    bool isUsed =
        std::erase_if(unseen, [&](const Unseen& one) { return fnmatch(pattern, one.name.c_str(), 0) == 0; });
    if (!isUsed && !isByChance) inVain += line + "\n";
  }
  for (const Unseen& one : unseen) left += one.name + "  " + one.place + "\n";
  EXPECT_EQ(left, "") << "No script shows these. Play what they wait for, or name them in unseen.txt.";
  EXPECT_EQ(inVain, "") << "These are shown, or gone: take them out of unseen.txt.";
}

[[maybe_unused]] const bool registered = [] {
  for (auto& file : Scripts()) {
    testing::RegisterTest("Journeys", file.stem().c_str(), nullptr, nullptr, __FILE__, __LINE__,
                          [file]() -> Journey* { return new Journey(file); });
  }
  return true;
}();

}  // namespace
