/*
 * Plays a killing blow as one held picture, drawn anew from a single clock, m_passed, which Show
 * sets to 0 and OnFrame moves on. Show has to come first: it fetches the two drawings, their eyes
 * and the inks that Draw works with. Draw paints from back to front: paper, rays, the halves of
 * the fallen, the stroke, the victor. The times at the top chain the steps: the flash ends at 0.05
 * s, the stroke runs from 0.1 to 0.17 s, and then the halves part until 0.47 s while the number
 * lands.
 */
#include "game/battle/hud/KillingBlow.h"

#include <cmath>
#include <numbers>

#include "engine/base/Ease.h"
#include "engine/draw/Net.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/GreatSkill.h"
#include "game/ui/widgets/UISpriteLabel.h"

FIELDS_OF(KillingBlow).Base<Widget>().Field("number", &KillingBlow::m_number);

namespace {

constexpr float flashes = 0.05f, cuts = 0.1f, cutFor = 0.07f, parts = 0.3f;  // seconds
constexpr float cutLeft = -400, cutRight = 70;  // the height of the cut at the edges of the screen

// The stroke and both halves take their height from here, which keeps them on one line. x counts
// from the middle of the screen, so 0 gives half the way, -165.
float CutAt(float x) {
  return Lerp(cutLeft, cutRight, x / UIRoot::Width + 0.5f);
}

constexpr Color paper = {1, 0.95f, 0.84f, 1}, worn = {0.93f, 0.76f, 0.55f, 1},
                black = {0.06f, 0.03f, 0.06f, 1};

}  // namespace

Rect KillingBlow::Figure::At(Vec2 place, float size) const {
  // The eyes are measured from the middle of the drawing at size 1. With eyes at x = 100, size
  // 1.05 and place.x = -330 the middle comes to -435; mirrored, the eyes lie on the other side of
  // it and it comes to -225.
  float wide = UIRoot::Width * size, high = UIRoot::Height * size, x = isMirrored ? -eyes.x : eyes.x;
  return {place.x - x * size - wide / 2, place.y - eyes.y * size - high / 2, wide, high};
}

void KillingBlow::Show(const BattleHeroEntity& victor, const BattleHeroEntity& fallen, int damage) {
  auto figure = [](const Text& model, bool isMirrored) {
    return Figure{PubMethod::GetCutIn(model), CutInMap::Of(model).eyes, isMirrored};
  };
  m_victor = figure(victor.m_prefabName, GreatSkill::MayBeMirrored(victor.m_prefabName));
  m_fallen = figure(fallen.m_prefabName, false);
  m_inks = PubMethod::GetInks(victor.m_country);
  m_passed = 0;
  m_number->SetText(ToText(damage));
  m_number->Reposition();
  // At 0 s this gives scale 0, so a new number isn't seen at full size before the first frame.
  StampNumber();
}

void KillingBlow::OnFrame() {
  m_passed += static_cast<float>(Clock::UnscaledDelta());
  MarkChanged();
  StampNumber();
}

// What it has cost him, once he is cut.
void KillingBlow::StampNumber() {
  constexpr float largest = 2.4f, lands = 0.08f;
  // Below 0 until the stroke is through at 0.17 s, which keeps the number hidden; then it shrinks
  // from 2.4 to 1 within 0.08 s, like a stamp coming down.
  float part = (m_passed - cuts - cutFor) / lands, scale = part < 0 ? 0 : Lerp(largest, 1, Ease(part));
  m_number->Owner()->SetLocalScale({scale, scale, 1});
}

void KillingBlow::Draw(DrawList& list, Color) const {
  constexpr float far = 900, leansOn = 90;
  constexpr Vec2 victorAt = {-330, -40};
  Rect all = GetLocalRect();
  // The flash is the bare screen in one colour. It also stands in for the whole picture when the
  // victor has no drawing.
  if (!m_victor.drawing || m_passed < flashes) return list.Add(all, Color());
  list.Add(all, paper);
  DrawRays(list);
  DrawFallen(list);
  DrawCut(list);
  // Falls from 1 to 0 between 0.05 and 0.1 s. Squared, it lets him brake: at 0.075 s half the time
  // is gone, but just 225 of the 900 are left. The other term keeps him creeping on, by 54 at 0.6
  // s.
  float before = 1 - Clamp01((m_passed - flashes) / (cuts - flashes));
  Vec2 way = Vec2{1, 0.35f} * (leansOn * m_passed - far * before * before);
  DrawVictor(list, victorAt + way);
}

// He turns as a whole, with what he strikes with.
void KillingBlow::DrawVictor(DrawList& list, Vec2 eyes) const {
  constexpr float size = 1.05f, raised = 0.16f, struck = -0.15f, swings = 0.1f;
  // In radians, about his eyes, so these stay where Draw has put them while the rest of him swings
  // round them.
  float turn = Lerp(raised, struck, Ease((m_passed - flashes) / swings)), c = std::cos(turn),
        s = std::sin(turn);
  Rect at = m_victor.At(eyes, size);
  Vec2 pixels = {static_cast<float>(m_victor.drawing->GetWidth()),
                 static_cast<float>(m_victor.drawing->GetHeight())};
  AddNet(list, 1, 1, m_victor.drawing, [&](int column, int row) {
    Vec2 from = Vec2{column ? at.Right() : at.x, row ? at.Top() : at.y} - eyes;
    return Vertex{eyes + Vec2{from.x * c - from.y * s, from.x * s + from.y * c},
                  {(column == 1) != m_victor.isMirrored ? pixels.x : 0, row ? 0 : pixels.y},
                  Color()};
  });
}

void KillingBlow::DrawRays(DrawList& list) const {
  constexpr int rays = 17;
  constexpr float longest = 1500;
  constexpr Vec2 from = {180, 40};
  Body body;
  for (int i = 0; i < rays; ++i) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / rays + 0.1f * m_passed;
    // Each third ray is twice as wide. Neighbours are 0.37 apart, and a wide and a narrow half
    // take 0.15 of that, so paper shows between them.
    float half = i % 3 ? 0.05f : 0.1f;
    auto end = [&](float turn) { return from + Vec2{std::cos(turn), std::sin(turn)} * longest; };
    body.Add(Vertex{from, {}, worn}, Vertex{end(angle - half), {}, worn},
             Vertex{end(angle + half), {}, worn});
  }
  list.Add(body);
}

// His halves glide apart along the cut.
void KillingBlow::DrawFallen(DrawList& list) const {
  constexpr float size = 1.25f, apart = 34, glides = 60;
  constexpr Vec2 place = {270, 60};
  constexpr Color blood = {0.95f, 0.16f, 0.13f, 1};
  float part = Ease((m_passed - cuts - cutFor) / parts);
  Vec2 along = {UIRoot::Width, cutRight - cutLeft};
  // Of length 1 and along the same slope as CutAt, so the halves slide along the stroke and don't
  // turn against it.
  along = along * (1 / along.Length());
  Vec2 up = {-along.y, along.x};
  Rect at = m_fallen.At(place, size);
  Vec2 pixels = {static_cast<float>(m_fallen.drawing->GetWidth()),
                 static_cast<float>(m_fallen.drawing->GetHeight())};
  auto half = [&](float edge, float side) {
    Vec2 way = (up * apart + along * glides) * (part * side);
    auto corner = [&](float x, float y) {
      // The place in the picture comes from the corner before it is moved, so a half carries its
      // own part of the drawing along.
      return Vertex{
          Vec2{x, y} + way, {(x - at.x) / at.width * pixels.x, (at.Top() - y) / at.height * pixels.y}, blood};
    };
    Body body;
    body.Add(corner(at.x, edge), corner(at.Right(), edge), corner(at.Right(), CutAt(at.Right())),
             corner(at.x, CutAt(at.x)));
    list.Add(body, m_fallen.drawing);
  };
  half(at.Top(), 1);
  half(at.y, -1);
}

// A stroke of light through all of it, which closes to a line.
void KillingBlow::DrawCut(DrawList& list) const {
  constexpr float widest = 58, least = 9;
  float part = Clamp01((m_passed - cuts) / cutFor);
  if (part <= 0) return;
  float thick = Lerp(widest, least, Ease((m_passed - cuts - cutFor) / parts));
  float from = -UIRoot::Width / 2 - 40, to = Lerp(from, UIRoot::Width / 2 + 40, part),
        middle = (from + to) / 2;
  auto add = [&](float half, Color color) {
    Body body;
    body.Add(Vertex{{from, CutAt(from)}, {}, color}, Vertex{{middle, CutAt(middle) + half}, {}, color},
             Vertex{{to, CutAt(to)}, {}, color}, Vertex{{middle, CutAt(middle) - half}, {}, color});
    list.Add(body);
  };
  // The widest goes first, so that the narrower ones leave a rim of it: at 58 the halves of the
  // three measure about 99, 81 and 46.
  add(thick * 1.7f, black);
  add(thick * 1.4f, m_inks.colour);
  add(thick * 0.8f, Color());
}
