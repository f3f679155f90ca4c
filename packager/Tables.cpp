/*
 * Ships each table of a folder either as a link to its one file or as a text merged from several.
 * ShipTables sorts the files by the table they belong to, then feeds them one by one to a Merge,
 * which notes keys while the text grows. Finish hands the text over or throws, so it comes after
 * the last Add.
 */
#include "packager/Tables.h"

#include <filesystem>
#include <map>
#include <vector>

#include "engine/base/List.h"
#include "engine/device/Files.h"

namespace fs = std::filesystem;

namespace {

// One table, as it grows by file after file.
class Merge {
 public:
  explicit Merge(const fs::path& table) : m_isCsv(table.extension() == ".csv") {}

  void Add(const fs::path& file) {
    List<Text> lines = Files::ReadLines(file.native());
    int start = 0;
    if (m_isCsv && m_text.empty()) {
      // All lines are kept, not just one, as nothing marks where a header of several lines ends;
      // CountHeader finds it by comparing.
      m_first = lines;
    } else if (m_isCsv) {
      start = CountHeader(lines);
      if (!start) Throw(Str(file.native(), ": the first line isn't the table's").String());
    } else {
      m_text += Str("--- ", file.filename().native(), "\n").View();  // with columns of its own
    }
    bool isHeader = start == 0;
    for (int i = start; i < lines.Count(); ++i) {
      m_text.append(lines[i].View()) += '\n';
      // The first line that is neither blank nor a comment names the columns, so it gives no key.
      if (lines[i].Trim().IsEmpty() || lines[i].StartsWith("#") || std::exchange(isHeader, false)) continue;
      AddKey(lines[i].Split(m_isCsv ? "," : "|")[0].Trim(), file);
    }
  }

  const std::string& Finish() const {
    // A clash is thrown only now, since a later file may repeat a key within itself and so show
    // that the column is no key.
    if (m_isKeyed && !m_twice.IsNone()) Throw(m_twice.String());
    return m_text;
  }

 private:
  // How many lines are those with which the first file begins.
  int CountHeader(const List<Text>& lines) const {
    int count = 0;
    while (count < std::min(m_first.Count(), lines.Count()) && m_first[count] == lines[count]) ++count;
    return count;
  }

  void AddKey(const Text& key, const fs::path& file) {
    auto [at, isNew] = m_keys.emplace(key.String(), file);
    if (isNew) return;
    if (at->second == file) {
      m_isKeyed = false;
    } else if (m_twice.IsNone()) {
      m_twice = Str(file.native(), ": ", key, " stands in ", at->second.native(), " already");
    }
  }

  bool m_isCsv;
  bool m_isKeyed = true;  // by the first column: it never repeats within a file
  List<Text> m_first;
  std::map<std::string, fs::path> m_keys;
  Text m_twice;
  std::string m_text;
};

}  // namespace

void ShipTables(const Text& folder, const Text& shipped) {
  std::map<fs::path, std::vector<fs::path>> tables;  // the files of each, its own first
  fs::path from = folder.String();
  for (const Text& name : Files::FilesIn(folder)) tables[name.String()].push_back(from / name.String());
  for (const Text& table : Files::FoldersIn(folder)) {
    for (const Text& name : Files::FilesIn(Str(folder, "/", table))) {
      fs::path file = from / table.String() / name.String();
      // A folder with both .txt and .csv files feeds two tables.
      tables[table.String() + file.extension().native()].push_back(file);
    }
  }
  fs::create_directories(shipped.String());
  for (const auto& [name, files] : tables) {
    fs::path to = fs::path(shipped.String()) / name;
    if (files.size() == 1 && files[0].filename() == name) {
      fs::create_symlink(fs::absolute(files[0]), to);
      continue;
    }
    Merge table(name);
    for (const fs::path& file : files) table.Add(file);
    Files::Write(to.native(), table.Finish());
  }
}
