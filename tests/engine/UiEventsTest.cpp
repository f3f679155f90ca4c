// What the pointer does to the UI, from the press on the screen to the handler.
#include "engine/assets/Trees.h"
#include "engine/draw/Painter.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Kana.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Joystick.h"
#include "engine/ui/PopupList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TakesKey.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "tests/UiScreen.h"

namespace {

// Notes down what it hears.
class Ear : public Component {
 public:
  // Words pile up in the order of the calls, a space after each one, so a whole gesture can be
  // compared with one string, order included.
  std::string heard;
  std::function<void()> onClick;

  // Hands over the notes and empties them, so the next expectation sees just what came after this
  // call.
  std::string Take() { return std::exchange(heard, {}); }

  void OnPress(bool down) override { heard += down ? "press " : "release "; }
  // The note is written before the callback runs, so it stands in the right place even if the
  // callback sets off further messages.
  void OnClick() override {
    heard += "click ";
    if (onClick) onClick();
  }
  void OnDoubleClick() override { heard += "double "; }
  void OnHover(bool over) override { heard += over ? "over " : "out "; }
  // Gives the distance of this step, not the place: from x 10 to x 40 it notes "drag 30,0 ".
  void OnDrag(Vec2 pixels) override { heard += Str("drag ", pixels.x, ",", pixels.y, " ").String(); }
  void OnDragEnd() override { heard += "end "; }
  // Whatever the callback captured by value lives as long as the callback does. Emptying it lets
  // go of that.
  void DropReferences() override { onClick = nullptr; }
};

// Adds nothing to the fixture, but gives these tests a suite of their own.
class UiEvents : public UiScreen {};

// Places are counted from the middle of the screen with y upwards, so {0, 0} here is the point
// {640, 360} that WidgetAt takes further down.
TEST_F(UiEvents, FollowOnePointer) {
  Ref<GameObject> a = Box("a", screen, {0, 0}), b = Box("b", screen, {200, 0});
  Ref<Ear> onA = a->Add<Ear>(), second = a->Add<Ear>(), onB = b->Add<Ear>();
  second->SetEnabled(false);  // hears all the same: each handler tests its own flag

  // The pointer wasn't over the box before, so "over" has to come ahead of the press, in the same
  // go.
  Press({10, 0});
  EXPECT_EQ(UICamera::HoveredWidget(), a);
  EXPECT_EQ(onA->Take(), "over press ");
  EXPECT_EQ(second->Take(), "over press ");
  Frames(5);
  EXPECT_EQ(onA->heard, "");  // nothing repeats while it is held
  Release();
  EXPECT_EQ(onA->Take(), "release click ");
  // This click follows the last one closely, so "double" comes on top of the plain click and
  // doesn't replace it.
  Tap({10, 0});
  EXPECT_EQ(onA->Take(), "press release click double ");
  // Long enough that the next click no longer makes a pair with the one before.
  Frames(50);
  Tap({10, 0});
  EXPECT_EQ(onA->Take(), "press release click ");

  // After a slow frame the way and the release come together.
  Frames(50);
  Press({10, 0});
  // No move was sent between x 10 and x 40. The 30 units come from the place of the release
  // itself, and the drag must be told before the release. It is still a click, since both ends lie
  // on the same box.
  Point(InputEvent::Kind::PointerUp, {40, 0});
  EXPECT_EQ(onA->Take(), "press drag 30,0 release end click ");

  // A release goes to who took the press; a click needs both on one object.
  Press({10, 0});
  // This is over b, 200 units from the press. While the button is held, a hears the drag and that
  // the pointer left it, and b hears nothing.
  Move({210, 0});
  Release();
  EXPECT_EQ(onA->Take(), "press drag 200,0 out release end ");
  EXPECT_EQ(onB->Take(), "");
  // With nothing held any more, a further frame lets the hover pass on to b. That makes one "over
  // " in the two notes together.
  Frames();
  EXPECT_EQ(onA->Take() + onB->Take(), "over ");
  Move({0, 300});
  EXPECT_EQ(UICamera::HoveredWidget(), nullptr);
}

// The mouse's button may be let go where nobody tells this window.
TEST_F(UiEvents, WhoGoesToAnotherWindowHoldsNothingHere) {
  Ref<Ear> ear = Box("a", screen, {0, 0})->Add<Ear>();
  Press({10, 0});
  // Losing the focus ends the press with a release but without a click, since nobody let go on the
  // box.
  Input::Add({InputEvent::Kind::Unfocused});
  Frames();
  EXPECT_EQ(ear->Take(), "over press release ");
  // Nothing is held by now, so a late release must not be told a second time.
  Release();
  EXPECT_EQ(ear->Take(), "");
  // There is no "over", as the pointer never left the box, and no "double", as the press that was
  // cut short made no click to pair with.
  Tap({10, 0});
  EXPECT_EQ(ear->Take(), "press release click ");
}

TEST_F(UiEvents, AFingerHoversOnlyWhileItIsDown) {
  Ref<GameObject> a = Box("a", screen, {0, 0});
  isFinger = true;
  // A finger that isn't down has no place on the screen, even if an event gives one.
  Move({0, 0});
  EXPECT_EQ(UICamera::HoveredWidget(), nullptr);
  Press({0, 0});
  EXPECT_EQ(UICamera::HoveredWidget(), a);
  Release();
  EXPECT_EQ(UICamera::HoveredWidget(), a);  // who asks what was lifted still learns where
  Frames();
  EXPECT_EQ(UICamera::HoveredWidget(), nullptr);
}

// The order of what counts is built up step by step: place in the tree, then widget depth, then
// panel depth, then colliders without a widget, then clipping.
TEST_F(UiEvents, GoToWhatLiesOnTop) {
  // Asks for the middle of the screen, which the boxes of this test cover, and compares objects
  // and not names. With nullptr it asks that nothing is hit.
  auto topIs = [&](const Ref<GameObject>& object) { return UICamera::WidgetAt({640, 360}) == object; };
  Ref<GameObject> low = Box("low", screen, {0, 0}), high = Box("high", screen, {0, 0});
  EXPECT_TRUE(topIs(high));  // of equal depths the later in the tree
  low->MoveToLast();
  EXPECT_TRUE(topIs(low));
  // Depth goes before the order in the tree: low is still the last child but loses to depth 1.
  high->Get<Widget>()->SetDepth(1);
  EXPECT_TRUE(topIs(high));

  Ref<GameObject> dialog = GameObject::Create("dialog", screen);
  Ref<GameObject> inDialog = Box("inDialog", dialog, {0, 0});
  // The panel comes after the box is already there, and has to take effect for it all the same.
  dialog->Add<Panel>()->SetDepth(100);
  EXPECT_TRUE(topIs(inDialog));  // panels count first
  // Below the screen's own widgets the whole dialog goes under, inDialog with it.
  dialog->Get<Panel>()->SetDepth(-1);
  EXPECT_TRUE(topIs(high));
  dialog->Get<Panel>()->SetDepth(100);

  // A collider without a widget lies where the lowest widget below it does.
  dialog->Add<BoxCollider2D>()->SetSize({1280, 720});
  EXPECT_TRUE(topIs(inDialog));
  // Without its collider the box can't be hit, though it is still drawn there. What is left at
  // this point is the dialog's own collider.
  inDialog->Get<BoxCollider2D>()->SetEnabled(false);
  EXPECT_TRUE(topIs(dialog));  // and blocks everything below the dialog
  dialog->SetActive(false);
  EXPECT_TRUE(topIs(high));
  // An object given to Destroy must be out of reach in the same call, with no frame between.
  high->Destroy();
  EXPECT_TRUE(topIs(low));

  // What is clipped away can't be touched.
  low->SetParent(dialog, false);
  dialog->SetActive(true);
  dialog->Get<BoxCollider2D>()->SetEnabled(false);
  // The window is 100 x 100 around the middle, so the point asked for lies inside it. Of the
  // colliders in the dialog low's is the one still on.
  dialog->Get<Panel>()->SetClipSize({100, 100});
  EXPECT_TRUE(topIs(low));
  // Now the window reaches from x 150 to x 250. The middle of the screen is outside it, though low
  // itself hasn't moved.
  dialog->Get<Panel>()->SetClipCentre({200, 0});
  EXPECT_TRUE(topIs(nullptr));
}

TEST_F(UiEvents, DontGoToWhatHasNoExtent) {
  Ref<GameObject> row = GameObject::Create("row", screen), box = Box("box", row, {0, 0});
  // The scale is set on the parent, so the box gets it through the tree and not from its own
  // transform.
  auto takesAt = [&](Vec3 scale, Vec2 at) {
    row->SetLocalScale(scale);
    return UICamera::WidgetAt(Vec2{640, 360} + at) == box;
  };
  EXPECT_TRUE(takesAt({-1, -1, 0}, {40, 20}));  // mirrored, or flat as the screen
  // With no width and no height not even the box's own middle is hit. The next two have one of
  // them left, which isn't enough either.
  EXPECT_FALSE(takesAt({0, 0, 1}, {}));
  EXPECT_FALSE(takesAt({0, 1, 1}, {40, 20}));
  EXPECT_FALSE(takesAt({1, 0, 1}, {40, 20}));
}

// The click is still being handed out when its target goes. Whoever hands it out has to bear that
// the object, its button and the handler's own list vanish on the way.
TEST_F(UiEvents, AHandlerMayDestroyItsDialog) {
  Ref<GameObject> dialog = GameObject::Create("dialog", screen);
  Ref<GameObject> close = Box("Btn_Close", dialog, {0, 0});
  int clicks = 0;
  // The pointer in front names the owner of the handler. The function holds the dialog by
  // reference, so it doesn't add to what keeps it alive.
  close->Add<Button>()->clicks.Add({dialog.Get(), [&] {
                                      ++clicks;
                                      dialog->DestroyNow();
                                    }});
  // Added after the button on the same object, so it stands for whatever the click would still
  // have to reach once the dialog is gone.
  Ref<Ear> after = close->Add<Ear>();
  Tap(close);
  EXPECT_EQ(clicks, 1);
  // The variable was never cleared. A Ref to a destroyed object tests as false by itself, which is
  // what code holding one can ask for.
  EXPECT_FALSE(dialog);
  EXPECT_FALSE(after);
  // Where the button was there is nothing now, so the count stays at 1.
  Tap({0, 0});
  EXPECT_EQ(clicks, 1);
}

// The large box lies under the button. A button that is switched off must swallow the touch,
// neither passing it to its own object nor letting it through to what lies below.
TEST_F(UiEvents, ADisabledButtonKeepsTouchesFromItsObject) {
  Ref<GameObject> below = Box("below", screen, {0, 0}, 300, 300), object = Box("Btn_Buy", screen, {0, 0});
  Ref<Ear> ear = object->Add<Ear>(), earBelow = below->Add<Ear>();
  Ref<Button> button = object->Add<Button>();
  button->SetSpriteName(ButtonState::Normal, "buy");
  button->SetSpriteName(ButtonState::Disabled, "buy_off");
  // The sprite changes within the call, with no frame needed.
  button->SetEnabled(false);
  EXPECT_EQ(object->Get<Sprite>()->GetSpriteName(), "buy_off");
  Frames();
  // Drops what the frame may have told of the pointer being over, so the check below looks at the
  // tap alone.
  ear->Take();
  Tap(object);
  // Looks for the press and not for an empty string, since hovering isn't what is tested here.
  EXPECT_EQ(ear->Take().find("press"), std::string::npos);
  EXPECT_EQ(earBelow->Take(), "");
  button->SetEnabled(true);
  EXPECT_EQ(object->Get<Sprite>()->GetSpriteName(), "buy");
  Tap(object);
  EXPECT_EQ(ear->Take(), "press release click ");

  // A new sprite is seen at once, also below the pointer.
  Press({0, 0});
  // Normal and Disabled are the two states given a sprite here, so the normal one is also what
  // shows during a press, and a new name for it has to be seen while the button is held.
  button->SetSpriteName(ButtonState::Normal, "bought");
  EXPECT_EQ(object->Get<Sprite>()->GetSpriteName(), "bought");
  Release();
  // Drops this press and its click, so the next check begins with the press that follows.
  ear->Take();

  // Switched off by what its own press did: the release still comes, the click doesn't.
  Press({0, 0});
  // The object has heard "press" and would be stuck in it without a release, so that one still
  // goes out. The click would be an order, and a disabled button takes none.
  button->SetEnabled(false);
  Release();
  EXPECT_EQ(ear->Take(), "press release ");
}

TEST_F(UiEvents, NothingHappensWhileTheCameraTakesNoInput) {
  Ref<Ear> ear = Box("a", screen, {0, 0})->Add<Ear>();
  camera->Get<UICamera>()->SetTakesInput(false);
  Tap({0, 0});
  EXPECT_EQ(ear->heard, "");
  EXPECT_EQ(UICamera::HoveredWidget(), nullptr);
  camera->Get<UICamera>()->SetTakesInput(true);
  // Input is allowed again, so this time it is the camera being off that stops the tap. Such a
  // camera isn't given out as the main one either.
  camera->Get<UICamera>()->SetEnabled(false);
  Tap({0, 0});
  EXPECT_EQ(ear->heard, "");
  EXPECT_EQ(UICamera::Main(), nullptr);
}

// The count of live objects has to come back to where it was, though the dialog below is full of
// circles: it holds its parts, they hold their handlers, and the handlers hold the dialog.
TEST_F(UiEvents, AScreenThatIsLeftGivesBackWhatItTook) {
  // A frame first, so that what the bare screen sets up by itself is already in the count.
  Frames();
  auto before = LiveObjects();
  Ref<GameObject> dialog = GameObject::Create("dialog", screen);
  Ref<GameObject> box = Box("Input", dialog, {0, 0});
  // The function captures the dialog by value, unlike those in the other tests. Such a Ref keeps
  // the dialog alive until the handler is dropped.
  AddLabel("Label", box, "text")->sizeChanges.Add({dialog.Get(), [dialog] {}});
  box->Add<Button>()->clicks.Add({dialog.Get(), [dialog] {}});
  box->Add<Toggle>()->changes.Add({dialog.Get(), [dialog] {}});
  box->Add<TextInput>()->submits.Add({dialog.Get(), [dialog] {}});
  Ref<PopupList> list = box->Add<PopupList>();
  list->AddItem("one");
  // One tap opens the list and gives the input the focus. Both are places outside the dialog that
  // may hold on to it and have to let go.
  Tap(box);
  EXPECT_TRUE(list->IsOpen() && TextInput::Focused());
  dialog->Destroy();
  // The test's own references have to go too, or they would show up in the count.
  dialog = box = nullptr;
  list = nullptr;
  // Time for whatever Destroy puts off until a later frame.
  Frames(2);
  EXPECT_EQ(LiveObjects(), before);
}

// Rows are used again for what moves up, and what a touch raises takes every one.
TEST_F(UiEvents, AQuickSecondClickLeavesTheNextRowAlone) {
  Ref<GameObject> list = GameObject::Create("List", screen);
  Ref<Grid> grid = list->Add<Grid>();
  std::vector<int> levels = {30, 31, 32, 33};
  std::vector<Ref<Label>> rows;
  // Writes the levels into the rows from the top and hides the rows left over. After the first
  // level is taken out, row 0 shows what row 1 showed before.
  auto fill = [&] {
    for (std::size_t i = 0; i < rows.size(); ++i) {
      // The list holds the labels, so the row itself is the parent of the label's object.
      rows[i]->Owner()->Parent()->SetActive(i < levels.size());
      if (i < levels.size()) rows[i]->SetText(Str("Lv.", levels[i]));
    }
    grid->Reposition();
  };
  std::function<void()> answer;
  for (int i = 0; i < 4; ++i) {
    Ref<GameObject> row = Box("Row", list, {});
    // The handler changes the levels first and fills the rows after that, so the next tap already
    // finds the new content under the pointer.
    row->Add<Button>()->clicks.Add({row.Get(), [&] {
                                      answer();
                                      fill();
                                    }});
    rows.push_back(AddLabel("Label", row, ""));
  }
  fill();
  Frames();
  // Three quick taps on the first row, then a pause, so that the next call begins afresh.
  auto click = [&](std::function<void()> what) {
    answer = what;
    for (int clicks = 0; clicks < 3; ++clicks) Tap(rows[0]->Owner()->Parent());
    Frames(20);
  };
  // The first tap takes out 30 and 31 moves up into its place. The other two taps were meant for
  // 30, so they must not take out 31 and 32 as well.
  click([&] { levels.erase(levels.begin()); });
  EXPECT_EQ(levels, (std::vector<int>{31, 32, 33}));
  // Here the row goes on standing for the same entry, so all three taps count: 31 + 3 = 34.
  click([&] { ++levels[0]; });
  EXPECT_EQ(levels, (std::vector<int>{34, 32, 33}));
}

TEST_F(UiEvents, AButtonShowsWhatAPressWouldDo) {
  Ref<GameObject> button = Box("Btn_Buy", screen, {0, 0});
  button->Add<Button>();
  // Paints the screen into a picture in memory and adds up the colours of the pixel in its middle,
  // where the button lies. So the test judges what is seen and not what the button believes of
  // itself.
  auto light = [&] {
    Frames();
    auto picture = New<Picture>(1280, 720);
    Painter::Paint(*camera->Get<UICamera>()->Draw(), *picture);
    Pixel pixel = picture->GetPixel(640, 360);
    return pixel.r + pixel.g + pixel.b;
  };
  // Beside the button, for the look that the others are compared with.
  Move({300, 0});
  int plain = light();
  Move({0, 0});
  int bright = light();
  EXPECT_GT(bright, plain);
  Press({0, 0});
  EXPECT_LT(light(), plain);
  // Still held, but off the button, where letting go does nothing. So it must look as if it
  // weren't pressed.
  Move({0, 80});  // no click any more
  EXPECT_EQ(light(), plain);
  Release();
  Move({0, 0});
  EXPECT_EQ(light(), bright);
  isFinger = true;
  Tap({0, 0});
  EXPECT_EQ(light(), plain);  // nothing lies under a finger that was lifted
}

// --- Toggles.

class UiToggles : public UiScreen {
 protected:
  // Three tabs in a row, 120 units apart and all in group 1. What they tell goes into one string,
  // so the order among them can be checked as well.
  UiToggles() {
    for (int i = 0; i < 3; ++i) {
      Ref<GameObject> tab = Box(Str("tab", i), screen, {i * 120.f, 0});
      Ref<Toggle> toggle = tab->Add<Toggle>();
      toggle->SetGroup(1);
      toggle->changes.Add({screen.Get(), [this] {
                             // The handler gets no argument. It has to ask Toggle::Current() whose
                             // change it is being told of.
                             auto toggle = Toggle::Current();
                             told += Str(toggle->Owner()->Name(), toggle->GetValue() ? "+ " : "- ").String();
                             // Runs after the note is written. If it switches another toggle, that
                             // one's notes follow this one, and the string shows the true order of
                             // the messages.
                             if (meanwhile) meanwhile(toggle);
                           }});
      tabs.push_back(toggle);
    }
  }
  std::string Told() { return std::exchange(told, {}); }

  std::vector<Ref<Toggle>> tabs;
  std::string told;
  // What a test wants done in the middle of a change. Empty unless a test sets it.
  std::function<void(Ref<Toggle>)> meanwhile;
};

TEST_F(UiToggles, OfAGroupAtMostOneIsOn) {
  Tap(tabs[0]->Owner());
  EXPECT_EQ(Told(), "tab0+ ");
  Tap(tabs[0]->Owner());  // stays on
  EXPECT_EQ(Told(), "");
  // The old one is told off before the new one is told on, so a handler never hears of two that
  // are on.
  tabs[1]->SetValue(true);
  EXPECT_EQ(Told(), "tab0- tab1+ ");
  tabs[1]->SetValue(true);
  EXPECT_EQ(Told(), "");
  tabs[1]->SetValue(false);  // code may switch all off
  EXPECT_EQ(Told(), "tab1- ");
  // Now a tap may also switch off the one that is on: the first tap turns it on, the second off
  // again.
  tabs[1]->SetMayBeNone(true);
  Tap(tabs[1]->Owner());
  Tap(tabs[1]->Owner());
  EXPECT_EQ(Told(), "tab1+ tab1- ");

  // The same number on another screen is another group.
  Ref<GameObject> other = Box("other", camera, {0, 200});
  other->Add<Toggle>()->SetGroup(1);
  tabs[0]->SetValue(true);
  // Were the groups one, this tap would switch tab0 off. Both being on shows that they aren't.
  Tap(other);
  EXPECT_TRUE(tabs[0]->GetValue() && other->Get<Toggle>()->GetValue());
}

TEST_F(UiToggles, AClickMessageSeesTheNewValue) {
  Ref<Ear> ear = tabs[0]->Owner()->Add<Ear>();
  bool seen = false;
  // Reads the value in the middle of the click message. The toggle must have changed by then, or
  // whoever listens for clicks would act on the old state.
  ear->onClick = [&] { seen = tabs[0]->GetValue(); };
  Tap(tabs[0]->Owner());
  EXPECT_TRUE(seen);
}

TEST_F(UiToggles, HandlersMaySwitchThemAgain) {
  tabs[0]->SetValue(true);
  // Throws away the note of the first switch, so the string below holds just what follows.
  Told();
  // The one that goes off insists on staying; the one that was to come on tells nothing, since it never was.
  meanwhile = [&](Ref<Toggle> toggle) {
    if (toggle == tabs[0] && !toggle->GetValue()) toggle->SetValue(true);
  };
  tabs[1]->SetValue(true);
  EXPECT_TRUE(tabs[0]->GetValue());
  EXPECT_FALSE(tabs[1]->GetValue());
  EXPECT_EQ(Told(), "tab0- tab1- tab0+ ");

  // A click on one that sends its handler to the last.
  meanwhile = [&](Ref<Toggle> toggle) {
    if (toggle == tabs[1] && toggle->GetValue()) tabs[2]->SetValue(true);
  };
  // At this point tab0 is on. The click turns it off and tab1 on; tab1's handler then asks for
  // tab2, which turns tab1 off again before tab2 tells that it is on.
  Tap(tabs[1]->Owner());
  EXPECT_EQ(Told(), "tab0- tab1+ tab1- tab2+ ");
}

// --- Sliders, typing, lists to choose from.

TEST_F(UiEvents, ASliderFollowsThePointer) {
  Ref<GameObject> bar = Box("bar", screen, {0, 0}, 200, 20);
  Ref<Slider> slider = bar->Add<Slider>();
  slider->SetFill(bar->Get<Sprite>());
  int changes = 0;
  slider->changes.Add({bar.Get(), [&] { ++changes; }});
  // The bar is 200 wide and reaches from -100 to 100, so x -50 is a quarter of the way: 50 / 200 =
  // 0.25.
  Press({-50, 0});
  EXPECT_FLOAT_EQ(slider->GetValue(), 0.25f);
  // The pointer is far above the bar now. Once pressed, the slider goes on following it and looks
  // at x alone: 150 / 200 = 0.75.
  Move({50, 100});
  EXPECT_FLOAT_EQ(slider->GetValue(), 0.75f);
  // Beyond the end the value stops at 1. That is the third change, and the release doesn't add
  // another.
  Move({500, 0});
  Release();
  EXPECT_EQ(slider->GetValue(), 1);
  EXPECT_EQ(bar->Get<Sprite>()->GetFill(), 1);
  EXPECT_EQ(changes, 3);

  slider->SetValue(7);  // equal, once it is within its limits
  EXPECT_EQ(changes, 3);
  // NaN fails every comparison, so a plain check of the limits would let it through. It has to end
  // up as 0.
  slider->SetValue(NAN);
  EXPECT_EQ(slider->GetValue(), 0);
  // Three steps are the values 0, 0.5 and 1. The tap at x 20 means 0.6 and goes to the nearest,
  // 0.5.
  slider->SetSteps(3);
  Tap({20, 0});
  EXPECT_EQ(slider->GetValue(), 0.5f);
  // With steps set, one notch of the wheel is one step up, and the Left key below is one step
  // down.
  Input::Add({.kind = InputEvent::Kind::Wheel, .wheel = 1});
  Frames();
  EXPECT_EQ(slider->GetValue(), 1);
  Input::Add({.kind = InputEvent::Kind::KeyDown, .text = "Left"});
  Frames();
  EXPECT_EQ(slider->GetValue(), 0.5f);
}

TEST_F(UiEvents, AJoystickLeansWithTheFinger) {
  // Built from a tree, so that the area and the stick are found by their names: "." is the object
  // itself, "Stick" its child.
  Ref<GameObject> object =
      Instantiate(ReadTree(ParseXml(R"(<Sprite name="Area" size="200 200"><BoxCollider2D/>
        <Joystick area="." stick="Stick"/><Sprite name="Stick" size="80 80"/></Sprite>)",
                                    "joystick"),
                           "joystick", LayerByName("UI")),
                  screen);
  Ref<Joystick> joystick = object->Get<Joystick>();
  std::string told;
  joystick->touchStarts.Add({object.Get(), [&] { told += "start "; }});
  joystick->touchEnds.Add({object.Get(), [&] { told += "end "; }});
  joystick->SetOffset({300, 0});
  // The second offset replaces the first. If they added up, the joystick would lie at x 360 and
  // the press below would miss it.
  joystick->SetOffset({60, -50});
  // 25 units to the right of its middle. Half the area's width is 100, so it leans by 0.25.
  Press({85, -50});
  EXPECT_EQ(joystick->GetDeflection(), (Vec2{0.25f, 0}));
  // 500 units above the middle, five times as far as the area goes. The lean stops at length 1.
  Move({60, 450});
  EXPECT_EQ(joystick->GetDeflection(), (Vec2{0, 1}));
  Release();
  EXPECT_EQ(joystick->GetDeflection(), Vec2());
  Press({60, -50});
  // Hidden while a finger holds it, it will see no release. It must still tell the end, or whoever
  // walks by it would walk on.
  object->SetActive(false);
  EXPECT_EQ(told, "start end start end ");
}

TEST_F(UiEvents, TypingGoesToTheFocusedInput) {
  Ref<GameObject> field = Box("Input_Name", screen, {0, 0});
  Ref<Label> label = AddLabel("Label", field, "");
  Ref<TextInput> input = field->Add<TextInput>();
  input->SetPlaceholder("名前");
  input->SetCharacterLimit(4);
  std::string told;
  // Notes the value after each change, with a bar between, so the string below shows how many
  // changes there were and in what order.
  input->changes.Add({field.Get(), [&] { told += input->GetValue().String() + "|"; }});
  input->submits.Add({field.Get(), [&] { told += "submit"; }});
  EXPECT_EQ(label->GetText(), "名前");

  // Sends the text first and then the keys, each down and up, and runs frames until the queue is
  // empty, since it may take more than one.
  auto type = [this](const char* text, std::vector<Key> keys = {}) {
    Input::Add({.kind = InputEvent::Kind::Typed, .text = text});
    for (Key key : keys) {
      Input::Add({.kind = InputEvent::Kind::KeyDown, .text = NameOf(key)});
      Input::Add({.kind = InputEvent::Kind::KeyUp, .text = NameOf(key)});
    }
    while (Input::IsWaiting()) Frames();
  };
  // Nothing has the focus yet, so this goes nowhere and leaves no trace in the notes.
  type("lost");
  EXPECT_EQ(input->GetValue(), "");
  Tap(field);
  EXPECT_TRUE(input->IsFocused());
  // What an input method is still working on shows in the label but isn't part of the value, and
  // no change is told.
  Input::Add({.kind = InputEvent::Kind::Composing, .text = "ちょう"});
  Frames();
  EXPECT_EQ(label->GetText(), "ちょう");
  EXPECT_EQ(input->GetValue(), "");
  // The finished text takes the place of what was being composed.
  type("趙");
  EXPECT_EQ(label->GetText(), "趙");
  type("雲x");
  // Left puts the caret between the second letter and the x, so Backspace takes the second letter.
  type("", {Key::Left, Key::Backspace});
  EXPECT_EQ(input->GetValue(), "趙x");
  // The letters go in at the caret, before the x, which fills the field to its 4 units. Home and
  // Delete then take the first letter.
  type("ab", {Key::Home, Key::Delete});
  EXPECT_EQ(input->GetValue(), "abx");
  type("🐎");  // two units, where one is left
  EXPECT_EQ(input->GetValue(), "abx");
  type("", {Key::Return});
  // Five changes and the submit. The text typed without focus, the composing and the horse that
  // didn't fit have left nothing.
  EXPECT_EQ(told, "趙|趙雲x|趙x|趙abx|abx|submit");
  EXPECT_TRUE(input->IsFocused());  // who chats goes on
  EXPECT_EQ(label->GetText(), "abx");

  Tap({0, 200});
  EXPECT_EQ(TextInput::Focused(), nullptr);
  // The limit holds for values set by code as well: of five digits the first four stay.
  input->SetValue("12345");
  EXPECT_EQ(input->GetValue(), "1234");
}

TEST_F(UiEvents, ALongLineMovesWithItsCaret) {
  Ref<GameObject> field = Box("Input_Content", screen, {0, 0});
  Ref<Label> label = AddLabel("Label", field, "");
  // One line, 100 wide, room for four of these letters. An input moves the text along instead of
  // letting the label make it smaller.
  label->SetOverflow(LabelOverflow::Shrink);
  label->SetMaxLines(1);
  label->SetWidth(100);
  label->SetHeight(40);
  Ref<TextInput> input = field->Add<TextInput>();
  input->SetValue("天下三分の計を語る");
  EXPECT_EQ(label->GetText(), "天下三分");
  // The focus puts the caret at the end, so the last four of the nine letters show.
  input->SetFocused(true);
  EXPECT_EQ(label->GetText(), "計を語る");
  // Four steps back put the caret right before the first letter that shows. It is still in view,
  // so the text stays where it is.
  input->Type("", {Key::Left, Key::Left, Key::Left, Key::Left});
  EXPECT_EQ(label->GetText(), "計を語る");  // no more than it must
  // The fifth step would leave the view, so the text moves by one letter. The value itself is
  // whole throughout.
  input->Type("", {Key::Left});
  EXPECT_EQ(label->GetText(), "の計を語");
  EXPECT_EQ(input->GetValue(), "天下三分の計を語る");
}

// A field whose letters are 20 wide and begin in the middle of the screen.
class UiTyping : public UiScreen {
 protected:
  // The label starts at x 0 and the field reaches to x 300, so a place on the screen can be turned
  // into a letter: x 21 is just inside the second.
  UiTyping() {
    field = Box("Input_Name", screen, {0, 0}, 600);
    Ref<Label> label = AddLabel("Label", field, "");
    label->SetPivot(Pivot::Left);
    label->SetFontSize(20);
    input = field->Add<TextInput>();
  }
  void Strike(Key key) {
    Give(InputEvent::Kind::KeyDown, NameOf(key)), Give(InputEvent::Kind::KeyUp, NameOf(key));
  }
  // Returns once the event has been dealt with, so the caller may check right away.
  void Give(InputEvent::Kind kind, const Text& text) {
    Input::Add({.kind = kind, .text = text});
    while (Input::IsWaiting()) Frames();
  }
  // What is there after the keys, where the caret shows as "|".
  std::string After(const std::vector<Key>& keys) {
    // The mark is typed like any letter, so it takes the place of a selection: "|" alone means
    // that everything was selected.
    for (Key key : keys) Strike(key);
    Text before = input->GetValue();
    Give(InputEvent::Kind::Typed, "|");
    std::string value = input->GetValue().String();
    // Takes out the mark but keeps what the keys did, since the text was read after them. The
    // value goes on into the next call.
    input->SetValue(before);
    return value;
  }

  Ref<GameObject> field;
  Ref<TextInput> input;
};

TEST_F(UiTyping, SelectsCopiesAndPastes) {
  using Kind = InputEvent::Kind;
  Tap(field);
  input->SetValue("劉備 関羽");
  Strike(Key::SelectAll);
  Strike(Key::Copy);
  EXPECT_EQ(After({}), "|");
  // Pasted at the front, with the caret behind the new part and the old text after it.
  EXPECT_EQ(After({Key::Home, Key::Paste}), "劉備 関羽|劉備 関羽");
  input->SetValue("劉備 関羽");
  // No key up until both steps are done, so Left extends the selection over the last two letters
  // instead of just moving.
  Give(Kind::KeyDown, "Shift");
  Strike(Key::Left);
  Strike(Key::Left);
  Give(Kind::KeyUp, "Shift");
  Strike(Key::Cut);
  EXPECT_EQ(input->GetValue(), "劉備 ");
  EXPECT_EQ(After({Key::Home, Key::Paste, Key::Right}), "関羽劉|備 ");
  // The field has one line, so the line break from outside becomes a space.
  Clipboard::Write("two\nlines");
  EXPECT_EQ(After({Key::SelectAll, Key::Paste}), "two lines|");
}

// No limit is set on this field. A huge paste must still stop at 100 units, and a second paste
// into the full field adds nothing.
TEST_F(UiTyping, EveryFieldHasAnEnd) {
  Tap(field);
  std::string letters;
  for (int i = 0; i < 50'000; ++i) letters += "桃";
  Clipboard::Write(letters);
  Strike(Key::Paste);
  EXPECT_EQ(input->GetValue().Length16(), 100);
  Strike(Key::Paste);
  EXPECT_EQ(input->GetValue().Length16(), 100);
}

TEST_F(UiTyping, GoesToWhereThePointerWas) {
  using Kind = InputEvent::Kind;
  input->SetValue("劉備 関羽 張飛");
  Tap({21, 0});
  EXPECT_EQ(After({}), "劉|備 関羽 張飛");
  Frames(50);
  // Still on the field, but behind the text: eight letters of 20 end at x 160 at most. The caret
  // goes to the end.
  Tap({250, 0});
  EXPECT_EQ(After({}), "劉備 関羽 張飛|");
  Frames(50);
  Tap({21, 0}), Tap({21, 0});
  EXPECT_EQ(After({}), "| 関羽 張飛");  // a double click takes the word
  Frames(50);
  // From inside the second letter to beyond the left edge. That selects the first letter, and
  // Delete takes it.
  Drag({21, 0}, {-100, 0});
  EXPECT_EQ(After({Key::Delete}), "|備 関羽 張飛");

  // What an input method still works on counts for who decides on it.
  input->SetValue("");
  Give(Kind::Composing, "ちょううん");
  // A tap beside the field takes its focus away, and the unfinished text becomes its value instead
  // of being lost.
  Tap({0, 200});
  EXPECT_EQ(input->GetValue(), "ちょううん");
  EXPECT_FALSE(input->IsFocused());
}

TEST_F(UiTyping, GoesUpAndDownInALongText) {
  Ref<Label> label = input->GetLabel();
  label->SetOverflow(LabelOverflow::GrowHeight);
  // With letters 20 wide a line holds five, so the nine letters make lines of five and four.
  label->SetWidth(100);
  input->SetValue("天下三分の計を語る");
  Tap(field);
  // From behind the fourth letter of the second line, Up leads to behind the fourth letter of the
  // first.
  EXPECT_EQ(After({Key::End, Key::Up}), "天下三分|の計を語る");
  // Back and forth the caret keeps its column and comes out at the start of the second line,
  // behind five letters.
  EXPECT_EQ(After({Key::Home, Key::Up, Key::Down}), "天下三分の|計を語る");
}

TEST_F(UiTyping, TabLeadsToTheNextFieldOfTheWindow) {
  Ref<GameObject> window = GameObject::Create("Window", screen);
  std::vector<Ref<TextInput>> fields;
  for (float y : {200.f, 0.f, -200.f}) {
    fields.push_back(Box("Input", window, {0, y})->Add<TextInput>());
    fields.back()->SetValue("劉備");
  }
  Box("Question", window, {0, 0});  // covers the second
  fields[0]->SetFocused(true);
  // The second field can't be reached under the box, so Tab passes it over and goes to the third.
  Strike(Key::Tab);
  // The field held other text, and what is typed replaces it: Tab selects the whole content of the
  // field it comes to.
  Give(InputEvent::Kind::Typed, "関羽");
  EXPECT_EQ(fields[2]->GetValue(), "関羽");
  // Behind the last field comes the first again. With Shift below it goes round the other way.
  Strike(Key::Tab);
  EXPECT_TRUE(fields[0]->IsFocused());
  Give(InputEvent::Kind::KeyDown, "Shift");
  Strike(Key::Tab);
  Give(InputEvent::Kind::KeyUp, "Shift");
  EXPECT_TRUE(fields[2]->IsFocused());
}

TEST_F(UiTyping, EnterPressesTheButtonBesideIt) {
  Ref<GameObject> window = GameObject::Create("Window", screen);
  Ref<GameObject> button = Box("Btn_OK", window, {0, -100});
  Ref<Ear> ear = button->Add<Ear>();
  // The input names its button, which is found in the same window and not below the field itself.
  std::string tree = R"(<Sprite size="300 40"><BoxCollider2D/><TextInput button="Btn_OK"/><Label/></Sprite>)";
  Ref<GameObject> other = Instantiate(ReadTree(ParseXml(tree, "field"), "field", LayerByName("UI")), window);
  other->SetLocalPosition({0, 100, 0});
  other->Get<TextInput>()->SetFocused(true);
  Strike(Key::Return);
  EXPECT_EQ(ear->Take(), "press release click ");
  // An input with a handler for its submit keeps the focus when its button is tapped, so the next
  // line can be typed at once.
  other->Get<TextInput>()->submits.Add({other.Get(), [] {}});
  Tap(button);
  EXPECT_TRUE(other->Get<TextInput>()->IsFocused());  // who chats goes on
  Box("Question", screen, {0, 0}, 1280, 720);         // covers both
  Frames();
  // Drops the taps from above and what the new box changed about hovering.
  ear->Take();
  Strike(Key::Return);
  EXPECT_EQ(ear->Take(), "");
  EXPECT_EQ(TextInput::Focused(), nullptr);
}

TEST_F(UiTyping, EnterAndSpaceAnswerWhatLiesOnTop) {
  Ref<Ear> yes = Box("Btn_Right", screen, {0, -100})->Add<Ear>();
  yes->Owner()->Add<TakesEnter>();
  auto hears = [&](const Ref<Ear>& ear, Key key) {
    // The pause keeps one click from pairing with the last into a double click, and gives a window
    // that has just come up the time to be seen.
    Frames(50);
    Strike(key);
    return ear->Take();
  };
  EXPECT_EQ(hears(yes, Key::Return), "press release click ");
  EXPECT_EQ(hears(yes, Key::Space), "press release click ");
  // While something is typed, Space is a letter and must not press the button.
  input->SetFocused(true);
  EXPECT_EQ(hears(yes, Key::Space), "");
  input->SetFocused(false);
  EXPECT_EQ(hears(yes, Key::Space), "press release click ");

  // "Touch the screen to close", on a window that has come over it.
  Ref<GameObject> window = GameObject::Create("Window", camera);
  window->Add<Panel>()->SetDepth(100);
  Ref<Ear> shade = Box("Shade", window, {}, 1280, 720)->Add<Ear>();
  // The label is what takes the key, but the shade, which lies there and can be touched, is what
  // hears the click.
  AddLabel("Label_Close", window, "touch")->Owner()->Add<TakesEnter>();
  Strike(Key::Return);  // so soon it was meant for what lay there before
  EXPECT_EQ(shade->Take(), "over ");
  EXPECT_EQ(hears(shade, Key::Return), "press release click ");
  EXPECT_EQ(yes->Take(), "");
}

// The wheel over the count acts by pressing its two buttons, so their own handlers do the work.
TEST_F(UiTyping, TheWheelTurnsACount) {
  std::string tree = R"(<Sprite size="150 44"><BoxCollider2D/><CountsByWheel up="Btn_Add" down="Btn_Reduce"/>
      <Sprite name="Btn_Reduce" at="-110 0" size="48 48"><BoxCollider2D/></Sprite>
      <Sprite name="Btn_Add" at="110 0" size="48 48"><BoxCollider2D/></Sprite></Sprite>)";
  Ref<GameObject> count = Instantiate(ReadTree(ParseXml(tree, "count"), "count", LayerByName("UI")),
                                      GameObject::Create("Window", screen));
  count->SetLocalPosition({0, 200, 0});
  Ref<Ear> more = count->Find("Btn_Add")->Add<Ear>(), less = count->Find("Btn_Reduce")->Add<Ear>();
  for (float x : {0.f, -110.f}) {  // on the number, and on one of the buttons
    Move({x, 200});
    // Drops what moving the pointer told the buttons, so just the presses remain.
    for (Ref<Ear> ear : {more, less}) ear->Take();
    // Two notches are two whole clicks on the upper button, with no "double" between them. One
    // notch the other way is one click on the lower.
    Input::Add({.kind = InputEvent::Kind::Wheel, .wheel = 2});
    Frames();
    EXPECT_EQ(more->Take(), "press release click press release click ");
    Input::Add({.kind = InputEvent::Kind::Wheel, .wheel = -1});
    Frames();
    EXPECT_EQ(less->Take(), "press release click ");
  }
}

TEST_F(UiTyping, MakesKanaOfLetters) {
  // Among them are the small letter for doubled consonants and "tch", "nn" and "n" before a
  // consonant, and the dash: long sound in a word, but left alone between digits. Kanji and digits
  // stay as they are.
  const std::pair<const char*, const char*> cases[] = {
      {"ryuubi", "りゅうび"},   {"Kannu", "かんう"},          {"chouhi", "ちょうひ"}, {"sousou", "そうそう"},
      {"shokatsu", "しょかつ"}, {"kitto", "きっと"},          {"matchi", "まっち"},   {"sanpo", "さんぽ"},
      {"ra-men", "らーめん"},   {"チョウウン", "ちょううん"}, {"趙雲7", "趙雲7"},     {"2026-03", "2026-03"}};
  for (auto [typed, kana] : cases) EXPECT_EQ(Kana::ToHiragana(typed), kana);
  // The other way, letters and hiragana in one text both become katakana.
  EXPECT_EQ(Kana::ToKatakana("chouunn しりゅう"), "チョウウン シリュウ");
  Tap(field);
  input->SetValue("趙 shiryuu");
  EXPECT_EQ(After({Key::End, Key::Katakana}), "趙 シリュウ|");
  // Starts from the katakana the call before left in the field, not from the letters. The kanji in
  // front is untouched both times.
  EXPECT_EQ(After({Key::Hiragana}), "趙 しりゅう|");
}

TEST_F(UiEvents, APopupListOffersItsItems) {
  Ref<GameObject> line = Box("line", screen, {0, 0}, 200, 40);
  Ref<Label> label = AddLabel("Label", line, "");
  Ref<PopupList> list = line->Add<PopupList>();
  for (const char* item : {"one", "two", "three"}) list->AddItem(item);
  list->SelectFirst();
  EXPECT_EQ(label->GetText(), "one");
  Tap(line);
  ASSERT_TRUE(list->IsOpen());
  // The line is 40 high and ends at y -20, so this is 74 units below its edge.
  Tap({0, -94});  // the second, which hangs below the line
  EXPECT_EQ(list->GetValue(), "two");
  EXPECT_FALSE(list->IsOpen());
  Tap(line);
  // A tap beside the open list closes it and leaves the choice as it was.
  Tap({300, 300});
  EXPECT_FALSE(list->IsOpen());
  EXPECT_EQ(label->GetText(), "two");
}

}  // namespace
