// What a player has looked at is no news to him any more, but to everybody else.

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/Client.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Checks how long a mark for something new stays away once the player has looked. Each entry of
// the table pairs a question, whether the mark waits, with the act of looking. The test asks
// before and after looking, then as a lord on another server, then again as the first lord, and at
// last on a later date. ComeAs does each change of lord through the real login and sets the date
// as its last step, so the questions must follow it.
class SeenTest : public Play {
 protected:
  // A lord who is new to the server must be named before the lobby appears, hence isNew on the
  // first visit to each server.
  void ComeAs(const char* server, const char* day, bool isNew = false) {
    PubMethod::ToLoginCall(LoginType::ReLogin);
    Until("EnterGameBox", 60);
    Tap("Btn_SelectServer");
    Tap(Str("=", server).View());
    Tap("EnterGameBox/Btn_EnterGame");
    if (isNew) {
      Until("Input_Name", 60);
      Do("lessons off");
      Type("Input_Name", "旅する者");
      Tap("Button_Submit");
      Tap("Btn_Right");
    }
    Until("LobbySystem", 60);
    Wait(1);
    Do("level 50");
    Do("family 800003");
    Do(day);
  }
};

TEST_F(SeenTest, IsKeptForOneLordAndOneRun) {
  constexpr const char *day = "date 2026-03-14 12:30", *home = "官渡の風", *other = "長坂の槍(新)";
  auto hub = WelfareSysManager::GetInstance;
  auto look = [&](int page) {
    hub()->show(page);
    Wait(0.5);
    hub()->hide();
  };
  // A null again means that no later run is tried, and the mark is then expected to stay away.
  struct News {
    const char *name, *again;  // the next run, if there is one
    std::function<bool()> waits;
    std::function<void()> look;
  };
  const News news[] = {
      {"the calendar of events", nullptr, [&] { return hub()->systemhaveReward(ActivityType_ActivityShow); },
       [&] { look(ActivityType_ActivityShow); }},
      {"the day of the mine", "date 2026-03-28 12:30",
       [&] { return hub()->systemhaveReward(ActivityType_Mine); }, [&] { look(ActivityType_Mine); }},
      {"new goods", "date 2026-03-15 09:30", [] { return ShopSys::CheckShopRedTips(EShopType_Common); }, [&] { Open(ESubSys::Shop); }},
  };
  ComeAs(home, day, true);
  for (const News& one : news) {
    EXPECT_TRUE(one.waits()) << one.name;
    one.look();
    EXPECT_FALSE(one.waits()) << one.name;
  }
  ComeAs(other, day, true);
  // Looking on the first server must not have silenced the marks of this lord.
  EXPECT_TRUE(news[0].waits());
  EXPECT_TRUE(news[1].waits());
  ComeAs(home, day);
  // Same lord and same day after two logins: what was seen must have outlasted them.
  for (const News& one : news) EXPECT_FALSE(one.waits()) << one.name;
  // Each entry is asked right after its own date is set. The first sets none and is still judged
  // on the 14th; the dates need not rise, as the 28th comes before the 15th.
  for (const News& one : news) {
    if (one.again) Do(one.again);
    EXPECT_EQ(one.waits(), one.again != nullptr) << one.name;
  }
  constexpr const char* nextMorning = "date 2026-03-16 09:30";
  // Set before the login as well as by ComeAs, so that the login itself already falls on the new
  // morning.
  Do(nextMorning);
  ComeAs(home, nextMorning);
  EXPECT_FALSE(ShopSys::CheckShopRedTips(EShopType_Common));  // each day begins with other goods
}

}  // namespace
