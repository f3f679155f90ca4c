/*
 * Draws the main texture on a net whose corners wander with m_passed, the time that MovingPicture
 * counts and sets back to 0 when the widget is enabled. Draw asks Move where a corner goes but
 * takes its texture point from where the corner rests, and that difference bends the picture.
 * DrawSheen then lays a slanted band of light on top, timed by the same clock.
 */
#include "game/ui/widgets/LivingPicture.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Net.h"

FIELDS_OF(LivingPicture).Base<TextureWidget>();

Vec2 LivingPicture::Move(Vec2 part) const {
  constexpr float pi = std::numbers::pi_v<float>, comesNearer = 0.16f, breathes = 0.012f, leans = 0.03f;
  constexpr Vec2 heart = {0.5f, 0.55f};
  // 1 in the middle and 0 along all four edges, because the sine vanishes there: (0.5, 0.5) moves
  // in full, (0.5, 0) stays.
  float isFree = std::sin(pi * part.x) * std::sin(pi * part.y);
  float nearer =
      comesNearer * (0.5f - 0.5f * std::cos(m_passed * 0.5f)) + breathes * std::sin(m_passed * 2.2f);
  // The head leans further than what he stands on.
  Vec2 lean = Vec2{std::sin(m_passed * 0.8f) * (0.4f + part.y), 0.5f * std::sin(m_passed * 1.1f)} * leans;
  return part + ((part - heart) * nearer + lean) * isFree;
}

void LivingPicture::Draw(DrawList& list, Color color) const {
  constexpr int columns = 10, rows = 12;
  Ref<Picture> picture = GetMainTexture();
  if (!picture) return TextureWidget::Draw(list, color);
  Rect at = GetLocalRect();
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  auto cornerAt = [&](int column, int row) {
    Vec2 part = {static_cast<float>(column) / columns, static_cast<float>(row) / rows}, moved = Move(part);
    // Rows count upwards while texture rows count downwards, hence 1 - part.y.
    return Vertex{{at.x + moved.x * at.width, at.y + moved.y * at.height},
                  {part.x * pixels.x, (1 - part.y) * pixels.y},
                  color};
  };
  AddNet(list, columns, rows, picture, cornerAt);
  DrawSheen(list, color.a);
}

void LivingPicture::DrawSheen(DrawList& list, float alpha) const {
  constexpr float first = 0.5f, each = 5, runs = 0.9f, wide = 0.3f, slant = 0.3f, bright = 0.34f;
  // The light starts at 0.5 s and then every 5 s: at 0.5 run is 0, at 1.4 it reaches 1, and
  // nothing is drawn until 5.5.
  float run = std::fmod(m_passed + each - first, each) / runs;
  if (run >= 1 || m_passed < first) return;
  Rect at = GetLocalRect();
  // At run 0 the band's upper right end touches the left edge, at run 1 its lower left end touches
  // the right edge, so it enters and leaves without a jump.
  float span = at.width * (1 + 2 * wide) + at.height * slant, left = at.x - at.width * wide * 2 + span * run;
  const Color clear = {1, 1, 1, 0}, lit = {1, 0.98f, 0.9f, bright * alpha};
  Body sheen;
  auto add = [&](float from, Color begins, Color ends) {
    float low = from - at.height * slant, width = at.width * wide;
    sheen.Add(Vertex{{low, at.y}, {}, begins}, Vertex{{low + width, at.y}, {}, ends},
              Vertex{{from + width, at.Top()}, {}, ends}, Vertex{{from, at.Top()}, {}, begins});
  };
  add(left, clear, lit);
  add(left + at.width * wide, lit, clear);
  // The slanted strips reach beyond the picture at both sides, so they are cut to its rectangle.
  list.PushClip(at);
  list.Add(sheen);
  list.PopClip();
}
