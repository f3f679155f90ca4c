/*
 * Collects the areas worth seeing and reckons how much of them a plate would hide. The constructor
 * takes people first and then widgets in the order of ListDrawn, since a widget as large as the
 * screen lessens whatever was collected before it. Add chooses which area of a smaller widget
 * counts. SpoiltBy only reads the list, so its answers hold for the moment of construction.
 */
#include "game/ui/widgets/WhatMatters.h"

#include <algorithm>

#include "engine/ui/PrintedArea.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/scene/plates/BodyOnScreen.h"

WhatMatters::WhatMatters(const Ref<GameObject>& except, const Rect& person) {
  constexpr float faint = 0.3f;
  auto camera = UICamera::Main()->Owner();
  Vec2 middle = camera->Position().XY();
  for (Rect body : PeopleOnScreen()) {
    if (body == person) continue;
    // Shifted so that the camera's middle is the origin, as plates are given.
    m_things.push_back({{body.x - middle.x, body.y - middle.y, body.width, body.height}, true});
  }
  for (const PanelPicture::Drawn& seen : PanelPicture::ListDrawn(camera)) {
    if (seen.color.a < faint || IsEmpty(*seen.widget) || seen.widget->Owner()->IsBelow(except)) continue;
    // Of what lies below something as large as the screen matters as much as still shows.
    if (seen.area.width >= UIRoot::Width && seen.area.height >= UIRoot::Height) {
      // A shade of alpha 0.5 leaves half the worth. A second one leaves 0.25, which is below
      // faint, so the thing is dropped.
      for (Thing& thing : m_things) thing.worth *= 1 - seen.color.a;
      std::erase_if(m_things, [](const Thing& thing) { return thing.worth < faint; });
      m_ground = seen.widget->Owner();
    } else {
      Add(seen);
    }
  }
}

bool WhatMatters::IsEmpty(const Widget& widget) {
  if (auto* label = dynamic_cast<const Label*>(&widget)) return label->GetText().Trim().IsEmpty();
  if (auto* sprite = dynamic_cast<const Sprite*>(&widget)) return sprite->GetSpriteName().IsEmpty();
  auto* picture = dynamic_cast<const TextureWidget*>(&widget);
  // Widgets of other kinds count as empty too.
  return !picture || (!picture->GetMainTexture() && !picture->GetMaterial());
}

// Large plates are ground for others, but for their edges.
void WhatMatters::Add(const PanelPicture::Drawn& seen) {
  constexpr Vec2 largest = {320, 140};
  constexpr float edge = 4;
  // A label counts by its printed text, not by its box, and only within the clip.
  if (auto* label = dynamic_cast<const Label*>(seen.widget))
    return m_things.push_back({seen.placement.BoxOf(PrintedArea(*label)).Common(seen.clip), true});
  const Rect& area = seen.area;
  if (area.width <= largest.x && area.height <= largest.y) return m_things.push_back({area, true});
  // Of a large picture just the hidden part counts.
  if (dynamic_cast<const TextureWidget*>(seen.widget)) return m_things.push_back({area, false});
  // Only large sprites get here. Their edges count as four strips, so a plate inside them costs
  // nothing.
  m_things.push_back({{area.x, area.y, area.width, edge}, true});
  m_things.push_back({{area.x, area.Top() - edge, area.width, edge}, true});
  m_things.push_back({{area.x, area.y, edge, area.height}, true});
  m_things.push_back({{area.Right() - edge, area.y, edge, area.height}, true});
}

// A word that is cut looks worse than one that is hidden.
float WhatMatters::SpoiltBy(const Rect& plate) const {
  constexpr float touching = 2;
  float spoilt = 0;
  for (const Thing& thing : m_things) {
    Rect both = thing.area.Common(plate);
    if (std::min(both.width, both.height) < touching) continue;
    float hidden = both.width * both.height, whole = thing.area.width * thing.area.height;
    // Hiding 25 of a word of 100 costs 175, hiding all of it 100; for a large picture 25 costs 25.
    spoilt += thing.worth * (thing.isWhole ? 2 * whole - hidden : hidden);
  }
  return spoilt;
}
