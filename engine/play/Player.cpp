/*
 * Turns names into points on the screen and these into input events, and lets the game run
 * meanwhile. Time passes only through Frame, which WaitFor and Give call, so the game stands still
 * between two calls of a Player. A touch goes from FindPoint, which waits for something touchable,
 * through ReadWhatIsAsked to Point, once for the press and once for the release. What doesn't come
 * in time ends in Fail, which adds the situation to the error. The film, the callbacks and what
 * Hold remembers are shared by all Players.
 */
#include "engine/play/Player.h"

#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Files.h"
#include "engine/input/Input.h"
#include "engine/play/Diary.h"
#include "engine/play/Sight.h"
#include "engine/play/Used.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Stage.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Answer.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

using Kind = InputEvent::Kind;

constexpr double kPatience = 5;  // seconds, for what should be there already
// Pixels from press to release: no hand keeps quite still, but it stays on what it touches.
constexpr Vec2 kSlip = {3, -3};

// Here and below the static stands in a function, so it exists even when it is set before main.
std::function<void(const Text&)>& Commands() {
  static std::function<void(const Text&)> commands;
  return commands;
}

std::function<void()>& Waited() {
  static std::function<void()> call;
  return call;
}

std::function<bool(const Text&)>& Restarts() {
  static std::function<bool(const Text&)> restarts;
  return restarts;
}

[[noreturn]] void Fail(const Text& what) {
  Throw(Str(what, "\n", Player::Situation()).String());
}

// What `film` saves, as it is drawn in a window: before the frame's end takes away what was destroyed.
struct {
  Text pictures;
  double end = 0;
  int frames = 0;
} film;

// Runs in each Draw phase once Film was called, and does nothing when no film is on. Numbers are
// filled up to four digits, 7 to 0007; the min keeps longer ones from making the unsigned
// difference wrap around.
void FilmFrame() {
  if (film.pictures.IsEmpty() || Clock::UnscaledTime() > film.end) return;
  std::string number = std::to_string(++film.frames);
  number.insert(0, 4 - std::min<std::size_t>(number.size(), 4), '0');
  Stage::Paint()->Save(Str(film.pictures, "_", number, ".png"));
}

// Without this check whoever waits for something would go on after the game has quit.
void Frame() {
  if (World::HasQuit()) Throw("the program has ended");
  World::Frame();
}

// Looks first and lets a frame pass only if it must: what is already there costs no time, and zero
// or negative seconds mean a single look. The condition is asked once more when the time is up.
// One that is always false makes it a plain wait.
bool WaitFor(double seconds, const std::function<bool()>& comes) {
  for (double end = Clock::UnscaledTime() + seconds; !comes(); Frame()) {
    if (Clock::UnscaledTime() >= end) return false;
  }
  return true;
}

// The frame that takes the event has passed when this returns.
void Give(const InputEvent& event) {
  Input::Add(event);
  do Frame();
  while (Input::IsWaiting());
}

void Point(Kind kind, Vec2 at) {
  Give({.kind = kind, .position = at, .touch = true});
}

// Even with zero seconds the key is down for a frame, since Give lets one pass.
void Strike(::Key key, double seconds = 0) {
  Give({.kind = Kind::KeyDown, .text = NameOf(key)});
  WaitFor(seconds, [] { return false; });
  Give({.kind = Kind::KeyUp, .text = NameOf(key)});
}

// The names of all sources that play.
std::vector<Text> Heard() {
  std::vector<Text> names;
  for (const Ref<GameObject>& root : World::Roots()) {
    for (const Ref<AudioSource>& source : root->All<AudioSource>()) {
      if (source->IsPlaying()) names.push_back(source->Owner()->Name());
    }
  }
  return names;
}

// Of several things with this name the first that can be touched is taken, so a covered one
// doesn't stand in the way of another.
Vec2 FindPoint(std::string_view name) {
  Vec2 point;
  double begun = Clock::UnscaledTime();
  bool found = WaitFor(kPatience, [&] {
    for (const Ref<GameObject>& object : Sight::Find(name)) {
      auto reached = Sight::PointOn(object);
      if (!reached) continue;
      Used::Touch(UICamera::TouchedAt(point = *reached));
      return true;
    }
    return false;
  });
  // Time has passed only if the first look failed. It is called before the touch, so what came by
  // itself can be told from what the touch brings.
  if (found && Clock::UnscaledTime() > begun && Waited()) Waited()();
  if (found) return point;
  auto shown = Sight::Find(name);
  if (shown.empty()) Fail(Str("\"", name, "\" is not shown"));
  // Tells something covered from something missing, and names what lies over it.
  Ref<GameObject> touched = Sight::TouchedOn(shown[0]);
  Fail(Str("\"", name, "\" can't be touched: ", touched ? touched->Name() : "nothing",
           " takes the touch there"));
}

// Before that a question takes no answer.
void ReadWhatIsAsked(Vec2 at) {
  constexpr double later = 0.05;
  Ref<GameObject> touched = UICamera::TouchedAt(at);
  // If the time for reading is already over, the wait is negative and no frame passes.
  Ref<Answer> answer = touched ? touched->Get<Answer>() : nullptr;
  if (answer && !answer->takesTouches)
    WaitFor(answer->ReadAt() + later - Clock::UnscaledTime(), [] { return false; });
}

}  // namespace

void Player::OnWaited(std::function<void()> call) {
  Waited() = std::move(call);
}

// Remembers the last touch. When something else now lies within 20 pixels of it, that may just
// have come up under the finger, so it waits until 0.35 seconds after the last release: released
// at 10.0 and found at 10.1, it waits 0.25 more. Touching the same thing again isn't delayed.
void Player::Hold(std::string_view name, double seconds) {
  static Vec2 last;
  static const GameObject* lastObject;
  static ::Text lastRow = "";
  static double lastTime = -1;
  constexpr double toSee = 0.35;  // what a touch has brought; a quicker one isn't taken for it
  Vec2 at = FindPoint(name);
  // Only compared as an address and never followed, so it doesn't matter if the object is gone by
  // the next call.
  const GameObject* object = UICamera::TouchedAt(at).Get();
  // The finger slips only if the same object lies there too; at an edge it is released where it
  // was pressed.
  const Vec2 end = UICamera::TouchedAt(at + kSlip).Get() == object ? at + kSlip : at;
  ::Text row = WhatStandsBeside(UICamera::TouchedAt(at));
  // In a line of its own: behind the || below, the exchange would be skipped whenever the object
  // differs, and an old row would be kept.
  bool isInOtherRow = !(row == std::exchange(lastRow, row));
  bool isAnother = object != std::exchange(lastObject, object) || isInOtherRow;
  bool isThere = (at - std::exchange(last, at)).Length() < 20;
  if (isAnother && isThere) Wait(lastTime + toSee - Clock::UnscaledTime());
  ReadWhatIsAsked(at);
  Point(Kind::PointerDown, at);
  Wait(seconds);
  Point(Kind::PointerUp, end);
  lastTime = Clock::UnscaledTime();
}

// Finds its point once, so the second click goes to the same place whatever the first has brought.
// The pause of Hold would pull the two apart.
void Player::DoubleClick(std::string_view name) {
  Vec2 at = FindPoint(name);
  ReadWhatIsAsked(at);
  for (int click = 0; click < 2; ++click) {
    Point(Kind::PointerDown, at);
    Point(Kind::PointerUp, at);
  }
}

void Player::Drag(std::string_view name, Vec2 way) {
  constexpr int steps = 10;
  // From UI units to pixels, in ten equal parts: with an adjustment of 0.5, a way of 100 is 200
  // pixels, 20 in each step. Each step takes at least a frame.
  Vec2 at = FindPoint(name), step = way * (1 / UIRoot::GetPixelSizeAdjustment() / steps);
  Point(Kind::PointerDown, at);
  for (int i = 0; i < steps; ++i) Point(Kind::PointerMove, at = at + step);
  Wait(0.3);  // what was pulled has no swing left
  Point(Kind::PointerUp, at);
}

void Player::Type(std::string_view name, std::string_view text) {
  Tap(name);
  Ref<TextInput> input = TextInput::Focused();
  if (!input) Fail(Str("\"", name, "\" takes no text"));
  // Backspace takes away what is before the cursor, so this has to come first. The loop also ends
  // when the field loses the focus, since its text would then never get empty.
  Strike(::Key::End);
  while (TextInput::Focused() == input && !input->GetValue().IsEmpty()) Strike(::Key::Backspace);
  Give({.kind = Kind::Typed, .text = text});
}

void Player::Key(std::string_view name, double seconds) {
  auto key = ParseEnum<::Key>(name, true);
  if (!key) Throw(Str("there is no key \"", name, "\"").String());
  Strike(*key, seconds);
}

void Player::Wait(double seconds) {
  WaitFor(seconds, [] { return false; });
}

void Player::Until(std::string_view name, double seconds) {
  if (!WaitFor(seconds, [&] { return Shown(name); })) Fail(Str("\"", name, "\" did not come"));
}

// Also holds at once for something that was never there.
void Player::Gone(std::string_view name, double seconds) {
  if (!WaitFor(seconds, [&] { return !Shown(name); })) Fail(Str("\"", name, "\" is still there"));
}

// Name and text share the five seconds, so a text that is still changing gets its time. Only the
// first thing with this name is read.
void Player::Expect(std::string_view name, std::string_view text) {
  if (WaitFor(kPatience, [&] { return Shown(name) && Sight::IsLike(Text(name), text); })) return;
  Fail(Shown(name) ? Str("\"", name, "\" reads \"", Text(name), "\"") : Str("\"", name, "\" is not shown"));
}

void Player::Hear(std::string_view name) {
  auto isHeard = [&] {
    return std::ranges::any_of(Heard(), [&](const ::Text& heard) { return Sight::IsLike(heard, name); });
  };
  if (!WaitFor(kPatience, isHeard)) Fail(Str("\"", name, "\" is not heard"));
}

::Text Player::Text(std::string_view name) {
  // None means that nothing has this name; something shown without text may give an empty one.
  auto found = Sight::Find(name);
  return found.empty() ? ::Text() : Sight::ReadText(found[0]);
}

bool Player::Shown(std::string_view name) {
  return !Sight::Find(name).empty();
}

void Player::Show(std::string_view tree) {
  // Loaded before anything is hidden, so a wrong name leaves the screen as it was.
  Ref<GameObject> prefab = Assets::Load<GameObject>(tree);
  if (!prefab) Throw(Str("there is no tree \"", tree, "\"").String());
  Ref<GameObject> screen = UICamera::Main()->Owner();
  for (const Ref<GameObject>& other : screen->Children()) other->SetActive(false);
  Instantiate(prefab, screen)->SetActive(true);
  Wait(0.2);
}

void Player::Picture(std::string_view name) {
  if (m_pictures.IsEmpty()) return;
  Files::CreateFolder(m_pictures);
  Stage::Paint()->Save(Str(m_pictures, "/", name, ".png"));
}

void Player::Film(std::string_view name, double seconds) {
  static bool isReady = false;
  // Registered once for the whole program; a second time would save each frame twice.
  if (!std::exchange(isReady, true)) World::On(Phase::Draw, FilmFrame);
  // There is only one film at a time, so starting the next would cut this one short.
  EndFilm();
  if (!m_pictures.IsEmpty()) Files::CreateFolder(m_pictures);
  // The end is set without a folder too, so a script takes the same time whether pictures are kept
  // or not. The count of frames starts again at zero.
  film = {.pictures = m_pictures.IsEmpty() ? nullptr : Str(m_pictures, "/", name),
          .end = Clock::UnscaledTime() + seconds};
}

void Player::EndFilm() {
  Wait(film.end - Clock::UnscaledTime());
}

::Text Player::Situation() {
  std::string heard;
  for (const ::Text& name : Heard()) heard += Str("  ", name, "\n");
  std::string told;
  auto tell = [&](const char* title, const ::Text& lines) {
    if (!lines.IsEmpty()) told += Str(title, "\n", lines);
  };
  ::Text shown = Sight::Describe();
  tell("On the screen:", shown.IsEmpty() ? "  nothing\n" : shown);
  tell("To be heard:", heard);
  tell("Asked of the game last:", Diary::Read());
  return told;
}

// Holds only when the diary repeats the command word for word. For gold 5, a note gold 5: refused
// is thrown as the error, and so is silence for five seconds.
void Player::Do(const ::Text& command) {
  if (!Commands()) Throw("nobody takes commands");
  // Counted before the command is given, so an answer to the same command from earlier isn't taken
  // for this one.
  int before = Diary::Count();
  ::Text answer;
  Commands()(command);
  WaitFor(kPatience, [&] {
    for (const ::Text& line : Diary::Since(before)) {
      if (line == command || line == command + ": refused" || line == command + ": unknown") answer = line;
    }
    return !answer.IsNone();
  });
  if (answer != command) Fail(answer.IsNone() ? Str("nobody took the command \"", command, "\"") : answer);
}

void Player::OnDo(std::function<void(const ::Text&)> call) {
  Commands() = std::move(call);
}

void Player::OnRestart(std::function<bool(const ::Text&)> call) {
  Restarts() = std::move(call);
}

// Returns what the callback says of the new program; without a callback it throws.
bool Player::Restart(const ::Text& script) {
  if (!Restarts()) Throw("nobody starts the program anew");
  return Restarts()(script);
}
