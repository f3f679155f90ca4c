/*
 * Fades a place into shade and back by multiplying the colours of its meshes and texts. Darken
 * keeps the daylight colours and sets the direction; Update moves the shade by the time passed.
 */
#include "game/battle/flow/FieldLight.h"

#include "engine/stage/MeshRenderer.h"
#include "engine/stage/TextMesh.h"

void FieldLight::Darken(const Ref<GameObject>& place, bool isDark) {
  m_isDark = isDark;
  // While colours are still kept they aren't read again: half-faded ones would pass for daylight.
  if (!isDark || !m_lit.empty() || !place) return;
  auto add = [this](const auto& body) { m_lit.push_back({body, &body->color, body->color}); };
  for (const Ref<MeshRenderer>& body : place->All<MeshRenderer>()) add(body);
  for (const Ref<TextMesh>& sign : place->All<TextMesh>()) add(sign);  // on the banners
}

void FieldLight::Update(double time) {
  constexpr float falls = 0.15f, rises = 0.3f;  // seconds
  float passed = static_cast<float>(time - std::exchange(m_time, time)), before = m_darkness;
  // A step of 0.03 s darkens by 0.2 but brightens by 0.1.
  m_darkness = Clamp01(m_darkness + (m_isDark ? passed / falls : -passed / rises));
  if (m_darkness != before) Shine();
  if (m_darkness <= 0 && !m_isDark) m_lit.clear();
}

void FieldLight::Shine() {
  constexpr Color dark = {0.4f, 0.4f, 0.5f, 1};
  Color light = Lerp(Color(), dark, m_darkness);
  for (auto& [body, seen, byDay] : m_lit) {
    if (body) *seen = byDay * light;
  }
}
