/*
 * Holds what a visit to a system has to remember, such as choices, open windows and list
 * positions, in one current Place. Leave moves that Place into a map by system; Enter takes it out
 * again on a step back, or starts with an empty one. OpenWindows comes last, once the screen is
 * there, because Enter only sets the windows aside.
 */
#include "game/core/Chosen.h"

#include <vector>

#include "engine/ui/ScrollView.h"
#include "engine/ui/UICamera.h"
#include "game/core/TheOne.h"
#include "game/ui/Windows.h"

namespace {

using Choices = std::map<std::string, Value, std::less<>>;
struct Window {
  Ref<GameObject> window;
  Callback<> opens;
};
struct Place {
  Choices choices;
  std::vector<Window> windows;  // the lowest first
  Visit::Lists lists;
};

Place now;
std::vector<Window> waiting;
std::map<ESubSys, Place> left;  // nobody can step back to a system in two ways
int number = 0;

const AtReLogin forget([] { left.clear(); });

std::string PathOf(const ScrollView& list) {
  std::string path;
  // Goes from the list up to the root: "List" under "Page" gives "List/Page/".
  for (auto object = list.Owner(); object; object = object->Parent()) {
    path += object->Name().View();
    path += '/';
  }
  return path;
}

std::optional<Vec2> PlaceLeft(const ScrollView& list) {
  auto known = now.lists.find(PathOf(list));
  return known == now.lists.end() ? std::nullopt : std::optional(known->second);
}
// Whoever touches something looks elsewhere.
void EndReturn(Ref<GameObject>) {
  ScrollView::placeLeft = nullptr;
}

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
  // A window is listed once; opened again, it moves to the top.
  std::erase_if(now.windows, [&](auto& known) { return !known.window || known.window == window; });
  now.windows.push_back({window, opens});
}

Visit::Lists Visit::Scrolled() {
  Lists lists;
  auto camera = UICamera::Main();
  if (!camera) return lists;
  for (const auto& list : camera->Owner()->All<ScrollView>(true)) {
    bool stays = static_cast<bool>(UICamera::ScreenOf(list->Owner())->Get<Lasting>());
    if (!stays && list->GetDragAmount() != Vec2()) lists[PathOf(*list)] = list->GetPanel()->GetClipOffset();
  }
  return lists;
}

void Visit::Leave(ESubSys system) {
  std::erase_if(now.windows, [](auto& one) { return !one.window || !one.window->IsActiveInHierarchy(); });
  // The lobby keeps its choices and list positions, but not its windows.
  if (system == ESubSys::LOBBY) now.windows.clear();
  now.lists = Scrolled();
  left[system] = std::exchange(now, {});
}
void Visit::Enter(ESubSys system, bool isStepBack) {
  // A new number makes each Chosen drop its cached value and look into the new visit.
  ++number;
  // Taken out, not copied; a system that was never left gives an empty Place.
  now = isStepBack ? std::exchange(left[system], {}) : Place();
  // Leaves the current list empty, so that windows can enter themselves again through OpensAgain
  // as they open.
  waiting = std::exchange(now.windows, {});
  ScrollView::placeLeft = now.lists.empty() ? nullptr : &PlaceLeft;
  UICamera::presses.AddOnce(&EndReturn);
}
void Visit::OpenWindows() {
  // The list is emptied before the callbacks run, so a second call opens nothing twice.
  for (auto& window : std::exchange(waiting, {})) window.opens();
}
