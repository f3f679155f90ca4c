/*
 * Draws a picture as a net of small cells and bends it round one joint, so that a still painting
 * seems to move. Show picks the limb by name, Act notes the time, and each Draw works out the turn
 * from the time passed since. Without a limb the picture stays flat; without a picture nothing is
 * drawn.
 */
#include "game/heroes/preview/Companion.h"

#include <cmath>
#include <map>
#include <numbers>

#include "engine/base/Ease.h"
#include "engine/draw/Net.h"
#include "engine/draw/Picture.h"

FIELDS_OF(Companion).Base<TextureWidget>();

// What lies that way from its joint turns round it; what is beside or beyond it follows less.
struct Companion::Limb {
  Vec2 joint;  // in the picture's pixels, from its upper left corner
  // Full turn up to wide on either side of way, and up to reach pixels from the joint.
  float way, wide, reach;
  float turns;  // in degrees, as both others, counter-clockwise
};

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

const Companion::Limb* LimbOf(const Text& look) {
  constexpr Companion::Limb dragonsJaw = {{897, 303}, -42, 24, 190, 22};
  static const std::map<Text, Companion::Limb> limbs = {{"Simayi", {{740, 557}, -50, 22, 270, 24}},
                                                        {"Sunquan", {{661, 528}, -42, 24, 205, 24}},
                                                        {"Liubei", dragonsJaw},
                                                        {"Zhugeliang", dragonsJaw},
                                                        {"Lubu", {{547, 259}, -35, 35, 700, -9}},
                                                        {"Caocao", {{699, 391}, 135, 32, 900, 14}}};
  auto found = limbs.find(look);
  return found == limbs.end() ? nullptr : &found->second;
}

// How much of the turn reaches what lies there, from the joint.
float PartOf(const Companion::Limb& limb, Vec2 from) {
  // Fades over 32 degrees at the sides and a fifth of reach at the end. For way -50, wide 22 and
  // reach 270, a point 38 degrees aside and 297 pixels away gets 0.5 * 0.5 = 0.25. The remainder
  // takes the shorter way round the circle.
  constexpr float soft = 32, fades = 0.2f;
  float aside = std::abs(std::remainder(std::atan2(from.y, from.x) / degree - limb.way, 360.f));
  float beyond = std::hypot(from.x, from.y) / limb.reach - 1;
  return Clamp01((limb.wide + soft - aside) / soft) * Clamp01(1 - beyond / fades);
}

}  // namespace

void Companion::Show(const Text& look, const Ref<Picture>& beast) {
  m_limb = LimbOf(look);
  // Long enough ago that a new beast doesn't start with a strike.
  m_acts = -10;
  SetMainTexture(beast);
}

// It draws back, strikes, and comes to rest; while it only stands there, it breathes.
float Companion::TurnAt(float time) const {
  constexpr float drawsBack = 0.12f, struck = 0.18f, rests = 0.26f, back = -0.35f, calms = 0.2f,
                  breath = 0.07f, quick = 5;
  float since = time - m_acts, breathes = breath * std::sin(time * quick);
  if (since < drawsBack) return breathes + back * Ease(since / drawsBack);
  if (since < struck) return Lerp(back, 1, Ease((since - drawsBack) / (struck - drawsBack)));
  // Stays at 1 until 0.26 and is calm at 0.46. This needs Ease to hold 0 below its range and 1
  // above it.
  return breathes + 1 - Ease((since - rests) / calms);
}

void Companion::Draw(DrawList& list, Color color) const {
  constexpr int columns = 40, rows = 30;
  Ref<Picture> picture = GetMainTexture();
  if (!picture) return;
  Rect at = GetLocalRect();
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  float turn = m_limb ? TurnAt(m_passed) * m_limb->turns * degree : 0;
  AddNet(list, columns, rows, picture, [&](int column, int row) {
    Vec2 shown = {pixels.x * static_cast<float>(column) / columns, pixels.y * static_cast<float>(row) / rows};
    // Picture rows count downwards, the widget upwards, hence the minus here and at the joint.
    // Only the place is turned; shown keeps the pixel, so the painting bends along.
    Vec2 moved = {shown.x, -shown.y};
    if (m_limb) {
      Vec2 joint = {m_limb->joint.x, -m_limb->joint.y}, from = moved - joint;
      float angle = turn * PartOf(*m_limb, from), c = std::cos(angle), s = std::sin(angle);
      moved = joint + Vec2{from.x * c - from.y * s, from.x * s + from.y * c};
    }
    return Vertex{
        {at.x + moved.x / pixels.x * at.width, at.Top() + moved.y / pixels.y * at.height}, shown, color};
  });
}
