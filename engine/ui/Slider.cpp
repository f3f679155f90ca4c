/*
 * Keeps a value and its picture in step: the pointer, notches and code all end in SetValue, which
 * limits the value, calls Show and then tells the listeners. The fill sprite's rectangle is the
 * measure both for placing the thumb and for reading the pointer, so without a fill sprite nothing
 * is shown or followed.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/UICamera.h"

FIELDS_OF(Slider)
    .Field("value", &Slider::m_value)
    .Field("steps", &Slider::m_steps)
    .Field("vertical", &Slider::m_vertical)
    .Field("fill", &Slider::m_fill)
    .Field("thumb", &Slider::m_thumb);

void Slider::SetValue(float value) {
  value = Clamp01(value);
  if (m_value == value) return;
  m_value = value;
  Show();
  Guard("changes", [this] { changes(); });
}

void Slider::SetVertical(bool vertical) {
  m_vertical = vertical;
  Show();
}

void Slider::SetFill(Ref<Sprite> fill) {
  m_fill = fill;
  Show();
}

void Slider::Show() {
  if (!m_fill) return;
  m_fill->SetFillKind(m_vertical ? FillKind::Vertical : FillKind::Horizontal);
  m_fill->SetFill(m_value);
  if (!m_thumb) return;
  Rect rect = m_fill->GetLocalRect();
  Vec2 at = m_vertical ? Vec2{rect.Centre().x, rect.y + rect.height * m_value}
                       : Vec2{rect.x + rect.width * m_value, rect.Centre().y};
  m_thumb->SetPosition(m_fill->Owner()->ToWorld({at.x, at.y, 0}));
}

void Slider::FollowPointer() {
  if (!IsEnabled() || !m_fill) return;
  Rect rect = m_fill->GetLocalRect();
  Vec3 at = m_fill->Owner()->ToLocal(UICamera::LastTouchWorldPoint());
  float value = Clamp01(m_vertical ? (at.y - rect.y) / rect.height : (at.x - rect.x) / rect.width);
  // With 5 steps 0.6 becomes round(2.4) / 4, that is 0.5; both ends stay within reach.
  SetValue(m_steps > 1 ? std::round(value * (m_steps - 1)) / (m_steps - 1) : value);
}

void Slider::Turn(float notches) {
  // A notch is one step, 0.25 for 5 steps, or a twentieth where there are no steps.
  if (IsEnabled()) SetValue(m_value + notches / (m_steps > 1 ? m_steps - 1 : 20));
}

void Slider::OnPress(bool down) {
  if (down) FollowPointer();
}

void Slider::OnDrag(Vec2 /*pixels*/) {
  FollowPointer();
}
