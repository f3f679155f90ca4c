// Events of the screen become input that is fixed for the frame.
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/scene/World.h"

namespace {

using Kind = InputEvent::Kind;

// Only queues the event; it shows once a frame has run.
void Finger(Kind kind, std::int64_t finger, Vec2 at) {
  Input::Add({.kind = kind, .position = at, .button = finger, .touch = true});
}

// The touches of the next frame: "3 Began 10,20; ".
std::string Touches() {
  // Each call moves the game on by one frame, so the order and number of calls are part of a test.
  World::Frame();
  std::string all;
  for (int i = 0; i < Input::TouchCount(); ++i) {
    Touch touch = Input::GetTouch(i);
    all += Str(touch.finger, " ", touch.phase, " ", touch.position.x, ",", touch.position.y, "; ").String();
  }
  return all;
}

// All five events arrive before the first frame, yet down and up are never shown in the same one.
// Finger 3 begins at 10, the next frame takes both moves and the end together at 50, and finger 4
// has to wait for the third frame.
TEST(Input, AShortTouchIsSeenInEachPhase) {
  Finger(Kind::PointerDown, 3, {10, 20});
  Finger(Kind::PointerMove, 3, {30, 20});
  Finger(Kind::PointerMove, 3, {50, 20});
  Finger(Kind::PointerUp, 3, {50, 20});
  Finger(Kind::PointerDown, 4, {70, 20});
  EXPECT_EQ(Touches(), "3 Began 10,20; ");
  EXPECT_TRUE(Input::PrimaryDown() && Input::PrimaryHeld() && !Input::PrimaryUp());
  EXPECT_EQ(Touches(), "3 Ended 50,20; ");
  // The way from 10 to 50 is 40, and a tenth of it is reported.
  EXPECT_FLOAT_EQ(Input::HorizontalMove(), 4);
  EXPECT_TRUE(!Input::PrimaryDown() && !Input::PrimaryHeld() && Input::PrimaryUp());
  EXPECT_EQ(Touches(), "4 Began 70,20; ");
  EXPECT_EQ(Input::PointerPosition(), (Vec3{70, 20, 0}));
  EXPECT_EQ(Input::HorizontalMove(), 0);  // another finger is no way that one went
  EXPECT_EQ(Touches(), "4 Still 70,20; ");
  EXPECT_THROW(Input::GetTouch(1), Error);
}

// When the first finger leaves, the second doesn't take its place: it stays a touch, but nothing
// is held and the pointer goes back to zero.
TEST(Input, OnlyTheFirstFingerIsThePointer) {
  Finger(Kind::PointerDown, 1, {0, 0});
  Finger(Kind::PointerDown, 2, {300, 0});
  EXPECT_EQ(Touches(), "1 Began 0,0; 2 Began 300,0; ");
  Finger(Kind::PointerMove, 2, {320, 0});
  Finger(Kind::PointerUp, 1, {0, 0});
  EXPECT_EQ(Touches(), "1 Ended 0,0; 2 Moved 320,0; ");
  EXPECT_TRUE(Input::PrimaryUp());
  EXPECT_EQ(Touches(), "2 Still 320,0; ");
  EXPECT_FALSE(Input::PrimaryHeld());
  EXPECT_EQ(Input::PointerPosition(), Vec3());
}

TEST(Input, AMouseActsAsAFinger) {
  Input::Add({.kind = Kind::PointerMove, .position = {5, 5}});
  EXPECT_EQ(Touches(), "");
  EXPECT_TRUE(Input::PointerHovers());
  // Button 2 makes no touch. Button 1, below, counts as a key but adds no second touch to the one
  // of the main button.
  Input::Add({.kind = Kind::PointerDown, .position = {5, 5}, .button = 2});
  EXPECT_EQ(Touches(), "");
  Input::Add({.kind = Kind::PointerDown, .position = {5, 5}});
  Input::Add({.kind = Kind::PointerDown, .position = {5, 5}, .button = 1});
  EXPECT_EQ(Touches(), "-1 Began 5,5; ");
  EXPECT_TRUE(Input::KeyDown(Key::Mouse0) && Input::KeyDown(Key::Mouse1));
  Input::Add({.kind = Kind::PointerUp, .position = {5, 5}, .button = 1});
  EXPECT_EQ(Touches(), "-1 Still 5,5; ");
  EXPECT_TRUE(Input::KeyHeld(Key::Mouse0) && Input::KeyUp(Key::Mouse1));
  // The main button is still held, so this is a pull of 50 within one frame.
  Input::Add({.kind = Kind::PointerMove, .position = {5, 55}});
  World::Frame();
  EXPECT_GT(Input::Acceleration().y, 1);  // whoever pulls can shake as well
}

TEST(Input, KeysAreHeldUntilTheyAreLetGo) {
  // W is pressed twice without being let go, and that still counts as one held key.
  for (const char* key : {"W", "1", "F12", "W"}) Input::Add({.kind = Kind::KeyDown, .text = key});
  World::Frame();
  EXPECT_TRUE(Input::KeyDown(Key::W) && Input::KeyHeld(Key::W));
  EXPECT_FALSE(Input::KeyHeld(Key::Mouse1));  // the digit is no key of ours
  World::Frame();
  EXPECT_TRUE(!Input::KeyDown(Key::W) && Input::KeyHeld(Key::W));
  Input::Add({.kind = Kind::KeyUp, .text = "W"});
  // Let go and pressed again before the same frame: the release is shown first and the new press
  // waits for the next frame, so neither is lost.
  Input::Add({.kind = Kind::KeyDown, .text = "W"});
  World::Frame();
  EXPECT_TRUE(Input::KeyUp(Key::W) && !Input::KeyHeld(Key::W));
  World::Frame();
  EXPECT_TRUE(Input::KeyDown(Key::W));
}

// Collects the calls as words in a row, so that their order and number are checked too.
class Listener : public Component {
 public:
  std::string heard;
  void OnPause(bool paused) override { heard += paused ? "away " : "back "; }
  void OnQuit() override { heard += "quit "; }
};

TEST(Input, TheWindowsFateReachesTheScene) {
  Ref<Listener> listener = GameObject::Create()->Add<Listener>();
  // Gives the same four events whenever it is asked, so the test runs just one frame. For Resized
  // the position carries the new size.
  Input::SetSource([] {
    return std::vector<InputEvent>{
        {Kind::Paused}, {Kind::Resumed}, {.kind = Kind::Resized, .position = {800, 600}}, {Kind::Close}};
  });
  World::Frame();
  EXPECT_EQ(listener->heard, "away back quit ");
  EXPECT_EQ(Device::ScreenSize(), (Vec2{800, 600}));
  EXPECT_TRUE(World::HasQuit());
}

}  // namespace
