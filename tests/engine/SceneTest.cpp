/*
 * Builds small trees of game objects and lets World::Frame run them, to pin down when hooks come,
 * when objects are gone and what copies refer to. Witness writes its hooks into the global list
 * `told`, and Told hands the notes over and empties the list, so that a check sees what came since
 * the last one. Fields and Derived are registered with names for their fields and operations,
 * which copying and messages rely on. The world is shared by all tests, so counts of objects are
 * compared with a count taken before.
 */
#include <gtest/gtest.h>

#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace {

ENUM(EMood, int, Calm = 0, Angry = 2)

// What the hooks did, in order: "name.hook".
std::vector<std::string> told;

std::string Told() {
  std::string all;
  // exchange leaves an empty list behind, and the old one lives until the loop has ended.
  for (auto& line : std::exchange(told, {})) all += (all.empty() ? "" : " ") + line;
  return all;
}

class Witness : public Component {
 public:
  // Lets a test act from within a hook, for example destroy the object or throw.
  std::function<void(const std::string& hook)> meanwhile;
  // Off at first, as frame hooks come with each frame and would crowd out the others.
  bool toldFrames = false;

  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnStart() override { Tell("start"); }
  void OnFrame() override {
    if (toldFrames) Tell("frame");
  }
  void OnLateFrame() override {
    if (toldFrames) Tell("late");
  }
  void OnDestroyed() override { Tell("destroyed"); }
  // The function may hold a Ref to the object that owns this component. Unless it is dropped, the
  // two keep each other alive.
  void DropReferences() override { meanwhile = nullptr; }

 private:
  void Tell(const std::string& hook) {
    // The note comes first, so it stands even if `meanwhile` throws or destroys the owner.
    told.push_back(Owner()->Name().String() + "." + hook);
    if (meanwhile) meanwhile(hook);
  }
};

class Fields : public Component {
 public:
  int number = 1;
  Text text = "none";
  EMood mood = EMood::Calm;
  Vec3 place;
  Ref<GameObject> object;
  Ref<Fields> other;
  List<Ref<GameObject>> objects;
  // Not registered below, so it isn't copied: in a copy it counts that copy's own calls of
  // OnFieldsSet.
  int setTimes = 0;
  Text heard;

  void Hear(const Text& what) { heard = what; }
  void OnFieldsSet() override { ++setTimes; }
};
COMPONENT(Fields)
    .Field("number", &Fields::number)
    .Field("text", &Fields::text)
    .Field("mood", &Fields::mood)
    .Field("place", &Fields::place)
    .Field("object", &Fields::object)
    .Field("other", &Fields::other)
    .Field("objects", &Fields::objects)
    .Operation("Hear", &Fields::Hear);

class Derived : public Fields {
 public:
  float GetExtra() const { return m_extra; }
  void SetExtra(float extra) { m_extra = extra; }

 private:
  float m_extra = 0;
};
// With Base, the fields and operations of Fields hold for Derived too. The extra field goes
// through its getter and setter, since the member is private.
COMPONENT(Derived).Base<Fields>().Field("extra", &Derived::GetExtra, &Derived::SetExtra);

// Gathers the error lines that are logged while it is in scope. The listener keeps `this`, so an
// Errors must stay where it was made.
struct Errors {
  Errors() {
    number = ListenToLog([this](LogLevel level, const std::string& line) {
      if (level == LogLevel::Error) lines.push_back(line);
    });
  }
  ~Errors() { StopListeningToLog(number); }
  int number;
  std::vector<std::string> lines;
};

// Part of a type's name is enough, and the counts of all types that match are added up.
std::int64_t Live(const std::string& name) {
  std::int64_t live = 0;
  for (auto& [known, count] : LiveObjects()) {
    if (known.find(name) != std::string::npos) live += count;
  }
  return live;
}

}  // namespace

TEST(Scene, HooksComeOnceAndInOrder) {
  Ref<GameObject> root = GameObject::Create("root");
  Ref<GameObject> child = GameObject::Create("child", root);
  // Under an inactive root no hook comes, not even "created", until the root is activated.
  root->SetActive(false);
  root->Add<Witness>();
  child->Add<Witness>()->toldFrames = true;
  EXPECT_EQ(Told(), "");
  root->SetActive(true);
  // The whole tree is created before any part of it is enabled.
  EXPECT_EQ(Told(), "root.created child.created root.enabled child.enabled");
  World::Frame();
  // The root has its frame hook as well but doesn't tell it, as toldFrames is off there.
  EXPECT_EQ(Told(), "root.start child.start child.frame child.late");
  root->SetActive(false);
  root->SetActive(true);
  EXPECT_EQ(Told(), "root.disabled child.disabled root.enabled child.enabled");
  child->Get<Witness>()->SetEnabled(false);
  World::Frame();
  // The frame after switching off and on brings no second start, and a disabled component gets no
  // frame hooks.
  EXPECT_EQ(Told(), "child.disabled");
  root->Destroy();
  // Destroy leaves the hooks to the end of the frame. The child was disabled before, so only the
  // root is told "disabled" then.
  EXPECT_EQ(Told(), "");
  World::Frame();
  EXPECT_EQ(Told(), "root.disabled root.destroyed child.destroyed");
}

TEST(Scene, ADestroyedTreeIsGoneAtOnceAndFreedWithItsFrame) {
  std::int64_t objects = World::ObjectCount();
  std::int64_t live = Live("GameObject");
  Ref<GameObject> root = GameObject::Create("root");
  Ref<GameObject> child = GameObject::Create("child", root);
  Ref<Fields> fields = child->Add<Fields>();
  // A cycle through fields, through a list and through a callback.
  fields->object = root;
  fields->objects = {root, child};
  // The callback holds `fields`, which holds the callback, so only the end of the object can break
  // this circle.
  fields->Every(0, 1, {fields.Get(), [fields] { fields->number = 2; }});
  Ref<GameObject> sibling = GameObject::Create("sibling", root);
  child->Destroy();
  // A Ref to something destroyed is false at once, though its memory is still there.
  EXPECT_FALSE(child);
  EXPECT_FALSE(fields);
  EXPECT_EQ(root->ChildCount(), 1);
  EXPECT_EQ(root->Find("child"), nullptr);
  EXPECT_THROW(child->Name(), Error);
  Destroy(child);
  root->DestroyNow();
  EXPECT_FALSE(sibling);
  EXPECT_EQ(World::ObjectCount(), objects);
  // The test's own references must go before anything is counted, or they would keep the objects
  // alive.
  root = child = sibling = nullptr;
  fields = nullptr;
  World::Frame();
  EXPECT_EQ(Live("GameObject"), live);
  EXPECT_EQ(Live("Fields"), 0);
}

TEST(Scene, ObjectsDestroyThemselvesInTheirOwnHooks) {
  for (std::string hook : {"created", "enabled", "start", "frame", "late", "disabled", "destroyed"}) {
    for (bool now : {false, true}) {
      SCOPED_TRACE(hook + (now ? " now" : ""));
      Errors errors;
      Ref<GameObject> object = GameObject::Create("o");
      object->SetActive(false);
      Ref<Witness> witness = object->Add<Witness>();
      witness->toldFrames = true;
      // Everything is captured by value, the object too. This is a circle that DropReferences has
      // to break.
      witness->meanwhile = [=](const std::string& at) {
        if (at == hook) now ? object->DestroyNow() : object->Destroy();
      };
      object->SetActive(true);
      World::Frame();
      // For most hooks the object is gone by now and this is a second call, which must do no harm.
      // For "disabled" and "destroyed" it is what brings the hook about.
      Destroy(object);
      World::Frame();
      EXPECT_FALSE(object);
      EXPECT_TRUE(errors.lines.empty()) << errors.lines[0];
      std::string all = Told();
      // First and last find are the same if it was told once, but also if it was never told; the
      // next line rules that out.
      EXPECT_EQ(all.find("o.destroyed"), all.rfind("o.destroyed"));
      EXPECT_NE(all.find("o.destroyed"), std::string::npos);
    }
  }
}

TEST(Scene, DestroyingTheFirstChildUntilNoneIsLeftEnds) {
  Ref<GameObject> grid = GameObject::Create("grid");
  for (int i = 0; i < 5; ++i) GameObject::Create(Str(i), grid);
  // 0 1 3 4 remain, and the places close up at once. After 0 has moved to the end they are 1 3 4
  // 0.
  grid->Child(2)->Destroy();
  EXPECT_EQ(grid->Child(2)->Name(), "3");
  EXPECT_EQ(grid->Child(3)->IndexInParent(), 3);
  grid->Child(0)->MoveToLast();
  EXPECT_EQ(grid->Child(3)->Name(), "0");
  EXPECT_THROW(grid->Child(4), Error);
  int count = 0;
  // This ends only because ChildCount already falls within DestroyNow, without waiting for a
  // frame.
  for (; grid->ChildCount() > 0; ++count) grid->Child(0)->DestroyNow();
  EXPECT_EQ(count, 4);
}

TEST(Scene, AnErrorEndsOnlyItsOwnCall) {
  Errors errors;
  Ref<GameObject> object = GameObject::Create("box");
  Ref<Witness> first = object->Add<Witness>();
  Ref<Witness> second = object->Add<Witness>();
  second->toldFrames = true;
  // Set after Add, so "created" and "enabled" pass without an error. Start, frame and late hook
  // then throw one each, which makes the three lines below.
  first->meanwhile = [](const std::string&) { Throw("broken"); };
  first->toldFrames = true;
  // Empties the notes that the two Adds have left.
  Told();
  World::Frame();
  // Each component gets its start and its first frame before the next one's turn, and the late
  // hooks follow when all have had theirs.
  EXPECT_EQ(Told(), "box.start box.frame box.start box.frame box.late box.late");
  ASSERT_EQ(errors.lines.size(), 3u);
  EXPECT_NE(errors.lines[1].find("Witness.OnFrame on \"box\": broken"), std::string::npos) << errors.lines[1];
}

TEST(Scene, RemovedComponentsMakeRoomAtOnce) {
  Ref<GameObject> object = GameObject::Create();
  Ref<Fields> old = object->Add<Fields>();
  old->Remove();
  EXPECT_FALSE(old);
  EXPECT_EQ(object->Get<Fields>(), nullptr);
  Ref<Derived> added = object->Add<Derived>();
  EXPECT_EQ(object->Get<Fields>(), added);
  EXPECT_EQ(object->Get<Witness>(), nullptr);
}

TEST(Scene, LookUpsGoDepthFirstAndMindActivityOnlyWhereTheySaySo) {
  Ref<GameObject> root = GameObject::Create("root");
  Ref<GameObject> hidden = GameObject::Create("hidden", root);
  // Two boxes hold a "Btn Close" each, the first under an inactive parent. Which one comes back
  // tells whether a search minds activity.
  Ref<GameObject> deep = GameObject::Create("Btn Close", GameObject::Create("box", hidden));
  Ref<GameObject> later = GameObject::Create("Btn Close", GameObject::Create("box", root));
  later->Add<Fields>();
  hidden->SetActive(false);
  EXPECT_EQ(root->Find("Btn Close"), deep);
  EXPECT_EQ(root->Find("btn close"), nullptr);
  // The first "Btn Close" has no Fields, so the search has to go on to the second.
  EXPECT_EQ(root->FindComponent<Fields>("Btn Close"), later->Get<Fields>());
  EXPECT_EQ(root->FindAll("Close").Count(), 2);
  EXPECT_EQ(root->ChildByPath("hidden/box/Btn Close"), deep);
  EXPECT_EQ(root->ChildByPath("box/none"), nullptr);
  EXPECT_EQ(World::FindActive("box/Btn Close"), later);
  EXPECT_EQ(World::FindAny("box/Btn Close"), deep);
  EXPECT_EQ(World::First<Fields>("Btn"), later->Get<Fields>());
  later->SetActive(false);
  EXPECT_EQ(World::First<Fields>("Btn"), nullptr);
  EXPECT_EQ(root->All<Fields>().Count(), 1);
  // With true, inactive objects don't count.
  EXPECT_EQ(root->All<Fields>(true).Count(), 0);
}

TEST(Scene, CopiesLeadToTheirOwnParts) {
  Ref<GameObject> original = GameObject::CreateTemplate("Panel");
  Ref<GameObject> part = GameObject::CreateTemplate("part", original);
  // A destroyed child that is still waiting to be freed. It must neither be copied nor shift how
  // the parts after it are matched with their copies.
  GameObject::CreateTemplate("gap", original)->Destroy();
  Ref<GameObject> hidden = GameObject::CreateTemplate("hidden", original);
  Ref<GameObject> outside = GameObject::Create("outside");
  hidden->SetActive(false);
  hidden->Add<Witness>();
  part->Add<Witness>();
  Ref<Derived> fields = part->Add<Derived>();
  fields->number = 7;
  fields->SetExtra(2.5f);
  // One reference leads out of the template and three lead into it. In the copy the first must
  // stay, and the others must lead to the copy's own parts.
  fields->object = outside;
  fields->other = fields;
  fields->objects = {original, hidden, nullptr};
  original->SetLocalPosition({1, 2, 3});
  original->SetLayer(LayerByName("UI"));
  World::Frame();
  // Components of a template get no hooks, even when a frame goes by.
  EXPECT_EQ(Told(), "");

  Ref<GameObject> copy = Instantiate(original);
  // The hidden part is copied inactive, so its Witness stays silent.
  EXPECT_EQ(Told(), "part.created part.enabled");
  EXPECT_EQ(copy->Name(), "Panel(Clone)");
  EXPECT_EQ(copy->LocalPosition(), (Vec3{1, 2, 3}));
  EXPECT_EQ(copy->Layer(), 5);
  Ref<Derived> copied = copy->FindComponent<Derived>("part");
  EXPECT_EQ(copied->number, 7);
  EXPECT_EQ(copied->GetExtra(), 2.5f);
  EXPECT_EQ(copied->object, outside);
  EXPECT_EQ(copied->other, copied);
  EXPECT_EQ(copied->objects[0], copy);
  EXPECT_EQ(copied->objects[1], copy->Find("hidden"));
  EXPECT_EQ(copied->objects[2], nullptr);
  EXPECT_EQ(copied->setTimes, 1);

  Ref<GameObject> within = AddChild(copy, copy);  // into itself
  EXPECT_EQ(within->Parent(), copy);
  EXPECT_EQ(within->LocalPosition(), Vec3());
  // Its children are the two that `copy` had before, not the new copy itself.
  EXPECT_EQ(within->ChildCount(), 2);
  EXPECT_EQ(Instantiate(nullptr), nullptr);
  // A living object can't be put under a template.
  EXPECT_THROW(copy->SetParent(original, false), Error);
  original->Destroy();
  World::Frame();
}

TEST(Scene, PlacementFollowsTheParents) {
  Ref<GameObject> parent = GameObject::Create("parent");
  Ref<GameObject> child = GameObject::Create("child", parent);
  child->SetLocalPosition({10, 0, 0});
  std::uint32_t version = child->PlacementVersion();
  parent->SetLocalPosition({0, 0, 5});
  // The child's place is 10 * 2 = 20 along x, and the parent's z of 5 is added.
  parent->SetLocalScale({2, 2, -2});
  EXPECT_NE(child->PlacementVersion(), version);
  EXPECT_EQ(child->Position(), (Vec3{20, 0, 5}));
  // This is half a turn around z, so x changes its sign: 20 becomes -20.
  parent->SetLocalRotation({0, 0, 180, 0});  // four numbers that aren't normalised
  EXPECT_EQ(child->Position(), (Vec3{-20, 0, 5}));
  EXPECT_EQ(parent->ToLocal(child->Position()), (Vec3{10, 0, 0}));
  // With true the child stays where it is in the world. With false, below, it keeps its local
  // numbers, and (-20, 0, 5) is then meant relative to the parent.
  child->SetParent(nullptr, true);
  EXPECT_EQ(child->Position(), (Vec3{-20, 0, 5}));
  child->SetParent(parent, false);
  EXPECT_EQ(child->LocalPosition(), (Vec3{-20, 0, 5}));
  child->SetPosition({1, 1, 1});
  EXPECT_EQ(child->Position(), (Vec3{1, 1, 1}));
  // The result must hold in the world, although the parent is turned and mirrored.
  child->LookAt({1, 1, -9});
  EXPECT_EQ(child->Forward(), (Vec3{0, 0, -1}));
  EXPECT_EQ(child->Right(), (Vec3{-1, 0, 0}));
  // The child is under the parent, so this would close a circle.
  EXPECT_THROW(parent->SetParent(child, true), Error);
}

TEST(Scene, MessagesReachOperationsByName) {
  Ref<GameObject> object = GameObject::Create("VornCore");
  Ref<Derived> fields = object->Add<Derived>();
  // Hear was registered for Fields and is found on a Derived. An unknown operation or object, as
  // below, must pass without an exception.
  World::SendMessage("VornCore", "Hear", Text("{}"));
  EXPECT_EQ(fields->heard, "{}");
  World::SendMessage("VornCore", "Unknown", Text(""));
  World::SendMessage("Nobody", "Hear", Text(""));
  EXPECT_EQ(ComponentClass::ByName("Derived"), &fields->Class());
  EXPECT_EQ(ComponentClass::ByName("Witness"), nullptr);
}

TEST(Scene, AReplacingLoadSparesWhatIsKept) {
  struct Content : Scenes::Source {
    bool Build(const Text& name) override {
      GameObject::Create(Str("root of ", name));
      return name != "empty";
    }
    int IndexOf(const Text& name) override { return name == "lobby" ? 2 : 0; }
    Text NameOf(int) override { return "lobby"; }
  } content;
  Scenes::SetSource(content);
  Ref<GameObject> old = GameObject::Create("old");
  Ref<GameObject> kept = GameObject::Create("kept"), placed = GameObject::Create("placed");
  kept->KeepOverScenes();
  placed->KeepOverScenes();
  // KeepOverScenes holds for the root of a tree. Under `old`, this object shares its fate.
  placed->SetParent(old, true);
  // Loading waits for the next frame, so the old scene is still there until then.
  Ref<SceneLoad> load = Scenes::LoadAsync(2);
  EXPECT_TRUE(Scenes::IsLoading());
  EXPECT_TRUE(old);
  World::Frame();
  EXPECT_TRUE(load->IsDone());
  EXPECT_FALSE(old);
  EXPECT_FALSE(placed);  // a part of the old scene
  EXPECT_TRUE(kept);
  EXPECT_TRUE(World::FindActive("root of lobby"));
  EXPECT_EQ(Scenes::LoadedName(), "lobby");
  EXPECT_EQ(Scenes::LoadedIndex(), 2);
  Scenes::AddAsync("battle");
  World::Frame();
  EXPECT_TRUE(World::FindActive("root of lobby"));
  EXPECT_TRUE(World::FindActive("root of battle"));
  // Load replaces the scenes within the call, with no frame in between.
  Scenes::Load("lobby");
  EXPECT_FALSE(World::FindActive("root of battle"));
}
