#include "game/ui/Windows.h"

#include <algorithm>
#include <vector>

#include "game/core/VornCore.h"

static std::vector<Ref<GameObject>>& Kept() {
  static auto& kept = *new std::vector<Ref<GameObject>>;
  return kept;
}

Ref<GameObject> Windows::Keep(Ref<GameObject> window) {
  Kept().push_back(window);
  return window;
}

void Windows::EndAll() {
  for (auto window : VornCore::GetIntance()->GetUICameraGO()->Children()) {
    if (std::ranges::find(Kept(), window) == Kept().end()) window->Destroy();
  }
}
