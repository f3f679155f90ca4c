// A screen that follows shows how things are.
#include "game/core/Changes.h"

#include "engine/scene/GameObject.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/Suspense.h"
#include "tests/Play.h"

namespace {

struct Screen : Shared {
  void Fill() { ++filled; }
  void Ask() { VornCore::HandleGMCmd("conquerSyncRankList"); }
  int filled = 0;
};

class ChangesTest : public Play {
 protected:
  Ref<GameObject> root = GameObject::Create("Purse");
  Ref<Screen> screen = New<Screen>();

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
  EXPECT_GT(FilledBy(buy), 0);
  EXPECT_EQ(FilledBy([&] {
              root->SetActive(false);
              buy();
            }),
            0);
  EXPECT_EQ(FilledBy([&] { root->SetActive(true); }), 1);

  Suspense draw;
  draw.Begin();
  EXPECT_EQ(FilledBy(buy), 0);
  EXPECT_EQ(FilledBy([&] { draw.End(); }), 1);

  root->Destroy();
  EXPECT_EQ(FilledBy(buy), 0);
}

TEST_F(ChangesTest, AnOpenListShowsWhoCameMeanwhileAndStaysWhereItIs) {
  Open(ESubSys::CARDSBAG);
  EXPECT_FALSE(Shown("=登用できます"));
  Do("own 32103 30");
  EXPECT_TRUE(Shown("=登用できます"));
  auto list = World::FindActive("Panel_HeroGameObjs");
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
  Follow(root, {screen, &Screen::Ask});
  Do("own 30022 3");
  Wait(0.2);
}

}  // namespace
