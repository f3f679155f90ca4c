#include "tests/OnScreen.h"

#include <cstdlib>
#include <iostream>

#include "engine/play/Sight.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

OnScreen::OnScreen() : Player(std::getenv("PICTURES")) {
  Clock::UseFixedSteps(1 / 30.);
  World::On(Phase::Draw, [this] { NoteToasts(); });
}

void OnScreen::TearDown() {
  if (HasFailure()) std::cout << "On the screen:\n" << Sight::Describe().View() << std::endl;
}

// The object that shows them one after the other.
void OnScreen::NoteToasts() {
  ::Text toast = Text("Label_Toast");
  if (toast != m_lastToast && !toast.IsEmpty()) m_toasts.Add(toast);
  m_lastToast = toast;
}
