// What a player leaves behind who has been everywhere.
#include <regex>

#include "tests/Play.h"
#include "tests/Runner.h"
#include "tests/Tour.h"

namespace {

// Whatever a screen consists of; what it shows may be kept for the next time.
TEST_F(Play, ATourThroughAllScreensLeavesNoneOfThem) {
  AllowSeconds(600);
  Do("chatter off");
  Do("level 60");
  Do("applicants 0");  // who leads a team sees the same of its two screens each time
  Tour tour(*this);
  tour.Go();
  auto before = LiveObjects();
  tour.Go();
  // People come and go in the town: it waits for a moment with no more of them.
  const char* person = "LobbyPlayerHeadUI";
  for (int waits = 0; waits < 100 && LiveObjects()[person] > before[person]; ++waits) Wait(5);
  const std::regex partsOfScreens(".*(UI|Ui|Mgr|Sys|Script|Dialog|Panel|Adapter|Event)");
  for (auto& [name, count] : LiveObjects()) {
    if (name == "ChangeShaderControlScript") continue;  // worn by people, by some more than by others
    if (std::regex_match(name, partsOfScreens)) {
      EXPECT_LE(count, before[name]) << name;
    }
  }
}

}  // namespace
