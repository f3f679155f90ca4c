#include "game/ui/widgets/StandsClear.h"

#include <cmath>

#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "game/ui/widgets/WhatMatters.h"

COMPONENT(StandsClear);

namespace {

constexpr double secondsBetween = 0.1;
constexpr float highest = 334, step = 4, gap = 2;

}  // namespace

void StandsClear::OnEnabled() {
  constexpr float bearable = 300;  // what it comes to spoil before it moves on
  MoveWhenSpoiling(0);
  Every(secondsBetween, secondsBetween, {this, [this] { MoveWhenSpoiling(bearable); }});
}

void StandsClear::MoveWhenSpoiling(float bearable) {
  constexpr float margins = 56, least = 240;
  constexpr float perStep = 6;  // what it spoils rather than stand a step lower
  auto plate = Owner()->Get<Widget>();
  auto label = Owner()->First<Label>();
  if (!plate || !label || !UICamera::Main()) return;
  plate->SetWidth(static_cast<int>(std::max(least, label->GetPrintedSize().x + margins)));

  WhatMatters below(Owner());
  auto width = static_cast<float>(plate->GetWidth()),
       height = static_cast<float>(plate->GetHeight()) + 2 * gap;
  auto costAt = [&](float y) {
    return below.SpoiltBy({-width / 2, y - height / 2, width, height}) + (highest - y) / step * perStep;
  };
  Vec3 now = Owner()->LocalPosition();
  float best = highest, lowestCost = costAt(best);
  for (float y = highest - step; y >= -highest; y -= step) {
    if (float cost = costAt(y); cost < lowestCost) best = y, lowestCost = cost;
  }
  if (costAt(now.y) > lowestCost + bearable) Owner()->SetLocalPosition({now.x, best, now.z});
}
