// Help pages tell rules by the rules' own figures.
#include <filesystem>
#include <fstream>
#include <regex>

#include "game/guide/Figures.h"
#include "tests/Play.h"

namespace fs = std::filesystem;

namespace {

class Help : public Play {};

TEST_F(Help, HasNoFigureOfItsOwn) {
  static const std::regex digit("[0-9]"), figure(R"(\{\w+\})"), color(R"(\[[0-9a-f]{6}\])");
  std::vector<fs::path> files = {"content/tables/NPCWordInstruction.csv"};
  for (const auto& file : fs::directory_iterator("content/tables/NPCWordInstruction"))
    files.push_back(file.path());
  int named = 0;
  for (const fs::path& path : files) {
    std::ifstream file(path);
    std::string line;
    std::getline(file, line);
    while (std::getline(file, line)) {
      std::string page = std::regex_replace(line.substr(line.find(',')), color, "");
      EXPECT_FALSE(std::regex_search(std::regex_replace(page, figure, ""), digit)) << line;
      for (std::sregex_iterator at(page.begin(), page.end(), figure), end; at != end; ++at, ++named)
        EXPECT_NE(WithFigures(at->str()), "0") << "no rule knows " << at->str();
    }
  }
  EXPECT_GT(named, 5);
}

}  // namespace
