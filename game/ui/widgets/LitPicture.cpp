/*
 * Lays a net over the stretch of the picture that the light reaches and gives each corner its own
 * alpha, so that the light fades smoothly between them.
 */
#include "game/ui/widgets/LitPicture.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Net.h"

FIELDS_OF(LitPicture)
    .Base<TextureWidget>()
    .Field("light", &LitPicture::m_light)
    .Field("reach", &LitPicture::m_reach);

void LitPicture::Draw(DrawList& list, Color color) const {
  constexpr int columns = 20, rows = 18;
  constexpr float soft = 0.5f;
  Ref<Picture> picture = GetMainTexture();
  if (!picture || !m_light) return;
  Rect at = GetLocalRect();
  float middle = m_light->Owner()->LocalPosition().x - Owner()->LocalPosition().x;
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  auto light = [&](Vec2 point) {
    // At half the reach, 0.5 to the power 0.7 gives 0.62; from the full reach on it is dark.
    float lit = std::pow(std::max(1 - std::abs(point.x - middle) / m_reach, 0.f), 0.7f);
    if (m_radius <= 0) return lit;
    float away = std::hypot(point.x - m_hidden.x, point.y - m_hidden.y) / m_radius;
    // With a radius of 60 it is dark up to 60 and unchanged from 90 on.
    return lit * Clamp01((away - 1) / soft);
  };
  auto cornerAt = [&](int column, int row) {
    float aside = 2 * static_cast<float>(column) / columns - 1, part = static_cast<float>(row) / rows;
    // Columns beyond the picture's sides gather on its edge, so that the net never leaves it.
    Vec2 point = {std::clamp(middle + aside * m_reach, at.x, at.x + at.width), at.Top() - part * at.height};
    Vec2 from = {(point.x - at.x) / at.width * pixels.x, part * pixels.y};
    return Vertex{point, from, Color{color.r, color.g, color.b, color.a * light(point)}};
  };
  AddNet(list, columns, rows, picture, cornerAt);
}
