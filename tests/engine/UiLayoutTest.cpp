// Sizes, layouts and scroll views.
#include "engine/assets/Trees.h"
#include "engine/ui/Anchor.h"
#include "engine/ui/CenterOnChild.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/SideBySide.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "tests/UiScreen.h"

namespace {

class UiLayout : public UiScreen {
 protected:
  // Where the children are: "x,y x,y".
  static std::string Places(const Ref<GameObject>& parent) {
    // Places are relative to the parent. Children that are switched off are listed too, at the
    // place they had last.
    std::string places;
    for (auto child : parent->Children()) {
      Vec3 at = child->LocalPosition();
      places += Str(places.empty() ? "" : " ", at.x, ",", at.y).String();
    }
    return places;
  }
};

TEST_F(UiLayout, TextSizesAreRightAfterTheWrite) {
  Ref<Label> label = AddLabel("Label", screen, "劉備");
  int width = label->GetWidth(), height = label->GetHeight();
  EXPECT_GT(width, 0);
  int told = 0;
  label->sizeChanges.Add({screen.Get(), [&] { ++told; }});
  // No frame runs in this test: the size must be right, and its change told, as soon as the call
  // returns.
  label->SetText("劉備玄徳");
  EXPECT_NEAR(label->GetWidth(), width * 2, 2);
  EXPECT_EQ(told, 1);
  // The colour marks aren't printed, so four letters are as wide as before and no change of size
  // is told. The text is given back with its marks.
  label->SetText("[ff0000]劉備[-]玄徳");
  EXPECT_NEAR(label->GetPrintedSize().x, width * 2, 2);
  EXPECT_EQ(label->GetText(), "[ff0000]劉備[-]玄徳");
  EXPECT_EQ(told, 1);

  label->SetOverflow(LabelOverflow::GrowHeight);
  // Room for two letters but not for a third, so the four letters make two lines and the height
  // doubles.
  label->SetWidth(width + 5);
  EXPECT_EQ(label->GetWidth(), width + 5);
  EXPECT_NEAR(label->GetHeight(), height * 2, 2);
  label->SetOverflow(LabelOverflow::Shrink);
  // Now the box is fixed and the letters have to get smaller to fit into it.
  label->SetSize(width, height);
  EXPECT_LE(label->GetPrintedSize().x, width);
  EXPECT_EQ(label->GetHeight(), height);
  label->SetText("");
  label->SetOverflow(LabelOverflow::Grow);
  // A label that grows with its text has no width when there is none.
  EXPECT_EQ(label->GetWidth(), 0);
}

TEST_F(UiLayout, AnchorsFollowALabel) {
  Ref<Label> name = AddLabel("Label_Name", screen, "馬");
  // The name starts at x 0 and grows to the right, so its right edge lies at its width. The value
  // belongs 10 units behind that.
  name->SetPivot(Pivot::Left);
  Ref<Label> value = AddLabel("Label_Value", screen, "9");
  Ref<Anchor> anchor = value->Owner()->Add<Anchor>();
  anchor->SetTarget(name);
  anchor->SetOffset({10, 0});
  name->SetText("馬超");
  // Asks for the new place at once. Further down a plain frame has to bring about the same without
  // the call.
  value->UpdateAnchors();
  EXPECT_FLOAT_EQ(value->Owner()->LocalPosition().x, name->GetWidth() + 10);
  name->SetText("馬");
  Frames();
  EXPECT_FLOAT_EQ(value->Owner()->LocalPosition().x, name->GetWidth() + 10);
}

TEST_F(UiLayout, SignAndNumberStayInTheMiddle) {
  Ref<GameObject> price = GameObject::Create("Price", screen);
  Ref<SideBySide> line = price->Add<SideBySide>();
  Ref<Label> sign = AddLabel("Sign", price, "金"), number = AddLabel("Number", price, "9");
  for (const char* told : {"9", "1200"}) {
    number->SetText(told);
    Frames();
    Bounds box = Widget::BoundsOf(price, price);
    // The two edges cancel out when the pair lies around 0, whether the number has one digit or
    // four.
    EXPECT_NEAR(box.min.x + box.max.x, 0, 1);
    // The 6 is the gap between the two that the layout has without being told.
    EXPECT_NEAR(box.Size().x, sign->GetWidth() + 6 + number->GetWidth(), 1);
  }
  // What isn't shown takes no room, and its gap goes with it: the number moves to the middle
  // alone.
  sign->SetEnabled(false);
  Frames();
  EXPECT_NEAR(number->Owner()->LocalPosition().x, 0, 1);
  EXPECT_EQ(line->GetWidth(), number->GetWidth());
}

TEST_F(UiLayout, BoundsHoldWhatIsShown) {
  Ref<GameObject> a = Box("a", screen, {100, 0}, 40, 20), b = Box("b", a, {0, 50}, 10, 10);
  // Far to the left, so that either of these two would pull the left edge to beyond -500 if it
  // were counted.
  Box("hidden", screen, {-500, 0})->SetActive(false);
  Box("off", screen, {-500, 0})->Get<Widget>()->SetEnabled(false);
  Bounds box = Widget::BoundsOf(screen, screen);
  // Box a gives x 80 to 120 and the lower edge -10. Its child b lies at y 50 with a height of 10
  // and gives the upper edge 55.
  EXPECT_EQ(box.min, (Vec3{80, -10, 0}));
  EXPECT_EQ(box.max, (Vec3{120, 55, 0}));
  // The child's distance grows along with its size: b now reaches up to 100 + 10 and a down to
  // -20, which makes 130, and twice 40 makes 80.
  a->SetLocalScale({2, 2, 1});
  screen->SetActive(false);  // a screen is measured before it is shown
  EXPECT_EQ(Widget::BoundsOf(screen, screen).Size(), (Vec3{80, 130, 0}));
  // With nothing to measure the size is zero.
  EXPECT_EQ(Widget::BoundsOf(GameObject::Create("empty")).Size(), Vec3());
}

TEST_F(UiLayout, GridsLeaveNoGaps) {
  Ref<Grid> grid = screen->Add<Grid>();
  grid->SetCellWidth(100);
  grid->SetCellHeight(50);
  for (const char* name : {"c", "a", "b", "d"}) GameObject::Create(name, screen);
  Frames();
  EXPECT_EQ(Places(screen), "0,0 100,0 200,0 300,0");
  grid->SetMaxPerLine(2);
  // The grid passes over this one, and the next takes its cell. So 100,0 stands there twice: one
  // is the old place of the child that is off.
  screen->Child(1)->SetActive(false);
  grid->Reposition();
  EXPECT_EQ(Places(screen), "0,0 100,0 100,0 0,-50");
  screen->Child(0)->Destroy();  // gone from the layout in the same call
  // Child 0 is already the next one, as the destroyed one has left the list of children. This is
  // the child switched off above.
  screen->Child(0)->SetActive(true);
  grid->SetArrangement(GridArrangement::Vertical);
  grid->SetSortedByName(true);
  // Two to a line now means two below each other, then the third at the top of the next column.
  grid->Reposition();
  EXPECT_EQ(Places(screen), "0,0 0,-50 100,0");
  // The cells reach from 0 to 100 and from 0 to -50, so moving them by -50 and 25 puts their
  // middle at 0.
  grid->SetPivot(Pivot::Center);
  grid->Reposition();
  EXPECT_EQ(Places(screen), "-50,25 -50,-25 50,25");

  int told = 0;
  grid->onReposition = {screen.Get(), [&] { told += 1; }};
  // Set a second time, the handler replaces the first. The sum is 10 and not 11.
  grid->onReposition = {screen.Get(), [&] {
                          told += 10;
                          screen->SetActive(false);  // restarts what starts on activation
                          screen->SetActive(true);
                        }};
  // Nothing happens within the call. Afterwards the layout is told once, though its handler
  // switches the grid off and on and that might ask for another.
  grid->RepositionSoon();
  EXPECT_EQ(told, 0);
  Frames(3);
  EXPECT_EQ(told, 10);
}

TEST_F(UiLayout, WhatATaskBringsIsLaidOutBeforeItIsDrawn) {
  Ref<GameObject> list;
  auto fill = [&]() -> Task {
    // Goes on in the middle of a later frame, so the objects come up while that frame is already
    // running.
    co_await NextFrame();
    list = GameObject::Create("list", screen);
    list->Add<Panel>()->SetClipSize({200, 60});
    // Asked for before there are any rows. The view has to remember it until the layout is done.
    list->Add<ScrollView>()->ShowLastOne(false);
    list->Add<Table>();
    for (const char* name : {"a", "b"}) {
      Ref<GameObject> row = GameObject::Create(name, list);
      // With 0 columns there is no limit, and the parts stand side by side in one row.
      row->Add<Table>()->SetColumns(0);
      for (int i = 0; i < 2; ++i) Box("part", row, {}, 80, 40);
    }
  };
  camera->Get<UICamera>()->StartTask({screen.Get(), fill});
  Frames();
  EXPECT_EQ(Places(list), "0,0 0,-40");  // the outer one knows how high the inner ones are
  EXPECT_EQ(Places(list->Child(1)), "40,-20 120,-20");
  // Two rows of 40 in a window of 60 leave something to scroll, and the view is already at the
  // end.
  EXPECT_EQ(list->Get<ScrollView>()->GetDragAmount().y, 1);
}

TEST_F(UiLayout, TablesFitTheirRows) {
  Ref<Table> table = screen->Add<Table>();
  Box("a", screen, {0, 0}, 100, 20);
  Box("b", screen, {0, 0}, 60, 40)->Get<Widget>()->SetPivot(Pivot::TopLeft);
  Box("c", screen, {0, 0}, 80, 30);
  table->Reposition();
  // Each child is placed by its own pivot. The rows begin at 0, -20 and -60: a hangs by its middle
  // at -10, b by its corner at -20, c by its middle at -60 - 15 = -75.
  EXPECT_EQ(Places(screen), "50,-10 0,-20 40,-75");
  EXPECT_EQ(table->GetContentHeight(), 90);
  table->SetColumns(2);
  table->SetPadding({5, 0});
  table->Reposition();
  // The padding lies on both sides of a cell, so the first column is 110 wide and b starts at 110
  // + 5. The first row is as high as b, 40, which puts c at -40 - 15 = -55.
  EXPECT_EQ(Places(screen), "55,-10 115,0 45,-55");
  screen->DestroyChildren();
  table->Reposition();
  EXPECT_EQ(table->GetContentHeight(), 0);
}

// --- Scroll views.

class UiScroll : public UiScreen {
 protected:
  // A window of 200 x 300 with rows of 100 units.
  UiScroll() {
    list = GameObject::Create("Panel_ItemList", screen);
    panel = list->Add<Panel>();
    panel->SetClipSize({200, 300});
    view = list->Add<ScrollView>();
    Ref<Grid> grid = list->Add<Grid>();
    grid->SetCellHeight(100);
    grid->SetArrangement(GridArrangement::Vertical);
  }
  void SetRows(int count) {
    list->DestroyChildren();
    for (int i = 0; i < count; ++i) Box(Str("row", i), list, {}, 200, 100);  // what lies in a list moves it
    // First the places, then the reset, because the view can't find its beginning before the rows
    // lie where they belong.
    list->Get<Grid>()->Reposition();
    view->ResetPosition();
  }
  // How far the first row's upper edge lies below the window's.
  float Top() { return 150 - (camera->ToLocal(list->Child(0)->Position()).y + 50); }
  // Scrolling moves the list's object, while the window cut out of it has to stay where it is on
  // the screen. Corner 0 is the lower left one.
  bool IsWindowInPlace() { return camera->ToLocal(panel->GetWorldCorners()[0]) == Vec3{-100, -150, 0}; }

  Ref<GameObject> list;
  Ref<Panel> panel;
  Ref<ScrollView> view;
};

TEST_F(UiScroll, EndsAtItsContent) {
  SetRows(10);
  EXPECT_NEAR(Top(), 0, 0.01);
  // At least the way of the finger. It may be more, since the list can roll on.
  Drag({0, 0}, {0, 200});
  EXPECT_LE(Top(), -200);
  EXPECT_TRUE(IsWindowInPlace());
  // Far more than there is: ten rows of 100 less the window of 300 leave 700.
  for (int i = 0; i < 5; ++i) Drag({0, -100}, {0, 240});
  Frames(100);
  EXPECT_NEAR(Top(), -700, 0.6);  // springs back to the last row
  EXPECT_NEAR(view->GetDragAmount().y, 1, 0.01);
  view->ResetPosition();
  Frames(10);
  EXPECT_NEAR(Top(), 0, 0.01);
  EXPECT_TRUE(IsWindowInPlace());
  Drag({0, 100}, {0, -140});
  EXPECT_GE(Top(), 50);
  // Five units are too few to take hold of the list, and its way back must not end there.
  Drag({0, 0}, {0, 5});  // a touch on its way back
  Frames(100);
  EXPECT_NEAR(Top(), 0, 0.6);

  SetRows(2);  // all fits: nothing to scroll
  EXPECT_FALSE(view->ShouldMove());
  Drag({0, 100}, {0, -100});
  EXPECT_NEAR(Top(), 0, 0.01);
}

TEST_F(UiScroll, MayRestAtWholeCellsOnly) {
  list = Instantiate(ReadTree(ParseXml(R"(<Panel clipSize="200 300"><ScrollView restsEvery="100"/>
                                            <Grid arrangement="Vertical" cellHeight="100"/></Panel>)",
                                       "list"),
                              "list", LayerByName("UI")),
                     screen);
  view = list->Get<ScrollView>();
  SetRows(30);
  // After each drag it rests at a multiple of 100. The remainder is the distance to the nearest
  // one, with its sign.
  for (int way : {130, 170, -140}) {
    Drag({0, 0}, {0, static_cast<float>(way)});
    Frames(100);
    EXPECT_NEAR(std::remainder(Top(), 100), 0, 0.6) << way;
    EXPECT_LT(Top(), -50) << way;
  }
  view->ResetPosition();
  // One notch is one cell here. The parts of a notch add up before they are rounded: 1 + 0.4 + 0.6
  // makes two cells.
  for (float notches : {-1.f, -0.4f, -0.6f}) view->Scroll(notches);  // of a wheel, then of a finger on a pad
  Frames(100);
  EXPECT_NEAR(Top(), -200, 0.6);
}

TEST_F(UiScroll, KeysMoveTheListUnderThePointerOrTheLargest) {
  SetRows(10);
  auto strike = [&](const char* key) {
    Input::Add({.kind = InputEvent::Kind::KeyDown, .text = key});
    Input::Add({.kind = InputEvent::Kind::KeyUp, .text = key});
    Frames(100);
    return Top();
  };
  Move({300, 0});  // beside it
  // A page is three quarters of the window, 225 of 300, so some of the old rows stay in sight.
  EXPECT_NEAR(strike("PageDown"), -225, 0.6);
  EXPECT_NEAR(strike("PageUp"), 0, 0.6);
  Move({0, 0});
  EXPECT_NEAR(strike("End"), -700, 0.6);
  EXPECT_NEAR(strike("Home"), 0, 0.6);
  // Covers the list, with a panel above it. The pointer is now over this window, and the list
  // below must not move by its keys.
  Box("Window", screen, {}, 1280, 720)->Get<Widget>()->SetDepth(5);
  screen->Find("Window")->Add<Panel>()->SetDepth(100);
  Frames();
  EXPECT_NEAR(strike("End"), 0, 0.6);  // it lies below
}

TEST_F(UiScroll, TwoFingersSidewaysMoveRowsOnly) {
  auto swipe = [&](ScrollMovement movement) {
    list = Instantiate(
        ReadTree(ParseXml(Str(R"(<Panel clipSize="200 300"><ScrollView movement=")", NameOf(movement),
                              R"("/><Grid cell="100 100" maxPerLine="5"/></Panel>)"),
                          "list"),
                 "list", LayerByName("UI")),
        screen);
    view = list->Get<ScrollView>();
    // Five rows of five cells, 500 units each way, so there would be something to scroll in both
    // directions. Just the one that the view allows may move.
    SetRows(25);
    Move({0, 0});
    Vec3 before = list->LocalPosition();
    Input::Add({.kind = InputEvent::Kind::Wheel, .across = -1});
    Frames(100);
    return (list->LocalPosition() - before).XY();
  };
  EXPECT_LT(swipe(ScrollMovement::Horizontal).x, -40);
  EXPECT_EQ(swipe(ScrollMovement::Vertical), Vec2());
}

TEST_F(UiScroll, ARowThatShowsAllItHasMovesItsList) {
  SetRows(10);
  Ref<GameObject> strip = GameObject::Create("Strip", list->Child(0));
  // The strip is a scroll view of its own, but its one cell fits into it. With nothing to move
  // itself it passes the drag on to the list around it.
  strip->Add<Panel>()->SetClipSize({200, 100});
  strip->Add<ScrollView>();
  Ref<GameObject> cell = Box("Cell", strip, {}, 50, 50);
  Frames();
  Drag({0, 100}, {0, 40});
  Frames(100);
  EXPECT_LT(Top(), -30);
}

// 160 units in a tenth of a second, in however many frames.
TEST_F(UiScroll, AFlickGoesFar) {
  const struct {
    int frames, pause;  // the pause is that before the finger lets go
    float least, most;
  } cases[] = {{1, 0, 500, 800}, {2, 0, 500, 800}, {5, 0, 500, 800}, {5, 1, 400, 800}, {5, 10, 0, 0}};
  for (auto [frames, pause, least, most] : cases) {
    SetRows(40);
    // Whatever the number of frames, the whole way takes a tenth of a second: with 5 frames they
    // are 0.02 seconds each.
    Clock::UseFixedSteps(0.1 / frames);
    Press({0, -80});
    for (int i = 1; i < frames; ++i) Move({0, -80 + 160.f * i / frames});
    // The last step, to {0, 80}, is put in the queue without a frame of its own. With no pause it
    // is handled together with the release, as after a slow frame.
    Input::Add({.kind = InputEvent::Kind::PointerMove, .position = {640, 440}});
    if (pause) Frames(pause);
    Point(InputEvent::Kind::PointerUp, {0, 80});
    Frames(150);
    // The first 160 units are the finger's own way, the rest is what the list rolls on. After ten
    // frames of rest, 0.2 seconds, it must not roll at all.
    EXPECT_GE(-Top(), 159.9f + least) << frames << " " << pause;
    EXPECT_LE(-Top(), 160.1f + most) << frames << " " << pause;
  }
}

TEST_F(UiScroll, WhoStopsAListPressesNothing) {
  SetRows(40);
  std::string heard;
  struct Ear : Component {
    std::string* heard;
    void OnPress(bool down) override { *heard += down ? "press " : ""; }
    void OnClick() override { *heard += "click "; }
  };
  for (auto row : list->Children()) row->Add<Ear>()->heard = &heard;
  Drag({0, -80}, {0, 160});
  // The list is still rolling here, which is what the tap below runs into.
  Frames(5);
  heard.clear();
  float top = Top();
  // The touch stops the list right where it is, and the row under the finger hears neither press
  // nor click.
  Tap({0, 0});
  Frames(50);
  EXPECT_EQ(heard, "");
  EXPECT_NEAR(Top(), top, 0.01);
  // The same tap on a list at rest does press the row.
  Tap({0, 0});
  EXPECT_EQ(heard, "press click ");
  view->Scroll(-2);
  Frames(3);
  Tap({0, 0});  // who has turned the wheel sees what he clicks
  EXPECT_EQ(heard, "press click press click ");
}

TEST_F(UiScroll, FollowsOnlyHalfwayBeyondItsEnds) {
  SetRows(10);
  Press({0, 100});
  // The finger is 200 below where it pressed and the list has followed by half of that, 100.
  for (float y : {60.f, -100.f}) Move({0, y});
  EXPECT_NEAR(Top(), 100, 0.01);
  // On the way back it counts where the finger is, not how it came there: 40 below the press makes
  // 20.
  for (float y : {90.f, 60.f}) Move({0, y});
  EXPECT_NEAR(Top(), 20, 0.01);
  // Above the press there is content to scroll to, so from there on the list follows in full: 50
  // units.
  Move({0, 150});
  EXPECT_NEAR(Top(), -50, 0.01);
  Release();
}

TEST_F(UiScroll, ADragIsNoClick) {
  SetRows(10);
  int clicks = 0;
  struct Counter : Component {
    int* clicks;
    void OnClick() override { ++*clicks; }
  };
  for (auto row : list->Children()) {
    row->Add<Counter>()->clicks = &clicks;
    row->Add<DragScroll>();  // rows may have several of them
  }
  Drag({0, 0}, {0, 40});
  EXPECT_EQ(clicks, 0);
  // The list has moved by the way of the finger, 40, and not by 80, as it would if both components
  // on the row moved it.
  EXPECT_LE(Top(), -40);
  EXPECT_GT(Top(), -80);
  Frames(100);
  float top = Top();
  // So small a move still counts as a click and leaves the list where it is.
  Drag({0, 30}, {0, 5});  // a finger is never quite still
  EXPECT_EQ(clicks, 1);
  EXPECT_NEAR(Top(), top, 0.01);
  Drag({0, 30}, {25, 5});  // nor does it move the list in its other way
  EXPECT_EQ(clicks, 2);
  EXPECT_NEAR(Top(), top, 0.01);
}

TEST_F(UiScroll, ShowsTheLastAndAnySpecialOne) {
  SetRows(10);
  view->ShowLastOne(false);
  EXPECT_NEAR(Top(), -700, 0.01);
  // Row 4 begins at 400. In the middle it has 100 of the window above it, so the list is scrolled
  // by 300.
  view->ShowSpecialOne(4);
  EXPECT_NEAR(Top(), -300, 0.01);  // in the middle
  view->ShowSpecialOne(0);
  EXPECT_NEAR(Top(), 0, 0.01);  // as far as the content goes
  // There are no such rows, and the one asked for after them is switched off. All three requests
  // leave the list alone.
  view->ShowSpecialOne(-1);
  view->ShowSpecialOne(10);
  list->Child(9)->SetActive(false);
  view->ShowSpecialOne(9);
  EXPECT_NEAR(Top(), 0, 0.01);
  list->Child(9)->SetActive(true);
  // This time it glides: after a few frames it is on its way, later at the end.
  view->ShowLastOne(true);
  Frames(5);
  EXPECT_LT(Top(), 0);
  EXPECT_GT(Top(), -700);
  Frames(100);
  EXPECT_NEAR(Top(), -700, 0.01);
  EXPECT_TRUE(IsWindowInPlace());

  SetRows(2);
  view->ShowLastOne(false);
  EXPECT_NEAR(Top(), 0, 0.01);
}

TEST_F(UiScroll, TellsOfAPullPastItsEnds) {
  SetRows(10);
  std::string told;
  view->onOverBoundary = {list.Get(),
                          [&](ScrollView::OverBoundary where) { told += Str(ToInt(where)).String(); }};
  // The list follows by half, so it is pulled 75 past its beginning. That isn't enough to be told;
  // the 120 of the longer pull below are.
  Drag({0, 100}, {0, -150});
  EXPECT_EQ(told, "");
  Frames(100);
  EXPECT_NEAR(Top(), 0, 0.6);
  Drag({0, 100}, {0, -240});
  EXPECT_EQ(told, "0");
  Frames(100);
  view->ShowLastOne(false);
  Drag({0, -100}, {0, 240});
  EXPECT_EQ(told, "01");
}

TEST_F(UiScroll, BarsShowAndSetThePlace) {
  SetRows(10);
  Ref<GameObject> bar = Box("bar", screen, {300, 0}, 20, 300);
  Ref<Slider> slider = bar->Add<Slider>();
  slider->SetVertical(true);
  view->SetVerticalBar(slider);
  view->ShowLastOne(false);
  EXPECT_NEAR(slider->GetValue(), 1, 0.001);
  // The bar also sets the list: half of the 700 units there are to scroll is 350.
  slider->SetValue(0.5f);
  EXPECT_NEAR(Top(), -350, 0.1);
  // Two notches move the list by 150, from 350 to 500, and the bar has to follow to 500 / 700.
  view->Scroll(-2);
  Frames(100);
  EXPECT_NEAR(Top(), -500, 0.6);
  EXPECT_NEAR(slider->GetValue(), 500 / 700.f, 0.001);
}

TEST_F(UiScroll, AWheelRestsOnAChild) {
  Ref<CenterOnChild> wheel = list->Add<CenterOnChild>();
  SetRows(10);
  Frames();
  EXPECT_EQ(wheel->GetCentred(), list->Child(0));
  // Row 0 rests in the middle of the window with its upper edge 100 below the window's, which an
  // ordinary list wouldn't allow.
  EXPECT_NEAR(Top(), 100, 0.01);
  Drag({0, 0}, {0, 130});
  Frames(100);
  // However far the drag went, some row has come to rest exactly in the middle.
  EXPECT_NEAR(std::remainder(Top(), 100), 0, 0.1);
  EXPECT_NE(wheel->GetCentred(), list->Child(0));
  wheel->CentreOn(list->Child(0));
  Frames(100);
  EXPECT_EQ(wheel->GetCentred(), list->Child(0));
  view->Scroll(-2.3f);
  Frames(100);
  EXPECT_EQ(wheel->GetCentred(), list->Child(2));  // the middle between two isn't left
  EXPECT_NEAR(std::remainder(Top(), 100), 0, 0.1);
}

TEST_F(UiScroll, AWheelTurnsHoweverFewItHolds) {
  Ref<CenterOnChild> wheel = list->Add<CenterOnChild>();
  // Two rows fit into the window, and without the centring such a list doesn't move at all. Here
  // it has to turn all the same.
  SetRows(2);
  Frames();
  Drag({0, 0}, {0, 100});
  // No frames are run after the drag: which row is the centred one is known at the release, before
  // the wheel has come to rest.
  EXPECT_EQ(wheel->GetCentred(), list->Child(1));
}

}  // namespace
