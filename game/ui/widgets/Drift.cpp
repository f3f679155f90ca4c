/*
 * Draws falling pictures without keeping a state for them: OnFrame adds up the time, and Draw
 * works out place, turn and opacity from that time and the number of each.
 */
#include "game/ui/widgets/Drift.h"

#include <cmath>

#include "engine/draw/DrawList.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Particles.h"

FIELDS_OF(Drift)
    .Base<Widget>()
    .Field("picture", &Drift::m_picture)
    .Field("amount", &Drift::m_amount)
    .Field("each", &Drift::m_size);

void Drift::OnFrame() {
  m_passed += Clock::Delta();
  MarkChanged();
}

// Each has its own way, which depends on nothing but its number.
void Drift::Draw(DrawList& list, Color color) const {
  constexpr float falls = 60, blown = 26, golden = 0.618034f, other = 0.754878f;
  if (!m_picture || !Particles::areShown) return;
  Rect at = GetLocalRect();
  float wide = static_cast<float>(m_picture->GetWidth()), high = static_cast<float>(m_picture->GetHeight());
  auto part = [](float number) { return number - std::floor(number); };
  Body body;
  for (int i = 0; i < m_amount; ++i) {
    // Squaring makes small ones more frequent: near runs from 0.4 to 1.7, and the first, with
    // 0.755 squared, gets 1.14.
    float number = static_cast<float>(i) + 1, near = 0.4f + 1.3f * std::pow(part(number * other), 2.f);
    // The span has one size more above and below the area, so that the jump back to the top
    // happens outside it.
    float size = m_size * near, span = at.height + 2 * size;
    float y = at.Top() + size - std::fmod(m_passed * falls * near + part(number * golden) * span, span);
    float x = at.x + part(number * golden * 3.7f + m_passed * blown * near / at.width) * at.width +
              std::sin(m_passed * 1.3f + number) * 18 * near;
    float turn = m_passed * (0.5f + part(number * 0.37f)) + number,
          lies = std::cos(m_passed * 1.1f + number * 2);
    Vec2 right = Vec2{std::cos(turn), std::sin(turn)} * (size / 2);
    // The height swings between 0.3 and 1 of the full one, as if it tilted.
    Vec2 up = Vec2{-right.y, right.x} * (high / wide * (0.65f + 0.35f * lies));
    // It comes into sight and goes at the sides, too, and leaves whoever is in the middle in sight.
    float aside = std::min(x - at.x, at.x + at.width - x) / at.width;
    // Full at a tenth of the width from a side, dimmer from 0.16 on, a quarter from 0.36 to the
    // middle.
    float seen = Clamp01(aside * 10) * (1 - 0.75f * Clamp01(aside * 5 - 0.8f));
    Color shown = {color.r, color.g, color.b, color.a * seen};
    Vec2 middle = {x, y};
    body.Add(Vertex{middle - right + up, {0, 0}, shown}, Vertex{middle + right + up, {wide, 0}, shown},
             Vertex{middle + right - up, {wide, high}, shown}, Vertex{middle - right - up, {0, high}, shown});
  }
  list.Add(body, m_picture);
}
