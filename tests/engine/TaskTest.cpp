/*
 * Runs coroutine tasks, delayed calls and the clock through frames of a fixed length and checks
 * what happens in which frame. Host writes a letter to told at its steps and a dash in its late
 * frame, so one string shows both the order and the frame. The fixture makes a new host for each
 * test, and its Frames runs the world and hands back what was told since the last reading.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

class Host : public Component {
 public:
  std::string told;

  Task Wander() {
    told += "a";
    co_await NextFrame();
    told += "b";
    co_await Frames(2);
    told += "c";
    co_await Seconds(0.25);
    told += "d";
    co_await EndOfFrame();
    told += "e";
    co_await Inner();
    told += "h";
  }
  Task Inner() {
    told += "f";
    co_await NextFrame();
    told += "g";
  }
  Task Fail() {
    co_await Inner();
    Throw("lost");
  }
  Task FailInside() {
    co_await Fail();
    told += "never";
  }
  void OnLateFrame() override { told += "-"; }
};

struct Tasks : testing::Test {
  Ref<GameObject> object = GameObject::Create("host");
  Ref<Host> host = object->Add<Host>();

  Tasks() { Clock::UseFixedSteps(0.1); }
  // Empties told as well as returning it, so a check sees just what was added since the last call.
  // The first test reads told directly, which leaves it in place, and so its next check still
  // begins with the a.
  std::string Frames(int count) {
    for (int i = 0; i < count; ++i) World::Frame();
    return std::exchange(host->told, "");
  }
};

}  // namespace

TEST_F(Tasks, WaitForWhatTheySayAndTakeOneStepAFrame) {
  host->StartTask({host.Get(), &Host::Wander});
  EXPECT_EQ(host->told, "a");  // the first step runs inside the call
  EXPECT_EQ(Frames(1), "ab-");
  EXPECT_EQ(Frames(2), "-c-");
  // Steps of 0.1 pass 0.25 in the third frame, at 0.3. The e follows the dash because the end of
  // the frame comes after the late part, and f follows at once: awaiting Inner runs its first step
  // without waiting for a frame.
  EXPECT_EQ(Frames(3), "--d-ef");
  EXPECT_EQ(Frames(2), "gh--");
}

TEST_F(Tasks, EndWithHidingButNotWithDisabling) {
  std::weak_ptr<int> kept;
  {
    auto marker = std::make_shared<int>();
    kept = marker;
    // After this block the lambda kept for the task is the marker's last owner, so kept expires as
    // soon as the task lets go of it.
    host->StartTask({host.Get(), [this, marker]() -> Task {
                       for (;;) {
                         host->told += "x";
                         co_await NextFrame();
                       }
                     }});
  }
  host->SetEnabled(false);
  // One x from the call itself and one from each frame. A disabled host gets no late frame, hence
  // no dashes.
  EXPECT_EQ(Frames(2), "xxx");
  object->SetActive(false);
  EXPECT_TRUE(kept.expired());  // with all that it held
}

TEST_F(Tasks, BeginWhenTheirObjectIsShown) {
  object->SetActive(false);
  auto parent = GameObject::Create("screen");
  object->SetParent(parent, false);
  int stopped = host->StartTask({host.Get(), &Host::Inner});
  host->StartTask({host.Get(), &Host::Wander});
  // Stopped before its object was ever shown, so its f must not turn up below.
  host->StopTask(stopped);
  parent->SetActive(false);
  EXPECT_EQ(Frames(2), "");
  parent->SetActive(true);
  object->SetActive(true);
  // The dash between a and b shows a frame passing between the two steps, where a task started on
  // a shown object gave "ab-".
  EXPECT_EQ(Frames(2), "a-b-");
}

TEST_F(Tasks, StopThemselvesAndDestroyTheirHost) {
  int number = host->StartTask({host.Get(), [this]() -> Task {
                                  co_await NextFrame();
                                  // A task that stops itself still runs on to its next co_await
                                  // and is not resumed from there.
                                  host->StopAllTasks();
                                  host->told += "goes on";
                                  co_await NextFrame();
                                  host->told += "never";
                                }});
  EXPECT_EQ(Frames(3), "goes on---");
  // The number of a task that is already over, and one that belongs to none, must both do nothing.
  host->StopTask(number);
  host->StopTask(-1);
  bool finished = false;
  // The step goes on after its host is gone, so it touches just the fixture and finished, which
  // outlive the host.
  host->StartTask({host.Get(), [this, &finished]() -> Task {
                     co_await NextFrame();
                     object->DestroyNow();
                     finished = true;
                     co_await NextFrame();
                     finished = false;
                   }});
  World::Frame();
  World::Frame();
  EXPECT_TRUE(finished);
  EXPECT_FALSE(host);
}

TEST_F(Tasks, AnErrorEndsTheWholeTaskAndNoOther) {
  std::vector<std::string> errors;
  int listener = ListenToLog([&](LogLevel, const std::string& line) { errors.push_back(line); });
  host->StartTask({host.Get(), &Host::FailInside});
  host->StartTask({host.Get(), &Host::Inner});
  // Both tasks tell f at once and g in the first frame. The throw then leaves Fail and FailInside
  // together, so "never" is missing while the other task still gets its g.
  EXPECT_EQ(Frames(2), "ffgg--");
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("lost"), std::string::npos);
  StopListeningToLog(listener);
}

TEST_F(Tasks, StandStillWithGameTime) {
  Clock::SetTimeScale(0);
  host->StartTask({host.Get(), [this]() -> Task {
                     co_await Seconds(5);
                     host->told += "x";
                   }});
  host->After(5, {host.Get(), [this] { host->told += "y"; }});
  EXPECT_EQ(Frames(3), "---");
  Clock::SetTimeScale(99);
  // One step is now 0.1 * 99 = 9.9 seconds, past both waits of 5. Delayed calls come before tasks
  // within the frame, hence y before x.
  EXPECT_EQ(Frames(1), "yx-");
}

TEST_F(Tasks, DelayedCallsKeepTheirRateAndEndWithTheirObject) {
  int fast = 0, slow = 0;
  host->Every(0.01, 0.01, {host.Get(), [&] { ++fast; }});
  host->Every(0.03, 0.03, {host.Get(), [&] { ++slow; }});
  // Calls due within one frame run in the order of their times: in a step of 0.1, fast is due at
  // 0.01, 0.02, 0.03 and 0.04 and slow at 0.03, then this one at 0.045 cancels them all.
  host->Every(0.045, 1, {host.Get(), &Host::CancelCalls});
  host->CancelCalls({host.Get(), &Host::OnLateFrame});
  object->SetActive(false);  // hiding stops none
  Frames(1);
  EXPECT_EQ(fast, 4);  // cancelled before the fifth
  EXPECT_EQ(slow, 1);

  object->SetActive(true);
  Callback<> once = {host.Get(), &Host::OnLateFrame};
  host->After(0, once);
  host->After(0, once);
  host->After(std::nan(""), once);
  // Three calls and the host's own late frame: the same callback may wait several times over, and
  // a delay that is not a number counts as due.
  EXPECT_EQ(Frames(1), "----");
  host->After(0.1, once);
  host->Every(0, 0, once);
  // Two late frames, one call after 0.1 and two from Every, since an interval of zero means once a
  // frame and not an endless loop.
  EXPECT_EQ(Frames(2), "-----");
  host->CancelCalls(once);
  EXPECT_EQ(Frames(1), "-");
  bool called = false;
  host->After(0, {host.Get(), [&] { called = true; }});
  object->Destroy();
  World::Frame();
  EXPECT_FALSE(called);
}

// Whatever was held, in the end as much time has passed.
TEST_F(Tasks, HeldTimeIsMadeUpFor) {
  double ahead = Clock::UnscaledTime() - Clock::GameTime();
  Clock::Hold(0.15);
  // The hold of 0.15 swallows this whole step of 0.1 and leaves 0.05 for the next one.
  Frames(1);
  EXPECT_EQ(Clock::Delta(), 0);
  EXPECT_EQ(Clock::TimeScale(), 1);
  Frames(1);
  EXPECT_GT(Clock::Delta(), Clock::UnscaledDelta() / 2);  // held for half of it
  Frames(9);
  EXPECT_NEAR(Clock::UnscaledTime() - Clock::GameTime(), ahead, 1e-6);
}

TEST_F(Tasks, TheDateGoesOnWithTheSteps) {
  Clock::SetLocalNow(DateTime(2026, 2, 28, 23, 59, 59));
  Clock::SetTimeScale(0);
  // Ten steps of 0.1 make the one second to midnight, although game time stands still.
  Frames(10);
  EXPECT_EQ(Clock::LocalNow().ToText(), "2026-03-01 00:00:00");
  EXPECT_EQ(Clock::UtcNow().ToText(), "2026-02-28 15:00:00");
}
