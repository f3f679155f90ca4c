#include "game/ui/SecondTouch.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/UICamera.h"
#include "game/ui/Belongings.h"

namespace {

// How things were when a button was pressed.
struct Press {
  const GameObject* button = nullptr;
  double time = 0;
  std::map<std::string, double> owned;
};

bool HasPaid(const Press& before, const Press& now) {
  return std::ranges::any_of(before.owned, [&](auto& one) {
    auto left = now.owned.find(one.first);
    return one.second - (left == now.owned.end() ? 0 : left->second) > TrifleOf(one.first);
  });
}

void OnPress(Ref<GameObject> button) {
  constexpr double toRead = 0.6;
  static Press last;
  if (!button || !(button == UICamera::HoveredWidget())) return;  // it stands in the scene
  Press now{button.Get(), Clock::UnscaledTime(), Belongings()};
  bool isQuick = now.button == last.button && now.time < last.time + toRead;
  if (isQuick && HasPaid(last, now)) return UICamera::CancelClick();
  last = std::move(now);
}

}  // namespace

void SecondTouch::Watch() {
  UICamera::presses.AddOnce(&OnPress);
}
