// Clips, animators and paths.
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Xml.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/ClipRunner.h"
#include "engine/motion/OverrideController.h"
#include "engine/motion/Sways.h"
#include "engine/motion/TweenPath.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Widget.h"

namespace {

Ref<Clip> ClipOf(const char* name, const char* xml) {
  return Clip::Parse(name, ParseXml(xml, name));
}

// Runs whole frames until at least this much game time has passed. The small allowance keeps
// rounding in the sum from costing one more frame: with steps of 0.1, 0.5 seconds are five frames,
// and 2.05 are twenty-one. The tests fix the step of the clock first, so that these counts are the
// same on any machine.
void Step(double seconds) {
  for (double end = Clock::GameTime() + seconds - 1e-6; Clock::GameTime() < end;) World::Frame();
}

// Open moves x from 0 to 10 in one second, so x tells how far it has played: 5 is half a second.
// Rise holds y at 20, which Open leaves at 0, so y tells how much of Rise is blended in. Open is
// added first and is therefore what Play() without a name takes.
class Clips : public testing::Test {
 protected:
  Ref<GameObject> box = GameObject::Create("Box");
  Ref<ClipPlayer> player = box->Add<ClipPlayer>();
  Ref<ClipState> open;

  Clips() {
    Clock::UseFixedSteps(0.1);
    player->Add(ClipOf("Open", R"(<clip length="1"><move at="0: 0 0; 1: 10 0"/></clip>)"));
    player->Add(ClipOf("Rise", R"(<clip length="1"><move at="0: 0 20; 1: 0 20"/></clip>)"));
    open = player->Find("Open");
  }
  float X() const { return box->LocalPosition().x; }
};

TEST_F(Clips, PlayToTheirEndAndRestThere) {
  EXPECT_FALSE(player->Play("Close"));
  EXPECT_TRUE(player->Play());  // the first one
  Step(0.5);
  EXPECT_NEAR(X(), 5, 0.01);
  EXPECT_TRUE(player->IsPlaying("Open"));
  Step(0.5);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_NEAR(X(), 10, 0.01);
  // The state is wound back at the end, while the object stays where the clip left it.
  EXPECT_EQ(open->time, 0);
}

TEST_F(Clips, MoveSomeOtherwiseByWhatTheyHold) {
  Ref<GameObject> spear = GameObject::Create("Spear"), staff = GameObject::Create("Staff");
  // Both tools begin hidden, so the move that names them does not apply at first and x becomes 1.
  // Once the staff shows, the same clip gives 2; one of the two names is enough.
  for (const auto& tool : {spear, staff}) tool->SetParent(box, false), tool->SetActive(false);
  player->Add(
      ClipOf("Strike", R"(<clip length="1"><move at="0: 1 0"/><move of="Spear,Staff" at="0: 2 0"/></clip>)"));
  player->Play("Strike");
  EXPECT_EQ(X(), 1);
  staff->SetActive(true);
  player->Play("Strike");
  EXPECT_EQ(X(), 2);
}

TEST(Hair, FollowsTheHeadALittleLaterAndRests) {
  Clock::UseFixedSteps(1 / 30.);
  Ref<GameObject> head = GameObject::Create("Head"), hair = GameObject::Create("Hair");
  hair->SetParent(head, false);
  hair->Add<Sways>();
  // Degrees run from 0 to 360, so a small turn to the other side reads as nearly 360. The distance
  // from 180 covers both sides: 5 and 355 both give 175 and count as turned, while anything within
  // 0.1 of 0 does not.
  auto turned = [&] { return std::abs(hair->LocalEuler().y - 180) < 179.9f; };
  Step(0.1);
  EXPECT_FALSE(turned());
  head->SetPosition({0.5f, 0, 0});
  Step(0.1);
  EXPECT_TRUE(turned());
  Step(3);
  EXPECT_FALSE(turned());
  // A leap this large in one frame must not swing the hair, whereas the half unit above did.
  head->SetPosition({50, 0, 0});  // to another scene, as it were
  Step(0.1);
  EXPECT_FALSE(turned());
}

TEST_F(Clips, StartWhereTheirStateSaysAndGoBackwards) {
  // Backwards the clip has to be put at its end first, as Play keeps the time that the state
  // holds. From there x goes from 10 through 5 to 0, and reaching 0 counts as the end.
  open->speed = -1;
  open->time = open->GetLength();
  EXPECT_TRUE(player->Play("Open"));
  EXPECT_NEAR(X(), 10, 0.01);  // without waiting for a frame
  Step(0.5);
  EXPECT_NEAR(X(), 5, 0.01);
  Step(0.5);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_NEAR(X(), 0, 0.01);

  // At speed 0 the end is never reached: the clip goes on playing and holds the pose of its
  // middle.
  open->speed = 0;
  open->time = 0.5f;
  player->Play("Open");
  Step(3);
  EXPECT_TRUE(player->IsPlaying());
  EXPECT_NEAR(X(), 5, 0.01);
}

TEST_F(Clips, FadeIntoEachOther) {
  player->Play("Open");
  Step(0.5);
  player->CrossFade("Rise", 1);
  EXPECT_TRUE(player->IsPlaying("Open"));
  Step(0.4);
  // An even fade would be at 0.4 of 20, which is 8. The wide bounds ask only that both clips have
  // a share, not for a certain curve.
  EXPECT_GT(box->LocalPosition().y, 2);
  EXPECT_LT(box->LocalPosition().y, 18);
  Step(0.6);
  EXPECT_FALSE(player->IsPlaying("Open"));
  EXPECT_NEAR(box->LocalPosition().y, 20, 0.01);
}

TEST_F(Clips, EndWithTheirObjectsHidingAndStartWithItsShowing) {
  player->Play("Open");
  Step(0.5);
  box->SetActive(false);
  EXPECT_FALSE(player->IsPlaying());
  // Nothing can be played on a hidden object, and Play says so instead of keeping the wish for
  // later.
  EXPECT_FALSE(player->Play("Open"));
  player->SetPlaysWhenShown(true);
  box->SetActive(true);
  EXPECT_TRUE(player->IsPlaying("Open"));
  // Showing the object starts the first clip anew, not at the 0.5 where hiding cut it off.
  EXPECT_EQ(open->time, 0);
}

class Ear : public Component {
 public:
  std::string heard;
  void Hear(Text word) { heard += word.String(); }
  // Destroys the object from within a call that its own clip makes, so the player has to cope with
  // being gone when the call returns.
  void Vanish() { Owner()->DestroyNow(); }
};
// The names given here are those that the clips' calls use for their operation; the two have to
// agree.
COMPONENT(Ear).Operation("Hear", &Ear::Hear).Operation("Vanish", &Ear::Vanish);

TEST_F(Clips, CallWhatTheyPassOnceEachRound) {
  Ref<Ear> ear = box->Add<Ear>();
  player->Add(ClipOf("Talk", R"(<clip length="1" loop="true"><call at="0" operation="Hear" text="a"/>
      <call at="0.45" operation="Hear" text="b"/><call at="1" operation="Hear" text="c"/></clip>)"));
  player->Play("Talk");
  Step(2.05);
  // Two whole rounds and the start of a third. The call at 1 and the next round's call at 0 fall
  // on the same moment, and neither may be lost or made twice: c comes first, then a. The b at
  // 0.45 lies between two frames and is still heard once.
  EXPECT_EQ(ear->heard, "abcabca");

  player->Add(ClipOf("Leave", R"(<clip length="1"><call at="0.5" operation="Vanish"/></clip>)"));
  player->Play("Leave");
  Step(1);
  // A reference to a destroyed object tests as false, though the fixture still holds it.
  EXPECT_FALSE(box);
}

TEST_F(Clips, RunnersTellTheEndOfEachRunEvenWhenItDestroysThem) {
  Ref<ClipRunner> runner = box->Add<ClipRunner>();
  int ended = 0;
  runner->finished = {runner.Get(), [&] { ++ended; }};
  runner->Play(false);
  Step(0.5);
  EXPECT_NEAR(X(), 5, 0.01);
  EXPECT_EQ(ended, 0);
  // This makes 1.2 seconds in all for a clip of one second: the end is told once and not again in
  // the frames after it.
  Step(0.7);
  EXPECT_EQ(ended, 1);
  // The function is held by the runner that it destroys along with the box, so nothing of the
  // runner may be used after the call.
  runner->finished = {runner.Get(), [&] { ++ended, box->DestroyNow(); }};
  runner->Play(true);
  Step(1.2);
  EXPECT_EQ(ended, 2);
  EXPECT_FALSE(box);
}

TEST(ClipAssets, StandInForMissingFilesByNameAndLength) {
  struct Case {
    const char* path;
    const char* name;
    float length;
    bool loops;
  };
  // The name is the last part of the path without the number, and the number is the length in
  // seconds. Without one, a word in the name can decide: the idle clip gets 2 seconds and loops,
  // while the other gets 1 and does not.
  const Case cases[] = {{"BagSys/Open 0.4", "Open", 0.4f, false},
                        {"BagSys/RewardRuneDialog_Open", "RewardRuneDialog_Open", 1, false},  // no "run"
                        {"Player_Boy01_Panel_Idle", "Player_Boy01_Panel_Idle", 2, true}};
  for (const Case& expected : cases) {
    Ref<Clip> clip = Assets::Load<Clip>(expected.path);
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->GetName(), expected.name);
    EXPECT_EQ(clip->GetLength(), expected.length);
    EXPECT_EQ(clip->IsLoop(), expected.loops) << expected.path;
  }
  EXPECT_FALSE(Assets::Load<Clip>(""));
  EXPECT_FALSE(Assets::Load<Shared>("BagSys/Open"));  // who takes anything gets no stand-in
}

class Animators : public testing::Test {
 protected:
  Ref<GameObject> hero = GameObject::Create("Hero");
  Ref<Animator> animator = hero->Add<Animator>();
  // Strike, Dead and Shout name one-second clips, and Idle one of two seconds. Strike leads back
  // to Idle by itself, while Dead names no next state. The change to Tired is open only from Idle.
  // States that name no layer stand in layer 0.
  Ref<AnimatorController> controller = AnimatorController::Parse("Battle_Hero", ParseXml(R"(
    <controller layers="2">
      <int name="SkillType" value="-1"/> <float name="IdleState"/> <bool name="Dead"/>
      <state name="Idle" clip="Idle 2" loop="true"/>
      <state name="Strike" clip="templateClip-3-Strike 1" when="SkillType = 3" next="Idle"/>
      <state name="Tired" clip="Tired 1" loop="true"/>
      <state name="Dead" clip="Dead 1" when="Dead = true"/>
      <state name="Shout" clip="Shout 1" layer="1"/>
      <change from="Idle" to="Tired" when="IdleState > 0.5" seconds="0.3"/>
    </controller>)",
                                                                                         "test"));

  Animators() {
    Clock::UseFixedSteps(0.05);
    animator->SetController(controller);
  }
  Text State(int layer = 0) const { return animator->GetState(layer).name; }
  // One step is enough for a value to be heard.
  void Pulse(int skill) {
    // The value is back at -1 after one step, so a later Pulse(3) is a new change and not a value
    // that merely stayed. Without the step between, the animator would only ever find -1.
    animator->SetInt("SkillType", skill);
    animator->Advance(0.05f);
    animator->SetInt("SkillType", -1);
  }
};

TEST_F(Animators, ChangeWithTheirParameters) {
  EXPECT_EQ(State(), "Idle");
  EXPECT_EQ(State(1), "Shout");
  Pulse(3);
  EXPECT_TRUE(animator->IsInTransition(0));
  EXPECT_EQ(State(), "Idle");  // until it has left it
  Step(0.2);
  EXPECT_EQ(State(), "Strike");
  EXPECT_FALSE(animator->IsInTransition(0));
  Step(0.5);
  float before = animator->GetState(0).time;
  Pulse(3);  // once more, from its beginning
  Step(0.2);
  EXPECT_EQ(State(), "Strike");
  // The same state was entered anew: had the pulse been ignored, its time would have grown by the
  // 0.2 seconds.
  EXPECT_LT(animator->GetState(0).time, before);
  Step(1.2);
  EXPECT_EQ(State(), "Idle");

  animator->SetFloat("IdleState", 1);
  Step(0.4);
  EXPECT_EQ(State(), "Tired");
  animator->SetInt("Dead", 1);  // a bool: ignored, as is an unknown one
  animator->SetBool("Alive", true);
  Step(1);
  EXPECT_EQ(State(), "Tired");
  animator->SetBool("Dead", true);
  Step(5);
  EXPECT_EQ(State(), "Dead");  // and it stays, though the value does too
  // Had the value that stays started the state again in each frame, its time would have remained
  // near 0.
  EXPECT_GT(animator->GetState(0).time, 1);
  hero->SetActive(false);
  hero->SetActive(true);
  // Hiding and showing begins again with the first state, at once and without a frame between.
  EXPECT_EQ(State(), "Idle");
}

TEST_F(Animators, PlayAndFadeByName) {
  animator->Play("Strike");
  EXPECT_EQ(State(), "Strike");
  animator->Play("Unknown");
  EXPECT_EQ(State(), "Strike");
  // The fade is a share of the length of the clip it leads to: half of Idle's 2 seconds is 1
  // second. So it is still going on after 0.9 and over after 1.1.
  animator->CrossFade("Idle", 0.5f);  // of 2 seconds
  Step(0.9);
  EXPECT_TRUE(animator->IsInTransition(0));
  Step(0.2);
  EXPECT_EQ(State(), "Idle");
  animator->SetEnabled(false);
  float time = animator->GetState(0).time;
  Step(1);
  animator->SetEnabled(true);
  EXPECT_EQ(animator->GetState(0).time, time);
  // Neither a weight above 1 nor a layer that does not exist may disturb the animator, and no
  // layer is added.
  animator->SetLayerWeight(1, 1.5f);
  animator->SetLayerWeight(2, 1);  // there is none
  EXPECT_EQ(animator->GetLayerCount(), 2);
  animator->SetController(nullptr);
  animator->Play("Idle");
  Step(0.1);
  EXPECT_EQ(animator->GetLayerCount(), 0);
}

TEST_F(Animators, TakeOtherClipsForPlaceholders) {
  auto own = New<OverrideController>(controller);
  // One for each of the five states, in the order in which the controller lists them, so Strike's
  // is at 1.
  EXPECT_EQ(own->GetPlaceholders().Count(), 5);
  EXPECT_EQ(own->GetPlaceholders()[1]->GetName(), "templateClip-3-Strike");
  animator->SetController(own);
  animator->Play("Strike");
  EXPECT_EQ(animator->GetState(0).length, 1);
  own->Override("templateClip-3-Strike", New<Clip>("Slow", 4));
  // The state was already playing, and the new clip counts without another Play.
  EXPECT_EQ(animator->GetState(0).length, 4);
  EXPECT_EQ(controller->GetGraph()->states[1].clip->GetLength(), 1);  // the other heroes' stays
  // What is made to be repeated is, wherever it stands.
  own->Override("Dead",
                ClipOf("Pace", R"(<clip length="1" loop="true"><move at="0: 0 0; 1: 10 0"/></clip>)"));
  animator->Play("Dead");
  Step(1.5);
  // The state Dead does not ask for repeating, but the clip does: 1.5 seconds are half of its
  // second round, so x is 5. Played only once, it would rest at 10.
  EXPECT_NEAR(hero->LocalPosition().x, 5, 0.1);
  own->SetBase(nullptr);
  Step(0.1);
  EXPECT_EQ(animator->GetLayerCount(), 0);
}

TEST(Paths, LeadAlongTheirPointsAndTellTheEnd) {
  Clock::UseFixedSteps(0.1);
  Ref<GameObject> pet = GameObject::Create("Pet");
  int arrived = 0;
  Ref<TweenPath> walk =
      TweenPath::MoveAlong(pet, {{1, 0, 0}, {1, 0, 4}, {3, 0, 4}}, 2, {pet.Get(), [&] { ++arrived; }});
  walk->SetTurning(true);
  EXPECT_EQ(pet->Position(), (Vec3{1, 0, 0}));
  Step(2.5);
  EXPECT_EQ(pet->Position(), (Vec3{2, 0, 4}));
  EXPECT_EQ(pet->Forward(), (Vec3{1, 0, 0}));
  TweenPath::Pause(pet);
  Step(1);
  EXPECT_EQ(arrived, 0);
  TweenPath::Resume(pet);
  // Half a second was left when it paused, so 0.6 brings it to the end. The second spent paused
  // did not count.
  Step(0.6);
  EXPECT_EQ(arrived, 1);
  TweenPath::Resume(pet);  // nothing was held
  Step(0.5);
  EXPECT_EQ(arrived, 1);

  TweenPath::MoveTo(pet, {9, 9, 9}, 0);
  // With 0 as the last argument the pet is there when the call returns; no frame is needed.
  EXPECT_EQ(pet->Position(), (Vec3{9, 9, 9}));
}

}  // namespace
