#include "game/ui/widgets/LitPicture.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/DrawList.h"

FIELDS_OF(LitPicture)
    .Base<TextureWidget>()
    .Field("light", &LitPicture::m_light)
    .Field("reach", &LitPicture::m_reach);

void LitPicture::Draw(DrawList& list, Color color) const {
  constexpr int strips = 16;
  Ref<Picture> picture = GetMainTexture();
  if (!picture || !m_light) return;
  Rect at = GetLocalRect();
  float middle = m_light->Owner()->LocalPosition().x - Owner()->LocalPosition().x;
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  Body body;
  for (int i = 0; i <= strips; ++i) {
    float aside = 2 * static_cast<float>(i) / strips - 1;
    float x = std::clamp(middle + aside * m_reach, at.x, at.x + at.width);
    float lit = std::pow(std::max(1 - std::abs(x - middle) / m_reach, 0.f), 0.7f);
    Color shown = {color.r, color.g, color.b, color.a * lit};
    float column = (x - at.x) / at.width * pixels.x;
    body.Add(Vertex{{x, at.y}, {column, pixels.y}, shown});
    auto last = body.Add(Vertex{{x, at.Top()}, {column, 0}, shown});
    auto before = [last](int by) { return static_cast<std::uint16_t>(last - by); };
    if (i) body.faces.push_back({before(3), before(1), last, before(2)});
  }
  list.Add(body, picture);
}
