#include "game/ui/widgets/StandsClear.h"

#include <cmath>

#include "engine/ui/PanelPicture.h"
#include "engine/ui/PrintedArea.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

COMPONENT(StandsClear);

namespace {

constexpr double secondsBetween = 0.1;
constexpr float highest = 300, step = 4, gap = 4;

struct Thing {
  Rect area;
  float weight;
};

// Texts, buttons, bars and pictures of things count, and figures a little. What else is large is ground for
// others.
float WeightOf(const PanelPicture::Drawn& seen) {
  constexpr Vec2 largest = {700, 140};
  constexpr float ofFigures = 0.25f;
  if (auto* label = dynamic_cast<const Label*>(seen.widget)) return label->GetText().Trim().IsEmpty() ? 0 : 1;
  auto* sprite = dynamic_cast<const Sprite*>(seen.widget);
  bool isPicture = dynamic_cast<const TextureWidget*>(seen.widget);
  bool isLarge = seen.area.width > largest.x || seen.area.height > largest.y;
  if (isLarge) return isPicture ? ofFigures : 0;
  return isPicture || (sprite && !sprite->GetSpriteName().IsEmpty()) ? 1 : 0;
}

// What is as large as the screen leaves nothing of what lies below.
std::vector<Thing> FindWhatMatters(const Ref<GameObject>& except) {
  constexpr float faint = 0.3f;
  std::vector<Thing> things;
  for (const PanelPicture::Drawn& seen : PanelPicture::ListDrawn(UICamera::Main()->Owner())) {
    if (seen.color.a < faint || seen.widget->Owner()->IsBelow(except)) continue;
    if (seen.area.width >= UIRoot::Width && seen.area.height >= UIRoot::Height) things.clear();
    auto* label = dynamic_cast<const Label*>(seen.widget);
    Rect area = label ? seen.placement.BoxOf(PrintedArea(*label)).Common(seen.clip) : seen.area;
    if (float weight = WeightOf(seen); weight > 0) things.push_back({area, weight});
  }
  return things;
}

float CoveredOf(const std::vector<Thing>& things, const Rect& strip) {
  float covered = 0;
  for (const Thing& thing : things) {
    Rect both = thing.area.Common(strip);
    covered += both.width * both.height * thing.weight;
  }
  return covered;
}

}  // namespace

void StandsClear::OnEnabled() {
  Every(0, secondsBetween, {this, &StandsClear::Move});
}

void StandsClear::Move() {
  constexpr float margins = 56, least = 240;
  constexpr float perStep = 6;     // what it covers rather than stand a step lower
  constexpr float bearable = 300;  // what comes to lie below it before it moves
  auto plate = Owner()->Get<Widget>();
  auto label = Owner()->First<Label>();
  if (!plate || !label || !UICamera::Main()) return;
  plate->SetWidth(static_cast<int>(std::max(least, label->GetPrintedSize().x + margins)));

  auto things = FindWhatMatters(Owner());
  auto width = static_cast<float>(plate->GetWidth()), height = static_cast<float>(plate->GetHeight()) + 2 * gap;
  auto costAt = [&](float y) {
    return CoveredOf(things, {-width / 2, y - height / 2, width, height}) + (highest - y) / step * perStep;
  };
  Vec3 now = Owner()->LocalPosition();
  float best = highest, lowestCost = costAt(best);
  for (float y = highest - step; y >= -highest; y -= step) {
    if (float cost = costAt(y); cost < lowestCost) best = y, lowestCost = cost;
  }
  if (costAt(now.y) > lowestCost + bearable) Owner()->SetLocalPosition({now.x, best, now.z});
}
