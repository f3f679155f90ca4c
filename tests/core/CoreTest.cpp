// The core: the event bus, timers, tasks of its own, and the switch between feature systems.
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "game/core/Chosen.h"
#include "game/core/Coroutiner.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/core/VornInstance.h"
#include "game/login/LoginSys.h"
#include "tests/OnScreen.h"

// Exercises the event bus, the timers and the switching of systems, each at its own level. The bus
// tests need no game: listeners write their names into one shared string, which shows who heard an
// event and in what order. The timer test drives frames of fixed length, and the Core fixture
// boots the game up to the start button and switches by sending ChangeSys events. The last test
// compares object counts and the heap size given by this function, so the program must be linked
// with a sanitizer runtime that provides it.
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();  // of the address sanitizer

namespace {

// Shared by the listeners of a test; the Bus constructor clears it, so that nothing is left over
// from an earlier one.
std::string told;

class Listener : public Shared, public IEventHandler {
 public:
  explicit Listener(const char* name) : m_name(name) {}
  bool HandleMessage(Ref<GameEvent>) override {
    // The name is written before the action runs, so a listener that throws or leaves the bus
    // still shows as having heard.
    told += m_name;
    if (then) then();
    return true;
  }
  bool IsHasHandler(Ref<GameEvent>) override { return true; }
  std::function<void()> then;

 private:
  const char* m_name;
};

class Bus : public testing::Test {
 protected:
  Bus() { told.clear(); }
  void Join(const Ref<Listener>& listener) {
    bus->RegisterHandler(Ref<IEventHandler>(listener), {EventMainType::Joypad});
  }
  void Leave(const Ref<Listener>& listener) { bus->UnregisterHandler(Ref<IEventHandler>(listener)); }
  // Returns who heard this one event and empties the record. If SendEvent throws, the exchange is
  // not reached and the names stay in told.
  std::string Send() {
    bus->SendEvent(New<GameEvent>(EventMainType::Joypad, nullptr));
    return std::exchange(told, {});
  }
  Ref<GameEventMgr> bus = New<GameEventMgr>();
  Ref<Listener> a = New<Listener>("a"), b = New<Listener>("b"), c = New<Listener>("c");
};

TEST_F(Bus, ServesAllInOrderWhileTheyComeAndGo) {
  // Joining a second time adds nothing: a is heard once and keeps its first place.
  for (auto& listener : {a, b, a}) Join(listener);
  EXPECT_EQ(Send(), "ab");
  // Who joins during an event still hears that same event, as the last.
  a->then = [this] { Join(c); };
  EXPECT_EQ(Send(), "abc");
  a->then = [this] { Leave(a); };  // the next one moves to its place and is passed over
  // With a, b, c in the list, a removes itself at the first place, b slides into it, and the
  // second place now holds c. Only this one event is lost to b.
  EXPECT_EQ(Send(), "ac");
  EXPECT_EQ(Send(), "bc");
}

TEST_F(Bus, AnErrorReachesTheSenderOnceAllHaveHeard) {
  Join(a), Join(b);
  a->then = [] { Throw("broken"); };
  EXPECT_THROW(Send(), Error);
  // Read from told directly, since Send threw before it could hand over the names.
  EXPECT_EQ(std::exchange(told, {}), "ab");
}

struct Ticks : Shared {
  int once = 0, often = 0, repeating = -1;
  void Once() { ++once; }
  // Kills its own timer from within the call, on the fourth run. The id is known by then because
  // SetRepeatTimer has returned before the first frame.
  void Again() {
    if (++often == 4) TimerHelper::KillTimer(repeating);
  }
};

TEST(CoreTimers, RunOnceOrAgainAndAgainUntilTheyAreKilled) {
  // Each frame lasts 0.1, so two frames make 0.2, short of the 0.35 that Once waits. After 42
  // frames, 4.2 in all, a timer of 0.5 would have run more than four times had it not been killed.
  Clock::UseFixedSteps(0.1);
  auto wait = [](int frames) {
    while (frames--) World::Frame();
  };
  auto ticks = New<Ticks>();
  TimerHelper::SetTimer({ticks, &Ticks::Once}, 0.35f);
  ticks->repeating = TimerHelper::SetRepeatTimer({ticks, &Ticks::Again}, 0.5f);
  wait(2);
  EXPECT_EQ(ticks->once, 0);
  EXPECT_EQ(ticks->often, 1);  // almost at once
  wait(40);
  EXPECT_EQ(ticks->once, 1);
  EXPECT_EQ(ticks->often, 4);
  // A delay of zero yields INT32_MAX in place of a timer's id, and callers may pass that on to
  // KillTimer.
  EXPECT_EQ(TimerHelper::SetTimer({ticks, &Ticks::Once}, 0), INT32_MAX);
  TimerHelper::KillTimer(INT32_MAX);
}

class Core : public OnScreen {
 protected:
  Core() {
    GameObject::Create("Boot")->Add<VornBoot>();
    Until("Btn_GameStart", 30);
  }
  ESubSys Current() { return core->CurSubSys(); }
  // The switch is only requested by the event; the frame after it lets it take place. For a step
  // back the system is NONESYS, as the way already taken decides where it leads.
  void Go(bool forward, ESubSys system) {
    core->GetEventMgr()->SendEvent(
        New<GameEvent>(EventMainType::ChangeSys, New<ChangeSysPara>(forward, system)));
    World::Frame();
  }
  // Initialised before the constructor's body, so the instance is asked for before VornBoot is
  // added.
  Ref<VornCore> core = VornCore::GetInstance();
};

TEST_F(Core, StepsBackTheWayOneCame) {
  EXPECT_EQ(Current(), ESubSys::LOGIN);
  Go(true, ESubSys::LOGIN);
  Go(true, ESubSys::CREATE_ROLE);
  EXPECT_FALSE(Shown("LoginSys"));
  Go(false, ESubSys::NONESYS);
  EXPECT_EQ(Current(), ESubSys::LOGIN);
  EXPECT_TRUE(Shown("LoginSys"));
}

TEST_F(Core, WhatOneHasChosenIsFoundByAStepBackAndByNoNewVisit) {
  Chosen<int> page{"page", 1};
  // Makes a new Chosen on each call, as a window does when it is opened afresh.
  auto closed = [] { return Chosen<int>("window").Get(); };
  EXPECT_EQ(page, 1);
  page = 3;
  // This object ends with the statement and takes its 5 along, so the next one begins at 0.
  Chosen<int>("window") = 5;
  EXPECT_EQ(closed(), 0);
  {
    // Unlike the one above, this object still lives when the system is left, so its 6 is kept for
    // the step back.
    Chosen<int> open{"window"};
    open = 6;
    Go(true, ESubSys::CREATE_ROLE);
  }
  // On the way forward both names start anew, even for the page object that lives through the
  // whole test.
  EXPECT_EQ(page, 1);
  EXPECT_EQ(closed(), 0);
  Go(false, ESubSys::NONESYS);
  EXPECT_EQ(Current(), ESubSys::LOGIN);
  EXPECT_TRUE(page.IsAsLeft());
  EXPECT_EQ(page, 3);
  EXPECT_EQ(closed(), 6);
  page = 4;
  // A new choice ends the state of being as left.
  EXPECT_FALSE(page.IsAsLeft());
  Go(true, ESubSys::CREATE_ROLE);
  Go(true, ESubSys::LOGIN);
  // Reaching LOGIN by a step forward is a new visit, so the page is back at 1 and not at the 4
  // chosen before.
  EXPECT_EQ(page, 1);
}

struct Late : Shared {};
struct Early : Shared {
  // Asks for Late in the midst of the clearing, so one pass over what existed at its start would
  // leave Late behind.
  void Destroy() { TheOne<Late>(); }
};

// Also what is first asked for while the others are.
TEST_F(Core, AllIsForgottenAtTheNextLogin) {
  TheOne<Early>();
  AtReLogin::Run();
  EXPECT_FALSE(PlaceOfTheOne<Early>());
  EXPECT_FALSE(PlaceOfTheOne<Late>());
}

// What a system made is given back when it is left.
TEST_F(Core, AThousandSwitchesLeaveNothingBehind) {
  // Each round is two switches, so 500 rounds make the thousand. The wait at the end gives what is
  // released later time to go.
  auto turn = [this](int times) {
    while (times--) {
      Go(true, ESubSys::CREATE_ROLE);
      Go(true, ESubSys::LOGIN);
    }
    Wait(3);
  };
  // What is made once and kept, such as caches, should exist before the first count.
  turn(20);
  std::int64_t objects = World::ObjectCount();
  std::size_t bytes = __sanitizer_get_current_allocated_bytes();
  turn(500);
  EXPECT_EQ(World::ObjectCount(), objects);
  // Objects must match exactly, while the heap may grow by 200'000 bytes, which is 200 for each
  // switch.
  EXPECT_LT(__sanitizer_get_current_allocated_bytes(), bytes + 200'000);
}

}  // namespace
