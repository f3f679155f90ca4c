// Trees from files with widgets in them, and how they look.
#include "engine/assets/Assets.h"
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Screen.h"
#include "tests/UiScreen.h"

namespace {

class UiTrees : public UiScreen {};

// No part here gives a place and only some give a size, so the layout has to find both. Three
// rules are checked: a part's centre lies on the ground, no two parts overlap, and earlier parts
// stand higher, or further left within a strip.
TEST_F(UiTrees, FindAPlaceForWhatHasNone) {
  Ref<GameObject> tree = ReadTree(ParseXml(R"(
    <window title="武将">
      <Sprite name="Sprite_Hero"/>
      <Label name="Label_Name" text="趙雲"/>
      <bar name="ExpBar" value="0.4"/>
      <Label name="Label_Level"/>
      <Widget name="Coins" size="300 44">
        <Sprite name="Sprite_Coin" size="40 40"/>
        <Label name="Label_CoinPre" text="合計"/>
        <Label name="Label_Coin" text="6000"/>
      </Widget>
      <object name="Stars">
        <Grid cell="36 36"/>
        <Sprite name="star{i}" repeat="5" size="32 32"/>
      </object>
      <list name="Skills" size="400 80" cell="80 80" columns="5">
        <Sprite name="Skill{i}" repeat="20" sprite="settinggoods{i}" size="76 76">
          <Sprite name="Sprite_Icon{i}" size="56 56"/>
          <Label name="Label_Level" text="{i}" fontSize="18"/>
        </Sprite>
      </list>
      <button name="Btn_Upgrade" text="強化"/>
      <button name="Btn_Equip" text="装備"/>
      <button name="Btn_Skill" text="奥義"/>
    </window>)",
                                           "Hero"),
                                  "Hero.xml", 5);
  Ref<GameObject> page = Instantiate(tree, screen);
  EXPECT_EQ(page->Name(), "Hero(Clone)");
  // The box of a part in the page's coordinates. The list is told by its Panel and takes the 400
  // by 80 from the file, centred on its position: 20 cells in 5 columns make 4 rows, 320 units
  // high, so the bounds of its content could run over its neighbours. LocalPosition fits only
  // because the list is a direct child of the page.
  auto boxOf = [&](const Ref<GameObject>& object) {
    Ref<Panel> list = object->Get<Panel>();
    Vec3 at = object->LocalPosition();
    return list ? Rect{at.x - 200, at.y - 40, 400, 80} : Widget::BoundsOf(object, page).Area();
  };
  Rect ground = boxOf(page->Find("Sprite_WinBg"));
  // The parts named in the file start here. The ground has to come before them, or it would count
  // as overlapping the parts that lie on it.
  int first = page->Find("Sprite_Hero")->IndexInParent();
  for (int i = first; i < page->ChildCount(); ++i) {
    // Only the centre is checked, so a wide part may reach past the ground's edge.
    EXPECT_TRUE(ground.Contains(boxOf(page->Child(i)).Centre())) << page->Child(i)->Name().CStr();
    for (int j = first; j < i; ++j) {
      EXPECT_FALSE(boxOf(page->Child(i)).Overlaps(boxOf(page->Child(j)))) << page->Child(i)->Name().CStr();
    }
  }
  // From the top down, and side by side on a strip.
  EXPECT_GT(boxOf(page->Find("Sprite_Hero")).y, boxOf(page->Find("Label_Name")).y);
  EXPECT_LT(boxOf(page->Find("Sprite_Coin")).x, boxOf(page->Find("Label_Coin")).x);

  // Worth a look after every change: beside other temporary files.
  Frames();
  Ref<Screen> painted = Screen::Headless();
  painted->Show(camera->Get<UICamera>()->Draw());
  painted->Paint()->Save(Str(testing::TempDir(), "flow.png"));
}

TEST_F(UiTrees, SpritesShowWhatTheirAtlasKnows) {
  Text folder = Str(Paths::Persistent(), "/content");
  Paths::SetPackaged(folder);
  Files::CreateFolder(Str(folder, "/pictures/Share/Icons"));
  New<Picture>(20, 10)->Save(Str(folder, "/pictures/Share/Icons/own.png"));

  Ref<Sprite> sprite = GameObject::Create("sprite", screen)->Add<Sprite>();
  // The folder and its picture must be in place before this load. The atlas is named after the
  // last part of the path.
  sprite->SetAtlas(Assets::Load<Atlas>("Share/Icons"));
  ASSERT_TRUE(sprite->GetAtlas());
  EXPECT_EQ(sprite->GetAtlas()->GetName(), "Icons");
  auto sizeOf = [&](const char* name) {
    sprite->SetSpriteName(name);
    sprite->MakeNaturalSize();
    return Vec2{static_cast<float>(sprite->GetWidth()), static_cast<float>(sprite->GetHeight())};
  };
  EXPECT_EQ(sizeOf("own"), (Vec2{20, 10}));
  // The call before left the width at 20, so a name that isn't found and keeps the old size would
  // fail here.
  EXPECT_GT(sizeOf("coin").x, 20);  // the theme's
  EXPECT_FALSE(sprite->GetAtlas()->Find(""));

  // Once its names are known, others show nothing, which is no error.
  Files::Write(Str(folder, "/pictures/Share/Icons/names.txt"), "own\ncoin\n");
  // The list was written after Icons was loaded, so it is tried on an atlas not asked for before.
  // Icons_Gray has no folder of its own here and goes by the names listed for Icons.
  Ref<Atlas> grey = Assets::Load<Atlas>("Share/Icons_Gray");
  EXPECT_EQ(grey->GetName(), "Icons_Gray");
  EXPECT_TRUE(grey->Find("own") && grey->Find("coin"));
  EXPECT_FALSE(grey->Find("sword"));
  sprite->SetAtlas(grey);
  sprite->SetSpriteName("sword");
  Frames();
  // The name stays as it was set, though the atlas has nothing to show for it.
  EXPECT_EQ(sprite->GetSpriteName(), "sword");
}

TEST_F(UiTrees, TweensRunFromTheStartUnlessSwitchedOff) {
  Ref<GameObject> tree = ReadTree(ParseXml(R"(
    <object>
      <object name="runs"><TweenPosition to="100 0 0" duration="0.1"/></object>
      <object name="waits"><TweenPosition to="100 0 0" enabled="false"/></object>
    </object>)",
                                           "Tweens"),
                                  "Tweens.xml", 5);
  Ref<GameObject> page = Instantiate(tree, screen);
  // At 0.02 seconds a frame this is 0.2 seconds, twice the duration of the first tween. No code
  // starts either of them.
  Frames(10);
  EXPECT_EQ(page->Find("runs")->LocalPosition().x, 100);
  EXPECT_EQ(page->Find("waits")->LocalPosition().x, 0);
}

}  // namespace
