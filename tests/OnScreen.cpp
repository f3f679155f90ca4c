/*
 * Keeps two records while a test plays: the diary from the position noted at construction, and the
 * messages seen whenever a frame is drawn. TearDown checks the diary first, so that an unexpected
 * error line also counts as a failure and brings out the printed situation. Time goes in fixed
 * steps of 1/30 second, so a wait is a number of frames.
 */
#include "tests/OnScreen.h"

#include <algorithm>
#include <cstdlib>
#include <iostream>

#include "engine/base/Ref.h"
#include "engine/input/Input.h"
#include "engine/play/Diary.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

OnScreen::OnScreen() : Player(std::getenv("PICTURES")), m_noted(Diary::Count()) {
  Clock::UseFixedSteps(1 / 30.);
  World::On(Phase::Draw, [this] { NoteToasts(); });
}

void OnScreen::TearDown() {
  for (const ::Text& line : Diary::Since(m_noted)) {
    auto isIn = [&](const char* error) { return line.Contains(error); };
    EXPECT_FALSE(line.StartsWith("error: ") && std::ranges::none_of(m_expected, isIn)) << line.View();
  }
  if (HasFailure()) std::cout << Situation().View() << std::endl;
}

void OnScreen::GoOnTouching(int times, double seconds) {
  Vec2 at = Input::PointerPosition().XY();
  while (times-- > 0) {
    // Taken before the two frames of the tap, so that the pause shrinks by what they took and the
    // taps keep their distance.
    double next = Clock::UnscaledTime() + seconds;
    for (auto kind : {InputEvent::Kind::PointerDown, InputEvent::Kind::PointerUp}) {
      Input::Add({.kind = kind, .position = at, .touch = true});
      World::Frame();
    }
    Wait(next - Clock::UnscaledTime());
  }
}

void OnScreen::LeavesNothing(const std::string& word, const std::function<void()>& round) {
  // The first two rounds create what is kept for reuse; counted before them, it would look like
  // something left behind.
  for (int i = 0; i < 2; ++i) round();
  auto before = LiveObjects();
  for (int i = 0; i < 2; ++i) round();
  for (auto& [name, count] : LiveObjects()) {
    EXPECT_TRUE(name.find(word) == std::string::npos || count <= before[name]) << name;
  }
}

// The object that shows them one after the other.
void OnScreen::NoteToasts() {
  ::Text toast = Text("FlashDialog/Label_Content");
  // A message that stays for many frames is noted once; the same text counts again after the label
  // was empty or showed another.
  if (toast != m_lastToast && !toast.IsEmpty()) m_toasts.Add(toast);
  m_lastToast = toast;
}
