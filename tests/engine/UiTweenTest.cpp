/*
 * Moves, turns, scales and fades one box with tweens while the test steps the frames itself. A
 * frame is 0.02 seconds, so five of them use up a delay of 0.1, and the expected values are the
 * share of the duration that has passed by then. Where a tween should be over, at least one frame
 * more than needed is run, so that rounding can't leave it just short of its end.
 */
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenRotation.h"
#include "engine/ui/TweenScale.h"
#include "tests/UiScreen.h"

namespace {

class UiTween : public UiScreen {
 protected:
  float X() { return box->LocalPosition().x; }

  // Made while the fixture is constructed, before SetUp would run, so the base's constructor must
  // already have made the screen.
  Ref<GameObject> box = Box("box", screen, {0, 0});
};

TEST_F(UiTween, RunsOnceAndTells) {
  // 30 is neither end of the tween. X() is 0 during the delay because the start value applies from
  // the beginning of it.
  box->SetLocalPosition({30, 0, 0});
  Ref<TweenPosition> tween = box->Add<TweenPosition>();
  EXPECT_FALSE(tween->IsEnabled());
  tween->SetFrom({});
  tween->SetTo({100, 0, 0});
  tween->SetDuration(0.2f);
  tween->SetDelay(0.1f);
  int finished = 0;
  Callback<> count = {box.Get(), [&] { ++finished; }};
  tween->AddFinished(count);
  // Adding the same callback again changes nothing: finished is 1 after the run, not 2.
  tween->AddFinished(count);
  tween->PlayForward();
  Frames(5);
  EXPECT_EQ(X(), 0);
  Frames(5);
  EXPECT_NEAR(X(), 50, 1);
  EXPECT_EQ(finished, 0);
  Frames(6);
  EXPECT_EQ(X(), 100);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(tween->IsEnabled());

  tween->SetDelay(0);
  tween->PlayReverse();
  Frames(5);
  EXPECT_NEAR(X(), 50, 1);
  tween->SetEnabled(false);  // leaves it where it is
  Frames(5);
  EXPECT_NEAR(X(), 50, 1);
  // Goes on from 50 instead of starting over: 3 frames are 0.06 of 0.2 seconds, which adds 30.
  tween->PlayForward();
  Frames(3);
  EXPECT_NEAR(X(), 80, 1);
  tween->ResetToBeginning();
  EXPECT_EQ(X(), 0);
}

TEST_F(UiTween, AFinishMayStartTheNextOrEndItAll) {
  // Begin takes up the tween that the box already has, so this reference is enabled again after
  // the first finish. The callback is replaced while it runs, and its successor destroys the box
  // that owns them both.
  Ref<TweenPosition> tween = TweenPosition::Begin(box, 0.1f, {10, 0, 0});
  tween->SetFinished(
      {box.Get(), [&] {
         TweenPosition::Begin(box, 0.1f, {50, 0, 0})->SetFinished({box.Get(), [&] { box->Destroy(); }});
       }});
  Frames(6);
  EXPECT_TRUE(tween->IsEnabled());
  Frames(6);
  EXPECT_FALSE(box);
}

TEST_F(UiTween, RepeatsAndTurns) {
  Ref<TweenPosition> there = TweenPosition::Begin(box, 0.1f, {100, 0, 0});
  there->SetStyle(TweenStyle::PingPong);
  Frames(7);
  // 7 frames are 0.14 seconds or 1.4 runs, so 0.4 of the way back from 100. After 12 frames it is
  // 2.4 runs, 40 on the way out again.
  EXPECT_NEAR(X(), 60, 1);
  Frames(5);
  EXPECT_NEAR(X(), 40, 1);
  there->SetStyle(TweenStyle::Loop);
  there->ResetToBeginning();
  Frames(6);
  EXPECT_NEAR(X(), 20, 1);

  // Twenty turns, not none; 0 seconds are there at once.
  Ref<TweenRotation> turn = TweenRotation::Begin(box, 1, {0, 0, -7200});
  Frames(1);
  // One frame is 0.02 of the turn: -7200 * 0.02 = -144, which is read back as 216.
  EXPECT_NEAR(box->LocalEuler().z, 360 - 144, 1);
  TweenScale::Begin(box, 0, {2, 2, 2});
  EXPECT_EQ(box->LocalScale().x, 2);
}

TEST_F(UiTween, KeepsToItsClock) {
  Clock::SetTimeScale(0);
  TweenPosition::Begin(box, 0.1f, {100, 0, 0});
  Ref<TweenAlpha> fade = TweenAlpha::Begin(box, 0.1f, 0);
  // Only the fade follows the time scale. At scale 0 it stands still, while the move runs to its
  // end.
  fade->SetOnGameTime(true);
  Frames(10);
  EXPECT_EQ(X(), 100);
  EXPECT_EQ(box->Get<Widget>()->GetAlpha(), 1);
  Clock::SetTimeScale(1);
  Frames(10);
  EXPECT_EQ(box->Get<Widget>()->GetAlpha(), 0);
}

TEST_F(UiTween, GoesOnWhenItsObjectIsShownAgain) {
  TweenPosition::Begin(box, 0.2f, {100, 0, 0});
  Frames(5);
  box->SetActive(false);
  // 0.4 seconds hidden, longer than the whole tween, yet none of it counts: the box is still
  // halfway.
  Frames(20);
  box->SetActive(true);
  EXPECT_NEAR(X(), 50, 1);
  Frames(6);
  EXPECT_EQ(X(), 100);
}

}  // namespace
