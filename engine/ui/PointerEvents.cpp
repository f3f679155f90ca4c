// The pointer's way through the UI: from what it does on the screen to the hooks of the components under it.
#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Answer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/CountsByWheel.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TakesKey.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

constexpr double kDoubleClickSeconds = 0.3;
constexpr float kSameSpot = 20;  // pixels
constexpr float kStroke = 60;    // UI units: whoever goes so far on one thing doesn't mean a click

struct PointerEvents {
  Ref<GameObject> hovered;  // under the pointer
  Ref<GameObject> under;    // in a frame with a press or a release: also what lies behind the widgets
  Ref<GameObject> told;     // the one that was told so last
  Ref<GameObject> pressed;  // took the press that still goes on
  bool down = false, blocked = false, dragged = false, cancelled = false;
  Vec2 position, pressPosition;
  Vec3 worldPoint;
  Ref<GameObject> clicked;
  Text standsFor = "";
  bool isSecondClick = false;
  double clickTime = -1;
  Vec2 clickPosition;
  Vec2 touchPosition;  // of the last press, whatever it was on
  double touchTime = -1, touchesSince = -1;
  bool goesOn = false;

  void Frame();
  void TakeKeys();
  bool Take(Key key);
  void Turn(float notches);
  void Press();
  void Move(Vec2 pixels);
  void Release();
  void Click(const Ref<GameObject>& object);
  bool IsAfterthought(const Ref<GameObject>& object) const;
  bool AnswersUnread(const Ref<GameObject>& object, bool byKey);
  void Remember(const Ref<GameObject>& object);
  void TellHover(const Ref<GameObject>& object);
};

PointerEvents& Events() {
  static PointerEvents events;
  return events;
}

std::function<Ref<GameObject>(Vec2)>& Behind() {
  static std::function<Ref<GameObject>(Vec2)> find;
  return find;
}

// To every component that is on the object by now; one that a handler adds doesn't hear of it, one that a
// handler destroyed neither.
void Send(const Ref<GameObject>& object, const char* hook, const std::function<void(Component&)>& call) {
  if (!object) return;
  for (const Ref<Component>& component : std::vector(object->Components())) {
    if (component) component->Guard(hook, [&] { call(*component); });
  }
}

void SendToScrolls(const Ref<GameObject>& object, const char* hook,
                   const std::function<void(DragScroll&)>& call) {
  Send(object, hook, [&](Component& component) {
    if (auto* scroll = dynamic_cast<DragScroll*>(&component)) call(*scroll);
  });
}

bool IsBlocked(const Ref<GameObject>& object) {
  Ref<Button> button = object ? object->Get<Button>() : nullptr;
  return button && !button->IsEnabled();
}

// What lies in a list moves it, unless it has a use of its own for drags.
void LetScroll(const Ref<GameObject>& object) {
  if (!object || object->Get<DragScroll>() || !object->InParents<ScrollView>()) return;
  for (const Ref<Component>& component : object->Components()) {
    if (component->TakesDrags()) return;
  }
  object->Add<DragScroll>();
}

// The one under the pointer, else the largest that can be touched.
Ref<ScrollView> ListForKeys(const Ref<GameObject>& hovered) {
  auto moves = [](const Ref<ScrollView>& view) { return view && view->IsRunning() && view->ShouldMove(); };
  Ref<ScrollView> list = hovered ? hovered->InParents<ScrollView>() : nullptr;
  if (moves(list)) return list;
  Ref<UICamera> camera = UICamera::Main();
  float largest = 0;
  for (const Ref<ScrollView>& view : camera->Owner()->All<ScrollView>(true)) {
    Rect seen = view->GetPanel()->GetClipRegion();
    if (seen.width * seen.height <= largest || !moves(view)) continue;
    Vec2 middle = camera->ToScreen(view->Owner()->ToWorld({seen.Centre().x, seen.Centre().y, 0}));
    Ref<GameObject> there = UICamera::WidgetAt(middle);
    if (!there || there->InParents<ScrollView>() != view) continue;
    largest = seen.width * seen.height;
    list = view;
  }
  return largest > 0 ? list : nullptr;
}

void PointerEvents::TakeKeys() {
  if (Ref<TextInput> input = TextInput::Focused()) {
    input->Guard("typing", [&] {
      input->Compose(Input::Composing());
      input->Type(Input::Typed(), Input::EditKeys());
    });
    return;
  }
  Ref<UICamera> camera = UICamera::Main();
  if (!camera || !camera->TakesInput()) return;
  if (Input::KeyDown(Key::Return) || Input::KeyDown(Key::Space)) Take(Key::Return);
  if (Input::KeyDown(Key::Escape) && Take(Key::Escape))
    Input::Forget(Key::Escape);  // else it is the Back key
  constexpr float page = 3;      // notches of the wheel; what was seen last stays in sight
  constexpr std::pair<Key, float> ways[] = {
      {Key::PageUp, page}, {Key::PageDown, -page}, {Key::Home, INFINITY}, {Key::End, -INFINITY}};
  Ref<Slider> slider = hovered ? hovered->Get<Slider>() : nullptr;
  for (const EditKey& struck : Input::EditKeys()) {
    if (slider && (struck.key == Key::Right || struck.key == Key::Up)) slider->Turn(1);
    if (slider && (struck.key == Key::Left || struck.key == Key::Down)) slider->Turn(-1);
    for (auto [key, way] : ways) {
      Ref<ScrollView> list = struck.key == key ? ListForKeys(hovered) : nullptr;
      if (list) list->Scroll(way);
    }
  }
}

bool PointerEvents::Take(Key key) {
  Ref<GameObject> object = TakesKey::Touched(key);
  if (AnswersUnread(object, true) || IsAfterthought(object)) return true;
  if (!object) return false;
  bool wasCancelled = std::exchange(cancelled, false);  // of what the pointer may still press
  Guarded("presses", [&] { UICamera::presses(object); });
  if (std::exchange(cancelled, wasCancelled)) return true;
  Remember(object);
  UICamera::Touch(object);
  return true;
}

void PointerEvents::Turn(float notches) {
  if (Ref<CountsByWheel> count = hovered ? hovered->InParents<CountsByWheel>() : nullptr) {
    return count->Turn(notches);
  }
  if (Ref<Slider> slider = hovered ? hovered->Get<Slider>() : nullptr) return slider->Turn(notches);
  LetScroll(hovered);
  SendToScrolls(hovered, "OnWheel", [notches](DragScroll& scroll) { scroll.OnWheel(notches); });
}

void PointerEvents::Frame() {
  TakeKeys();  // what came before a touch
  for (Ref<GameObject>* held : {&hovered, &under, &told, &pressed, &clicked}) {
    if (!*held) *held = nullptr;  // lets go of what was destroyed
  }
  Ref<UICamera> camera = UICamera::Main();
  bool takes = camera && camera->TakesInput();
  bool isDown = takes && Input::PrimaryHeld(), hovers = Input::PointerHovers();
  Vec2 pointer = Input::PointerPosition().XY(), way = pointer - std::exchange(position, pointer);
  if (camera) worldPoint = camera->ToWorld(position);
  // A finger that isn't down is nowhere, but where it was lifted it still counts.
  hovered = takes && (hovers || isDown || down) ? UICamera::WidgetAt(position) : nullptr;
  under = takes && isDown != down ? UICamera::TouchedAt(position) : nullptr;

  if (!down) TellHover(hovers ? hovered : nullptr);
  if (isDown && !down) Press();
  if (takes && down && (way.x != 0 || way.y != 0)) Move(way);  // also on the way to where it is let go
  if (!isDown && down) Release();
  down = isDown;

  if (Input::Wheel() != 0) Turn(Input::Wheel());
  if (float notches = Input::WheelAcross(); notches != 0) {
    LetScroll(hovered);
    SendToScrolls(hovered, "OnWheelAcross", [=](DragScroll& scroll) { scroll.OnWheelAcross(notches); });
  }
}

void PointerEvents::TellHover(const Ref<GameObject>& object) {
  if (told == object) return;
  Ref<GameObject> left = std::exchange(told, object);
  Send(left, "OnHover", [](Component& component) { component.OnHover(false); });
  Send(object, "OnHover", [](Component& component) { component.OnHover(true); });
}

void PointerEvents::Press() {
  dragged = false;
  pressed = under;
  cancelled = AnswersUnread(pressed, false);
  pressPosition = position;
  LetScroll(pressed);
  blocked = IsBlocked(pressed);
  // Who stops a list that still runs doesn't mean what happens to lie there.
  SendToScrolls(pressed, "OnPress", [this](DragScroll& scroll) {
    if (scroll.StopsList()) blocked = dragged = true;
  });
  Guarded("presses", [&] { UICamera::presses(pressed); });
  if (!blocked) UICamera::SendPress(pressed, true);
}

void PointerEvents::Move(Vec2 pixels) {
  dragged = true;
  bool wasClick = !cancelled;
  cancelled |= (position - pressPosition).Length() * UIRoot::GetPixelSizeAdjustment() > kStroke;
  Send(pressed, "OnDrag", [&](Component& component) { component.OnDrag(pixels); });
  if (!wasClick || !cancelled) return;
  told = pressed;  // whatever looked pressed no longer does
  TellHover(nullptr);
}

void PointerEvents::Release() {
  Ref<GameObject> object = std::exchange(pressed, nullptr);
  if (!blocked) UICamera::SendPress(object, false);
  if (dragged) Send(object, "OnDragEnd", [](Component& component) { component.OnDragEnd(); });
  if (!object || blocked || cancelled || !Input::PrimaryUp() || IsBlocked(object)) return;
  if (object == under) return Click(object);
  // What lies there now came with the press, and a second click doesn't mean it either.
  if ((position - pressPosition).Length() < kSameSpot) Remember(object);
}

static bool IsQuickAfter(double click) {
  return click >= 0 && Clock::UnscaledTime() - click <= kDoubleClickSeconds;
}

// Whoever clicks twice doesn't mean what the first click has brought there.
bool PointerEvents::IsAfterthought(const Ref<GameObject>& object) const {
  bool isOther = !clicked || clicked != object || standsFor != WhatStandsBeside(object);
  return isOther && IsQuickAfter(clickTime) && (position - clickPosition).Length() < kSameSpot;
}

// Whoever goes on touching one spot has meant what lay there at first.
bool PointerEvents::AnswersUnread(const Ref<GameObject>& object, bool byKey) {
  double now = Clock::UnscaledTime(), pause = now - std::exchange(touchTime, now);
  bool isElsewhere = !byKey && (position - std::exchange(touchPosition, position)).Length() >= kSameSpot;
  if (isElsewhere) touchesSince = now;
  goesOn = !isElsewhere && pause < Answer::toRead;
  Ref<Answer> answer = object ? object->Get<Answer>() : nullptr;
  return answer && answer->IsRunning() && (byKey || !answer->takesTouches) &&
         !answer->WasRead(goesOn ? touchesSince : now);
}

void PointerEvents::Click(const Ref<GameObject>& object) {
  if (IsAfterthought(object)) return;
  bool second = isSecondClick = IsQuickAfter(clickTime) && clicked == object && !isSecondClick;
  Remember(object);
  UICamera::SendClick(object);
  if (second) Send(object, "OnDoubleClick", [](Component& component) { component.OnDoubleClick(); });
}

void PointerEvents::Remember(const Ref<GameObject>& object) {
  clicked = object;
  standsFor = WhatStandsBeside(object);
  clickTime = Clock::UnscaledTime();
  clickPosition = position;
}

const bool s_registered = (World::On(Phase::PointerEvents, [] { Events().Frame(); }), true);

}  // namespace

Callback<Ref<GameObject>> UICamera::presses;

Ref<GameObject> UICamera::HoveredWidget() {
  return Events().hovered;
}

Ref<GameObject> UICamera::WidgetAt(Vec2 pixels) {
  Ref<UICamera> camera = Main();
  Ref<BoxCollider2D> collider = camera ? BoxCollider2D::At(camera->ToWorld(pixels)) : nullptr;
  return collider ? collider->Owner() : nullptr;
}

Ref<GameObject> UICamera::TouchedAt(Vec2 pixels) {
  Ref<GameObject> widget = WidgetAt(pixels);
  return widget || !Behind() ? widget : Behind()(pixels);
}

void UICamera::SetBehind(std::function<Ref<GameObject>(Vec2 pixels)> find) {
  Behind() = std::move(find);
}

Text WhatStandsBeside(const Ref<GameObject>& button) {
  Ref<GameObject> row = button;
  while (row && row->Parent() && !row->Parent()->Get<Layout>()) row = row->Parent();
  if (!row || !row->Parent()) return "";
  std::string words = Str(row->Parent()->Get<Layout>()->GetChildList().Count()).String();
  for (const Ref<Label>& label : row->All<Label>(true)) {
    Text plain = TextLayout::Plain(label->GetText());
    std::ranges::copy_if(plain.View(), std::back_inserter(words),
                         [](char letter) { return letter < '0' || letter > '9'; });
  }
  return words;
}

bool IsAfterthought() {
  return Events().IsAfterthought(Events().under);
}

void RememberClick(const Ref<GameObject>& object) {
  Events().Remember(object);
}

bool GoesOnTouching() {
  return Events().goesOn;
}

Vec3 UICamera::LastTouchWorldPoint() {
  return Events().worldPoint;
}

Ref<GameObject> UICamera::WidgetOver(const Ref<GameObject>& object) {
  Ref<UICamera> camera = object ? Main() : nullptr;
  return camera ? WidgetAt(camera->ToScreen(object->Position())) : nullptr;
}

void UICamera::SendPress(const Ref<GameObject>& object, bool down) {
  Send(object, "OnPress", [down](Component& component) { component.OnPress(down); });
}

void UICamera::SendClick(const Ref<GameObject>& object) {
  Send(object, "OnClick", [](Component& component) { component.OnClick(); });
}

void UICamera::Touch(const Ref<GameObject>& object) {
  if (IsBlocked(object)) return;
  SendPress(object, true);
  SendPress(object, false);
  SendClick(object);
}

void UICamera::CancelClick() {
  Events().cancelled = true;
}
