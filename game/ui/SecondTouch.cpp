#include "game/ui/SecondTouch.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "game/ui/Belongings.h"
#include "game/ui/Windows.h"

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
  Vec2 place;
  double time = -1;
  bool wasThere = false, goesOn = false;

  void Note(const Ref<GameObject>& touched) {
    constexpr float sameSpot = 20;  // pixels
    Vec2 before = std::exchange(place, Input::PointerPosition().XY());
    double pause = Clock::UnscaledTime() - std::exchange(time, Clock::UnscaledTime());
    bool hasClosed = wasThere && !(window && window->IsActiveInHierarchy());
    goesOn = (goesOn || hasClosed) && pause < SecondTouch::toRead && (place - before).Length() < sameSpot;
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

// Whoever goes on touching doesn't mean it either.
bool WasRead(const Ref<TakesEnter>& yes) {
  static double lastEarly = -SecondTouch::toRead;
  double now = Clock::UnscaledTime();
  if (now >= std::max(yes->ShownAt(), lastEarly) + SecondTouch::toRead) return true;
  lastEarly = now;
  return false;
}

void OnPress(Ref<GameObject> button) {
  static Press last;
  closing.Note(button);
  if (!button || !button->InParents<UICamera>()) return;  // it stands in the scene
  Ref<Lasting> window = UICamera::ScreenOf(button)->Get<Lasting>();
  bool comesByItself = window && window->asks;
  Ref<TakesEnter> yes = QuestionAround(button);
  if (!yes && comesByItself && !Input::PrimaryDown()) yes = button->Get<TakesEnter>();
  bool leadsBack = !comesByItself && button->Get<TakesEscape>();
  if (yes && !leadsBack && !WasRead(yes)) return UICamera::CancelClick();
  Press now{button.Get(), Clock::UnscaledTime(), Belongings()};
  bool isQuick = now.button == last.button && now.time < last.time + SecondTouch::toRead;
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
