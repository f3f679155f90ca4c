/*
 * Turns the tab-separated files of texts into one table with commas, and stops at the first line
 * that breaks a rule.
 */
#include "packager/Texts.h"

#include <set>

#include "engine/base/List.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

Text MergeTexts(const Text& folder) {
  std::string table = "id,lang_jp,lang_en\n";
  std::set<int> ids;
  for (const Text& name : Files::FilesIn(folder)) {
    int number = 0;
    for (const Text& line : Files::ReadLines(Str(folder, "/", name))) {
      // Made for each line before blank ones are skipped, so the count matches the line in the
      // file.
      auto refuse = [&, at = ++number](const char* why) {
        Throw(Str(folder, "/", name, ":", at, ": ", why).String());
      };
      if (line.Trim().IsEmpty()) continue;
      List<Text> cells = line.Split("\t");
      auto id = ParseInt32(cells[0]);
      if (!id || cells.Count() != 3) refuse("not an id and two texts with tabs between them");
      if (line.Contains(",")) refuse("the table can't hold a comma");
      // Id 1234 / 100 is 12, so it belongs in 12.txt.
      if (!(name == Str(*id / 100, ".txt"))) refuse("the text is in the wrong file");
      if (!ids.insert(*id).second) refuse("the id is there already");
      table += Join(cells, ",").View();
      table += '\n';
    }
  }
  return table;
}
