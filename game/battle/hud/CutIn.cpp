/*
 * Brings a still drawing to life by laying it on a net and shifting the corners each time it is
 * drawn; strips, flying lines and ink are built from plain faces. In CutIn all goes through
 * PoseAt, which turns a time into a lean and a growth, and Move, which applies them to one point.
 * Figure, glint and CoverOf share Move, so they agree on where he is. Show has to come before
 * CoverOf, which reads the picture. Ragged edges and flying lines follow from sines and counted
 * numbers, not from chance, so they don't flicker from frame to frame.
 */
#include "game/battle/hud/CutIn.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Ease.h"
#include "engine/draw/Net.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Clock.h"

// The quoted names are the attributes used in the examples of CutIn.h; whoever renames one has to
// rename it there too.
FIELDS_OF(CutIn)
    .Base<TextureWidget>()
    .Field("strikesAt", &CutIn::m_strikesAt)
    .Field("strikesAgain", &CutIn::m_strikesAgain)
    .Field("strikes", &CutIn::m_strikes)
    .Field("wind", &CutIn::m_wind)
    .Field("streams", &CutIn::m_streams)
    .Field("sways", &CutIn::m_sways);
FIELDS_OF(Glare).Base<TextureWidget>().Field("seconds", &Glare::m_seconds).Field("varies", &Glare::m_varies);
FIELDS_OF(Rush).Base<Widget>();
FIELDS_OF(InkStrip).Base<TextureWidget>();

namespace {

// From 0 to 1 between two places, softly.
float Ease(float from, float to, float at) {
  return ::Ease((at - from) / (to - from));
}

Vec2 Between(Vec2 from, Vec2 to, float part) {
  return from + (to - from) * part;
}

// A positive angle turns against the clock, as y points up. For one who looks to the left that is
// forward.
Vec2 Turned(Vec2 way, float angle) {
  float c = std::cos(angle), s = std::sin(angle);
  return {way.x * c - way.y * s, way.x * s + way.y * c};
}

constexpr Vec2 aboveHand = {-60, -170};  // from his eyes

// A strip goes on to these two corners.
void Extend(Body& strip, const Vertex& upper, const Vertex& lower) {
  strip.Add(upper);
  std::uint16_t last = strip.Add(lower);
  auto before = [last](int count) { return static_cast<std::uint16_t>(last - count); };
  // The first pair only opens the strip. From the second on, a face joins the last four corners in
  // a ring: with last = 3 it is 0, 2, 3, 1, which doesn't cross itself. The indices count from the
  // body's start, so a strip needs a body of its own.
  if (last > 1) strip.faces.push_back({before(3), before(1), last, before(2)});
}

}  // namespace

void CutIn::Show(const Ref<Picture>& hero, const CutInMap::Places& places, Color light) {
  m_places = places;
  m_light = light;
  // Which parts are drawn belongs to the old picture. It is forgotten only here, so another
  // picture has to come through Show.
  m_isDrawn.clear();
  SetMainTexture(hero);
}

CutIn::Pose CutIn::PoseAt(float time) const {
  constexpr float drawsBack = 0.34f, snap = 0.075f, trembles = 55, calms = 14;
  // Whoever doesn't strike keeps lean and growth at zero; only the wind still moves him.
  if (!m_strikes) return {};
  auto backAt = [=](float strikes) { return Ease(strikes - drawsBack, strikes - 0.06f, time); };
  // The blow takes `snap` seconds, and squaring makes it start slowly and land fast. After that a
  // quickly dying tremble is added to 1. With a strike at 0.72 he draws back from 0.38 to 0.66,
  // strikes from 0.72 to 0.795 and trembles from there.
  auto struckAt = [=](float strikes) {
    float since = time - strikes - snap, struck = Clamp01(since / snap + 1);
    struck *= struck;
    return since > 0 ? struck + 0.16f * std::sin(since * trembles) * std::exp(-since * calms) : struck;
  };
  // A second blow first takes the first one back to 0 and then brings it to 1 again. While
  // m_strikesAgain lies far off, as its default of 100 does, both of its terms are 0.
  float back = backAt(m_strikesAt),
        struck = struckAt(m_strikesAt) - backAt(m_strikesAgain) + struckAt(m_strikesAgain);
  // Held at 0 until the blow, so that the sway starts from nothing and without a jump.
  float since = std::max(0.f, time - m_strikesAt),
        sway = m_sways * std::sin(since * 9) * std::exp(-since * 2);
  float lean = m_places.shoots ? 0.5f : 1;
  // Once all is calm, back and struck are both 1: he rests at a lean of 0.11, or half of it if he
  // shoots, and 0.09 larger.
  return {(-0.11f * back + 0.22f * struck + sway) * lean, -0.05f * back + 0.14f * struck};
}

// He turns as a whole, with what he holds: steel, wood and faces don't bend. What hangs behind him follows
// late and waves, so little and so far from him that nothing of it is seen stretched. He goes on below the
// screen's edge.
Vec2 CutIn::Move(Vec2 point, float time) const {
  constexpr float late = 0.07f, follows = 0.13f, quick = 13, reach = 530, ahead = 330;
  Vec2 eyes = m_places.eyes, foot = {eyes.x, GetLocalRect().y};
  // 0 for all that lies before his eyes, growing to 1 at 600 behind them. It scales the lag, the
  // waves and the lowering, so his front stays rigid.
  float isFree = Ease(eyes.x, eyes.x + 600, point.x);
  Pose pose = PoseAt(time);
  // The difference to his lean 0.07 seconds ago: while he moves forward it is negative and holds
  // the loose parts back, and once he rests it is 0.
  float behind = (PoseAt(time - late).lean - pose.lean) * follows * isFree;
  // The phase falls with the distance behind him, so the waves run away from him to the right.
  float wave = time * quick * m_wind - (point.x - eyes.x) * 0.007f;
  Vec2 moved = point + Vec2{0.4f * std::cos(wave), std::sin(wave)} * (m_streams * isFree);
  moved = foot + Turned(moved - foot, pose.lean + behind);
  // He grows from a point ahead of his foot and on its line, so what stands on that line stays at
  // its height.
  Vec2 before = foot - Vec2{ahead, 0};
  moved = before + (moved - before) * (1 + pose.near);
  // Turning lifts the lower edge behind his foot: 530 away, a lean of 0.11 lifts it by about 58.
  // All is lowered by as much, and loose parts by the height of their waves too, to keep that edge
  // out of sight.
  return moved - Vec2{0, std::abs(pose.lean) * reach + m_streams * isFree};
}

// Looks at every 20th pixel each way, and lets each that is more than half opaque stand for 400 of
// them. For an area of 600 by 168, 63 hits give 25200 / 100800 = 0.25. A picture must be set. Only
// its object's own place and scale are applied, so the area has to be given in the space of that
// object's parent.
float CutIn::CoverOf(const Rect& area) const {
  constexpr int coarse = 20;
  Picture& picture = *GetMainTexture();
  Vec3 from = Owner()->LocalPosition(), size = Owner()->LocalScale();
  Vec2 middle = {static_cast<float>(picture.GetWidth()) / 2, static_cast<float>(picture.GetHeight()) / 2};
  int most = 0;
  // Drawn back, and just after the blow: the worse of the two counts, since words must stay
  // readable through both.
  for (float time : {m_strikesAt - 0.05f, m_strikesAt + 0.2f}) {
    int covered = 0;
    for (int x = 0; x < picture.GetWidth(); x += coarse) {
      for (int y = 0; y < picture.GetHeight(); y += coarse) {
        if (picture.GetPixel(x, y).a <= 127) continue;
        Vec2 at = Move(Vec2{static_cast<float>(x), static_cast<float>(y)} - middle, time);
        covered += area.Contains({at.x * size.x + from.x, at.y * size.y + from.y});
      }
    }
    most = std::max(most, covered);
  }
  return static_cast<float>(most * coarse * coarse) / (area.width * area.height);
}

void CutIn::Draw(DrawList& list, Color color) const {
  if (!GetMainTexture()) return;
  DrawFigure(list, color, m_passed);
  if (m_strikes) DrawGlint(list);
}

void CutIn::DrawPinned(DrawList& list, const Pin& pin, float time) const {
  constexpr float calms = 2;  // seconds
  // The pin holds for his pose two seconds after the blow, when the tremble is gone. His growth at
  // that time is divided out, so pin.size is the size at which he comes to rest.
  float rests = m_strikesAt + calms, size = pin.size / (1 + PoseAt(rests).near);
  Placement placement = Placement::At({}, 0, {pin.isMirrored ? -size : size, size});
  // Solved for the origin: where the pinned point would lie with the origin at zero is taken off
  // the place where it should lie.
  placement.origin = pin.at - placement.Turn(Move(pin.point, rests));
  list.SetPlacement(placement);
  DrawFigure(list, {}, time);
  // The placement stays in the list, so it is set back for whatever is drawn next.
  list.SetPlacement({});
}

void CutIn::DrawFigure(DrawList& list, Color color, float time) const {
  Ref<Picture> picture = GetMainTexture();
  // Done at the first drawing and kept, as it reads many pixels.
  if (m_isDrawn.empty()) FindDrawn(*picture);
  Rect at = GetLocalRect();
  Vec2 pixels = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  auto cornerAt = [&](int column, int row) {
    Vec2 part = {static_cast<float>(column) / columns, static_cast<float>(row) / rows};
    // Rows of the net and of the texture count from the top, while y of the widget points up.
    Vec2 point = {at.x + part.x * at.width, at.Top() - part.y * at.height};
    return Vertex{Move(point, time), {part.x * pixels.x, part.y * pixels.y}, color};
  };
  auto isDrawn = [&](int column, int row) { return m_isDrawn[row * columns + column]; };
  AddNet(list, columns, rows, picture, cornerAt, isDrawn);
}

// Half of the picture is clear, and painting that would cost as much.
void CutIn::FindDrawn(Picture& picture) const {
  constexpr int coarse = 4;
  // This also makes the list non-empty, so even a wholly clear picture is searched only once.
  m_isDrawn.assign(columns * rows, false);
  for (int y = 0; y < picture.GetHeight(); y += coarse) {
    for (int x = 0; x < picture.GetWidth(); x += coarse) {
      if (picture.GetPixel(x, y).a)
        m_isDrawn[(rows - 1 - y * rows / picture.GetHeight()) * columns + x * columns / picture.GetWidth()] =
            true;
    }
  }
}

// Light runs along the weapon, and flares up at its tip before he strikes.
void CutIn::DrawGlint(DrawList& list) const {
  constexpr float begins = 0.3f, runs = 0.1f, thin = 0.09f;
  // Runs from 0.3 to 0.02 seconds before the blow, that is from 0.42 to 0.70 for a strike at 0.72.
  float part = (m_passed - m_strikesAt + begins) / (begins - 0.02f);
  if (part <= 0 || part >= 1) return;
  Vec2 hand = Between(m_places.eyes + aboveHand, m_places.tip, 0.45f);
  // The light reaches the tip at part = 0.5, just when the sine below makes the star largest.
  // Going through Move keeps it on the weapon while he leans.
  Vec2 at = Move(Between(hand, m_places.tip, Ease(0, runs / begins * 1.5f, part)), m_passed);
  float size = 150 * std::sin(3.14159f * part), turn = 0.3f + part;
  Body star;
  // Two crossed diamonds in his colour, then smaller white ones over them as the core.
  for (Color color : {m_light, Color(1, 1, 1, 1)}) {
    for (int i = 0; i < 2; ++i) {
      Vec2 along = Turned({size * (i ? 0.6f : 1), 0}, turn + 1.5708f * static_cast<float>(i));
      Vec2 aside = Vec2{-along.y, along.x} * thin;
      star.Add(Vertex{at - along, {}, color}, Vertex{at + aside, {}, color}, Vertex{at + along, {}, color},
               Vertex{at - aside, {}, color});
    }
    size *= 0.6f;
  }
  list.Add(star);
}

void Glare::Show(const Ref<Picture>& hero, const CutInMap::Places& places, const Color& ink,
                 const Color& light) {
  m_places = places;
  m_ink = ink, m_light = light;
  SetMainTexture(hero);
}

// By where his eyes are: so it is always the same for him.
void Glare::Draw(DrawList& list, Color) const {
  constexpr Strip usual = {{}, 150, 0.12f}, steep = {{}, 132, -0.52f};
  constexpr Strip both[] = {{{0, 118}, 104, 0.08f}, {{0, -136}, 96, 0.24f, true}};
  if (!GetMainTexture() || m_passed >= m_seconds) return;
  // The same eyes give the same remainder: for -120 and 85 the sum is -35, and 35 % 3 = 2 shows
  // both strips. abs is needed, as a negative remainder would match no case but the default.
  switch (m_varies ? std::abs(static_cast<int>(m_places.eyes.x + m_places.eyes.y)) % 3 : 0) {
    case 0:
      return Draw(list, usual);
    case 1:
      return Draw(list, steep);
    default:
      for (const Strip& strip : both) Draw(list, strip);
  }
}

// It is torn open, and closes to a line.
void Glare::Draw(DrawList& list, const Strip& torn) const {
  constexpr int teeth = 44;
  constexpr float larger = 3.1f, wide = 1400, opens = 0.05f, closes = 0.05f;
  // The finer picture holds the eyes alone, so a strip that shows the tip has to use the whole
  // drawing.
  bool isFine = m_eyes && !torn.showsTip;
  Ref<Picture> picture = isFine ? m_eyes : GetMainTexture();
  constexpr float toHand = 0.3f;
  Vec2 middle = torn.showsTip ? Between(m_places.tip, m_places.eyes + aboveHand, toHand) : m_places.eyes;
  // The 0.02 added at both ends keeps the strip from having no height in its first frame, or
  // before its last.
  float open = Ease(0, opens, m_passed + 0.02f) * (1 - Ease(m_seconds - closes, m_seconds + 0.02f, m_passed));
  float nearer = larger * (1 + 0.5f * m_passed);
  auto add = [&](float margin, Color color, const Ref<Picture>& shown) {
    Body strip;
    for (int i = 0; i <= teeth; ++i) {
      float x = (static_cast<float>(i) / teeth - 0.5f) * wide, number = static_cast<float>(i);
      // Depends on the tooth and the seed, not on the margin, so all layers share one edge and the
      // rims stay even. It adds or takes at most 0.22 of the height; the lower edge has another
      // seed, so that it doesn't mirror the upper.
      auto ragged = [&](float seed) {
        return 0.11f * std::sin(number * 0.31f * seed) + 0.06f * std::sin(number * 1.7f * seed) +
               0.05f * std::sin(number * 5.3f * seed);
      };
      float top = (torn.high * (1 + ragged(1)) + margin) * open,
            low = -(torn.high * (1 + ragged(1.37f)) + margin) * open;
      auto corner = [&](float y) {
        // From the strip back to the drawing: at 3.1 times the size, 310 across the strip are 100
        // in the drawing, or 300 in the finer picture, whose centre is taken for the eyes.
        Vec2 at = {x, y + x * torn.slope}, from = at * (1 / nearer) + Vec2{-60 * m_passed, 0};
        from = isFine ? from * finer : middle + from;
        return Vertex{
            torn.at + at, {from.x + picture->GetWidth() / 2.f, picture->GetHeight() / 2.f - from.y}, color};
      };
      Extend(strip, corner(top), corner(low));
    }
    list.Add(strip, shown);
  };
  // Each layer covers the middle of the one before: 10 of light and 6 of dark stay as rims. The
  // ink shows wherever the picture is clear.
  add(16, m_light, nullptr);
  add(6, {0.03f, 0.02f, 0.05f, 1}, nullptr);
  add(0, m_ink, nullptr);
  add(0, {}, picture);
}

void Rush::OnFrame() {
  m_passed += Clock::Delta();
  // Draw depends on the time alone, so without this the lines would stand still.
  MarkChanged();
}

// Each has its own way, which depends on nothing but its number.
void Rush::Draw(DrawList& list, Color color) const {
  constexpr int lines = 34;
  constexpr float span = 2600, across = 1300, perSecond = 2600, golden = 0.618034f, other = 0.754878f;
  constexpr Vec2 way = {-0.938f, -0.346f}, aside = {0.346f, -0.938f};
  auto part = [](float number) { return number - std::floor(number); };
  Body body;
  for (int i = 1; i <= lines; ++i) {
    // Cubing keeps the greater part of the range far away: a part of 0.5 gives only 0.45 out of
    // 0.3 to 1.5. Speed, length, thickness and opacity all follow from it.
    float number = static_cast<float>(i), near = 0.3f + 1.2f * std::pow(part(number * other), 3.f);
    // The whole part is dropped, so a line that leaves at one end comes in again at the other. At
    // near = 1 it takes one second for the span.
    float along = part(number * golden * 2.3f + m_passed * perSecond * near / span) - 0.5f;
    Vec2 middle = way * (along * span) + aside * ((part(number * golden) - 0.5f) * across);
    Vec2 half = way * (280 * near), thick = aside * (3.2f * near);
    Color shown = color;
    shown.a *= std::min(1.f, 0.3f + 0.5f * near);
    body.Add(Vertex{middle + half, {}, shown}, Vertex{middle + thick, {}, shown},
             Vertex{middle - half, {}, shown}, Vertex{middle - thick, {}, shown});
  }
  list.Add(body);
}

void InkStrip::Show(Color ink, Color rim, float high) {
  m_ink = ink, m_rim = rim, m_high = high;
  // Set back so that the stroke runs down anew each time.
  m_passed = 0;
  Owner()->SetActive(true);
}

void InkStrip::Draw(DrawList& list, Color color) const {
  constexpr int teeth = 18;
  constexpr float half = 52, runsFor = 0.12f;
  float end = m_high * Ease(0, runsFor, m_passed);
  auto add = [&](float margin, Color ink) {
    Body strip;
    for (int i = 0; i <= teeth; ++i) {
      // Goes from `margin` above its place to `margin` below its end. The teeth are spread over
      // the present length, so they are stretched apart as the stroke grows.
      float number = static_cast<float>(i), y = margin - (end + 2 * margin) * number / teeth;
      auto torn = [&](float seed) {
        return 6 * std::sin(number * 1.9f * seed) + 4 * std::sin(number * 4.7f * seed);
      };
      // Both ends are drawn in, like those of a brush stroke.
      float narrow = i == 0 || i == teeth ? 0.55f : 1;
      Extend(strip, {{-(half + margin + torn(1)) * narrow, y}, {}, ink * color},
             {{(half + margin + torn(1.4f)) * narrow, y}, {}, ink * color});
    }
    list.Add(strip);
  };
  // The rim goes first, as the ink has to cover all of it but the outer 5.
  add(5, m_rim);
  add(0, m_ink);
}
