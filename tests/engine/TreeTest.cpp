/*
 * Writes small XML trees to a folder of its own and checks what the loader makes of them: objects
 * with components and fields, trees used inside other trees, scenes and bundles. The Trees fixture
 * names that folder as the packaged content and deletes it afterwards. It also gathers log lines
 * other than Info in logged, where mistakes in a tree have to show up. Plate offers fields of many
 * kinds for the trees to fill, and Marker has none. The last test loads each object tree found
 * under the packaged folder.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"

namespace {

// Trees give the member's name, as in shade="Dark". Its value 2 is not its place in the list.
ENUM(EShade, int, Light = 0, Dark = 2)

class Plate : public Component {
 public:
  Text text;
  int number = 0;
  float ratio = 1;
  bool flag = false;
  EShade shade = EShade::Light;
  Color color;
  Vec2 size;
  Ref<GameObject> part;
  Ref<Plate> other;
  List<Ref<Plate>> others;
  List<int> numbers;
  Ref<Picture> picture;
  Text seen;

  // Copies two fields at the moment of the call, so a test can tell that both were filled in
  // before it.
  void OnFieldsSet() override { seen = Str(text, number); }
};
// The names given here are the attributes a tree may use for a Plate. Since seen is not among
// them, no tree can fill it.
COMPONENT(Plate)
    .Field("text", &Plate::text)
    .Field("number", &Plate::number)
    .Field("ratio", &Plate::ratio)
    .Field("flag", &Plate::flag)
    .Field("shade", &Plate::shade)
    .Field("color", &Plate::color)
    .Field("size", &Plate::size)
    .Field("part", &Plate::part)
    .Field("other", &Plate::other)
    .Field("others", &Plate::others)
    .Field("numbers", &Plate::numbers)
    .Field("picture", &Plate::picture);

class Marker : public Component {};
COMPONENT(Marker);

class Trees : public testing::Test {
 protected:
  // The members declared further down are initialised before this body runs, so folder is ready
  // for use here.
  Trees() {
    Paths::SetPackaged(folder);
    log = ListenToLog([this](LogLevel level, const std::string& line) {
      if (level != LogLevel::Info) logged += line + "\n";
    });
  }
  // The listener holds this, so it has to go before the fixture does.
  ~Trees() override {
    StopListeningToLog(log);
    Files::DeleteFolder(folder);
  }

  // Makes the file's folder first, because the tests write to nested paths in a folder that starts
  // out missing.
  void Write(const Text& file, const Text& content) {
    Files::CreateFolder(Files::Folder(Str(folder, "/", file)));
    Files::Write(Str(folder, "/", file), content);
  }
  // Writes to the same path each time. While an earlier tree from it is still held, Assets gives
  // that one back instead of reading the new content.
  Ref<GameObject> Load(const Text& content) {
    Write("objects/Test/Box.xml", content);
    return Assets::Load<GameObject>("Test/Box");
  }
  // Writes a tree as names, with children in brackets: a Box with the children 1 and Btn Close,
  // where 1 has a Marker, becomes "Box(1(Marker) Btn Close)".
  static std::string Outline(const Ref<GameObject>& object) {
    std::string all = object->Name().String();
    for (auto child : object->Children()) all += (child == object->Child(0) ? "(" : " ") + Outline(child);
    return object->ChildCount() ? all + ")" : all;
  }

  Text folder = Str(Paths::Persistent(), "/content");
  std::string logged;
  int log;
};

}  // namespace

TEST_F(Trees, ReadObjectsComponentsAndFields) {
  Write("objects/Test/Unused.xml", "<object/>");
  // A component element without a name joins the object around it, and one with a name makes a
  // child object. The root may go without a name and takes that of its file. In a reference "/" is
  // the root, "." the object itself, and other words are names of objects, even of ones that come
  // later in the file.
  Ref<GameObject> box =
      Load(R"(<Plate text="第{0}回" number="-3" ratio="0.5" other="Btn Close" others="1, Btn Close">
    <Marker/>
    <object name="1" at="10 -20" turn="90" scale="2">
      <Plate flag="true" shade="Dark" color="ff000080" size="30 40" part="/" numbers="1, 2, 3" enabled="false"/>
      <Marker name="Marker" at="1 2 3" layer="NPC"/>
    </object>
    <Plate name="Btn Close" active="false" part="."/>
  </Plate>)");
  ASSERT_TRUE(box) << logged;
  EXPECT_EQ(logged, "");
  EXPECT_TRUE(box->IsTemplate());
  EXPECT_EQ(Outline(box), "Box(1(Marker) Btn Close)");
  EXPECT_TRUE(box->Get<Marker>());
  Ref<Plate> plate = box->Get<Plate>(), close = box->FindComponent<Plate>("Btn Close");
  // Braces around a plain number are kept for later formatting and not taken for a parameter.
  EXPECT_EQ(plate->seen, "第{0}回-3");
  EXPECT_EQ(plate->ratio, 0.5f);
  EXPECT_EQ(plate->other, close);
  EXPECT_EQ(plate->others.Count(), 2);
  EXPECT_EQ(close->part, close->Owner());
  EXPECT_FALSE(close->Owner()->IsActive());

  Ref<GameObject> first = box->Child(0);
  EXPECT_EQ(first->LocalPosition(), (Vec3{10, -20, 0}));
  // A turn of 90 goes anticlockwise, which brings up from (0, 1, 0) to (-1, 0, 0).
  EXPECT_EQ(first->Up(), (Vec3{-1, 0, 0}));
  // Objects in an object tree are on the UI layer unless they name another, while those in a scene
  // start on layer 0.
  EXPECT_EQ(first->Layer(), LayerByName("UI"));
  EXPECT_EQ(first->Child(0)->Layer(), LayerByName("NPC"));
  Ref<Plate> inner = first->Get<Plate>();
  EXPECT_TRUE(inner->flag);
  EXPECT_FALSE(inner->IsEnabled());
  EXPECT_EQ(inner->shade, EShade::Dark);
  EXPECT_EQ(inner->color, Color::FromBytes(255, 0, 0, 128));
  EXPECT_EQ(inner->size, (Vec2{30, 40}));
  EXPECT_EQ(inner->part, box);
  EXPECT_EQ(inner->numbers[2], 3);

  // References inside the tree must lead to the copy's own parts, not back to the template's.
  Ref<Plate> copy = Instantiate(box)->Get<Plate>();
  EXPECT_EQ(copy->other, copy->Owner()->FindComponent<Plate>("Btn Close"));
}

TEST_F(Trees, UseRepeatAndChangeOtherTrees) {
  // The parameters element gives the defaults that a user of the tree may replace. An empty label
  // makes the if false, so the Label object is left out, and stars="0" makes no Star at all.
  Write("objects/Share/Item.xml", R"(<Plate text="{label}" number="1" at="5 5">
    <parameters label="none" stars="2"/>
    <Plate name="Icon" text="icon" part="/"/>
    <object name="Stars"><Marker name="Star{i}" at="{i*24-12} 0" repeat="{stars}"/></object>
    <object name="Label" if="{label}"/>
  </Plate>)");
  // A file under objects/forms makes its name an element of its own, so <button> below stands for
  // this tree.
  Write("objects/forms/button.xml", R"(<use tree="Share/Item" label="button" stars="0"/>)");
  // With repeat="2", i is 0 and then 1, giving Item1 with L0 and Item2 with L1. Attributes that
  // are no parameters, such as number, replace those of the used tree's root. The children add to
  // that root or change it, and set reaches a part that is already there.
  Ref<GameObject> box = Load(R"(<object name="Root">
    <use name="Item{i+1}" repeat="2" tree="Share/Item" label="L{i}" number="7">
      <Marker name="Extra"/>
      <Plate ratio="3"/>
      <set name="Icon" text="changed" active="false"><Marker/></set>
    </use>
    <button name="Btn_OK" label="" at="1 1"/>
  </object>)");
  ASSERT_TRUE(box) << logged;
  EXPECT_EQ(Outline(box),
            "Root(Item1(Icon Stars(Star0 Star1) Label Extra) Item2(Icon Stars(Star0 Star1) Label Extra) "
            "Btn_OK(Icon Stars))");
  Ref<GameObject> item = box->Child(1);
  // The Plate of the root and that of Icon: the nameless <Plate ratio="3"/> changed the first and
  // added none.
  EXPECT_EQ(item->All<Plate>().Count(), 2);
  Ref<Plate> plate = item->Get<Plate>(), icon = item->FindComponent<Plate>("Icon");
  EXPECT_EQ(plate->text, "L1");
  EXPECT_EQ(plate->number, 7);
  EXPECT_EQ(plate->ratio, 3);
  EXPECT_EQ(icon->text, "changed");
  EXPECT_EQ(icon->part, item);  // the root of its own file
  EXPECT_TRUE(icon->Owner()->Get<Marker>());
  EXPECT_FALSE(icon->Owner()->IsActive());
  // From at="{i*24-12} 0": Star0 is at -12 and Star1 at 24 - 12 = 12.
  EXPECT_EQ(item->Find("Star1")->LocalPosition(), (Vec3{12, 0, 0}));
  EXPECT_EQ(item->LocalPosition(), (Vec3{5, 5, 0}));
  EXPECT_EQ(box->Child(2)->LocalPosition(), (Vec3{1, 1, 0}));
  // Lets go of the old tree, or the next Load would return it for the same path under the name
  // Root.
  box->Destroy();
  EXPECT_EQ(Load("<use tree='Share/Item'/>")->Name(), "Box");
}

TEST_F(Trees, WordsMayBeNumbersOfTextsWhichCanBeCalculated) {
  // A text of "#" and a number is looked up through this function.
  OnNumberedText([](int number) { return Str("text ", number); });
  Write("objects/forms/button.xml", "<Plate text='{text}'><parameters text='#7'/></Plate>");
  // The sum is worked out before the lookup: 0*2+165 and 1*2+165 ask for the texts 165 and 167.
  // Btn_Get keeps the form's default, #7. "# 8{0}" has a space after the sign, so it stays as
  // written.
  Ref<GameObject> box = Load(R"(<object name="Root">
    <Plate name="Tab" repeat="2" text="#{i*2+165}"/>
    <button name="Btn_Get"/>
    <button name="Btn_Buy" text="#8"/>
    <Plate name="Place" text="# 8{0}"/>
  </object>)");
  ASSERT_TRUE(box) << logged;
  const char* texts[] = {"text 165", "text 167", "text 7", "text 8", "# 8{0}"};
  for (int i = 0; i < 5; ++i) EXPECT_EQ(box->Child(i)->Get<Plate>()->text, texts[i]);
}

TEST_F(Trees, MistakesNameFileAndLineAndTheTreeIsMissing) {
  Write("objects/Test/Bad.xml", "<object>\n<object name='x' size='3'/></object>");
  Write("objects/Test/Self.xml", "<object><use name='x' tree='Test/Self'/></object>");
  // Pairs a faulty tree with a part of the line it must log. The line number is that of the
  // element's start, even if the wrong attribute is further down, and the file is the one with the
  // mistake, so a fault in a used tree names Bad.xml. A nameless component is no object, which is
  // why it may have neither a place nor children.
  const std::pair<const char*, const char*> cases[] = {
      {"<Plate>\n<Plate name='a'>\n</Plate>", "Box.xml:3: "},
      {"<Plate>\n\n<Unheard/></Plate>", "Box.xml:3: Unheard is no component class, and no form"},
      {"<Plate\n text='' textt=''/>", "Box.xml:1: a Plate has no textt"},
      {"<Plate>\n<Plate text='x' at='1 2'/></Plate>", "Box.xml:2: a Plate has no at"},
      {"<Plate>\n<Plate name='a' number='1x'/></Plate>", "Box.xml:2: number: \"1x\" does not fit"},
      {"<Plate shade='Grey'/>", "Box.xml:1: shade: \"Grey\" is no member"},
      {"<Plate color='red'/>", "Box.xml:1: color: \"red\" is no colour"},
      {"<Plate at='1'/>", "Box.xml:1: at: \"1\" is no pair of numbers"},
      {"<Plate active='yes'/>", "Box.xml:1: active: \"yes\" is no true or false"},
      {"<Plate part='A/B'/>", "Box.xml:1: part: there is no object \"A/B\""},
      {"<Plate>\n<Marker><Marker name='a'/></Marker></Plate>", "Box.xml:2: a Marker without a name"},
      {"<Plate text='{what}'/>", "Box.xml:1: nothing is called {what}"},
      {"<Plate>\n<use name='a' tree='Nowhere'/></Plate>", "Box.xml:2: there is no tree \"Nowhere\""},
      {"<Plate>\n<use name='a' tree='../Box'/></Plate>", "Box.xml:2: there is no tree \"../Box\""},
      {"<Plate><use name='a' tree='Test/Bad'/></Plate>", "Bad.xml:2: an object has no size"},
      {"<Plate><use name='a' tree='Test/Self'/></Plate>", "Self.xml:1: the tree \"Test/Self\" uses itself"},
      {"<Plate><set name='a'/></Plate>", "Box.xml:1: there is no part \"a\" to set"},
  };
  for (auto& [content, error] : cases) {
    // Without this a case could pass on a line logged by an earlier one.
    logged.clear();
    EXPECT_EQ(Load(content), nullptr) << content;
    EXPECT_NE(logged.find(error), std::string::npos) << content << "\n" << logged;
  }
  // The same path failed in all the cases above, so a failure must not be remembered.
  EXPECT_TRUE(Load("<Plate/>"));  // mended
}

TEST_F(Trees, AssetsAreKeptWhileSomebodyHoldsThemAndLoadedAgain) {
  Files::CreateFolder(folder + "/pictures");
  New<Picture>(2, 3)->Save(folder + "/pictures/Banner.png");
  Ref<GameObject> held = Load("<Plate><Plate name='part' part='/' picture='Banner' other='.'/></Plate>");
  ASSERT_TRUE(held) << logged;
  EXPECT_EQ(Assets::Load<GameObject>("Test/Box"), held);
  // Load gives out the kept tree itself and not a copy, so a change to it is seen by whoever loads
  // it next.
  held->SetName("Changed");  // shows in later copies
  EXPECT_EQ(Instantiate(Assets::Load<GameObject>("Test/Box"))->Name(), "Changed(Clone)");
  EXPECT_EQ(held->First<Plate>()->Owner(), held);
  EXPECT_EQ(held->FindComponent<Plate>("part")->picture->GetHeight(), 3);
  EXPECT_EQ(Assets::Load<Picture>("Test/Box"), nullptr);
  EXPECT_EQ(Assets::Load<Picture>("Nowhere"), nullptr);
  EXPECT_TRUE(Assets::Load<Shared>("Banner"));

  Ref<GameObject> part = held->Child(0);
  // A single ReleaseUnused spares what was asked for lately, so the tests call it several times to
  // get past that. The frame comes last, before anything is checked.
  auto release = [](int times) {
    for (int i = 0; i < times; ++i) Assets::ReleaseUnused();
    World::Frame();
  };
  held = nullptr;
  release(9);
  EXPECT_TRUE(part);  // a part is held, so the tree stays
  // Counts as a new request even though the result is dropped, and so carries the tree through the
  // single release below.
  Assets::Load<GameObject>("Test/Box");
  // Watches the tree without keeping it, unlike part, which has to be cleared for the tree to go.
  Back<GameObject> gone = part;
  part = nullptr;
  release(1);
  EXPECT_TRUE(gone.Get());  // it was asked for just now
  release(9);
  EXPECT_EQ(gone.Get(), nullptr);  // though its parts refer to each other
  // Named Box again and not Changed: it was read from the file anew.
  EXPECT_EQ(Assets::Load<GameObject>("Test/Box")->Name(), "Box");

  // Destroying a kept tree must not leave a dead one behind for the next Load.
  Assets::Load<GameObject>("Test/Box")->Destroy();
  EXPECT_TRUE(Assets::Load<GameObject>("Test/Box"));
  // Names that could lead out of the content folder give nothing, even the third, which would end
  // at a tree that exists.
  for (Text outside : {"../Test/Box", "/etc/passwd", "Test/../Test/Box", ""}) {
    EXPECT_EQ(Assets::Load<GameObject>(outside), nullptr);
  }
}

TEST_F(Trees, ScenesComeFromFilesWithTheirNumbers) {
  // The scene's own number is what LoadAsync(2) goes by. "/Camera" starts at the top of the scene
  // and names an object further down, so references are settled once everything has been read.
  Write("scenes/Lobby.xml", R"(<scene number="2">
    <object name="Scene_Dating"><Plate name="NPC" part="/Camera"/></object>
    <Marker name="Camera" at="0 1 0"/>
  </scene>)");
  Write("scenes/Broken.xml", "<scene><Nothing/></scene>");
  Ref<SceneLoad> load = Scenes::LoadAsync(2);
  World::Frame();
  EXPECT_TRUE(load->IsDone());
  EXPECT_EQ(Scenes::LoadedName(), "Lobby");
  EXPECT_EQ(Scenes::LoadedIndex(), 2);
  Ref<GameObject> npc = World::FindActive("Scene_Dating/NPC");
  ASSERT_TRUE(npc) << logged;
  EXPECT_EQ(npc->Get<Plate>()->part, World::FindActive("Camera"));
  EXPECT_TRUE(npc->Get<Plate>()->IsRunning());
  EXPECT_EQ(npc->Layer(), 0);
  EXPECT_EQ(World::Roots().Count(), 2);
  Scenes::Load("Broken");
  EXPECT_NE(logged.find("scenes/Broken.xml:1: Nothing"), std::string::npos) << logged;
  // The Lobby is gone and nothing of the broken scene stays in its place.
  EXPECT_EQ(World::Roots().Count(), 0);
}

TEST_F(Trees, BundlesBringAssetsAndTheirParts) {
  ASSERT_TRUE(Load("<Plate text='shipped'/>"));  // Test/Box
  // Both files have the bare name Notice, so their texts tell which one LoadMain gives: the first.
  // Its part is taken from the shipped Test/Box unless an open bundle has that tree too.
  Text bytes =
      WritePack({{"objects/Ui/Notice.xml", "<Plate text='new'><use name='Part' tree='Test/Box'/></Plate>"},
                 {"objects/Notice.xml", "<Plate text='other'/>"}});
  Text parts = WritePack({{"objects/Test/Box.xml", "<Plate text='updated'/>"}});
  // The path differs from the one in the pack by its leading folder and its small letters, and
  // must still be found.
  auto textOfPart = [](const Ref<Bundle>& bundle) {
    return bundle->Load("/RResources/ui/notice", typeid(GameObject))
        .As<GameObject>()
        ->Find("Part")
        ->Get<Plate>()
        ->text;
  };

  Ref<Bundle> bundle = Bundle::FromBytes(bytes);
  Ref<GameObject> notice = bundle->LoadMain(typeid(GameObject)).As<GameObject>();
  EXPECT_EQ(notice->Name(), "Notice");
  EXPECT_EQ(notice->Get<Plate>()->text, "new");
  EXPECT_EQ(textOfPart(bundle), "shipped");
  Ref<Bundle> more = Bundle::FromBytes(parts);
  // A bundle opened later takes the place of the shipped tree, and closing it brings that back. So
  // the notice has to be built again each time, although notice still holds the first one.
  EXPECT_EQ(textOfPart(bundle), "updated");
  more->Close(false);
  EXPECT_EQ(textOfPart(bundle), "shipped");
  EXPECT_EQ(bundle->Load("/Ui/Other", typeid(GameObject)), nullptr);
  // Closing with false leaves loaded objects alive but gives out no more; closing with true,
  // further down, destroys them even while they are held.
  bundle->Close(false);
  EXPECT_TRUE(notice);
  EXPECT_EQ(bundle->LoadMain(typeid(GameObject)), nullptr);
  notice = nullptr;
  Assets::ReleaseUnused();

  bundle = Bundle::FromBytes(bytes);
  notice = Cast<GameObject>(bundle->LoadMain(typeid(GameObject)));
  bundle->Close(true);
  EXPECT_FALSE(notice);
  EXPECT_EQ(logged, "");
  // Bytes too short for a pack, and a file that does not exist, give null and do not throw.
  EXPECT_EQ(Bundle::FromBytes("PK"), nullptr);
  EXPECT_EQ(Bundle::Open("nowhere.bundle"), nullptr);
}

namespace {

// Goes down through the inner folders, with path growing alongside: the folder Ui gives "Ui/", and
// Notice.xml in it is loaded as "Ui/Notice". An EXPECT does not end the run, so one pass lists all
// the trees that fail.
void LoadAll(const Text& folder, const Text& path) {
  for (const Text& file : Files::FilesIn(folder)) {
    Text tree = path + Files::BareName(file);
    EXPECT_TRUE(Assets::Load<GameObject>(tree)) << tree.String();
  }
  for (const Text& inner : Files::FoldersIn(folder)) LoadAll(Str(folder, "/", inner), Str(path, inner, "/"));
}

}  // namespace

TEST(Content, EveryObjectTreeCanBeRead) {
  // Names given to Load leave out the objects folder, so the path starts empty.
  LoadAll(Paths::Packaged() + "/objects", "");
}
