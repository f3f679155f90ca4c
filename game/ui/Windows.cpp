#include "game/ui/Windows.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/ui/SecondTouch.h"

COMPONENT(Lasting).Field("logins", &Lasting::logins).Field("asks", &Lasting::asks);
COMPONENT(ClosesWithScreen);

void Lasting::OnEnabled() {
  m_readFrom = Clock::UnscaledTime() + SecondTouch::toRead;
}

// Whoever tries again after a moment means it.
bool Lasting::CanBeAnswered() {
  constexpr double goesOn = 0.4;
  bool wasRead = !asks || Clock::UnscaledTime() >= m_readFrom;
  if (!wasRead) m_readFrom = std::max(m_readFrom, Clock::UnscaledTime() + goesOn);
  return wasRead;
}

static std::vector<void (*)()>& Ends() {
  static auto& ends = *new std::vector<void (*)()>;
  return ends;
}

AtVisitEnd::AtVisitEnd(void (*end)()) {
  Ends().push_back(end);
}

// What is hidden waits for its next time.
List<Ref<GameObject>> Windows::Open() {
  return VornCore::GetInstance()->GetUICameraGO()->Children().FindAll(
      [](auto& window) { return window->IsActive() && !window->template Get<Lasting>(); });
}

void Windows::EndVisit() {
  for (std::size_t i = 0; i < Ends().size(); ++i) Guarded("the end of a window", Ends()[i]);
  for (auto window : Open()) window->Destroy();
}

void Windows::EndAll() {
  for (auto window : VornCore::GetInstance()->GetUICameraGO()->Children()) {
    Ref<Lasting> lasting = window->Get<Lasting>();
    if (!lasting || !lasting->logins) window->Destroy();
  }
}
