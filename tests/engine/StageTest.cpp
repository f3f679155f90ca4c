// What stands, moves and is seen in the scene.
#include <gtest/gtest.h>

#include <random>

#include "engine/assets/Assets.h"
#include "engine/base/Xml.h"
#include "engine/device/Device.h"
#include "engine/draw/Painter.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/Camera.h"
#include "engine/stage/CapsuleCollider.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/NavAgent.h"
#include "engine/stage/NavObstacle.h"
#include "engine/stage/Raycast.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Walkable.h"

namespace {

// The object is put in its place before the component is added, so the component never sees
// another position. It can be reached later through Owner().
template <class T>
Ref<T> Make(const Text& name, Vec3 at = {}) {
  Ref<GameObject> object = GameObject::Create(name);
  object->SetPosition(at);
  return object->Add<T>();
}

// Compares the distance of the two points, not axis by axis, and a NaN fails as well.
void Near(Vec3 a, Vec3 b, float most = 0.01f) {
  EXPECT_LT(Distance(a, b), most) << a.x << " " << a.y << " " << a.z << " for " << b.x << " " << b.y << " "
                                  << b.z;
}

class Cameras : public testing::Test {
 protected:
  // Set up before the constructor's body runs, so the camera is there before the screen gets its
  // size. Turned by 180 degrees it looks along -z, and 35 degrees down.
  Ref<Camera> camera = Make<Camera>("Camera", {3, 8, 12});
  Cameras() {
    Device::SetScreenSize({1280, 720});
    camera->Owner()->SetEuler({35, 180, 0});
  }
};

TEST_F(Cameras, MapPointsToPixelsAndBack) {
  Vec3 front = camera->Owner()->Position() + camera->Owner()->Forward() * 10;
  // Half of 1280 by 720, and z is the depth in front of the camera. Behind it z is negative, and y
  // grows upwards.
  Near(camera->WorldToScreen(front), {640, 360, 10});
  EXPECT_LT(camera->WorldToScreen(camera->Owner()->Position() - camera->Owner()->Forward()).z, 0);
  // It looks along -z, so its right is -x.
  EXPECT_LT(camera->WorldToScreen(front + Vec3{1, 0, 0}).x, 640);
  EXPECT_GT(camera->WorldToScreen(front + Vec3{0, 1, 0}).y, 360);

  for (bool flat : {false, true}) {
    camera->orthographic = flat;
    for (Vec3 point : {Vec3{0, 0, 0}, {5, 2, -3}, {-2, 1, 4}}) {
      Vec3 pixels = camera->WorldToScreen(point);
      Near(camera->ScreenToWorld(pixels), point);
      // The ray must pass through the point that the pixel was made from, so going as far as that
      // point has to arrive there.
      Ray ray = camera->RayThrough(pixels.XY());
      Near(ray.At(Distance(ray.origin, point)), point);
    }
  }
}

TEST_F(Cameras, FitTheirViewportIntoTheScreen) {
  Device::SetScreenSize({1024, 768});
  // A screen of 4:3 gets a picture of 16:9: 1024 * 9 / 16 = 576 high, with (768 - 576) / 2 = 96
  // left free below and above.
  EXPECT_EQ(camera->GetPixelRect(), (Rect{0, 96, 1024, 576}));  // no more than the UI
  // 0.125 * 768 = 96 and 0.75 * 768 = 576, so the bars aren't taken off a second time.
  camera->SetViewport({0, 0.125f, 1, 0.75f});
  EXPECT_EQ(camera->GetPixelRect(), (Rect{0, 96, 1024, 576}));
  camera->SetPixelRect({512, 0, 512, 768});
  EXPECT_EQ(camera->GetViewport(), (Rect{0.5f, 0, 0.5f, 1}));
  Near(camera->WorldToViewport(camera->Owner()->Position() + camera->Owner()->Forward()), {0.5f, 0.5f, 1});

  Ref<Camera> portrait = Make<Camera>("Portrait");
  portrait->depth = -1;
  portrait->SetTargetTexture(New<Picture>(256, 512));
  EXPECT_EQ(portrait->GetPixelRect(), (Rect{0, 0, 256, 512}));
  EXPECT_EQ(Camera::Main(), camera);
  camera->SetEnabled(false);
  // The portrait camera is still enabled, yet it doesn't become the main one.
  EXPECT_FALSE(Camera::Main());
}

// Whatever comes, goes, moves or changes its colour: who has looked before sees the same as who looks first.
TEST_F(Cameras, SeeWhatIsThereNowThoughTheyKeepWhatStands) {
  Device::SetScreenSize({160, 90});
  // The fixed seed repeats the same changes with each run, so the number of a failed look can be
  // found again.
  std::mt19937 random(3);
  auto number = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random) * 1.f; };
  std::vector<Ref<MeshRenderer>> bodies(12);
  auto seenBy = [](const Ref<Camera>& camera) {
    auto picture = New<Picture>(160, 90);
    auto list = New<DrawList>();
    // An eighth of 1280 by 720 units is the 160 by 90 of the picture.
    list->SetPlacement(Placement::At({}, 0, {0.125f, 0.125f}));
    list->Add(camera->Draw());
    Painter::Paint(*list, *picture);
    return picture->Rows();
  };
  for (int look = 0; look < 80; ++look) {
    // As 12 is a multiple of 4, a body gets the same kind of change at each of its turns: 0, 4 and
    // 8 move, 1, 5 and 9 are turned, 2, 6 and 10 change colour, the others their shape.
    Ref<MeshRenderer>& body = bodies[look % bodies.size()];
    if (!body || look % 9 == 0) {
      if (body) body->Owner()->DestroyNow();
      body = Make<MeshRenderer>("Body", {number(-6, 10), number(0, 3), number(-6, 6)});
      body->size = {number(1, 3), number(1, 3), number(1, 3)};
    }
    if (look % 4 == 0) body->Owner()->SetPosition({number(-6, 10), number(0, 3), number(-6, 6)});
    if (look % 4 == 1) body->Owner()->SetEuler({0, number(1, 8) * 40, 0});
    if (look % 4 == 2) body->color = {number(0, 4) / 4, number(0, 4) / 4, 0.5f, look % 3 ? 1 : 0.5f};
    if (look % 4 == 3) body->shape = static_cast<Solid>(look % 7);
    // The switch holds for all materials. The last look, 79, leaves it off.
    Material::SetSwitch("OutLine", look % 3 == 0);
    // Body 0 is there from the first look on, so it can be used here at any time.
    bodies[0]->SetEnabled(look % 7 > 0);
    if (look % 20 == 19) camera->Owner()->SetPosition({3, 8 + number(0, 3), 12});
    auto seen = seenBy(camera);
    // A camera that has never drawn can't have kept anything, so what it sees is the measure for
    // the old one. It has to go again before the next look.
    Ref<Camera> other = Make<Camera>("Other", camera->Owner()->Position());
    other->Owner()->SetRotation(camera->Owner()->Rotation());
    ASSERT_EQ(seen, seenBy(other)) << look;
    other->Owner()->DestroyNow();
  }
}

TEST(Rays, HitTheNearestBodyOnTheirLayers) {
  Ref<BoxCollider> gate = Make<BoxCollider>("Gate", {0, 0, 10});
  gate->size = {4, 4, 2};
  Ref<CapsuleCollider> guard = Make<CapsuleCollider>("Guard", {0, 0, 5});
  guard->Owner()->SetLayer(LayerByName("NPC"));
  // The direction is two units long, but distances are still measured in units: a reach of 4,
  // below, ends before the guard's front at 4.5.
  Ray ahead = {{0, 0.5f, 0}, {0, 0, 2}};

  auto hit = Raycast(ahead);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->object->Name(), "Guard");
  Near(hit->point, {0, 0.5f, 4.5f});
  EXPECT_EQ(Raycast(ahead, 100, ~LayerMask({"NPC"}))->object->Name(), "Gate");
  EXPECT_FALSE(Raycast(ahead, 4));
  EXPECT_FALSE(Raycast({{0, 0.5f, 0}, {0, 0, -1}}));
  // At x = 3 the ray passes the gate, which reaches to 2, and the guard.
  EXPECT_FALSE(Raycast({{3, 0, 0}, {0, 0, 1}}));

  gate->Owner()->SetEuler({0, 45, 0});  // its corner is nearer now, and it is wider
  // The nearest corner is now at x 0.71, z 7.88, and the ray at x = 1 meets the face beside it at
  // about 8.17. Turned the other way, the gate would be hit at about 9.59, too far for this check.
  EXPECT_LT(Raycast({{1, 0, 0}, {0, 0, 1}})->distance, 9.5f);
  guard->SetEnabled(false);
  EXPECT_EQ(Raycast(ahead)->object->Name(), "Gate");
}

TEST(Triggers, TellWhatTheyBeginAndCeaseToTouch) {
  Ref<CapsuleCollider> hero = Make<CapsuleCollider>("Hero", {-5, 0, 0});
  hero->isTrigger = true;
  Ref<BoxCollider> smith = Make<BoxCollider>("Smith");
  smith->size = {3, 3, 3};
  Make<BoxCollider>("Far", {0, 0, 50});
  std::string told;
  hero->touched.Add(
      {hero.Get(), [&](Ref<Collider> other) { told += "+" + other->Owner()->Name().String(); }});
  hero->left.Add({hero.Get(), [&](Ref<Collider> other) { told += "-" + other->Owner()->Name().String(); }});
  // The smith reaches 1.5 to each side and the hero 0.5, so they touch when less than 2 apart: not
  // at -2.1, but from -1.9 to 1, and no more at 2.5. Staying in touch isn't told again.
  for (float x : {-5.f, -2.1f, -1.9f, 0.f, 1.f, 2.5f}) {
    hero->Owner()->SetPosition({x, 0, 0});
    World::Frame();
  }
  EXPECT_EQ(told, "+Smith-Smith");
  hero->Owner()->SetPosition({0, 0, 0});
  World::Frame();
  // A body that is switched off must be told as left, although nobody has moved.
  smith->Owner()->SetActive(false);
  World::Frame();
  EXPECT_EQ(told, "+Smith-Smith+Smith-Smith");
}

class Agents : public testing::Test {
 protected:
  Ref<NavAgent> agent = Make<NavAgent>("Hero");
  // Fixed steps make the game time of a walk independent of the speed of the machine.
  Agents() { Clock::UseFixedSteps(0.02); }
  // How long it takes, at most so many seconds; `visit` sees each step.
  double Walk(Vec3 to, double most, const std::function<void(Vec3)>& visit = nullptr) {
    agent->SetDestination(to);
    double start = Clock::GameTime();
    // Measured against the agent's own destination, which may differ from `to` when that can't be
    // reached. The result is -1 if the time runs out.
    while (Distance(agent->Owner()->Position(), agent->GetDestination()) > 0.1f) {
      if (Clock::GameTime() - start > most) return -1;
      World::Frame();
      if (visit) visit(agent->Owner()->Position());
    }
    return Clock::GameTime() - start;
  }
};

TEST_F(Agents, WalkStraightWhereNothingBlocks) {
  agent->speed = 10;
  // 20 units at a speed of 10 take 2 seconds. The height of 3 is dropped, as the agent stays on
  // the ground.
  EXPECT_NEAR(Walk({0, 3, -20}, 5), 2, 0.1);
  Near(agent->Owner()->Position(), {0, 0, -20}, 0.11f);
  Near(agent->Owner()->Forward(), {0, 0, -1});

  agent->SetDestination({0, 0, 0});
  agent->SetEnabled(false);
  Vec3 halted = agent->Owner()->Position();
  World::Frame();
  Near(agent->Owner()->Position(), halted);
}

TEST_F(Agents, KeepToTheGroundAndPassObstacles) {
  Ref<Walkable> hall = Make<Walkable>("Hall"), yard = Make<Walkable>("Yard", {15, 0, 15}),
                bridge = Make<Walkable>("Bridge", {10, 0, 0});
  // The hall reaches to x = 5, the bridge goes from 4 to 16 and is 3 wide, and the yard begins at
  // 13. They overlap, and the only way into the yard leads over the bridge.
  hall->size = {10, 10};
  bridge->size = {12, 3};
  yard->size = {4, 32};
  // It stands in the middle of the bridge and leaves half a unit free on either side.
  Ref<NavObstacle> well = Make<NavObstacle>("Well", {8, 0, 0});
  well->radius = 1;
  float nearest = 100;
  double seconds = Walk({15, 0, 20}, 20, [&](Vec3 place) {
    nearest = std::min(nearest, Distance(place, {8, 0, 0}));
    // Between the hall and the yard the agent must be on the bridge, whose edges are at z = -1.5
    // and 1.5. The rest is tolerance.
    EXPECT_TRUE(place.x < 5.1f || std::abs(place.z) < 1.6f || place.x > 12.9f) << place.x << " " << place.z;
  });
  EXPECT_GT(seconds, 0);
  EXPECT_GE(nearest, 0.95f);
  Near(agent->GetDestination(), {15, 0, 20});

  Ref<NavObstacle> guard = Make<NavObstacle>("Guard", {15, 0, 30.6f});  // nobody gets behind him
  guard->radius = 0.8f;
  // The place is inside the obstacle, so the destination moves to the obstacle's edge.
  agent->SetDestination({15, 0, 30.6f});
  EXPECT_GE(Distance(agent->GetDestination(), {15, 0, 30.6f}), 0.8f);
  EXPECT_LT(Distance(agent->GetDestination(), {15, 0, 30.6f}), 0.9f);

  Ref<NavObstacle> left = Make<NavObstacle>("Left", {13.9f, 0, 25}),
                   right = Make<NavObstacle>("Right", {16.1f, 0, 25});
  // The gap goes from 13.9 + 0.95 = 14.85 to 16.1 - 0.95 = 15.15. On their outer sides both reach
  // past the yard's edges at 13 and 17, so there is no other way.
  left->radius = right->radius = 0.95f;  // one can just pass between them
  EXPECT_GT(Walk({15, 0, 28}, 20), 0);
  Near(agent->GetDestination(), {15, 0, 28});
  // Now the right one reaches to 14.8 and closes the gap behind the agent, who is already at z =
  // 28 and has to stop short of the two.
  right->radius = 1.3f;
  EXPECT_GT(Walk({15, 0, 20}, 20), 0);  // as near as one can get
  EXPECT_LT(agent->GetDestination().z, 26.5f);
  EXPECT_GT(agent->GetDestination().z, 25);
  left->Owner()->SetActive(false);

  agent->SetDestination({18, 0, 20});  // beside the yard: to its edge
  Near(agent->GetDestination(), {17, 0, 20});
  // Too far from any ground to be moved to an edge.
  EXPECT_THROW(agent->SetDestination({50, 0, 0}), Error);
}

// Hundreds of heroes have no file: each is a figure with all that the battle looks for.
TEST(Models, AreFiguresUnlessTheyHaveAFile) {
  Ref<GameObject> hero = Instantiate(Assets::Load<GameObject>("Hero_ZhaoYun"));
  ASSERT_TRUE(hero);
  EXPECT_EQ(hero->Name(), "Hero_ZhaoYun(Clone)");
  for (const char* part : {"Hero_ZhaoYun_Body", "Hero_ZhaoYun_Face"}) {
    Ref<GameObject> found = hero->ChildByPath(part);
    ASSERT_TRUE(found) << part;
    // GetMaterial gives the renderer a material of its own, which the ending of the name shows.
    EXPECT_EQ(found->Get<Renderer>()->GetMaterial()->GetName(), Str(part, " (Instance)"));
  }
  for (int i = 0; i <= 12; ++i) EXPECT_TRUE(hero->Find(Str("FX_POINT", i))) << i;
  for (const char* point :
       {"FX_Hand_L", "FX_Hand_R", "FX_Head", "FX_Hit", "FX_Position", "POSITION_BEATEN", "FX_Hit_Boss",
        "POSITION_BEATEN_BOSS", "HEAD", "CameraBone", "POSITION_BLOOD", "Bip01 Spine1", "Bip01 R Hand"}) {
    EXPECT_TRUE(hero->Find(point)) << point;
  }
  EXPECT_TRUE(hero->Get<Collider>());
  EXPECT_GT(hero->Find("POSITION_BLOOD")->Position().y, hero->Find("HEAD")->Position().y);
  EXPECT_TRUE(Assets::Load<GameObject>("Player_Girl01")->Find("Player_Girl01_Weapon01_L"));
  // The name alone isn't enough: in this folder it doesn't stand for a figure.
  EXPECT_FALSE(Assets::Load<GameObject>("BagSys/Hero_ZhaoYun"));
}

TEST(Models, FightAsTheirNumbersSay) {
  Clock::UseFixedSteps(0.05);
  Ref<GameObject> hero = Instantiate(Assets::Load<GameObject>("Hero_ZhaoYun"));
  Ref<Animator> animator = hero->Get<Animator>();
  animator->SetController(Assets::Load<AnimatorController>("Controller/Battle_ZhaoYun"));
  EXPECT_EQ(animator->GetController()->GetName(), "Battle_ZhaoYun");
  // Measured before the skill begins, as the height to compare with after 30 frames of 0.05, which
  // is 1.5 seconds.
  float standing = hero->Find("HEAD")->Position().y;
  animator->SetInt("SkillType", 2);
  for (int i = 0; i < 30; ++i) World::Frame();
  EXPECT_LT(hero->Find("HEAD")->Position().y, standing * 2 / 3);  // it is down on one knee
}

TEST(Materials, AreSharedUntilSomebodyWantsItsOwn) {
  Ref<MeshRenderer> first = Make<MeshRenderer>("First"), second = Make<MeshRenderer>("Second");
  for (auto& renderer : {first, second})
    renderer->SetSharedMaterial(Assets::Load<Material>("Pet_Materials/Fox"));
  // Both renderers share one material, so a change through the first is seen by the second.
  first->GetSharedMaterial()->SetColor("_ColorR", {1, 0, 0, 1});
  EXPECT_EQ(second->GetSharedMaterial()->GetColor("_ColorR"), (Color{1, 0, 0, 1}));
  // From here on the first has its own copy, which GetSharedMaterial returns too. The second keeps
  // its 1 for "_Hit".
  first->GetMaterial()->SetFloat("_Hit", 6);
  EXPECT_EQ(first->GetSharedMaterial()->GetName(), "Fox (Instance)");
  EXPECT_EQ(first->GetMaterial()->GetFloat("_Hit"), 6);
  EXPECT_EQ(second->GetSharedMaterial()->GetFloat("_Hit"), 1);
  EXPECT_FALSE(first->GetMaterial()->Has("_NeedScale"));
}

// A red wall, seen by a camera whose picture a second one shows on a card.
TEST(Pictures, OfCamerasShowWhatStandsBeforeThem) {
  Ref<MeshRenderer> wall = Make<MeshRenderer>("Wall", {0, 0, 5});
  wall->color = {1, 0, 0, 1};
  Ref<Camera> camera = Make<Camera>("Camera");
  camera->clear = CameraClear::Color;
  camera->background = {0, 0, 1, 1};
  camera->fieldOfView = 20;
  auto picture = New<Picture>(100, 50);
  camera->SetTargetTexture(picture);
  int told = 0;
  // Counts only when the camera handed over is the one that draws, so 1 means drawn once and by
  // the right one.
  wall->drawing.Add({wall.Get(), [&](Ref<Camera> by) { told += by == camera; }});
  Stage::Paint();
  EXPECT_EQ(told, 1);
  Pixel middle = picture->GetPixel(50, 25), edge = picture->GetPixel(3, 25);
  // Light may darken the red, so it needn't be 255, but no blue of the background may be mixed in.
  EXPECT_TRUE(middle.r > 100 && middle.b == 0) << int(middle.r) << " " << int(middle.b);
  EXPECT_EQ(edge, Pixel(0, 0, 255));
  wall->Owner()->SetLayer(LayerByName("NPC"));
  // The wall is on the one layer that the camera leaves out, so the background shows in its place.
  camera->mask = ~LayerMask({"NPC"});
  Stage::Paint();
  EXPECT_EQ(picture->GetPixel(50, 25), Pixel(0, 0, 255));
}

// After a shake only what is near has moved so far that one sees it.
TEST(Pictures, ShowWhatLiesHigherOnTheGroundWhereverTheCameraWas) {
  // The two planes are a hundredth of a unit apart, so their depths are almost the same, and yet
  // the earth must cover the meadow.
  Ref<MeshRenderer> meadow = Make<MeshRenderer>("Meadow", {0, 0, 130}),
                    earth = Make<MeshRenderer>("Earth", {0, 0.01f, 12});
  for (auto& ground : {meadow, earth}) ground->shape = Solid::Plane;
  meadow->size = {300, 1, 300};
  meadow->color = {0, 1, 0, 1};
  earth->size = {10, 1, 10};
  earth->color = {1, 0, 0, 1};
  Ref<Camera> camera = Make<Camera>("Camera", {0, 8, 0});
  camera->Owner()->SetEuler({34, 0, 0});
  auto picture = New<Picture>(100, 100);
  camera->SetTargetTexture(picture);
  // Looking down at 34 degrees from a height of 8, the middle of the picture meets the ground at z
  // = 8 / tan 34 = 11.9. The small steps hardly shift it, and it stays well within the earth,
  // which goes from 7 to 17.
  for (float height : {8.f, 8.1f, 8.f, 7.9f}) {
    camera->Owner()->SetPosition({0, height, 0});
    Stage::Paint();
    EXPECT_GT(picture->GetPixel(50, 50).r, 100) << height;
  }
}

// A yellow body before a blue ground. A unit is a pixel.
class Edges : public testing::Test {
 protected:
  Edges() {
    m_camera->orthographic = true;
    // The size is half the height: 40 units fall on 40 pixels.
    m_camera->size = 20;
    m_camera->clear = CameraClear::Color;
    m_camera->background = {0, 0, 1, 1};
    m_body->color = {1, 1, 0, 1};
  }
  // The switch holds for all materials, so it is turned off again even if a test ends early.
  ~Edges() override { Material::SetSwitch("Role_Low", false); }
  std::vector<Pixel> See() {
    auto picture = New<Picture>(40, 40);
    m_camera->SetTargetTexture(picture);
    Stage::Paint();
    return picture->Rows();
  }
  // The body has no blue and the ground no red, so a pixel with both is an edge that was blended.
  static int CountMixed(const std::vector<Pixel>& seen) {
    return static_cast<int>(std::ranges::count_if(seen, [](Pixel pixel) { return pixel.r && pixel.b; }));
  }

  Ref<MeshRenderer> m_body = Make<MeshRenderer>("Body", {0, 0, 30});
  Ref<Camera> m_camera = Make<Camera>("Camera");
};

TEST_F(Edges, MixWithWhatLiesBehindAsFarAsTheyCoverIt) {
  m_body->isLight = true;
  for (float width : {0.3f, 0.8f, 1.f, 2.5f, 9.f}) {
    for (float side : {0.f, 0.3f, 0.5f}) {
      SCOPED_TRACE(Str("a body ", width, " wide at ", side).String());
      m_body->Owner()->SetPosition({side, 0, 30});
      m_body->size = {width, 20, 1};
      auto seen = See();
      float covered = 0;
      // Adds up the red of one row as covered parts of pixels. A body 2.5 wide in the middle goes
      // from 18.75 to 21.25: a quarter, two whole ones and a quarter.
      for (int x = 0; x < 40; ++x) covered += seen[20 * 40 + x].r / 255.f;
      EXPECT_NEAR(covered, width, 0.3f);
    }
  }
  m_body->Owner()->SetPosition({0, 0, 30});
  m_body->size = {9, 20, 1};
  // At 9 wide, both edges run through the middle of a pixel over 20 rows, which gives about 40
  // mixed ones.
  EXPECT_GT(CountMixed(See()), 20);
  Material::SetSwitch("Role_Low", true);
  EXPECT_EQ(CountMixed(See()), 0);
}

// Whichever way it is turned, nothing shines through where its faces meet.
TEST_F(Edges, LeaveNoGapWithinABody) {
  for (Solid solid : {Solid::Box, Solid::Sphere, Solid::Capsule, Solid::Cylinder, Solid::Cone}) {
    for (int turn = 0; turn < 90; turn += 7) {
      SCOPED_TRACE(Str(ToInt(solid), " turned by ", turn).String());
      m_body->shape = solid;
      m_body->size = {24, 24, 24};
      m_body->Owner()->SetEuler({turn * 1.f, turn * 2.f, turn * 3.f});
      auto seen = See();
      // These pixels lie around the middle of a body 24 wide, so any blue there has come through a
      // seam.
      for (int y = 17; y < 23; ++y)
        for (int x = 17; x < 23; ++x) ASSERT_EQ(seen[y * 40 + x].b, 0) << x << " " << y;
    }
  }
}

// A face with a brow, and a camera before it.
class Face : public testing::Test {
 protected:
  Face() {
    // The parts in the mesh name the bone 'Head', as the object is called. Moving that bone moves
    // the face.
    m_face->bones = {m_bone};
    m_camera->clear = CameraClear::Color;
    m_camera->background = {0, 0, 1, 1};
    m_camera->size = 1;
  }
  std::vector<Pixel> See(const char* brow, int pixels) {
    Text parts = Str("<mesh><Sphere bone='Head' size='1.1 1 0.9' paint='00ff00'/>", brow, "</mesh>");
    m_face->mesh = Mesh::Parse("Face", ParseXml(parts.View(), "Face"));
    auto picture = New<Picture>(pixels, pixels);
    m_camera->SetTargetTexture(picture);
    Stage::Paint();
    return picture->Rows();
  }
  // It is seen, and ends at the edge of the face.
  void ExpectBrow(int pixels) {
    // The face is painted without the brow first. Where that picture has pure background, red in
    // the second one lies outside the face.
    auto bare = See("", pixels);
    auto whole = See(
        "<Sphere bone='Head' at='0.3 0.1 0.38' size='0.3 0.1 0.1' paint='ff0000' inlaid='true'/>", pixels);
    int inside = 0, beside = 0;
    for (std::size_t i = 0; i < bare.size(); ++i)
      if (whole[i].r > 100) ++(bare[i] == Pixel(0, 0, 255) ? beside : inside);
    EXPECT_GT(inside, 10);
    EXPECT_LT(beside, 20);  // a round edge has corners
  }

  Ref<GameObject> m_bone = GameObject::Create("Head");
  Ref<SkinnedRenderer> m_face = Make<SkinnedRenderer>("Face");
  Ref<Camera> m_camera = Make<Camera>("Camera");
};

TEST_F(Face, ThatTurnsAwayHasNothingBesideIt) {
  m_bone->SetPosition({0.4f, 0.3f, 5});
  m_camera->fieldOfView = 20;
  for (int turn = 0; turn <= 40; turn += 10) {
    SCOPED_TRACE(turn);
    // Turns of 0, 20 and 40 degrees are seen without perspective, 10 and 30 with it.
    m_camera->orthographic = turn % 20 == 0;
    m_bone->SetEuler({0, 180.f + turn, 0});
    ExpectBrow(200);
  }
}

TEST_F(Face, AtTheSideOfAWidePictureIsWhole) {
  m_camera->fieldOfView = 90;
  for (float side : {-1.f, 1.f}) {
    m_bone->SetPosition({side * 4, 0.3f, 5});
    for (int turn = -20; turn <= 40; turn += 20) {
      SCOPED_TRACE(side * 100 + turn);
      // From (4, 5) the way back to the camera is atan(4 / 5), about 39 degrees, off the z axis.
      // With that the face looks straight at the camera, and `turn` is how far it looks away.
      m_bone->SetEuler({0, 180 + side * 39 + turn, 0});
      ExpectBrow(500);
    }
  }
}

TEST_F(Face, AtTheSideOfAWidePictureLiesOverTheHairBehindIt) {
  constexpr int pixels = 500;
  m_camera->fieldOfView = 90;
  for (float side : {-1.f, 1.f}) {
    m_bone->SetPosition({side * 4, 0.3f, 5});
    for (int turn = -60; turn <= 60; turn += 20) {
      SCOPED_TRACE(side * 100 + turn);
      m_bone->SetEuler({0, 180 + side * 39 + turn, 0});
      // The red hair is centred behind the face but is wider than it, so from the side it comes
      // close to the face in depth.
      auto seen =
          See("<Capsule bone='Head' at='0 0 -0.3' size='1.2 1 0.7' paint='ff0000' behind='-0.1'/>", pixels);
      Vec3 nose = m_camera->WorldToScreen(m_bone->ToWorld({0, 0, 0.4f}));
      // WorldToScreen counts y from below, the rows of a picture from above: a y of 300 is row
      // 199. The pixel must be the green of the face.
      EXPECT_GT(seen[(pixels - 1 - static_cast<int>(nose.y)) * pixels + static_cast<int>(nose.x)].g, 100);
    }
  }
}

TEST(Pictures, OfAFigureFillTheWidgetsThatShowIt) {
  Ref<GameObject> view = Instantiate(Assets::Load<GameObject>("SharePrefab/NormalRenderCamera"));
  Ref<GameObject> hero = Instantiate(Assets::Load<GameObject>("Hero_ZhaoYun"), view);
  Ref<Picture> picture = view->First<Camera>()->GetTargetTexture();
  ASSERT_TRUE(picture);
  Stage::Paint();
  int width = picture->GetWidth(), height = picture->GetHeight();
  // The figure is opaque in the middle, while the background has an alpha of 0.
  EXPECT_EQ(picture->GetPixel(width / 2, height / 2).a, 255);
  EXPECT_EQ(picture->GetPixel(width / 20, height / 2).a, 0);  // what lies behind the widget shows through
}

}  // namespace
