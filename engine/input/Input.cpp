/*
 * Turns a queue of events into the state that the Input functions report for one frame. In the
 * input phase Frame clears what belonged to the last frame, appends the source's events to the
 * queue and takes them from its front, as long as Fits says that none would hide another. Take
 * then hands each on to the touches, keys or texts, or to the device and the world. What does not
 * fit stays queued for the next frame, so a reader sees one steady state between two input phases.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <deque>

#include "engine/device/Device.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

using Kind = InputEvent::Kind;

// Touch events carry the finger's number in their button; the mouse gets this one number whichever
// button it reports.
constexpr std::int64_t kMouse = -1;  // its finger

struct KeyState {
  bool down = false, held = false, up = false;
  // Set by Forget while the key is held. SetKey then swallows the repeats, and the release too,
  // without reporting either.
  bool forgotten = false;  // until it is let go; meanwhile the system repeats it
};

struct State {
  std::function<std::vector<InputEvent>()> source;
  // In order of arrival: what did not fit last time, what Add brought, then what the source gives.
  std::deque<InputEvent> waiting;

  std::vector<Touch> touches;
  std::int64_t primary = kMouse;  // the finger that is the pointer
  Vec2 pointer;
  bool hovers = true;
  // Indexed by Key, whose values are 8 bits wide, so that no key can lie outside.
  std::array<KeyState, 256> keys;
  // Lasts over frames, unlike the members below: a Composing event replaces it and a Typed one
  // empties it.
  Text composing = "";
  // Of this frame alone.
  float move = 0, wheel = 0, across = 0;
  std::string typed;
  std::vector<EditKey> editKeys;
  Vec2 shake;

  void Frame();
  void BeginFrame();
  bool Fits(const InputEvent& event);
  void Take(const InputEvent& event);
  void TakePointer(const InputEvent& event);
  void SetKey(Key key, bool down);

  KeyState& Of(Key key) { return keys[static_cast<int>(key)]; }
  Touch* Find(std::int64_t finger) {
    auto at = std::find_if(touches.begin(), touches.end(), [=](auto& t) { return t.finger == finger; });
    return at == touches.end() ? nullptr : &*at;
  }
};

// Built at first use and never deleted, so it also serves calls made while statics are being set
// up or torn down.
State& Now() {
  static auto* state = new State();
  return *state;
}

std::int64_t FingerOf(const InputEvent& event) {
  return event.touch ? event.button : kMouse;
}

// The mouse's other buttons are keys.
std::optional<Key> KeyOf(const InputEvent& event) {
  if (event.kind == Kind::KeyDown || event.kind == Kind::KeyUp) {
    // A name that the table does not know gives no key. Such an event fits any frame and is
    // dropped by Take, so it cannot block the queue.
    auto key = TableOf(Key()).ValueOf(event.text, false);
    return key ? std::optional(static_cast<Key>(*key)) : std::nullopt;
  }
  // Moves, fingers and the main button are no keys here: TakePointer handles them and presses
  // Mouse0 itself.
  if (event.kind == Kind::PointerMove || event.touch || event.button == 0) return {};
  return event.button == 1 ? std::optional(Key::Mouse1) : std::nullopt;
}

bool IsPointer(Kind kind) {
  return kind == Kind::PointerDown || kind == Kind::PointerMove || kind == Kind::PointerUp;
}

void State::Frame() {
  BeginFrame();
  if (source) {
    for (InputEvent& event : source()) waiting.push_back(std::move(event));
  }
  // Stops at the first event that does not fit, even if later ones would, since they must not
  // overtake it. Down, up, down, up of one key within a single batch thus take four frames.
  while (!waiting.empty() && Fits(waiting.front())) {
    InputEvent event = std::move(waiting.front());
    waiting.pop_front();
    Take(event);
  }
}

void State::BeginFrame() {
  // An ended touch was shown for one frame and goes now. The others are Still until an event says
  // otherwise. For keys, held stays and just the two edges are cleared.
  std::erase_if(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
  for (Touch& touch : touches) touch.phase = TouchPhase::Still;
  for (KeyState& key : keys) key.down = key.up = false;
  move = wheel = across = 0;
  typed.clear();
  editKeys.clear();
  shake = {};
}

// Whether the frame can still take it without hiding what it has taken before.
bool State::Fits(const InputEvent& event) {
  // What is typed after a touch goes where that led.
  bool isTouched = Of(Key::Mouse0).down || Of(Key::Mouse0).up;
  // One key shows one edge per frame: a release waits if the key went down in this frame, a press
  // if it went up. Repeats still fit, since they come while it is held.
  if (auto key = KeyOf(event)) {
    bool down = event.kind == Kind::KeyDown || event.kind == Kind::PointerDown;
    if (down && isTouched && *key >= Key::Escape) return false;
    return down ? !Of(*key).up : !Of(*key).down;
  }
  // Readers handle the typed text first and the edit keys after it. Text that follows an edit key
  // must therefore wait: "a", Left, "b" puts "b" into the next frame.
  if (event.kind == Kind::Typed) return editKeys.empty() && !isTouched;
  if (!IsPointer(event.kind)) return true;
  Touch* touch = Find(FingerOf(event));
  // A finger that began or ended in this frame keeps that phase until the next; even a move would
  // overwrite Began with Moved.
  if (touch && (touch->phase == TouchPhase::Began || touch->phase == TouchPhase::Ended)) return false;
  // The next finger may become the pointer only when the one before is gone.
  auto hasEnded = [](const Touch& other) { return other.phase == TouchPhase::Ended; };
  return event.kind != Kind::PointerDown || std::none_of(touches.begin(), touches.end(), hasEnded);
}

void State::Take(const InputEvent& event) {
  switch (event.kind) {
    case Kind::PointerDown:
    case Kind::PointerMove:
    case Kind::PointerUp:
      return TakePointer(event);
    case Kind::KeyDown:
    case Kind::KeyUp:
      if (auto key = KeyOf(event)) SetKey(*key, event.kind == Kind::KeyDown);
      return;
    case Kind::Wheel:
      wheel += event.wheel;
      across += event.across;
      return;
    case Kind::Typed:
      typed += event.text;
      composing = "";
      return;
    case Kind::Composing:
      composing = event.text;
      return;
    case Kind::Shaken:
      shake = shake + event.position;
      return;
    case Kind::Resized:
      return Device::SetScreenSize(event.position);
    case Kind::Unfocused:
      // The touches end, but the keys are emptied without an up, so nobody takes the loss of focus
      // for a click. Forgotten keys are cleared as well, since their release may never arrive.
      for (Touch& touch : touches) touch.phase = TouchPhase::Ended;
      keys.fill({});
      return;
    case Kind::Paused:
    case Kind::Resumed:
      return World::Pause(event.kind == Kind::Paused);
    case Kind::Close:
      return World::Quit();
  }
}

void State::TakePointer(const InputEvent& event) {
  bool down = event.kind == Kind::PointerDown, up = event.kind == Kind::PointerUp;
  if (auto key = KeyOf(event)) return SetKey(*key, down);
  if (!event.touch && event.button != 0) return;  // the mouse has more buttons than the game has uses
  std::int64_t finger = FingerOf(event);
  // The finger that lands while no other is there leads the pointer. When it lifts before the
  // others, none of them takes over; the pointer rests until the list is empty or that number
  // comes again.
  if (down && touches.empty()) primary = finger;
  if (touches.empty() || finger == primary) {
    // The way from the last position. A press may land anywhere, so its jump counts neither as a
    // move nor as a shake.
    Vec2 way = event.position - std::exchange(pointer, event.position);
    if (!down) move += way.x;
    // Comes before SetKey, so that the last piece of way, which arrives with the release, still
    // counts as held.
    if (!down && Of(Key::Mouse0).held) shake = shake + way;
    hovers = !event.touch;
    if (down || up) SetKey(Key::Mouse0, down);
  }
  if (down) touches.push_back({event.position, TouchPhase::Began, finger});
  if (Touch* touch = Find(finger); touch && !down) {
    touch->position = event.position;
    touch->phase = up ? TouchPhase::Ended : TouchPhase::Moved;
  }
}

void State::SetKey(Key key, bool down) {
  // Before the checks below, so that repeats are noted too, and also keys that have no held state.
  if (down && key >= Key::Escape) editKeys.emplace_back(key, Of(Key::Shift).held);
  if (key >= Key::SelectAll) return;
  KeyState& state = Of(key);
  // A repeat leaves it forgotten; the release clears that and is not reported. The next press
  // counts again.
  if (state.forgotten) return void(state.forgotten = down);
  // A repeated KeyDown finds the key held and makes no second down; a release without a press
  // makes no up.
  state.down |= down && !state.held;
  state.up |= !down && state.held;
  state.held = down;
}

// The comma yields true after the call, so that initializing this constant registers the frame's
// work before anyone asks for input.
const bool s_registered = (World::On(Phase::Input, [] { Now().Frame(); }), true);

}  // namespace

namespace Input {

int TouchCount() {
  return static_cast<int>(Now().touches.size());
}

Touch GetTouch(int index) {
  if (index < 0 || index >= TouchCount()) ThrowOutside(index, TouchCount());
  return Now().touches[index];
}

Vec3 PointerPosition() {
  return {Now().pointer.x, Now().pointer.y, 0};
}

bool PrimaryDown() {
  return KeyDown(Key::Mouse0);
}

bool PrimaryHeld() {
  return KeyHeld(Key::Mouse0);
}

bool PrimaryUp() {
  return KeyUp(Key::Mouse0);
}

bool PointerHovers() {
  return Now().hovers;
}

// A drag from x 100 to x 130 gives 3.
float HorizontalMove() {
  return Now().move / 10;
}

float Wheel() {
  return Now().wheel;
}

float WheelAcross() {
  return Now().across;
}

bool KeyDown(Key key) {
  return Now().Of(key).down;
}

bool KeyHeld(Key key) {
  return Now().Of(key).held;
}

bool KeyUp(Key key) {
  return Now().Of(key).up;
}

// Clears down, held and up at once, for later readers in this frame too. A key that is not held is
// not marked, so its next press counts; calling this twice keeps the mark.
void Forget(Key key) {
  KeyState& state = Now().Of(key);
  state = {.forgotten = state.held || state.forgotten};
}

Text Typed() {
  return Now().typed;
}

Text Composing() {
  return Now().composing;
}

const std::vector<EditKey>& EditKeys() {
  return Now().editKeys;
}

// A stroke is one jolt, however many frames it takes.
Vec3 Acceleration() {
  // The way is compared with the frame's time: at 1/60 of a second it must exceed 5 pixels. The
  // lower bound on the time keeps the limit at 0.3 pixels when the clock stands still. Only ways
  // to the right or up are above it, and y rests at -1.
  auto jolt = [](float way) {
    constexpr float fast = 300, strength = 3;  // pixels in a second
    return way > fast * std::max(Clock::UnscaledDelta(), 0.001f) ? strength : 0;
  };
  return {jolt(Now().shake.x), jolt(Now().shake.y) - 1, 0};
}

void Add(const InputEvent& event) {
  Now().waiting.push_back(event);
}

void SetSource(std::function<std::vector<InputEvent>()> source) {
  Now().source = std::move(source);
}

bool IsWaiting() {
  return !Now().waiting.empty();
}

}  // namespace Input
