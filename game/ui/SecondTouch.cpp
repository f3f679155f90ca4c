#include "game/ui/SecondTouch.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Answer.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "game/ui/Belongings.h"

namespace {

// How things were when a button was pressed.
struct Press {
  const GameObject* button = nullptr;
  double time = 0;
  std::map<std::string, double> owned;
};

// Whoever closed a window by a touch, and goes on touching there.
struct {
  Ref<GameObject> window;  // in which the last touch was
  bool wasThere = false, goesOn = false;

  void Note(const Ref<GameObject>& touched) {
    bool hasClosed = wasThere && !(window && window->IsActiveInHierarchy());
    goesOn = (goesOn || hasClosed) && GoesOnTouching();
    Ref<Panel> panel = Panel::Above(touched);
    wasThere = static_cast<bool>(panel);
    window = panel ? panel->Owner() : nullptr;
  }
} closing;

double Count(const Press& press, const std::string& thing) {
  auto known = press.owned.find(thing);
  return known == press.owned.end() ? 0 : known->second;
}

// Something was got for a price: goods for coins, but not the points that come along. What diamonds and
// tickets brought may be new goods as well, which one doesn't own yet.
bool HasBrought(const Press& before, const Press& now) {
  auto paid = [&](auto& one) { return one.second - Count(now, one.first) > TrifleOf(one.first); };
  auto isDear = [&](auto& one) { return TrifleOf(one.first) == 0 && paid(one); };
  auto isNew = [&](auto& one) { return !IsPoints(one.first) && one.second > Count(before, one.first); };
  return std::ranges::any_of(before.owned, isDear) ||
         (std::ranges::any_of(before.owned, paid) && std::ranges::any_of(now.owned, isNew));
}

void OnPress(Ref<GameObject> button) {
  static Press last;
  closing.Note(button);
  if (!button || !button->InParents<UICamera>()) return;  // it stands in the scene
  Press now{button.Get(), Clock::UnscaledTime(), Belongings()};
  bool isQuick = now.button == last.button && now.time < last.time + Answer::toRead;
  if (isQuick && HasBrought(last, now)) return UICamera::CancelClick();
  last = std::move(now);
}

}  // namespace

void SecondTouch::Watch() {
  UICamera::presses.AddOnce(&OnPress);
}

bool SecondTouch::GoesOnFromWindow() {
  return closing.goesOn;
}
