#include "game/core/Chosen.h"

#include <map>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

namespace {

using Choices = std::map<std::string, Value, std::less<>>;
struct Window {
  Ref<GameObject> window;
  Callback<> opens;
};
struct Place {
  Choices choices;
  std::vector<Window> windows;  // the lowest first
};

Place now;
std::vector<Window> waiting;
std::map<ESubSys, Place> left;  // nobody can step back to a system in two ways
int number = 0;

const AtReLogin forget([] { left.clear(); });

}  // namespace

int Visit::Number() {
  return number;
}
Value Visit::Find(const char* name) {
  auto known = now.choices.find(name);
  return known == now.choices.end() ? Value() : known->second;
}
void Visit::Note(const char* name, Value choice) {
  now.choices[name] = std::move(choice);
}
void Visit::Forget(const char* name) {
  now.choices.erase(name);
}

void Visit::OpensAgain(const Ref<GameObject>& window, const Callback<>& opens) {
  std::erase_if(now.windows, [&](auto& known) { return !known.window || known.window == window; });
  now.windows.push_back({window, opens});
}

void Visit::Leave(ESubSys system) {
  std::erase_if(now.windows, [](auto& one) { return !one.window || !one.window->IsActiveInHierarchy(); });
  if (system == ESubSys::LOBBY) now.windows.clear();
  left[system] = std::exchange(now, {});
}
void Visit::Enter(ESubSys system, bool isStepBack) {
  ++number;
  now = isStepBack ? std::exchange(left[system], {}) : Place();
  waiting = std::exchange(now.windows, {});
}
void Visit::OpenWindows() {
  for (auto& window : std::exchange(waiting, {})) window.opens();
}
