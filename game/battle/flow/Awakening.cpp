/*
 * Draws a boss's painting in flames behind the player's staged heroes. Begin gathers the picture,
 * the eyes and the fire's colours, places heroes and camera, and draws the first frame. Follow
 * then empties the same draw list each frame and fills it anew from the seconds in m_passed; what
 * it adds later covers what came earlier. End gives heroes and camera back. Begin uses the
 * painting unchecked, so IsThereOf must have said yes before.
 */
#include "game/battle/flow/Awakening.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Ease.h"
#include "engine/draw/Material.h"
#include "engine/draw/Net.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/pubmethod/Paintings.h"

CLIENT_TABLE(PaintedEyesMap);

void PaintedEyesMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows, 5)) {
    // After the name come x and y of one eye, then x and y of the other.
    m_eyes.Set(cells.GetText(0), Eyes{Vec2{cells.GetFloat(1), cells.GetFloat(2)},
                                      Vec2{cells.GetFloat(3), cells.GetFloat(4)}});
  }
}

PaintedEyesMap::Eyes PaintedEyesMap::Of(const Text& model) {
  auto map = VNLocalDataManager::GetLocalDataMap<PaintedEyesMap>();
  return map ? map->m_eyes.Find(model, {}) : Eyes();
}

namespace {

// The origin is the middle of the screen and y grows upwards.
constexpr float left = -UIRoot::Width / 2, right = -left, top = UIRoot::Height / 2, low = -top;
constexpr float margin = 470;   // from there on is room for words
constexpr float ground = -292;  // where the heroes stand, and the flames rise
constexpr Color night = {0.05f, 0.02f, 0.05f, 1};
// The view rises from 0.28 to 0.64 seconds, and the eyes catch fire after that.
constexpr float begins = 0.28f, lifts = 0.36f;  // seconds, until one sees his face

}  // namespace

bool Awakening::IsThereOf(const BattleHeroEntity& boss) {
  return boss.m_isDrawn && PubMethod::HasCardPainting(boss.m_prefabName);
}

void Awakening::Begin(const BattleHeroEntity& boss) {
  constexpr Fire red = {{0.35f, 0.03f, 0.04f, 1}, {0.95f, 0.3f, 0.05f, 1}, {1, 0.8f, 0.3f, 1}};
  constexpr Fire ghostly = {{0.14f, 0.05f, 0.36f, 1}, {0.42f, 0.26f, 0.95f, 1}, {0.85f, 0.78f, 1, 1}};
  m_painting = PubMethod::GetCardPainting(boss.m_prefabName)->GetMainTexture();
  m_eyes = PaintedEyesMap::Of(boss.m_prefabName);
  m_fire = boss.IsWise() ? ghostly : red;
  m_backdrop = New<DrawList>();
  m_passed = 0;
  PlaceHeroes();
  m_camera->ShowInstead(m_backdrop);
  // Fills the list at once, so that the camera has a picture before the next frame comes.
  Follow();
}

// Side by side, with their backs to who looks on. Nobody else is seen.
void Awakening::PlaceHeroes() {
  constexpr float apart = 2.5f, away = 34, high = 2.2f, toTheLeft = 2.2f, fieldOfView = 24;
  constexpr Vec3 above = {0, 6.1f, 0};
  m_heroes = List<Ref<BattleHeroEntity>>::New();
  auto all = BattleCharactorMgr::GetInstance();
  // The fallen are left out, and ShowOnly gets the same list, so nobody is visible who isn't also
  // staged.
  auto own = all->GetMyTeamHeroIdList().FindAll([&](int id) { return !all->GetHero(id)->GetIsDead(); });
  all->ShowOnly([&](int id) { return own.Contains(id); });
  for (int id : own) m_heroes.Add(all->GetHero(id)->GetHeroEntity());
  // The first hero gives the direction for all, so nothing below works without one.
  if (!m_heroes.Count()) return;
  Quat ahead = m_heroes[0]->m_spawnRotation;
  Vec3 forward = ahead * Vec3{0, 0, 1}, aside = ahead * Vec3{1, 0, 0};
  // Half the number of gaps, which centres the row: three heroes stand at -2.5, 0 and 2.5, two at
  // -1.25 and 1.25.
  float middle = static_cast<float>(m_heroes.Count() - 1) / 2;
  for (int i = 0; i < m_heroes.Count(); ++i) {
    Vec3 place = aside * ((static_cast<float>(i) - middle) * apart);
    m_heroes[i]->Stage(BattleHeroEntity::Stand{place, place, ahead, {1, 1, 1}});
  }
  // Eye and aim are moved aside by the same amount, so the view stays parallel to the way the
  // heroes face while they appear off the middle. The aim is higher than the eye, which puts them
  // low in the picture.
  Vec3 eye = aside * toTheLeft - forward * away + Vec3{0, high, 0};
  m_camera->ResetCameraPara();
  m_camera->StandAt(eye, aside * toTheLeft + above, fieldOfView);
}

void Awakening::Follow() {
  constexpr float bodyHigh = 0.8f, heartHigh = 0.42f;  // of a flame
  m_passed += Clock::Delta();
  float high = Lerp(60, 190, Ease((m_passed - begins) / lifts));
  m_backdrop->Clear();
  AddPainting();
  // Three layers from the largest to the smallest, each leaving a rim of the one before. At a
  // height of 190 the others are 152 and about 80.
  AddFlames(high, m_fire.edge);
  AddFlames(high * bodyHigh, m_fire.body);
  AddFlames(high * heartHigh, m_fire.heart);
  AddSparks();
  // Covers what hangs below the ground line, so that the flames seem to rise from a dark edge.
  m_backdrop->Add({left, low, margin - left + 40, ground - low}, night);
  AddMargin();
}

// He heaves, and comes nearer all the time. The light falls on him from below.
void Awakening::AddPainting() {
  constexpr float near = 0.35f, creeps = 0.09f, heaves = 0.008f, eyesAt = 110;
  constexpr Color dark = {0.12f, 0.01f, 0.06f, 0.62f};
  float below = 1 - Clamp01((m_passed - begins) / lifts);
  // Squaring makes the rise quick at first and gentle at its end: halfway, at 0.46 seconds, 0.5
  // becomes 0.25.
  below *= below;
  float width = (margin - left + 30) * (1 + near * below + creeps * m_passed + heaves * std::sin(m_passed * 9));
  float size = width / static_cast<float>(m_painting->GetWidth());
  float high = size * static_cast<float>(m_painting->GetHeight());
  // Both are heights of the painting's upper edge. With "lies" its foot rests on the bottom of the
  // screen; with "rises" the first eye is at 110, unless that would leave a gap below the top of
  // the screen. An eye 300 pixels down at size 0.5 asks for 110 + 150 = 260.
  float rises = std::max(top, eyesAt + size * m_eyes[0].y), lies = low + high;
  Rect at = {(left + margin) / 2 - width / 2, Lerp(rises, lies, below) - high, width, high};
  m_backdrop->Add(m_painting, at);
  auto shade = [&](float from, float to, Color above, Color under) {
    Body body;
    body.Add({{left, from}, {}, above}, {{margin + 40, from}, {}, above}, {{margin + 40, to}, {}, under},
             {{left, to}, {}, under});
    m_backdrop->Add(body);
  };
  Color clear = dark, glow = m_fire.body, unlit = glow;
  // Only the alpha is zero and the colour stays, so the shades fade out without passing through
  // another tint.
  clear.a = unlit.a = 0;
  glow.a = 0.75f;
  shade(top, 40, dark, clear);
  shade(20, ground, unlit, glow);
  // Eyes at 0 are unknown and stay unlit; known ones wait until the view has arrived.
  if (below <= 0 && m_eyes[0].y > 0) AddBurningEyes(at);
}

// It leans and licks upwards.
void Awakening::AddTongue(Body& flames, Vec2 foot, float wide, float tall, float number, Color color) const {
  constexpr int parts = 7;
  // The number gives each tongue its own speed, from 8 up to 12, and its own start, so neighbours
  // don't sway together.
  float beat = m_passed * (8 + std::fmod(number * 1.7f, 4.f)) + number * 1.9f;
  std::uint16_t last = 0;
  for (int part = 0; part <= parts; ++part) {
    // The width shrinks to nothing at up = 1, which makes the tip.
    float up = static_cast<float>(part) / parts, slim = std::sqrt(1 - up), half = wide / 2 * slim * slim * slim * (1 + up);
    // The lean is 0 at the foot, which therefore stays put, and the term with "up" sends the wave
    // towards the tip.
    float lean = 0.26f * tall * up * std::sin(beat * 0.8f - up * 4);
    flames.Add({foot + Vec2{lean - half, tall * up}, {}, color});
    auto next = flames.Add({foot + Vec2{lean + half, tall * up}, {}, color});
    // The left corner is added just before the right one, so its index is one less. Each part
    // after the first joins its two corners to the last two.
    auto before = [](int corner) { return static_cast<std::uint16_t>(corner - 1); };
    if (part) flames.faces.push_back({before(last), last, next, before(next)});
    last = next;
  }
}

void Awakening::AddFlames(float high, Color color) {
  constexpr int tongues = 30;
  constexpr float apart = (margin - left) / (tongues - 1), golden = 0.618034f;
  Body flames;
  for (int i = 0; i < tongues; ++i) {
    auto number = static_cast<float>(i);
    // Multiples of the golden ratio scatter the sizes evenly: 0.618, 0.236, 0.854 for tongues 1 to
    // 3. They are the same in each frame, so nothing jumps. The height factor stays at 0.2 or
    // more, as the licking takes at most 0.14 from 0.34.
    float large = std::fmod(number * golden, 1.f), licks = 0.14f * std::sin(m_passed * 11 + number * 4);
    AddTongue(flames, {left + number * apart, ground}, apart * (1.9f + large), high * (0.34f + 0.9f * large * large + licks),
              number, color);
  }
  m_backdrop->Add(flames);
}

void Awakening::AddSparks() {
  constexpr int sparks = 26;
  constexpr float golden = 0.618034f, other = 0.754878f, span = top - ground;
  Body body;
  for (int i = 1; i <= sparks; ++i) {
    auto number = static_cast<float>(i);
    // The fraction is the spark's way from the ground to the top; on reaching 1 it starts again
    // below. The speeds lie between 0.5 and 1.2 rounds a second.
    float flies = std::fmod(number * other + m_passed * (0.5f + std::fmod(number * golden, 0.7f)), 1.f);
    Vec2 at = {left + std::fmod(number * golden, 1.f) * (margin - left) + 30 * std::sin(m_passed * 4 + number),
               ground + span * flies};
    // Sparks shrink as they rise, from 10 to 1.
    float half = 9 * (1 - flies) + 1;
    body.Add(Vertex{at - Vec2{half * 0.6f, 0}, {}, m_fire.heart}, Vertex{at + Vec2{0, half}, {}, m_fire.heart},
             Vertex{at + Vec2{half * 0.6f, 0}, {}, m_fire.heart}, Vertex{at - Vec2{0, half}, {}, m_fire.heart});
  }
  m_backdrop->Add(body);
}

void Awakening::AddBurningEyes(const Rect& painting) {
  constexpr float wide = 66, tall = 120, outline = 1.2f, heart = 0.55f;
  // Taken from the rectangle just drawn, so the flames stay on the eyes while the painting grows.
  // The eyes' y counts downwards from its upper edge.
  float size = painting.width / static_cast<float>(m_painting->GetWidth());
  float flares = Ease((m_passed - begins - lifts) / 0.12f);
  Body flames;
  for (const auto& [part, color] : {std::pair{outline, m_fire.edge}, {1.f, m_fire.body}, {heart, m_fire.heart}}) {
    for (Vec2 eye : m_eyes) {
      Vec2 at = {painting.x + eye.x * size, painting.Top() - eye.y * size}, round = Vec2{wide, wide * 0.4f} * (part / 2);
      AddTongue(flames, at, wide * part, tall * part * flares, eye.x, color);
      // A flat bowl as wide as the tongue's foot closes the flame below: 33 to each side and 13.2
      // down for the middle layer.
      flames.Add(Vertex{at - Vec2{round.x, 0}, {}, color}, Vertex{at + Vec2{round.x, 0}, {}, color},
                 Vertex{at + Vec2{round.x * 0.5f, -round.y}, {}, color}, Vertex{at - Vec2{round.x * 0.5f, round.y}, {}, color});
    }
  }
  m_backdrop->Add(flames);
}

void Awakening::AddMargin() {
  constexpr int teeth = 30;
  auto add = [&](float aside, Color color) {
    AddNet(*m_backdrop, 1, teeth, nullptr, [&](int column, int row) {
      auto turn = static_cast<float>(row);
      // Two waves that don't fit together make the edge look torn, and the last term slants it by
      // 30 towards the foot.
      float torn = 9 * std::sin(turn * 1.9f) + 6 * std::sin(turn * 4.1f) + 30 * turn / teeth;
      return Vertex{{column ? right : margin + aside + torn, top - (top - low) * turn / teeth}, {}, color};
    });
  };
  // The fiery sheet starts 10 further left, so a thin burning rim remains when the dark one covers
  // it.
  add(-10, m_fire.body);
  add(0, night);
}

void Awakening::End() {
  // The painting serves as the mark of being shown, so ending twice, or without a beginning, does
  // nothing.
  if (!IsShown()) return;
  m_painting = nullptr;
  for (const auto& hero : m_heroes) hero->Stage({});
  m_heroes = nullptr;
  m_camera->ShowInstead(nullptr);
  m_camera->ResetCameraPara();
}
