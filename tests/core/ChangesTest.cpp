// A screen that follows shows how things are.
#include "game/core/Changes.h"

#include "clientdll/raise/Activity.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/Player.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/Suspense.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

// Tests that what follows the game's data through Follow is filled again after a change, but not
// while its object is hidden, while a Suspense runs or once the object is destroyed. Screen stands
// in for a real screen and only counts its fills, and FilledBy measures how many of them one
// change brings. The later tests look at real screens that stay open while heroes arrive, a level
// rises or the date moves on.
struct Screen : Shared {
  void Fill() { ++filled; }
  void Ask() { VornCore::HandleGMCmd("conquerSyncRankList"); }
  int filled = 0;
};

class ChangesTest : public Play {
 protected:
  Ref<GameObject> root = GameObject::Create("Purse");
  Ref<Screen> screen = New<Screen>();

  // Waits before counting, so that fills which come some frames after the change are included. The
  // difference is returned, so fills from earlier steps do not matter.
  int FilledBy(const std::function<void()>& change) {
    int before = screen->filled;
    change();
    Wait(0.2);
    return screen->filled - before;
  }
};

TEST_F(ChangesTest, FillItAgainOnceShown) {
  Follow(root, {screen, &Screen::Fill});
  auto buy = [this] { Do("own 30022 3"); };
  EXPECT_EQ(FilledBy([] {}), 0);
  EXPECT_EQ(FilledBy([] { Raise::handlePingRsp(GameClient::Me(), 0.1); }), 0);  // comes all the time
  // One purchase may fill the screen more than once, so only the lower bound is fixed here.
  EXPECT_GT(FilledBy(buy), 0);
  EXPECT_EQ(FilledBy([&] {
              root->SetActive(false);
              buy();
            }),
            0);
  // What was missed while hidden is made up for by exactly one fill on showing.
  EXPECT_EQ(FilledBy([&] { root->SetActive(true); }), 1);

  // The same for a Suspense: the purchase between Begin and End is held back, and End brings a
  // single fill.
  Suspense draw;
  draw.Begin();
  EXPECT_EQ(FilledBy(buy), 0);
  EXPECT_EQ(FilledBy([&] { draw.End(); }), 1);

  root->Destroy();
  // The fixture still holds the Screen, so a fill after the destruction would be counted.
  EXPECT_EQ(FilledBy(buy), 0);
}

TEST_F(ChangesTest, AnOpenListShowsWhoCameMeanwhileAndStaysWhereItIs) {
  Open(ESubSys::CARDSBAG);
  EXPECT_FALSE(Shown("=登用できます"));
  Do("own 32103 30");
  EXPECT_TRUE(Shown("=登用できます"));
  auto list = World::FindActive("Panel_HeroGameObjs");
  // Scrolled to the middle first, since a list that jumps back to its start would go unnoticed if
  // it stood there already.
  list->Get<ScrollView>()->SetDragAmount(0, 0.5f);
  Vec3 place = list->LocalPosition();
  Do("hero 1103 level 2");
  EXPECT_EQ(list->LocalPosition(), place);
  list->Get<ScrollView>()->ResetPosition();
  Wait(0.1);
  EXPECT_TRUE(Shown("=張飛"));
}

// Else each answer would bring the next question.
TEST_F(ChangesTest, WhoFollowsAsksTheServerForNothing) {
  Expects("asks the server");
  // Here the follower itself sends a command, so the purchase below makes it ask in the middle of
  // being filled.
  Follow(root, {screen, &Screen::Ask});
  Do("own 30022 3");
  Wait(0.2);
}

// What was there as the screen opened comes and goes with the day.
TEST_F(ChangesTest, MarksOfADayGoWithIt) {
  // The screen is opened on the day before and stays open for the other two dates. DoubleTips, for
  // one, must be absent on 3 April, appear on the 4th and be gone on the 5th without a new visit.
  struct Case {
    const char *before, *day, *after, *mark;
    std::function<void()> open;
  };
  // This screen needs a scene and a stage as parameters, so it is entered through ChangeSys and
  // not through Open.
  auto prepare = [this] {
    auto stage = GameClient::getFieldData(GameClient::getFieldSidBySceneNode(1, 1));
    PubMethod::ChangeSys(New<PrepareSysPara>(true, GameClient::getSceneData(stage->scene_data_id_), stage, -1,
                                             1, FieldEnterType::Scene));
    Until("PreWarSys", 10);
  };
  Do("level 40");
  for (const Case& one :
       {Case{"date 2026-03-18 12:00", "date 2026-03-19 12:00", "date 2026-03-20 12:00",
             "DoubleRevenueTipsCircleDown", [this] { Open(ESubSys::MysteryValley); }},
        {"date 2026-03-20 12:00", "date 2026-03-21 12:00", "date 2026-03-22 12:00", "DoubleRevenueTipsFB",
         [this] { Open(ESubSys::FightFieldMapSys); }},
        {"date 2026-04-03 12:00", "date 2026-04-04 12:00", "date 2026-04-05 12:00", "DoubleTips", prepare}}) {
    Do(one.before);
    one.open();
    Wait(1);
    EXPECT_FALSE(Shown(one.mark)) << one.mark;
    Do(one.day);
    Wait(1);
    EXPECT_TRUE(Shown(one.mark)) << one.mark;
    Picture(one.mark);
    Do(one.after);
    Wait(1);
    EXPECT_FALSE(Shown(one.mark)) << one.mark;
    // Leaves the screen before the next case sets its own first date.
    Open(ESubSys::LOBBY);
  }
}

}  // namespace
