#include "game/ui/widgets/StandsClear.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/ui/widgets/WhatMatters.h"

COMPONENT(StandsClear);

namespace {

constexpr double secondsBetween = 0.1;
constexpr float bearable = 300;  // what it comes to spoil before it moves on
constexpr float highest = 334, step = 4, sidestep = 12;
constexpr float shadow = 5;  // above and below the plate: it may lie on anything

int WindowCount() {
  int count = 0;
  if (auto camera = UICamera::Main())
    for (const auto& window : camera->Owner()->Children()) count += window->IsActive();
  return count;
}

}  // namespace

void StandsClear::OnEnabled() {
  m_ground = nullptr;
  m_wentOn = false;
  UICamera::presses.AddOnce({this, &StandsClear::OnPress});
  m_settledFor = 0;
  MoveWhenSpoiling(0);
  m_windows = WindowCount();
  Every(secondsBetween, secondsBetween, {this, [this] { MoveWhenSpoiling(bearable); }});
}

// It doesn't lie across a new window, or what a touch brings, first, and then jump.
void StandsClear::OnLateFrame() {
  constexpr int untilBrought = 3;  // frames
  if (Input::PrimaryUp()) m_touchedAt = Clock::FrameCount();
  int windows = WindowCount();
  bool isNew = std::exchange(m_windows, windows) != windows;
  if (isNew || Clock::FrameCount() - m_touchedAt <= untilBrought) MoveWhenSpoiling(bearable);
}

void StandsClear::OnPress(Ref<GameObject>) {
  m_wentOn = true;
  m_touchedAt = Clock::FrameCount();  // a key has no more to come
}

void StandsClear::OnDisabled() {
  UICamera::presses.Remove({this, &StandsClear::OnPress});
  CancelCalls();
}

void StandsClear::MoveWhenSpoiling(float bearable) {
  constexpr float margins = 80, least = 240;
  constexpr float perStep = 10, perSidestep = 40;  // what it spoils rather than stand so much farther off
  auto plate = Owner()->Get<Widget>();
  auto label = Owner()->First<Label>();
  if (!plate || !label || !UICamera::Main()) return;
  plate->SetWidth(static_cast<int>(std::max(least, label->GetPrintedSize().x + margins)));

  WhatMatters below(Owner());
  auto fading = Owner()->Parent()->Get<ClipPlayer>();  // without, it stays until it is called off
  if (IsOfAnotherScreen(below.Ground()) && fading && fading->IsEnabled())
    return Owner()->Parent()->SetActive(false);
  auto width = static_cast<float>(plate->GetWidth()),
       height = static_cast<float>(plate->GetHeight()) - 2 * shadow;
  auto farness = [](Vec2 at) {
    return (highest - at.y) / step * perStep + std::abs(at.x) / sidestep * perSidestep;
  };
  auto spoiltAt = [&](Vec2 at) {
    return below.SpoiltBy({at.x - width / 2, at.y - height / 2, width, height});
  };
  Vec3 now = Owner()->LocalPosition();
  float cost = farness(now.XY()) + spoiltAt(now.XY());
  if (cost <= m_settledFor + bearable) return;

  Vec2 best = {0, highest};
  float lowestCost = spoiltAt(best), farthest = (UIRoot::Width - width) / 2;
  for (float y = highest; y >= -highest; y -= step) {
    for (float x = 0; x <= farthest; x += sidestep) {
      for (Vec2 at : {Vec2{x, y}, Vec2{-x, y}}) {
        if (farness(at) >= lowestCost) continue;
        if (float found = farness(at) + spoiltAt(at); found < lowestCost) best = at, lowestCost = found;
      }
    }
  }
  bool isWorthIt = cost > lowestCost + bearable;
  if (isWorthIt) Owner()->SetLocalPosition({best.x, best.y, now.z});
  m_settledFor = isWorthIt ? lowestCost : cost;
}

// A screen that opens or closes right with the text is the one that it tells of. Whoever touches something
// after that, and comes to another one, has done with it.
bool StandsClear::IsOfAnotherScreen(const Ref<GameObject>& ground) {
  bool isOpen = !ground, wasOpen = std::exchange(m_isOpen, isOpen);  // what was destroyed reads as none
  bool isAnother = !(std::exchange(m_ground, ground) == ground) || isOpen != wasOpen;
  return isAnother && m_wentOn;
}
