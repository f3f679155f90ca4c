// The shared widgets on a sheet above the lobby: icons, heads, bars, lists that one rearranges, texts that
// move; then the bar with what the player has to spend, and the loading screen.
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/assets/Assets.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "game/activities/common/RewardChest.h"
#include "game/appearance/wardrobe/AlphaSelect.h"
#include "game/ui/CommonSys.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/AdaptiveWindow.h"
#include "game/ui/widgets/BlackBg.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"
#include "game/ui/widgets/ReplaceFashionList.h"
#include "game/ui/widgets/SliderRoll.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "game/ui/widgets/VerticalRollLabel.h"
#include "tests/Play.h"

using namespace GameClient;
using PubMethod::GetInstanceGObyPath;

namespace {

// A sheet of its own above the lobby, on which each test builds its widgets. Add makes an object
// with one component, Make an instance of a finished tree, and both hang it below the sheet at a
// local position.
class Widgets : public Play {
 protected:
  Widgets() {
    // sheet is declared further down but has its initialiser there, so it exists when this body
    // runs. The high depth draws it above the lobby's panels.
    sheet->Add<Panel>()->SetDepth(5000);
    // Covers the lobby and, with its collider, catches touches that miss the widget under test.
    // Depth -1 keeps it behind everything else on the sheet.
    auto ground = Add<Sprite>("Ground", {});
    ground->SetSpriteName("window");
    ground->SetSize(1280, 720);
    ground->SetDepth(-1);
    ground->Owner()->Add<BoxCollider2D>();
  }
  template <class T>
  Ref<T> Add(const ::Text& name, Vec2 at, Ref<GameObject> parent = nullptr) {
    // Without a parent the object goes onto the sheet. With one, the position counts from that
    // parent.
    auto object = GameObject::Create(name, parent ? parent : sheet);
    object->SetLocalPosition({at.x, at.y, 0});
    return object->Add<T>();
  }
  Ref<GameObject> Make(const char* tree, Vec2 at) {
    auto object = GetInstanceGObyPath(tree, sheet);
    object->SetLocalPosition({at.x, at.y, 0});
    return object;
  }

  // Created below the UI camera of the running game, so core must be ready before this fixture's
  // members are.
  Ref<GameObject> sheet = GameObject::Create("Sheet", core->GetUICameraGO());
};

Ref<PlayerReward> Reward(ERewardType type, int id, float count) {
  return PlayerReward::Of(type, id, count);
}

::Text Digits(const Ref<GameObject>& label) {
  ::Text shown = "";
  // A number drawn as pictures is read back by joining the names of its sprites in the order in
  // which they are found, as in "vip_1vip_2" for 12.
  for (auto sprite : label->All<Sprite>(true)) shown = Str(shown, sprite->GetSpriteName());
  return shown;
}

}  // namespace

TEST_F(Widgets, ButtonsTellWhatTheFingerDoes) {
  using VNCommonFunc::Trigger;
  auto button = Add<Sprite>("Btn_Test", {})->Owner();
  button->Get<Sprite>()->SetSize(120, 60);
  button->Add<BoxCollider2D>();
  GameObject::Create("A", button);
  // Inactive, so includeChildren must pass it over further down, while C is reached through A.
  GameObject::Create("B", button)->SetActive(false);
  GameObject::Create("C", button->Find("A"));
  ::Text told = "";
  // Makes a handler that notes its word and the object that sent it, so the order of the calls can
  // be read from one text.
  auto tell = [&](const char* word) -> UIMsgDelegate {
    return {core.Get(),
            [&told, word](Ref<GameObject> sender) { told = Str(told, word, sender->Name(), " "); }};
  };
  // Touches for the given time and hands over what was told. The exchange empties the text, so
  // that each check sees only its own touch.
  auto after = [&](double seconds) {
    Hold("Btn_Test", seconds);
    return std::exchange(told, "");
  };
  VNCommonFunc::AddBtnMsg(button, tell("press "), Trigger::OnPress);
  VNCommonFunc::AddBtnMsg(button, tell("release "), Trigger::OnRelease);
  EXPECT_EQ(after(0), "press Btn_Test release Btn_Test ");
  // Changing replaces all that was there: neither "press" nor "release" is told afterwards. Adding
  // puts a further handler behind the first.
  VNCommonFunc::ChangeBtnMsg(button, tell(""));
  VNCommonFunc::AddBtnMsg(button, tell("again "));
  EXPECT_EQ(after(0), "Btn_Test again Btn_Test ");
  VNCommonFunc::ChangeBtnMsg(button, tell(""));
  button->Get<UIButtonMsg>()->includeChildren = true;
  // The button itself first, then its active descendants, each told with its own name as sender.
  EXPECT_EQ(after(0), "Btn_Test A C ");
  button->Get<UIButtonMsg>()->SetEnabled(false);
  EXPECT_EQ(after(0), "");

  // The other messages are switched off by now, so only the long press can be heard. 0.6 seconds
  // are too short for it, and in 2 seconds it comes once.
  VNCommonFunc::AddLongPressListener(button, tell("long "));
  EXPECT_EQ(after(0.6), "");
  EXPECT_EQ(after(2), "long Btn_Test ");
}

TEST_F(Widgets, IconsTellWhatSomethingIs) {
  const Ref<PlayerReward> rewards[] = {
      Reward(ERewardType_Coin, 0, 500),         Reward(ERewardType_Coin, 0, 50000),
      Reward(ERewardType_Coin, 0, 5000000),     Reward(ERewardType_Money, 0, 80),
      Reward(ERewardType_Item, 1011, 1),        Reward(ERewardType_Item, 1041, 1),
      Reward(ERewardType_Item, 30013, 12),      Reward(ERewardType_Item, 32102, 7),
      Reward(ERewardType_CardToFrag, 1101, 20), Reward(ERewardType_Card, 1102, 1),
      Reward(ERewardType_PlayPoint, 0, 6)};
  int index = 0;
  for (auto reward : rewards) {
    // Six to a row: index 7, for example, stands in column 1 and row 1, at x = 180 - 450 = -270
    // and y = 180 - 200 = -20.
    auto icon = New<ItemNormalUI>(
        Make("SharePrefab/RewardItemPrefab", {index % 6 * 180 - 450.f, 180 - index / 6 * 200.f}));
    auto data = PubMethod::GetItemNormalData(reward, false, "Plan1");
    data->m_starIcon = "star3_0";
    data->m_starIconCount = 3;
    icon->Show(data);
    // Index 3 is the fourth reward, the 80 diamonds, and the only one to get the mark for double.
    if (index++ == 3) icon->ShowDoubleTips(true);
  }
  Wait(0.3);
  Picture("icons");

  // The same icon shows one thing after the other.
  auto box = Make("SharePrefab/RewardItemPrefab", {450, -220});
  auto icon = New<ItemNormalUI>(box);
  auto hero = PubMethod::GetItemNormalData(Reward(ERewardType_Card, 1102, 1));
  // The stars are numbered from 0, so with three of them Sprite_Star2 is the last to show and
  // Sprite_Star3 stays hidden.
  hero->m_starIconCount = 3;
  icon->Show(hero);
  EXPECT_TRUE(box->Find("Sprite_Star2")->IsActiveInHierarchy());
  EXPECT_FALSE(box->Find("Sprite_Star3")->IsActive());
  // An item without stars has to hide those of the hero before it, and the given text takes the
  // place of its count.
  icon->Show(PubMethod::GetItemNormalData(30013), "3/10");
  EXPECT_FALSE(box->Find("StarInfo")->IsActive());
  EXPECT_EQ(icon->ItemCount()->GetText(), "3/10");
  // Null leaves the icon as it was, down to the text of its count.
  icon->Show(nullptr);
  EXPECT_EQ(icon->ItemCount()->GetText(), "3/10");
}

// One sees of each chest whether it is shut, ready to be opened or emptied, by whatever name a feature knows
// it.
TEST_F(Widgets, ChestsAreDrawnInEachState) {
  auto tree = Make("forms/chest", {});
  RewardChest chest(tree);
  constexpr std::pair<GiftState, const char*> states[] = {{GiftState::Close, "Chest_Silver"},
                                                          {GiftState::Open, "Chest_Silver_Ready"},
                                                          {GiftState::Empty, "Chest_Silver_Empty"}};
  // Compares pictures and not names: the sprite's name may be an alias, as long as the atlas leads
  // it to the same picture as the look. The ASSERT leaves only this lambda, so the remaining
  // states are still checked.
  auto expect = [](const ::Text& sprite, const char* look) {
    auto drawn = Assets::Load<::Picture>(Str("Looks/", look));
    ASSERT_TRUE(drawn) << look;
    EXPECT_EQ(Atlas::Open().Find(sprite).picture, drawn) << sprite.String() << " isn't shown as " << look;
  };
  for (auto [state, look] : states) {
    chest.SetState(state);
    expect(tree->First<Sprite>()->GetSpriteName(), look);
  }
  // Names by which different features ask for a chest, each with the look that it must give.
  constexpr const char* names[][2] = {{"box3", "Chest_Gold"},
                                      {"box3_1", "Chest_Gold_Empty"},
                                      {"box2_2", "Chest_Silver_Ready"},
                                      {"gift box1", "Chest_Silver"},
                                      {"TowerWarBox_1", "Chest_Silver_Empty"},
                                      {"Button_RewardBox_01", "Chest_Bronze"}};
  for (auto [name, look] : names) expect(name, look);
}

TEST_F(Widgets, HeadsOfHeroesAndPlayers) {
  auto heads = List<Ref<NormalCardHeadUI>>::New();
  // The number of stars is also the index into the lists, so heads[n] is the head with n stars.
  // The checks below rely on that.
  for (int stars = 0; stars < 6; ++stars) {
    auto data = New<NormalCardHeadData>();
    const char* icons[] = {"Hero_Guanyu", "Hero_Zhaoyun", "Hero_Diaochan",
                           "Hero_Caocao", "Hero_Zhenji",  "Hero_Lubu"};
    const char* names[] = {"関羽", "趙雲", "貂蝉", "曹操", "甄姫", "呂布"};
    data->Icon = icons[stars];
    data->CardName = names[stars];
    data->QualitySprite = Str("settingprofession", stars * 4 + 1);
    data->StarIcon = "star3_0";
    data->StarCount = stars;
    // The head without stars gets no level either, and an empty level must hide its label.
    data->Level = stars ? Str(stars * 10) : "";
    heads.Add(New<NormalCardHeadUI>(Make("SharePrefab/NormalCardHead", {stars * 170 - 420.f, 200})));
    heads.Last()->SetData(data, false);
  }
  EXPECT_FALSE(heads[0]->BoxGO()->Find("Label_Level")->IsActive());
  auto star = [&](int count, int index) {
    return heads[count]->BoxGO()->Find("StarInfo")->Child(index)->LocalPosition().x;
  };
  // The more stars, the closer they stand: 30 units apart for two, but 12 for five.
  for (auto [count, distance] : {std::pair{2, 30}, {3, 22}, {4, 15}, {5, 12}}) {
    EXPECT_EQ(star(count, 1) - star(count, 0), distance) << count;
  }
  // Without data the whole head disappears, unlike ItemNormalUI, which keeps what it showed.
  heads[5]->SetData(nullptr, false);
  EXPECT_FALSE(heads[5]->BoxGO()->IsActive());
  Wait(0.2);
  Picture("heads");

  auto head = New<NormalPlayerHeadUI>(core->GetUICameraGO()->Find("Panel_HeroHeadInfo"));
  auto tens = core->GetUICameraGO()->Find("Sprite_VipLevel1"),
       units = core->GetUICameraGO()->Find("Sprite_VipLevel2");
  // One digit uses the first sprite alone, and the second counts only while it is active, since
  // its old picture may still be set. Of 105 only the 5 is expected.
  for (auto [level, shown] : {std::pair{0, "vip_0"}, {12, "vip_1vip_2"}, {105, "vip_5"}}) {
    head->SetVipLevel(level);
    EXPECT_EQ(Str(Digits(tens), units->IsActive() ? Digits(units) : ""), shown);
  }
}

TEST_F(Widgets, NumbersCountUp) {
  auto number = Add<Table>("Number", {0, 100})->Owner()->Add<UISpriteLabel>();
  number->AutoChange = true;
  number->direction = SpriteLabelDirection::Right;
  number->SetText("50");
  // Growing to the right means that the number's own object is moved left by the full width of its
  // digits.
  EXPECT_EQ(number->Owner()->LocalPosition().x, -number->GetTotalSpriteWidth());
  number->SetText("250");
  int steps = 0;
  // Counts up frame by frame, by 11 while more than 100 are missing and then by 1. From 50 that
  // makes ten steps to 160, as at 149 there are still 101 to go, and then 90 single steps to 250.
  for (int before = 50; before < 250; ++steps) {
    World::Frame();
    int now = std::stoi(number->GetText().String());
    EXPECT_EQ(now - before, 250 - before > 100 ? 11 : 1);
    before = now;
  }
  // A smaller number doesn't count down: it stands there at once, without a frame in between.
  number->SetText("7");
  EXPECT_EQ(Digits(number->Owner()), "7");
  // What isn't a number can't be counted and is taken over as it is.
  number->SetText("敗");
  EXPECT_EQ(number->GetText(), "敗");
}

TEST_F(Widgets, BarsFillAndWrap) {
  auto bar = Add<Slider>("Bar", {});
  auto roll = bar->Owner()->Add<SliderRoll>();
  bar->SetValue(0.8f);
  // Two full turns and then on to 0.35: from 0.8 to the end, once through the whole bar, and a
  // last time from the start up to 0.35.
  roll->Play(2, 0.35f, true);
  int wraps = 0;
  for (float before = 0.8f; Clock::GameTime() >= 0 && !(wraps == 2 && bar->GetValue() == 0.35f);) {
    World::Frame();
    // A value below that of the frame before means that the bar has begun anew. More than two such
    // falls end the test, which would otherwise loop on.
    wraps += bar->GetValue() < before;
    before = bar->GetValue();
    ASSERT_LE(wraps, 2);
  }
  // The bar must stand still once it has arrived.
  Wait(1);
  EXPECT_EQ(bar->GetValue(), 0.35f);

  auto parts = Add<SlideBarSimp>("Parts", {});
  parts->Forground = GameObject::Create("0", sheet);
  // The parts 1 to 4 hang below part 0, five in all. At one half, part 2 is the last that is lit.
  for (int i = 1; i < 5; ++i) GameObject::Create(Str(i), parts->Forground);
  World::Frame();
  parts->value = 0.5f;
  World::Frame();
  EXPECT_TRUE(parts->Forground->Find("2")->IsActive());
  EXPECT_FALSE(parts->Forground->Find("3")->IsActive());
}

TEST_F(Widgets, SlotsChangePlacesByDragging) {
  auto row = GameObject::Create("Row", sheet);
  for (int i = 0; i < 3; ++i) {
    auto slot = Add<Sprite>(Str("EquipFashion", i), {i * 200 - 200.f, 0}, row);
    slot->SetSpriteName("settinggoods4");
    slot->SetSize(120, 120);
    slot->Owner()->Add<BoxCollider2D>();
    // The third slot gets no piece but still has its collider, so it can be touched and be the
    // target of a move.
    if (i == 2) continue;  // an empty one
    auto piece = Add<Sprite>("Equip", {}, slot->Owner());
    piece->SetSpriteName(i ? "Armour_Iron" : "Helmet_Iron");
    piece->SetDepth(1);
    piece->Owner()->Add<BoxCollider2D>();  // as icons and heads have: a touch there is the slot's
  }
  auto list = row->Add<ReplaceFashionList>();
  int clicked = -1;
  ::Text moved = "";
  list->ClickAction = {core.Get(), [&](int slot) { clicked = slot; }};
  list->ReplaceAction = {core.Get(), [&](int from, int to) { moved = Str(from, ">", to); }};
  Wait(0.1);
  // 20 units don't leave the slot and still count as a click. 200 is the distance between two
  // slots, so the next drag ends on the neighbour.
  Drag("EquipFashion0", {20, 0});
  EXPECT_EQ(clicked, 0);
  Drag("EquipFashion0", {200, 0});
  EXPECT_EQ(moved, "0>1");
  // Emptied, so that a move reported for the next drag would be noticed.
  moved = "";
  // Away from the row there is no slot to change with: nothing is reported, and the piece goes
  // back to the middle of its own.
  Drag("EquipFashion1", {0, 200});
  EXPECT_EQ(moved, "");
  EXPECT_EQ(row->Find("EquipFashion1")->Find("Equip")->LocalPosition(), Vec3());
  Tap("EquipFashion2");
  EXPECT_EQ(clicked, 2);
}

TEST_F(Widgets, FramesFollowTheirContent) {
  auto frame = Add<Sprite>("Bubble", {});
  frame->SetSpriteName("bubble");
  auto text = Add<Label>("Words", {}, frame->Owner());
  text->SetText("援軍だ！");
  auto fit = frame->Owner()->Add<ResizeUIWidget>();
  fit->_content = text;
  fit->_borderLeft = fit->_borderRight = fit->_borderTop = fit->_borderBottom = 10;
  fit->_minWidth = 64;
  // The frame takes on its new size during a frame of the game, so one has to pass after each
  // change of the text.
  World::Frame();
  // The printed width and the borders of 10 on either side. For the single character further down
  // that would be less than the minimum, so 64 holds.
  EXPECT_EQ(frame->GetWidth(), static_cast<int>(text->GetPrintedSize().x) + 20);
  text->SetText("否");
  World::Frame();
  EXPECT_EQ(frame->GetWidth(), 64);

  auto bar = Add<Sprite>("Bar", {0, -200});
  bar->SetSize(200, 40);
  Add<Sprite>("Handle", {}, bar->Owner())->Owner()->Add<AlphaDragSelector>();
  auto alpha = bar->Owner()->Add<AlphaSelect>();
  bar->Owner()->Add<BoxCollider2D>();
  // A touch in the middle of the bar stands for one half. Reset goes back to fully opaque.
  Tap("Bar");
  EXPECT_NEAR(alpha->Alpha(), 0.5f, 0.01f);
  alpha->Reset();
  EXPECT_EQ(alpha->Alpha(), 1);
}

TEST_F(Widgets, OnlyTheLastDialogDarkensTheScreen) {
  Ref<Sprite> shades[2];
  for (auto& shade : shades) {
    shade = Add<Sprite>("Shade", {});
    shade->Owner()->Add<BlackBgScript>();
  }
  // Reduces each shade to dark or not, with 0.5 as the limit, so the exact alpha doesn't matter
  // here. No frame passes between a change and its check: the shades must answer at once.
  auto alphas = [&] { return std::pair{shades[0]->GetAlpha() > 0.5f, shades[1]->GetAlpha() > 0.5f}; };
  EXPECT_EQ(alphas(), std::pair(false, true));
  shades[1]->Owner()->SetActive(false);
  EXPECT_TRUE(alphas().first);
  // Switched on again first, so that the dark shade is the one destroyed and the darkness has to
  // pass to the other.
  shades[1]->Owner()->SetActive(true);
  shades[1]->Owner()->DestroyNow();
  EXPECT_TRUE(shades[0]->GetAlpha() > 0.5f);
}

TEST_F(Widgets, TextsRollWhenThereAreMoreThanFit) {
  auto roll = Add<VerticalRollLabel>("Roll", {});
  auto lines = GameObject::Create("Lines", roll->Owner());
  // The same distance as between the two labels, so a label that has left at the top fits in below
  // the other.
  roll->SpacingDistance = 30;
  roll->lb_des = List<Ref<Label>>::New();
  for (int i = 0; i < 2; ++i) roll->lb_des.Add(Add<Label>(Str(i), {0, -30.f * i}, lines));
  auto shown = [&] { return Str(roll->lb_des[0]->GetText(), roll->lb_des[1]->GetText()); };
  roll->SetValue({"a", "b", "c"});
  EXPECT_EQ(shown(), "ab");
  Wait(7);
  // The first label has rolled out and come back with the third line, while the second still shows
  // "b".
  EXPECT_EQ(shown(), "cb");  // what is being read stays as it is
  // A single line is placed in the middle, at -15 between 0 and -30, and doesn't roll. The second
  // round starts from that place and must end there too, without adding up the shift. The other
  // label keeps its old text.
  for (int time = 0; time < 2; ++time) {
    roll->SetValue({"d"});
    Wait(7);
    EXPECT_EQ(shown(), "db");
    EXPECT_EQ(roll->lb_des[0]->Owner()->LocalPosition().y, -15);
    EXPECT_EQ(roll->lb_des[1]->Owner()->LocalPosition().y, -30);
  }
}

// --- The bar above most screens.

TEST_F(Play, TheTopBarSellsStamina) {
  Do("level 7");
  Do("money 500");
  auto bar = core->GetUICameraGO()->Find("CommonTopInfo");
  auto common = CommonSys::GetInstance();
  // Reports changes of screen straight to the bar while the game itself stays in the lobby. The
  // last call therefore brings the bar back to the lobby, where the touches below expect it.
  common->HandleCommonSysChange(ESubSys::LOBBY, ESubSys::FORMATION);
  EXPECT_FALSE(bar->IsActive());
  common->HandleCommonSysChange(ESubSys::FORMATION, ESubSys::Email);
  EXPECT_TRUE(bar->IsActive());
  common->HandleCommonSysChange(ESubSys::Email, ESubSys::LOBBY);

  Tap("ToolBar2");
  EXPECT_TRUE(Shown("PowerInfo"));  // with time to read it
  Wait(3);
  EXPECT_FALSE(Shown("PowerInfo"));

  auto player = game_client_->player_;
  // Held down, the stamina info stays until the release, whereas a tap shows it for a while and
  // lets it go by itself.
  common->OnUIEvent(CommonUIEventType::PowerBarPress);
  Wait(0.1);
  Picture("stamina");
  EXPECT_TRUE(Text("PowerInfo/Label").Contains("12:0"));
  common->OnUIEvent(CommonUIEventType::PowerBarRelease);

  float before = player->play_point_;
  Tap("Btn_AddPower");
  Wait(0.5);
  Picture("buy_stamina");
  Tap("Btn_Right");
  Wait(0.5);
  EXPECT_GT(player->play_point_, before);
  // The stamina is a fraction that keeps its decimals, but the label shows whole points.
  EXPECT_EQ(Text("Label_PowerCount"), Str(static_cast<int>(player->play_point_), "/73"));

  Wait(1);           // a quick second touch would buy nothing
  Tap("Btn_Right");  // the last one of today
  Wait(1.5);
  Picture("no_stamina_left");
  // With today's purchases used up the window stays open but names no price in diamonds any more.
  // It leads on only when the button is touched.
  EXPECT_FALSE(Text("Label_PlayPoint").Contains("宝玉"));
  EXPECT_FALSE(Shown("TipWindowDialog"));
  Tap("Btn_Right");
  Until("TipWindowDialog");
  Picture("more_stamina");
}

TEST_F(Play, WhoHasPillsNeedntPayForStamina) {
  Do("level 7");
  Do("own 30018 1");
  float stamina = core->player_->play_point_;
  double diamonds = core->player_->money_;
  Tap("Btn_AddPower");
  Tap("TextDialogOfPublic/Btn_Right");
  // The pill is used first: 50 points more and no diamonds less. As there was only one, the window
  // then names a price in diamonds again.
  EXPECT_EQ(core->player_->play_point_, stamina + 50);
  EXPECT_EQ(core->player_->money_, diamonds);
  Tap("Btn_AddPower");
  EXPECT_TRUE(Text("Label_PlayPoint").Contains("宝玉"));
}

// A day with discounts ends while the window is open.
TEST_F(Play, ANewPriceIsShownBeforeItIsPaid) {
  Do("level 7");
  Do("money 500");
  Do("date 2026-03-04 23:59");
  Wait(1);
  Tap("Btn_AddPower");
  // Midnight passes with the window open. It must show the new price of 50 by itself, and the
  // touch pays just that: 500 - 50 = 450.
  Do("date 2026-03-05 00:01");
  Wait(1);
  EXPECT_TRUE(Text("Label_PlayPoint").Contains("50"));
  Tap("Btn_Right");
  Wait(1);
  EXPECT_EQ(core->player_->money_, 450);
}

// --- The loading screen.

TEST_F(Play, LoadingTellsOfOneHeroAtATime) {
  auto loading = LoadingUIMgr::GetInstance();
  auto show = [&](bool shown) { loading->ShowLoading(shown, true); };
  // The percentage is drawn with sprites, so it is read from their names.
  auto percent = [&] { return Digits(core->GetUICameraGO()->Find("LoadingSystem")->Find("Percent")); };
  Wait(1);
  show(true);
  ::Text story = Text("Label_GeneralDescription");
  // Shown as 10 although 0.05 is asked for. With the second argument the same value is taken as it
  // is and reads 5.
  loading->SetLoadingProgress(0.05f);
  EXPECT_EQ(percent(), "10");
  loading->SetLoadingProgress(0.05f, true);
  EXPECT_EQ(percent(), "5");
  // More than the whole is allowed. The figure climbs there over time, so it is read only after a
  // second.
  loading->SetLoadingProgress(2);
  Wait(1);
  ::Text reached = percent();
  // A text that isn't a number counts as 0 and fails the check.
  EXPECT_GT(ParseInt32(reached.View()).value_or(0), 90);
  Picture("loading");

  // Called back before it is gone it tells on.
  for (int i = 0; i < 20; ++i) {
    // Hidden and called back at once, before the fading is over. The figure must go on from where
    // it was and the story must stay the same, for 20 rounds of 0.6 seconds or 12 seconds in all.
    show(false);
    show(true);
    EXPECT_EQ(percent(), reached);  // and the bar doesn't begin anew
    Wait(0.6);
    EXPECT_EQ(Text("Label_GeneralDescription"), story);
    reached = percent();
  }
  show(false);
  Wait(0.2);
  // Counts as inactive from the moment it is told to go, while its object is still there to fade.
  // The last line waits for the object itself.
  EXPECT_FALSE(loading->GetLoadingActive());  // it only fades
  Gone("LoadingSystem");
}
