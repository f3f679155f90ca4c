/*
 * Destroys windows below the UI camera at two moments. EndVisit first runs the functions
 * registered through AtVisitEnd, then destroys the active windows without Lasting; EndAll also
 * takes hidden ones and spares only those whose Lasting has logins set.
 */
#include "game/ui/Windows.h"

#include <vector>

#include "game/core/VornCore.h"

COMPONENT(Lasting).Field("logins", &Lasting::logins);
COMPONENT(ClosesWithScreen);

static std::vector<void (*)()>& Ends() {
  // Made on first use, so registering from another file's static initializer works.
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
