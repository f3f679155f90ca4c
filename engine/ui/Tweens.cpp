/*
 * Lists the fields of the four tweens, each adding its two ends to those of Tweener, and finds
 * what an alpha tween works on. An end that no tree and no code has written stays empty until
 * OnCreated fills it with the present value.
 */
#include "engine/ui/Panel.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenRotation.h"
#include "engine/ui/TweenScale.h"

FIELDS_OF(TweenPosition)
    .Base<Tweener>()
    .Field("from", &TweenPosition::m_from)
    .Field("to", &TweenPosition::m_to);
FIELDS_OF(TweenAlpha).Base<Tweener>().Field("from", &TweenAlpha::m_from).Field("to", &TweenAlpha::m_to);
FIELDS_OF(TweenScale).Base<Tweener>().Field("from", &TweenScale::m_from).Field("to", &TweenScale::m_to);
FIELDS_OF(TweenRotation)
    .Base<Tweener>()
    .Field("from", &TweenRotation::m_from)
    .Field("to", &TweenRotation::m_to);

// An object with neither widget nor panel counts as opaque, and Fade leaves it alone.
float TweenAlpha::AlphaOf(const GameObject& object) {
  if (Ref<Widget> widget = object.Get<Widget>()) return widget->GetAlpha();
  Ref<Panel> panel = object.Get<Panel>();
  return panel ? panel->GetAlpha() : 1;
}

void TweenAlpha::Fade(const GameObject& object, float alpha) {
  if (Ref<Widget> widget = object.Get<Widget>()) {
    widget->SetAlpha(alpha);
  } else if (Ref<Panel> panel = object.Get<Panel>()) {
    panel->SetAlpha(alpha);
  }
}
