// Characters of the scene, their clips, and the input that steers them.
#include <gtest/gtest.h>

#include "abi/AppearanceRecords.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/stage/NavAgent.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Joystick.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/lobby/scene/CommonBuilding.h"
#include "game/native/model/FashionBag.h"
#include "game/pets/figures/PetFollower.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/VNQuadtree.h"
#include "game/scene/camera/CameraAdapter.h"
#include "game/scene/camera/CameraFader.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimationMgr.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/scene/figures/VNBattleAnimatorController.h"
#include "game/scene/touches/AbsDirMgr.h"
#include "game/scene/touches/EasyTouchMgr.h"
#include "game/scene/touches/KeyboardInputMgr.h"
#include "game/scene/touches/MouseMgr.h"
#include "game/scene/touches/MouseMoveEvent.h"
#include "tests/GameCore.h"

namespace {

using Kind = InputEvent::Kind;

// The number of the finger travels in the button field. The event is noticed by the frames run
// after it, so callers run at least one.
void Finger(Kind kind, std::int64_t finger, Vec2 at) {
  Input::Add({.kind = kind, .position = at, .button = finger, .touch = true});
}
void Frames(int count) {
  while (count-- > 0) World::Frame();
}

// Starts the game's core and holds the factory that makes the characters.
class People : public testing::Test {
 protected:
  People() {
    StartGameCore();
    Ref<VornCore> core = VornCore::GetInstance();
    // The factory appears only some frames after loading has begun, so the constructor runs frames
    // until it is there.
    core->StartLoadConfig();
    while (!core->GetCharacterFactory()) World::Frame();
    factory = core->GetCharacterFactory();
  }

  // Clips have length 1, and the counts of frames below build on that: a little over thirty frames
  // play one to its end.
  static Ref<Clip> MakeClip(const Text& name) { return New<Clip>(name, 1.f); }
  static Text StateOf(const Ref<GameObject>& model) { return model->Get<Animator>()->GetState(0).name; }

  Ref<CharacterFactory> factory;
};

// --- Models.

TEST_F(People, AreMadeWithAndWithoutAController) {
  auto plain = CharacterFactory::GetPlayerModelInfo("Player_Girl01", nullptr, 0, 0, 0, -1, false, true);
  Ref<GameObject> model = factory->CreateCharacter(plain);
  EXPECT_EQ(model->Name(), "Player_Girl01");
  EXPECT_TRUE(model->IsKeptOverScenes());
  EXPECT_FALSE(model->Get<Animator>()->GetController());
  plain->UseDefautController = true;
  EXPECT_TRUE(factory->CreateCharacter(plain)->Get<Animator>()->GetController());

  plain->PlayerRes = "";
  EXPECT_EQ(factory->CreateCharacter(plain)->Name(), "BasicBoy");
  int called = 0;
  CharacterFactory::ObjectCallback count = {factory.Get(), [&](Ref<GameObject>) { ++called; }};
  factory->CreateCharacter(AssetType::AT_Player, plain, count);
  EXPECT_EQ(called, 0);
  plain->PlayerRes = "Player_Boy02";
  factory->CreateCharacter(AssetType::AT_Player, plain, count);
  // No frame is run in between, so the callback comes during the call itself.
  EXPECT_EQ(called, 1);
}

TEST_F(People, AreDescribedByCopiesThatChangeNothingElse) {
  auto fashion = New<PlayerFashion>();
  auto effect = New<DisplayEffectSpecificSkill>();
  effect->skill_id_ = 7;
  fashion->add_one_skill_.Add(3, effect);
  auto info = CharacterFactory::GetPlayerModelInfo("ZhaoYun", fashion, 4, 2, 2, 5, true, true);
  EXPECT_FALSE(info->ShowFashion);  // only 1 shows it
  auto copy = CharacterFactory::GetNewModelInfo(info);
  // Reaches through the fashion and its map down to the effect. The effect made at the top must
  // keep its 7, so a copy of the outer record alone wouldn't do.
  copy->PlayerFashionData->add_one_skill_[3]->skill_id_ = 8;
  EXPECT_EQ(effect->skill_id_, 7);
  EXPECT_EQ(copy->WingId, 4);
}

TEST_F(People, OnShowArePlacedPlayedAndTurned) {
  Ref<GameObject> stand = GameObject::Create("Stand");
  // The CharacterAnimPlayer below gets this widget only by its name. It needs the layer and the
  // collider to be hit by a finger.
  auto touch = GameObject::Create("Sprite_Turn", VornCore::GetInstance()->GetUICameraGO());
  touch->SetLayer(LayerByName("UI"));
  auto widget = touch->Add<Sprite>();
  widget->SetSize(400, 400);
  touch->Add<BoxCollider2D>();

  Ref<CharacterAnimPlayer> told;
  // The missing clip keeps its place in the list, so Run has index 2 and plays in State2.
  List<Ref<Clip>> clips = {MakeClip("Idle"), nullptr, MakeClip("Run")};
  auto player = New<CharacterAnimPlayer>(
      "Player_Boy01", clips, nullptr, 0, 0, 1, "Sprite_Turn", false, "TemplateController",
      CharacterAnimPlayer::BundleLoadedCallback(
          stand.Get(), [&](Ref<Shared>, Values paras) { told = paras[0].As<Ref<CharacterAnimPlayer>>(); }));
  // The callback has already come when the constructor returns, and it hands over the new player
  // itself.
  EXPECT_EQ(told, player);
  player->SetAvatarPos({1, 2, 3}, {0, 180, 0}, stand);
  EXPECT_EQ(player->GetAvatar()->LocalPosition(), (Vec3{1, 2, 3}));
  player->Play("Run");
  EXPECT_EQ(StateOf(player->GetAvatar()), "State2");

  // Each event gets a frame of its own, so that pressing, moving and lifting are seen one after
  // the other. Ten pixels to the right turn the figure by ten degrees, from 180 to 170.
  auto drag = [&](Vec2 from) {
    Finger(Kind::PointerDown, 1, from);
    World::Frame();
    Finger(Kind::PointerMove, 1, from + Vec2{10, 0});
    World::Frame();
    Finger(Kind::PointerUp, 1, from + Vec2{10, 0});
    World::Frame();
    return player->GetAvatar()->LocalEuler().y;
  };
  EXPECT_NEAR(drag({640, 360}), 170, 0.1f);
  EXPECT_NEAR(drag({20, 20}), 170, 0.1f);  // beside the widget

  Ref<GameObject> avatar = player->GetAvatar();
  player->UnInstantiate();
  // A Ref to a destroyed object counts as false, although the variable itself hasn't been changed.
  EXPECT_FALSE(avatar);
  // Has to pass quietly with no avatar left to play on.
  player->Play("Run");

  player = CharacterAnimPlayer::OfHero("Player_Boy01", clips);
  avatar = player->GetAvatar();
  World::Frame();
  player = nullptr;  // goes with its owner, who needn't say so
  EXPECT_FALSE(avatar);
}

// --- Clips.

TEST_F(People, HaveTwentyPlacesForClipsAndOneMore) {
  auto animator = factory->CreateCharacter(New<PlayerModelInfoData>())->Get<Animator>();
  auto clips = List<Ref<Clip>>::New();
  // Clip0 to Clip19 fill State0 to State19, one clip for each state of the template.
  for (int i = 0; i < 20; ++i) clips.Add(MakeClip(Str("Clip", i)));
  auto controller = New<VNAnimatorController>(animator, clips, "TemplateController");
  auto shown = [&] { return animator->GetState(0).name; };
  controller->play("Clip19");
  EXPECT_EQ(shown(), "State19");
  // A name that isn't among the clips changes nothing; the last state goes on.
  controller->play("Clip20");
  EXPECT_EQ(shown(), "State19");
  // A clip from outside the list gets the extra place, State20. The next one, Clip21, uses that
  // same place again, so there is room for one at a time.
  controller->PlayClip(MakeClip("Clip20"));
  EXPECT_EQ(shown(), "State20");
  controller->PlayClip(MakeClip("Clip21"));
  EXPECT_EQ(shown(), "State20");

  // With 21 clips the list is too long for the twenty places. The new controller then plays
  // nothing, not even Clip1, and State20 from before stays.
  clips.Add(MakeClip("Clip20"));
  auto tooMany = New<VNAnimatorController>(animator, clips, "TemplateController");
  tooMany->play("Clip1");
  EXPECT_EQ(shown(), "State20");
}

TEST_F(People, LoadTheClipsOfSkillsWhenTheyUseThem) {
  auto info = New<PlayerModelInfoData>();
  info->PlayerRes = "ZhaoYun";
  auto animator = factory->CreateCharacter(info)->Get<Animator>();
  auto hero = New<VNBattleAnimatorController>(animator, "ZhaoYun", false);
  hero->SetInteger("SkillType", 20);
  Frames(5);
  EXPECT_EQ(animator->GetState(0).name, "Skill20");
  // Follows the state of the graph to the clip that the controller really plays in it, which may
  // have replaced the one of the template.
  auto clipOf = [&](const char* state) {
    Ref<AnimatorController> controller = animator->GetController();
    Ref<AnimatorGraph> graph = controller->GetGraph();
    return controller->ClipOf(graph->states[graph->FindState(state)])->GetName();
  };
  EXPECT_EQ(clipOf("Skill20"), "Slash");
  // Skill21 hasn't been used yet, so it still has the clip of the template.
  EXPECT_EQ(clipOf("Skill21"), "templateClip-21-Thrust");
}

TEST_F(People, PlaySequencesOfClips) {
  auto object = GameObject::Create("Box");
  auto clips = object->Add<ClipPlayer>();
  for (auto name : {"A", "B", "C"}) clips->Add(MakeClip(name));
  auto sequence = object->Add<VNAnimationMgr>();
  int first = 0, second = 0;
  // The first argument is the index to begin with, as the next call shows: it gives 2 and C plays
  // at once.
  sequence->BeginAnimations(0, {"A", "B"}, false, {object.Get(), [&] { ++first; }});
  Frames(10);
  sequence->BeginAnimations(2, {"A", "B", "C"}, true, {object.Get(), [&] { ++second; }});
  EXPECT_TRUE(clips->IsPlaying("C"));
  Frames(32);
  EXPECT_TRUE(clips->IsPlaying("A"));  // round again
  // Nearly three more clips, a whole further round, without the callback of the repeating
  // sequence.
  Frames(90);
  EXPECT_EQ(first + second, 0);  // the first was replaced, the second has no end
  sequence->EndAnimations();
  sequence->PlayAnimationWithCallBack("B", {object.Get(), [&] { ++second; }});
  // The clip runs backwards here, and its callback still has to come when it is through.
  EXPECT_LT(clips->Find("B")->speed, 0);
  Frames(33);
  EXPECT_EQ(second, 1);
}

TEST_F(People, HaveTheirPetsBehindThemWhileTheyRunAndBesideThemAtRest) {
  auto master = GameObject::Create("Master"), pet = GameObject::Create("Pet");
  auto follower = pet->Add<PetFollower>();
  auto legs = pet->Add<NavAgent>();
  legs->speed = 9;
  follower->m_target = master;
  // The follower only decides where to go; the NavAgent gets the place through this notice and
  // does the walking.
  follower->MoveToNotify.Add({legs, &NavAgent::SetDestination});
  // The place at rest beside a master at the origin. The pet starts there, so it has no reason to
  // move at first.
  Vec3 before = follower->PlaceBeside({});
  pet->SetPosition(before);
  Frames(2);
  for (int i = 1; i < 30; ++i) {
    // The master runs along the line to the pet and past it: at i = 3 he is at 0.9 of the way, at
    // i = 4 at 1.2. The pet stands still up to i = 9, when he is at 2.7, and from then on has to
    // follow at more than 1 behind him.
    master->SetPosition(before * (0.3f * i));  // past it
    Frames(1);
    float behind = Distance(pet->Position(), master->Position());
    EXPECT_TRUE(i < 10 ? pet->Position() == before : behind > 1) << i;
  }
  Frames(30);
  EXPECT_NEAR(Distance(pet->Position(), master->Position()), follower->m_followDistance, 0.1f);
}

// --- Input.

struct Steered : Shared, IInputEventListener {
  // Writes down each event as button:direction, so that a whole series can be compared as one
  // text.
  void OnInputKeysEvent(const GameBtnDatas& data) override {
    told += Str(static_cast<int>(data.m_btnType), ":", static_cast<int>(data.m_dir), " ").String();
  }
  std::string told;
};

TEST_F(People, AreSteeredByKeysOfWhichTheLastCounts) {
  auto steered = New<Steered>();
  auto keys = New<KeyboardInputMgr>(steered);
  auto after = [&](Kind kind, const char* key) {
    Input::Add({.kind = kind, .text = key});
    // Updates three times although one entry is expected: a direction is told when it changes, not
    // again while the key is held.
    for (int i = 0; i < 3; ++i) World::Frame(), keys->UpdateInputMgr(0);
    return std::exchange(steered->told, {});
  };
  EXPECT_EQ(after(Kind::KeyDown, "W"), "0:0 ");
  EXPECT_EQ(after(Kind::KeyDown, "D"), "0:1 ");
  // W is still held, so letting go of D brings back W's direction instead of a stop.
  EXPECT_EQ(after(Kind::KeyUp, "D"), "0:0 ");
  EXPECT_EQ(after(Kind::KeyDown, "S"), "0:4 ");
  EXPECT_EQ(after(Kind::KeyUp, "S"), "0:0 ");
  Input::Add({.kind = Kind::PointerDown, .position = {5, 5}});
  for (int i = 0; i < 3; ++i) World::Frame(), keys->UpdateInputMgr(0);
  // A press of the pointer is told as another kind of button, beside the direction of the W that
  // is still held.
  EXPECT_EQ(std::exchange(steered->told, {}), "1:0 ");
  // The last key is up, and 8 is what is told when no direction is held. The arrow key Up then
  // gives the same direction as W.
  EXPECT_EQ(after(Kind::KeyUp, "W"), "0:8 ");
  EXPECT_EQ(after(Kind::KeyDown, "Up"), "0:0 ");
  EXPECT_EQ(after(Kind::KeyUp, "Up"), "0:8 ");
  // The directions of the screen don't run along the axes of the same sign in the scene:
  // north-east has both x and z negative. The vector has length 1.
  EXPECT_EQ(AbsDirMgr::GetVec3ByAbsDir(AbsDir::NORTH_EAST), (Vec3{-0.70710678f, 0, -0.70710678f}));
  EXPECT_EQ(AbsDirMgr::GetVec3ByBtn(BtnDir::ALL_UP), Vec3());
}

// Collects the calls in their order as words. Moves are written as the way in x from the first to
// the second place.
struct Touched : Shared, IMouseInputCallBack {
  void OnMouseDown() override { told += "down "; }
  void OnMouseUp() override { told += "up "; }
  void OnMouseDownMove(Vec3 from, Vec3 to) override { told += Str("move", to.x - from.x, " ").String(); }
  void OnMouseRoll(float roll) override { told += Str("roll", roll, " ").String(); }
  void OnLongPress(Vec3) override { told += "long "; }
  void OnShortPress() override { told += "short "; }
  std::string told;
};

TEST_F(People, AreTouchedShortlyLongAndWithTwoFingers) {
  auto touched = New<Touched>();
  auto fingers = New<MouseMgr>(touched);
  auto after = [&](int frames) {
    for (int i = 0; i < frames; ++i) World::Frame(), fingers->Update(Clock::GameTime());
    return std::exchange(touched->told, {});
  };
  Finger(Kind::PointerDown, 1, {100, 100});
  // Nine frames are too few for a long press; the eighteen below are enough.
  EXPECT_EQ(after(9), "down ");
  Finger(Kind::PointerUp, 1, {100, 100});
  EXPECT_EQ(after(2), "up short ");
  Finger(Kind::PointerDown, 1, {100, 100});
  EXPECT_EQ(after(18), "down long ");
  Finger(Kind::PointerMove, 1, {110, 100});
  // The way is counted from where the finger went down and told at each update, so a finger
  // resting at its new place gives 10 again and not 0.
  EXPECT_EQ(after(2), "move10 move10 ");
  Finger(Kind::PointerUp, 1, {110, 100});
  // After a long press the lifting isn't also told as a short one.
  EXPECT_EQ(after(1), "up ");
  Finger(Kind::PointerDown, 1, {0, 0});
  Finger(Kind::PointerDown, 2, {300, 0});
  // Two fingers tell the change of the distance between them. The first change counts from nothing
  // and is the whole 300; then 320 - 300 gives 20, and an unchanged distance is not told.
  EXPECT_EQ(after(2), "roll300 ");
  Finger(Kind::PointerMove, 2, {320, 0});
  EXPECT_EQ(after(2), "roll20 ");
  Finger(Kind::PointerUp, 1, {0, 0});
  Finger(Kind::PointerUp, 2, {320, 0});
  after(4);
  Input::Add({.kind = Kind::Wheel, .wheel = 30});
  // A turn of 30 is cut to 1, but told at more than one update. The turn of -1 takes its place at
  // once and is told six times, so the last two of the eight updates stay silent.
  EXPECT_EQ(after(2), "roll1 roll1 ");
  Input::Add({.kind = Kind::Wheel, .wheel = -1});
  EXPECT_EQ(after(8), "roll-1 roll-1 roll-1 roll-1 roll-1 roll-1 ");
}

TEST_F(People, AreScrolledInEqualSteps) {
  auto drag = New<MouseMoveEvent>();
  std::string told;
  drag->SetMoveXEvent({drag.Get(), [&](float way) { told += Str(way, " ").String(); }}, 10);
  Finger(Kind::PointerDown, 1, {100, 100});
  World::Frame(), drag->Update();
  // 25 to the left make two steps of 10 and leave 5 for later. The 40 in the other direction don't
  // count, since only the x way was asked for.
  Finger(Kind::PointerMove, 1, {75, 140});
  for (int i = 0; i < 5; ++i) World::Frame(), drag->Update();
  EXPECT_EQ(std::exchange(told, {}), "-10 -10 ");
  Finger(Kind::PointerUp, 1, {75, 140});
  Input::Add({.kind = Kind::Wheel, .wheel = 1});
  for (int i = 0; i < 12; ++i) World::Frame(), drag->Update();
  EXPECT_EQ(told, "10 10 10 10 10 ");  // 5 of the pull were left
}

TEST_F(People, AreLedByTheStick) {
  std::string told;
  auto owner = New<Steered>();
  auto stick = New<EasyTouchMgr>(
      VornCore::GetInstance()->GetUICameraGO(),
      Callback<Vec2>(owner.Get(), [&](Vec2 way) { told += Str(way.x, ",", way.y, " ").String(); }));
  auto joystick = World::First<Joystick>();
  auto run = [&](int frames) {
    for (int i = 0; i < frames; ++i) World::Frame(), stick->Update(Clock::GameTime());
    return std::exchange(told, {});
  };
  // Left alone, the stick tells nothing and fades to an alpha of 0.4; a touch brings it back to 1.
  EXPECT_EQ(run(65), "");
  EXPECT_FLOAT_EQ(joystick->GetArea()->GetAlpha(), 0.4f);
  Vec3 middle = joystick->GetArea()->Owner()->Position();
  Vec2 pixels = UICamera::Main()->ToScreen(middle);
  Finger(Kind::PointerDown, 1, pixels + Vec2{10, -50});
  // The finger is 10 aside and 50 down, a ratio of 1 to 5, but 0.4 and -1 are told: each part is
  // cut off at 1 by itself, and the other isn't shortened with it. Two frames tell it once.
  EXPECT_EQ(run(2), "0.4,-1 ");
  EXPECT_FLOAT_EQ(joystick->GetArea()->GetAlpha(), 1);
  Finger(Kind::PointerUp, 1, pixels);
  EXPECT_EQ(run(10), "0,0 ");
  stick->Uninitiate();
  // The joystick's object is destroyed along with it, so the Ref held here counts as false.
  EXPECT_FALSE(joystick);
}

// --- Scenes.

TEST_F(People, StrollBetweenTheNodesThatTheSceneHas) {
  auto root = GameObject::Create("Scene");
  auto nodes = GameObject::Create("PathNodes", root);
  // Node2 is left out on purpose, to tell the number in a name from the place in a list. Node3
  // lies at x = 3 * 2 = 6 and is found under 3.
  for (int i : {0, 1, 3}) GameObject::Create(Str("Node", i), nodes)->SetPosition({i * 2.f, 0, 0});
  auto found = New<CommonBuilding>(root)->GetPathNodes();
  EXPECT_EQ(found.Count(), 3);
  EXPECT_EQ(found[3], (Vec3{6, 0, 0}));
  EXPECT_EQ(New<CommonBuilding>(nullptr)->GetPathNodes().Count(), 0);
}

TEST_F(People, AreSeenInTheSameShapeOnEveryScreen) {
  auto object = GameObject::Create("Camera");
  auto camera = object->Add<Camera>();
  object->Add<CameraAdapter>();
  auto seen = [&](Vec2 screen) {
    Device::SetScreenSize(screen);
    Frames(2);
    return camera->GetViewport();
  };
  EXPECT_EQ(seen({1920, 1080}).Size(), (Vec2{1, 1}));
  // The picture keeps 16 to 9. Of 2160 pixels it uses 1920, and half of the rest is 120 / 2160 =
  // 0.0556 on each side. On 1024 by 768 it is 576 high, which is 0.75.
  EXPECT_NEAR(seen({2160, 1080}).x, 0.0556f, 0.001f);
  EXPECT_NEAR(seen({1024, 768}).height, 0.75f, 0.001f);
  object->Get<CameraAdapter>()->SetAspect(0);
  EXPECT_FLOAT_EQ(object->Get<CameraAdapter>()->GetAspect(), CameraAdapter::designAspect);
}

TEST_F(People, AreCoveredByFadesThatMayFollowEachOther) {
  auto cover = GameObject::Create("Cover", VornCore::GetInstance()->GetUICameraGO());
  auto sprite = cover->Add<Sprite>();
  auto fader = cover->Add<CameraFader>();
  // Adding the fader has already made the cover invisible.
  EXPECT_EQ(sprite->GetAlpha(), 0);
  int ended = 0;
  // The second fade is begun inside the callback of the first, so the first must be done with its
  // own state before it calls back, or it would end the new one.
  fader->PlayCameraFade(1, 0, 0.5f, {cover.Get(), [&] {
                                       ++ended;
                                       fader->PlayCameraFade(0, 1, 0.5f, {cover.Get(), [&] { ++ended; }});
                                     }});
  // The starting value is set at once, without waiting for a frame.
  EXPECT_EQ(sprite->GetAlpha(), 1);
  Frames(60);
  EXPECT_EQ(ended, 2);
  EXPECT_EQ(sprite->GetAlpha(), 1);
}

// --- What a wide scene shows.

struct Town : Shared, IVNQtData {
  Town(Vec3 at, float half) : at(at), half(half) {}
  Vec3 GetCenter() override { return at; }
  // Half the size in each direction, as GetCenter is the middle: a half of 500 reaches 500 to
  // either side.
  Vec3 GetExtends() override { return {half, 0, half}; }
  void SwapIn() override { shown = true; }
  void SwapOut() override { shown = false; }
  // Both ways are complete at once, so the tree never has to wait for a town to load or unload.
  bool IsSwapInCompleted() override { return true; }
  bool IsSwapOutCompleted() override { return true; }
  Vec3 at;
  float half;
  bool shown = false;
};

// Divides a square of land as far as the limit of 50 allows and counts the pieces that are left.
int CountLeaves(Rect bound) {
  int count = 0;
  auto root = New<VNQtNode>(bound);
  VNQtProcessor::BuildRecursively(root, 50);
  VNQtProcessor::TraverseAllLeaves(root, [&](auto&) { ++count; });
  return count;
}

TEST(WideScene, ShowsWhatLiesNear) {
  Clock::UseFixedSteps(0.15);
  // 100 by 100 is divided into 50 by 50 and those again into 25 by 25, which makes 16. 80 by 200
  // stops after one division with 4, because its pieces are 40 by 100 and the shorter side is
  // below 50.
  EXPECT_EQ(CountLeaves({0, 0, 100, 100}), 16);
  EXPECT_EQ(CountLeaves({0, 0, 80, 200}), 4);

  // The land reaches from -1000 to 800 in x, so the two small towns lie near its ends, and the
  // wide one covers -600 to 400.
  auto tree = New<VNQuadtree>(Rect{-1000, -700, 1800, 1500}, nullptr);
  auto west = New<Town>(Vec3{-900, 0, 0}, 10), east = New<Town>(Vec3{700, 0, 0}, 10);
  auto wide = New<Town>(Vec3{-100, 0, 0}, 500);
  for (auto town : {west, east, wide}) tree->Receive(town);
  int changes = 0;
  tree->FocusCellChanged = {tree.Get(), [&](Ref<VNQtLeaf>, Ref<VNQtLeaf>) { ++changes; }};
  auto goTo = [&](Vec2 focus) {
    // Each move gets six updates, 0.9 seconds at the fixed step, for the towns to come and go.
    for (int i = 0; i < 6; ++i) World::Frame(), tree->Update(focus);
    return std::string() + (west->shown ? "west " : "") + (east->shown ? "east " : "") +
           (wide->shown ? "wide" : "");
  };
  EXPECT_EQ(goTo({-800, 0}), "west wide");
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(goTo({5000, 0}), "west wide");  // outside nothing changes
  // The wide town ends at 400, which is 350 from this focus, and goes. From -800 it was only 200
  // away and was shown.
  EXPECT_EQ(goTo({750, 0}), "east ");
  // The focus is inside the wide town, and the small ones are 790 away on either side.
  EXPECT_EQ(goTo({-100, 0}), "wide");
}

}  // namespace
