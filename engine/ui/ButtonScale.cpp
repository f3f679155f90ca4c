/*
 * Shows a press or hover by setting the target's scale to its own one combined with the state's
 * scale; a state already shown changes nothing.
 */
#include "engine/ui/ButtonScale.h"

FIELDS_OF(ButtonScale)
    .Field("target", &ButtonScale::m_target)
    .Field("hoverScale", &ButtonScale::m_hoverScale)
    .Field("pressedScale", &ButtonScale::m_pressedScale);

void ButtonScale::Show(Vec3 scale) {
  Ref<GameObject> target = GetTarget();
  if (!target || scale == m_shown) return;
  // The own scale is read only while no effect shows. Read at 0.9, it would make the target
  // smaller with each press.
  if (m_shown == Vec3{1, 1, 1}) m_ownScale = target->LocalScale();
  m_shown = scale;
  target->SetLocalScale(Scaled(m_ownScale, scale));
}
