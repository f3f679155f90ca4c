#include "game/battle/flow/SkillScene.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/assets/Assets.h"
#include "engine/base/Ease.h"
#include "engine/draw/Net.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

constexpr Rect screen = {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
constexpr float fieldOfView = 24, halfHeight = 0.2126f, halfWidth = halfHeight * 16 / 9;  // one unit away
constexpr float slope = 0.15f;  // at which one looks down
// Seconds in which he himself is seen, and until he leaves again.
constexpr float strikesFor = 0.3f, holdsFor = 0.21f;

// Through each pixel's brightness.
void Print(Picture& picture, const PubMethod::Inks& inks) {
  constexpr int levels = 256, middle = 125;
  std::array<Pixel, levels> tones;
  for (int i = 0; i < levels; ++i) {
    tones[i] = i < middle ? Lerp(inks.ink, inks.colour, static_cast<float>(i) / middle)
                          : Lerp(inks.colour, inks.light, static_cast<float>(i - middle) / (levels - middle));
  }
  for (Pixel& pixel : picture.Change()) pixel = tones[(pixel.r * 77 + pixel.g * 150 + pixel.b * 29) >> 8];
}

void AddBand(DrawList& list, float low, float high, Pixel below, Pixel above) {
  Body band;
  band.Add({{screen.x, high}, {}, above}, {{screen.Right(), high}, {}, above},
           {{screen.Right(), low}, {}, below}, {{screen.x, low}, {}, below});
  list.Add(band);
}

Vec3 RightOf(Vec3 forward) {
  return {forward.z, 0, -forward.x};
}

}  // namespace

// Painted when somebody looks at it, in fewer pixels than the screen has: it lies far behind.
void SkillScene::Prepare(const Giant& giant, const PubMethod::Inks& inks) {
  constexpr float sharpness = 0.75f, larger = 1.22f, horizon = 60, ground = -300;
  const Pixel night(0, 0, 0), dusk(50, 50, 50), clear(0, 0, 0, 0);
  m_side = giant.toRight ? 1 : -1;
  m_looksRight = giant.isMirrored;
  m_inks = inks;
  m_giant = giant;
  m_eyes = Vec2{(giant.isMirrored ? -giant.eyes.x : giant.eyes.x) + giant.aside, giant.eyes.y} * larger;
  auto list = New<DrawList>();
  list->SetPlacement(Placement::At({}, 0, {sharpness, sharpness}));
  AddBand(*list, screen.y, screen.Top(), dusk, night);
  auto add = [&](const char* strokes, float strength) {
    list->Add(Assets::Load<Picture>(Str("CutIns/", strokes)), screen,
              {.color = {1, 1, 1, strength}, .flipped = giant.toRight});
  };
  add("Back_Colour", 0.22f);
  add("Back_Wind", 0.16f);
  Vec2 size = Vec2{screen.width, screen.height} * larger;
  list->Add(giant.drawing, {giant.aside * larger - size.x / 2, -size.y / 2, size.x, size.y},
            {.flipped = giant.isMirrored});
  AddBand(*list, ground, horizon, night, clear);
  list->Add({screen.x, screen.y, screen.width, ground - screen.y}, Color(0, 0, 0, 1));
  m_print =
      New<Picture>(static_cast<int>(screen.width * sharpness), static_cast<int>(screen.height * sharpness));
  m_print->DrawAnew([list, inks, print = m_print.Get()] {
    Painter::Paint(*list, *print);
    Print(*print, inks);
  });
}

// From before them, where nobody hides another, and where they stand close together: so they are large.
Vec3 SkillScene::FindWay(const Heroes& struck) {
  constexpr int first = 146, last = 190, step = 4;  // degrees
  constexpr float enough = 1.9f, ofWidth = 0.08f;
  Vec3 best;
  float most = -100;
  for (int degrees = first; degrees <= last; degrees += step) {
    float turn = static_cast<float>(degrees) * std::numbers::pi_v<float> / 180;
    Vec3 way = {std::sin(turn), 0, struck[0]->m_spawnPosition.z < 0 ? std::cos(turn) : -std::cos(turn)};
    float apart = enough, wide = 0;
    for (int i = 0; i < struck.Count(); ++i) {
      for (int j = 0; j < i; ++j) {
        Vec3 between = struck[i]->m_spawnPosition - struck[j]->m_spawnPosition;
        float seen = std::abs(Dot(between, RightOf(way)));
        apart = std::min(apart, seen), wide = std::max(wide, seen);
      }
    }
    float worth = apart - wide * ofWidth;
    if (worth > most) most = worth, best = way;
  }
  return best;
}

void SkillScene::Begin(const Heroes& struck) {
  constexpr float farther = 1.6f;
  if (!m_print || !struck.Count()) return;
  m_struck = struck;
  m_forward = FindWay(struck);
  m_right = RightOf(m_forward);
  m_shot = FindShot();
  m_shot.away *= farther;
  m_passed = 0;
  m_flashedAt = 0;
  m_backdrop = New<DrawList>();
  ShowPlace(false);
  Follow();
}

void SkillScene::Follow() {
  if (!m_struck) return;
  m_passed += Clock::Delta();
  Look();
  Loom();
}

// As near as all have room beside his face, or before it, if they are many. Whoever stands nearest does so on
// the picture's lower edge.
SkillScene::Shot SkillScene::FindShot() const {
  constexpr float room = 1.4f, nearest = 11.5f, farthest = 18, step = 0.5f, most = 40, edge = 0.94f,
                  lowest = 0.74f, ofBoss = 1.4f, behind = 2.5f;
  auto placeOf = [](const Ref<BattleHeroEntity>& hero) {  // also of who flies
    auto body = hero->GetEffectAttachPoint(EffectAttachPoint::FX_POINT1);
    return body ? body->Position() : hero->m_spawnPosition;
  };
  Bounds area{placeOf(m_struck[0]), placeOf(m_struck[0])};
  for (const auto& hero : m_struck) area.Include(placeOf(hero));
  bool hasBoss = m_struck.FindIndex([](auto& hero) { return hero->m_isBoss; }) >= 0;
  Shot shot = {area.Centre(), nearest * (hasBoss ? ofBoss : 1)};
  shot.middle.y = 0;
  for (;; shot.away += step) {
    shot.end = 0;
    float face = shot.away < farthest ? -0.25f : -edge, left = -most, right = most, first = most;
    for (const auto& hero : m_struck) {
      Vec3 there = placeOf(hero) - shot.middle;
      float aside = Dot(there, m_right) * m_side, depth = shot.away + Dot(there, m_forward);
      left = std::max(left, face * depth * halfWidth + room - aside);
      right = std::min(right, edge * depth * halfWidth - room - aside);
      first = std::min(first, depth);
      shot.end = std::max(shot.end, depth + behind);
    }
    shot.aside = (left * 0.65f + right * 0.35f) * m_side;  // they will fly away from him
    shot.high = first * (lowest * halfHeight + slope);
    if (left <= right || shot.away > most) return shot;
  }
}

// It comes near soon, and then creeps nearer.
void SkillScene::Look() {
  constexpr float perSecond = 9, creeps = 0.06f;
  Shot shot = FindShot();
  float way = 1 - std::exp(-perSecond * Clock::Delta());
  m_shot.middle = Lerp(m_shot.middle, shot.middle, way);
  m_shot.away = Lerp(m_shot.away, shot.away * (1 - creeps * m_passed), way);
  m_shot.aside = Lerp(m_shot.aside, shot.aside, way);
  m_shot.high = Lerp(m_shot.high, shot.high, way);
  m_shot.end = Lerp(m_shot.end, shot.end, way);
  Vec3 eye = m_shot.middle - m_right * m_shot.aside - m_forward * m_shot.away + Vec3{0, m_shot.high, 0};
  m_camera->StandAt(eye, eye + m_forward - Vec3{0, slope, 0}, fieldOfView);
}

// He leans over them, raises his weapon, and lowers it when the blow lands. Then all goes dark but those who
// fight, and his eyes.
void SkillScene::Loom() {
  constexpr double darkFor = 0.1, untilCalm = 0.15, hasSwung = 0.1;
  constexpr float hasCome = 0.3f, each = 0.06f;  // he moves less often then, which costs less
  double since = Clock::UnscaledTime() - m_flashedAt;
  double isThereFor = strikesFor * m_giant.strikes;
  double struck = std::fmod(since, strikesFor);
  bool isCalm = since < isThereFor ? struck > hasSwung && struck < holdsFor : since > isThereFor + untilCalm;
  if (m_passed > hasCome && isCalm && m_passed - m_loomedAt < each) return;
  m_loomedAt = m_passed;
  m_backdrop->Clear();
  if (since < isThereFor) return AddStriker(static_cast<float>(since));
  Vec2 low = Place({screen.x, screen.y}), high = Place({screen.Right(), screen.Top()});
  m_backdrop->Add(m_print, {low.x, low.y, high.x - low.x, high.y - low.y});
  AddWeapon();
  AddGround();
  if (since >= darkFor) return;
  m_backdrop->Add(screen, {0, 0, 0, 0.82f});
  AddEyes();
}

// Where a point of the print is by now. Its edges stay outside of the screen.
Vec2 SkillScene::Place(Vec2 point) const {
  constexpr float first = 1.06f, nearer = 0.4f, comesFor = 0.45f, grows = 0.035f, leans = 26;  // per second
  constexpr float leansIn = 0.07f;
  float left = 1 - Clamp01(m_passed / comesFor), since = SinceBlow();
  float size = first + nearer * left * left * left + grows * m_passed +
               leansIn * Ease(since * 12) * std::exp(-2 * since);
  return Vec2{leans * m_passed * m_side, 0} + m_eyes * (1 - size) * 0.2f + point * size;
}

// Over the rest of him, which doesn't bend: so only this part costs more.
void SkillScene::AddWeapon() {
  constexpr int columns = 12, rows = 10;
  constexpr float begins = 60, raised = 0.1f, struck = 0.16f, shoulder = 200, still = 200;
  float way = m_looksRight ? 1 : -1, from = m_eyes.x + begins * way, to = way * screen.Right();
  float turn = (raised * Ease(m_passed * 2) - struck * Ease(SinceBlow() * 12)) * way;
  Vec2 joint = m_eyes - Vec2{0, shoulder};
  AddNet(*m_backdrop, columns, rows, m_print, [&](int column, int row) {
    Vec2 point = {Lerp(from, to, static_cast<float>(column) / columns),
                  Lerp(screen.y, screen.Top(), static_cast<float>(row) / rows)};
    float toEdge = std::min({(to - point.x) * way, point.y - screen.y, screen.Top() - point.y});
    float here = turn * Ease((point.x - from) * way / still) * Ease(toEdge / still);
    Vec2 arm = point - joint;
    return Vertex{Place(joint + Vec2{arm.x - arm.y * here, arm.y + arm.x * here}), PixelAt(point), Color()};
  });
}

// It lies there from the beginning until all who are struck do.
void SkillScene::AddGround() {
  constexpr int teeth = 24;
  constexpr float deepest = 30;  // of its edge
  float end = (slope - m_shot.high / m_shot.end) / halfHeight * screen.height / 2;
  auto add = [&](float high, float seed, Color color) {
    AddNet(*m_backdrop, teeth, 1, nullptr, [&](int column, int row) {
      float x = screen.x + screen.width * static_cast<float>(column) / teeth,
            turn = static_cast<float>(column) * seed;
      float torn = 7 * std::sin(turn) + 4 * std::sin(turn * 2.3f) - 0.00004f * x * x;
      return Vertex{{x, row ? high + torn : high - deepest}, {}, color};
    });
  };
  Color line = m_inks.ink * 0.4f, far = Lerp(m_inks.ink, m_inks.colour, 0.5f);
  line.a = 1;
  add(end + 7, 1.9f, line);
  add(end, 1.9f, far);
  m_backdrop->Add({screen.x, screen.y, screen.width, end - deepest - screen.y},
                  far);  // hides what lies below
  float middle = Lerp(screen.y, end, 0.45f);
  Color near = Lerp(m_inks.ink, m_inks.colour, 0.3f);
  add(middle, 0.7f, near);
  m_backdrop->Add({screen.x, screen.y, screen.width, middle - deepest - screen.y}, near);
}

// He himself storms in behind those whom he strikes, in his own colours, and is gone. Meanwhile there is
// nothing else, so it costs no more.
void SkillScene::AddStriker(float since) {
  constexpr int columns = 16, rows = 9;
  constexpr float comes = 0.05f, leaves = 0.1f, far = 1300, goesOn = 120;
  constexpr float larger = 1.25f, beside = 250, high = 90;
  constexpr float raised = 0.3f, struck = 0.34f, swings = 0.09f, shoulder = 170, still = 260;
  Color night = m_inks.ink * 0.5f;
  night.a = 1;
  m_backdrop->Add(screen, night);
  AddGround();
  bool isBack = since > strikesFor;  // he comes once more, from the other side
  if (isBack) since -= strikesFor;
  float before = 1 - Clamp01(since / comes), after = Clamp01((since - holdsFor) / leaves);
  Vec2 at = {m_side * (far * (after * after - before * before) + goesOn * since - beside), high};
  const Ref<Picture>& drawing = m_giant.drawing;
  bool isMirrored = m_giant.isMirrored;
  float way = m_looksRight ? 1 : -1, turn = way * Lerp(raised, -struck, Ease(since / swings));
  Vec2 eyes = {isMirrored ? -m_giant.eyes.x : m_giant.eyes.x, m_giant.eyes.y},
       joint = eyes - Vec2{0, shoulder};
  Vec2 pixels = {static_cast<float>(drawing->GetWidth()), static_cast<float>(drawing->GetHeight())};
  AddNet(*m_backdrop, columns, rows, drawing, [&](int column, int row) {
    Vec2 part = {static_cast<float>(column) / columns, static_cast<float>(row) / rows};
    Vec2 arm = Vec2{screen.x + part.x * screen.width, screen.Top() - part.y * screen.height} - joint;
    float here = turn * Ease((arm.x + joint.x - eyes.x) * way / still);
    Vec2 moved = joint + Vec2{arm.x - arm.y * here, arm.y + arm.x * here};
    Vec2 seen = at + (moved - eyes) * larger;
    return Vertex{{isBack ? -seen.x : seen.x, seen.y},
                  {(isMirrored ? 1 - part.x : part.x) * pixels.x, part.y * pixels.y},
                  Color()};
  });
}

void SkillScene::AddEyes() {
  constexpr int edges = 3;
  constexpr float wide = 230, high = 62;
  AddNet(*m_backdrop, edges, edges, m_print, [&](int column, int row) {
    constexpr float places[] = {-1, -0.6f, 0.6f, 1};
    Vec2 point = m_eyes + Vec2{places[column] * wide, places[row] * high};
    bool isEdge = column % edges == 0 || row % edges == 0;
    return Vertex{Place(point), PixelAt(point), Color{1, 1, 1, isEdge ? 0.f : 1.f}};
  });
}

Vec2 SkillScene::PixelAt(Vec2 point) const {
  return {(point.x - screen.x) / screen.width * static_cast<float>(m_print->GetWidth()),
          (screen.Top() - point.y) / screen.height * static_cast<float>(m_print->GetHeight())};
}

float SkillScene::SinceBlow() const {
  return m_flashedAt > 0 ? static_cast<float>(Clock::UnscaledTime() - m_flashedAt) : 0;
}

void SkillScene::Flash() {
  m_flashedAt = Clock::UnscaledTime();
  if (m_struck) Loom();
}

void SkillScene::End() {
  if (!std::exchange(m_struck, nullptr)) return;
  m_print = m_giant.drawing = nullptr;
  ShowPlace(true);
  m_camera->ResetCameraPara();
  m_camera->Frame().FadeIn();
}

void SkillScene::ShowPlace(bool isShown) {
  auto camera = m_camera->GetCamera();
  if (!camera) return;
  auto place = static_cast<std::int32_t>(LayerMask({"Scenes01"}));
  camera->mask = isShown ? camera->mask | place : camera->mask & ~place;
  camera->backdrop = isShown ? nullptr : m_backdrop;
}
