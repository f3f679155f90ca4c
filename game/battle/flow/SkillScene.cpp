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
#include "game/battle/flow/VictorPose.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/CutIn.h"
#include "game/battle/hud/Undoing.h"
#include "game/native/model/BattleUnits.h"
#include "game/resources/ShaderPropertyDefaultValueMap.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

constexpr Rect screen = {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
constexpr float fieldOfView = 24, halfHeight = 0.2126f, halfWidth = halfHeight * 16 / 9;  // one unit away
constexpr float strikesFor = 0.27f;  // seconds, in which he himself is seen

const SkillScene* shown = nullptr;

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

Pixel Grey(int tone) {
  return Pixel(tone, tone, tone);
}

void AddBand(DrawList& list, float low, float high, Color below, Color above) {
  Body band;
  band.Add({{screen.x, high}, {}, above}, {{screen.Right(), high}, {}, above},
           {{screen.Right(), low}, {}, below}, {{screen.x, low}, {}, below});
  list.Add(band);
}

// Towards his eyes; they end before him, each elsewhere.
void AddRays(DrawList& list, Vec2 to, Color tone) {
  constexpr int rays = 54;
  constexpr float longest = 1700, nearest = 330, apart = 420, thick = 0.018f, golden = 0.618034f;
  auto part = [](float number) { return number - std::floor(number); };
  Body body;
  for (int i = 0; i < rays; ++i) {
    auto number = static_cast<float>(i);
    float angle = 2 * std::numbers::pi_v<float> * (number + part(number * golden)) / rays;
    float half = thick * (0.4f + 2 * part(number * 0.754878f));
    auto at = [&](float turn, float away) { return to + Vec2{std::cos(turn), std::sin(turn)} * away; };
    Vec2 end = at(angle, nearest + apart * part(number * golden * 3));
    body.Add({end, {}, tone}, {at(angle - half, longest), {}, tone}, {at(angle + half, longest), {}, tone},
             {end, {}, tone});
  }
  list.Add(body);
}

void AddStreaks(DrawList& list, Color tone) {
  constexpr int streaks = 26;
  constexpr float golden = 0.618034f, other = 0.754878f, longest = 900, highest = 11;
  auto part = [](float number) { return number - std::floor(number); };
  Body body;
  for (int i = 1; i <= streaks; ++i) {
    auto number = static_cast<float>(i);
    Vec2 at = {screen.x + part(number * golden) * screen.width,
               screen.y + part(number * other) * screen.height};
    float half = longest * (0.3f + part(number * 2.3f) * 0.7f) / 2,
          thick = highest * part(number * other * 3);
    body.Add({at - Vec2{half, 0}, {}, tone}, {at + Vec2{0, thick}, {}, tone}, {at + Vec2{half, 0}, {}, tone},
             {at - Vec2{0, thick}, {}, tone});
  }
  list.Add(body);
}

void AddStrokes(DrawList& list, float strength, bool toRight) {
  auto add = [&](const char* strokes, float share) {
    list.Add(Assets::Load<Picture>(Str("CutIns/", strokes)), screen,
             {.color = {1, 1, 1, strength * share}, .flipped = toRight});
  };
  add("Back_Colour", 1);
  add("Back_Wind", 0.7f);
}

void AddSky(DrawList& list, const Staging::Sky& sky, Vec2 eyes, bool toRight) {
  AddBand(list, screen.y, screen.Top(), Grey(sky.low), Grey(sky.high));
  switch (sky.lines) {
    case Staging::Lines::Strokes:
      return AddStrokes(list, static_cast<float>(sky.bright) / 255, toRight);
    case Staging::Lines::Rays:
      return AddRays(list, eyes, Grey(sky.bright));
    case Staging::Lines::Streaks:
      return AddStreaks(list, Grey(sky.bright));
  }
}

// A drawing on the screen, turned as a whole about the middle of that.
void AddTurned(DrawList& list, const Ref<Picture>& drawing, const Rect& at, float turn) {
  Vec2 pixels = {static_cast<float>(drawing->GetWidth()), static_cast<float>(drawing->GetHeight())};
  AddNet(list, 1, 1, drawing, [&](int column, int row) {
    Vec2 from = {column ? at.Right() : at.x, row ? at.Top() : at.y};
    float c = std::cos(turn), s = std::sin(turn);
    return Vertex{{from.x * c - from.y * s, from.x * s + from.y * c},
                  {column ? pixels.x : 0, row ? 0 : pixels.y},
                  Color()};
  });
}

std::optional<PubMethod::Inks> InksOf(const Staging& staging) {
  auto [ink, colour, light] = staging.inks;
  if (!ink) return std::nullopt;
  return PubMethod::Inks{Color::FromHex(ink), Color::FromHex(colour), Color::FromHex(light)};
}

Color Dark(Color ink, float part) {
  return {ink.r * part, ink.g * part, ink.b * part, 1};
}

// A boss doesn't fly, but a step or two.
Vec3 Shoved(Vec3 way) {
  constexpr float most = 2.2f;
  auto some = [=](float part) { return std::clamp(part / 2, -most, most); };
  return {some(way.x), some(way.y), some(way.z)};
}

Vec3 RightOf(Vec3 forward) {
  return {forward.z, 0, -forward.x};
}

}  // namespace

SkillScene::~SkillScene() {
  if (shown == this) shown = nullptr;
}

const SkillScene* SkillScene::GetShown() {
  return shown;
}

bool SkillScene::HidesField() const {
  return IsShown() || m_end->HidesField();
}

// What of his drawing is at its place on the screen.
Vec2 SkillScene::Pinned() const {
  if (!m_giant.isDrawn) return {};
  return m_staging.giant.showsTip ? m_giant.places.tip : m_giant.places.eyes;
}

float SkillScene::GetDrawnTime(float passed) const {
  constexpr float frame = 1 / 30.f, creeps = 0.02f, isNear = 0.11f, swings = 0.3f;
  constexpr float lands = HeroTables::DrawnLandsAt, hits = HeroTables::DrawnLandsAfter;
  constexpr float stands = lands + 0.1f, rests = hits + 0.16f;
  struct Moment {
    float passed, drawn;
  };
  float waits = m_giant.places.waits;
  const Moment moments[] = {{0, waits},
                            {hits - 5 * frame, waits + creeps},
                            {hits - 3 * frame, std::max(waits + creeps, isNear)},
                            {hits - frame, swings},
                            {hits, lands},
                            {rests, stands}};
  for (std::size_t i = 1; i < std::size(moments); ++i) {
    auto [from, first] = moments[i - 1];
    auto [to, last] = moments[i];
    if (passed < to) return Lerp(first, last, (passed - from) / (to - from));
  }
  constexpr float slower = 0.4f;  // what has struck is still there when the picture is undone
  return stands + (passed - rests) * slower;
}

// Painted when somebody looks at it, in fewer pixels than the screen has: it lies far behind.
void SkillScene::Prepare(const Giant& giant, const PubMethod::Inks& inks, const Staging& staging) {
  constexpr float sharpness = 0.75f, horizon = 60, ground = -300;
  m_side = giant.toRight ? 1 : -1;
  m_inks = InksOf(staging).value_or(inks);
  m_giant = giant;
  if (giant.isDrawn && staging.giant.looksBack) m_giant.isMirrored = !giant.isMirrored;
  m_staging = staging;
  m_striker->Show(giant.drawing, giant.places, {});
  float larger = giant.isDrawn ? staging.giant.size : 1;
  m_eyes = giant.isDrawn ? Vec2{staging.giant.eyes.x * m_side, staging.giant.eyes.y} : Vec2();
  auto list = New<DrawList>();
  list->SetPlacement(Placement::At({}, 0, {sharpness, sharpness}));
  AddSky(*list, staging.sky, m_eyes, giant.toRight);
  Vec2 size = Vec2{screen.width, screen.height} * larger, eyes = Pinned() * larger;
  if (m_giant.isMirrored) eyes.x = -eyes.x;
  list->Add(giant.drawing, {m_eyes.x - eyes.x - size.x / 2, m_eyes.y - eyes.y - size.y / 2, size.x, size.y},
            {.flipped = m_giant.isMirrored});
  Pixel low = Grey(staging.sky.low), clear = low;
  clear.a = 0;
  AddBand(*list, ground, horizon, low, clear);
  list->Add({screen.x, screen.y, screen.width, ground - screen.y}, Color(low));
  m_print =
      New<Picture>(static_cast<int>(screen.width * sharpness), static_cast<int>(screen.height * sharpness));
  m_print->DrawAnew([list, inks = m_inks, print = m_print.Get()] {
    Painter::Paint(*list, *print);
    Print(*print, inks);
  });
}

// Few are seen larger than their staging says, and a boss whole, with all his plumes.
float SkillScene::SizeFor(int count, bool hasBoss) const {
  constexpr float sizes[] = {0.66f, 0.66f, 0.76f, 0.8f}, ofBoss = 1.05f;
  constexpr float ofOwn = 0.75f, besideRow = 3.6f;
  constexpr float narrowest = 6.6f, narrowestOfBoss = 10.6f;
  float size = sizes[std::min<int>(count, std::size(sizes)) - 1];
  if (!m_staging.Throws()) {
    const Staging::Formation& own = m_staging.formation;
    float row = own.apart * static_cast<float>(count - 1) + 2 * own.own.x + besideRow;
    size = std::max(ofOwn, row / m_staging.strikes.wide);  // none of them is left out
  }
  if (hasBoss && m_staging.Throws()) size = ofBoss;
  return std::max(size, (hasBoss ? narrowestOfBoss : narrowest) / m_staging.strikes.wide);
}

// Who helps his own has his place among them.
SkillScene::Heroes SkillScene::Gather(const Heroes& struck, const BattleHeroEntity& caster) const {
  int own = struck.FindIndex([&](auto& hero) { return hero.Get() == &caster; });
  if (own < 0 || !m_staging.gladdens) return struck;
  auto row = struck.Copy();
  row.RemoveAt(own);
  row.Insert(m_staging.HelperOf(struck.Count()), struck[own]);
  return row;
}

void SkillScene::Begin(const Heroes& targets, const BattleHeroEntity& caster, double time) {
  constexpr float besideBoss = 1.15f, larger = 1.2f;
  if (!m_print || !targets.Count()) return;
  auto struck = Gather(targets, caster);
  int count = struck.Count();
  bool hasBoss = struck.FindIndex([](auto& hero) { return hero->m_isBoss; }) >= 0;
  m_size = SizeFor(count, hasBoss);
  float apart = hasBoss ? besideBoss : std::min(m_size, 1.f);
  if (m_staging.formation.isRing || m_staging.gladdens) apart = 1;
  m_struck.clear();
  Bounds area{struck[0]->m_spawnPosition, struck[0]->m_spawnPosition};
  for (int i = 0; i < count; ++i) {
    const auto& hero = struck[i];
    area.Include(hero->m_spawnPosition);
    Vec3 way = m_staging.WayOf(i, count);
    m_struck.push_back({hero, m_staging.PlaceOf(i, count) * apart, hero->m_isBoss ? Shoved(way) : way,
                        m_staging.TurnOf(i, count), m_staging.SpinsOf(i), m_staging.ThrowOf(i)});
    const char* waits = hero->m_isBoss && m_staging.Throws() ? "Generic_Brace" : m_staging.WaitOf(i);
    if (hero.Get() == &caster && m_staging.gladdens) {
      const VictorPose& pose = VictorPose::Of(hero->m_prefabName);
      Struck& helper = m_struck.back();
      helper.size = larger, helper.turn = pose.turn, helper.helps = true;
      helper.flies = waits = pose.movement;
    }
    hero->SetHeroSkillNow(waits, time);
  }
  m_middle = area.Centre();
  m_middle.y = 0;
  m_forward = {0, 0, struck[0]->m_spawnPosition.z < 0 ? -1.f : 1.f};
  m_right = RightOf(m_forward);
  m_shot = m_staging.begins;
  m_passed = 0;
  m_time = time;
  m_blows = 0;
  m_flashedAt = 0;
  m_backdrop = New<DrawList>();
  m_end->End();
  shown = this;
  m_camera->ShowInstead(m_backdrop);
  Follow();
}

void SkillScene::Follow() {
  constexpr float flashes = 0.05f;  // seconds
  if (!IsShown()) return;
  m_passed += Clock::Delta();
  if (m_blows == 1 && !IsLastBlow() && m_passed > m_struckAt + UntilLastBlow()) StrikeAgain();
  if (m_blows > 1) Whiten(SinceBlow() < flashes);
  Look();
  for (const Struck& struck : m_struck) Place(struck);
  Loom();
}

// It comes near soon, and then creeps nearer.
void SkillScene::Look() {
  constexpr float perSecond = 8, creeps = 0.06f;
  const Staging::Shot& shot = Onwards() > 0     ? m_staging.finale.shot
                              : m_flashedAt > 0 ? m_staging.ends
                                                : m_staging.strikes;
  float way = 1 - std::exp(-perSecond * Clock::Delta());
  m_shot.wide = Lerp(m_shot.wide, shot.wide * (1 - creeps * m_passed), way);
  m_shot.at = m_shot.at + (shot.at - m_shot.at) * way;
  m_shot.slope = Lerp(m_shot.slope, shot.slope, way);
  Vec3 up = Vec3{0, 1, 0} + m_forward * m_shot.slope, ahead = m_forward - Vec3{0, m_shot.slope, 0};
  up = up.Normalised(), ahead = ahead.Normalised();
  float half = m_shot.wide * m_size / 2;
  Vec3 eye = m_middle - ahead * (half / halfWidth) - m_right * (m_shot.at.x * m_side * half) -
             up * (m_shot.at.y * half * 9 / 16);
  m_camera->StandAt(eye, eye + ahead, fieldOfView);
  m_camera->Frame().MagnifyBy(Larger());
}

// While they fall one comes nearer once more.
float SkillScene::Larger() const {
  constexpr float begins = 0.3f, lasts = 0.55f, most = 0.08f;  // seconds after the last blow
  if (!m_blows || !IsLastBlow() || m_staging.finale.IsThere()) return 0;
  return most * Ease((SinceBlow() - begins) / lasts);
}

Vec3 SkillScene::ToField(Vec3 way) const {
  return m_right * (way.x * m_side) + Vec3{0, way.y, 0} - m_forward * way.z;
}

// How far it has gone on to what is kept for the end.
float SkillScene::Onwards() const {
  const Staging::Finale& finale = m_staging.finale;
  return finale.IsThere() ? Ease((m_passed - Staging::Finale::begins) / finale.seconds) : 0;
}

Vec3 SkillScene::WayOnwards(const Struck& struck) const {
  Vec3 way = {0, m_staging.finale.slope * struck.place.x, 0};
  return (struck.helps ? way + m_staging.finale.own : way) * Onwards();
}

// How far what has struck takes him along, and turns him about the middle of all.
Clip::Pose SkillScene::PoseOfHolder(const Struck& struck) const {
  constexpr float wide = 16;  // the picture in which it is drawn, which begins a frame later
  if (!m_staging.flight.holder || struck.since < 0) return {};
  auto drawn = Assets::Load<Clip>("BattleParticle/Drawn");
  Clip::Pose pose = drawn->PoseOf(m_staging.flight.holder, GetDrawnTime(m_passed - Clock::Delta()));
  pose.place = pose.place * (m_shot.wide * m_size / wide);
  return pose;
}

// Who has been struck flies in an arc, turns over, and stays where he falls. Who is held or pressed flat
// wriggles.
void SkillScene::Place(const Struck& struck) const {
  constexpr float middle = 0.9f, lying = 0.35f, presses = 0.06f, rises = 0.25f, rests = 0.75f, flat = 0.3f,
                  wide = 1.3f, sinks = 0.65f;
  constexpr float wriggling = 13, quick = 19, rearing = 0.2f;  // who is held: degrees, and how fast
  constexpr float told = 0.15f;  // so far on his way stands his number; of who is pressed flat, where he lies
  constexpr float lower = 0.9f, tall = 2;  // over who is pressed flat, and over who is larger
  constexpr float clear = 0.8f;            // of the face of who is struck and stays
  const Staging::Flight& flight = m_staging.flight;
  bool isBoss = struck.hero->m_isBoss;
  float seconds = struck.since < 0 ? 0 : m_passed - struck.since;
  float part =
      IsLastBlow() ? Clamp01((seconds - flight.holds) / flight.seconds) * (isBoss ? 1 : flight.stops) : 0;
  Vec3 stood = struck.place + WayOnwards(struck), level = {struck.way.x, 0, struck.way.z},
       place = stood + level * (part * (2 - part));
  place.y += struck.way.y * 4 * part * (1 - part);
  float turns = struck.turn + flight.turns * part + (struck.helps ? m_staging.finale.turn * Onwards() : 0);
  Quat turn = Quat::Looking(-m_forward) * Quat::About({0, 1, 0}, turns * m_side);
  bool fallsOver = !isBoss && struck.spins != 0;
  bool isHeld = m_staging.Throws() && !isBoss && !fallsOver && !flight.moves;
  float wriggle = isHeld && seconds > 0 ? std::sin(seconds * quick + struck.turn) : 0;
  float turned = flight.isPressed ? 0 : wriggling * wriggle;
  Quat spin = Quat::About(m_forward, fallsOver ? struck.spins * 360 * part * m_side : turned);
  Clip::Pose held = PoseOfHolder(struck);
  Quat along = Quat::About(m_forward, held.turn.z * m_side);
  spin = along * spin;
  Vec3 up = {0, middle, 0}, now = {0, fallsOver ? Lerp(middle, lying, part) : middle, 0};
  float pressed = 0;
  if (flight.isPressed && struck.since >= 0) {
    pressed = Lerp(m_blows > 1 ? rests : 0, 1, Clamp01(seconds / presses));
    pressed = Lerp(pressed, rests + rearing * wriggle, Ease((seconds - presses) / rises));
  }
  place.y -= sinks * pressed;  // whoever is bent doesn't lie flat on the ground
  Vec3 home = stood + struck.way * (flight.isPressed ? 1 : told);
  home.y += tall * (struck.size - 1) - (flight.isPressed && !isBoss ? lower : 0);
  if (m_staging.Throws() && level == Vec3()) home.y += clear;
  struck.hero->Stage(BattleHeroEntity::Stand{
      m_middle + ToField(home),
      m_middle + ToField(held.place) + (along * (ToField(place) + now) - spin * up) * held.scale.x,
      spin * turn,
      Vec3{Lerp(1, wide, pressed), Lerp(1, flat, pressed), Lerp(1, wide, pressed)} *
          (struck.size * held.scale.x),
      !isBoss && part > 0 && (part < 1 || fallsOver), struck.since < 0 ? WhatComes(struck) : std::nullopt});
}

// He looks at it: to where it comes from, or up, of which his hat would hide his face. In a ring each looks
// ahead.
std::optional<Vec3> SkillScene::WhatComes(const Struck& struck) const {
  constexpr Vec3 fromAbove = {0, 0.8f, 9}, fromAside = {-9, 2.5f, 2};
  if (m_staging.formation.isRing || !m_staging.Throws()) return std::nullopt;
  return m_middle + ToField(struck.place + (m_staging.flight.isPressed ? fromAbove : fromAside));
}

// He leans over them, raises his weapon, and lowers it when the blow lands. Then he stands there in his own
// colours: after the last blow until the end.
void SkillScene::Loom() {
  constexpr double untilCalm = 0.15, hasSwung = 0.1;
  constexpr float hasCome = 0.3f, each = 0.06f;  // he moves less often then, which costs less
  double since = Clock::UnscaledTime() - m_flashedAt;
  bool isStruck = m_blows > 0 && (IsLastBlow() || since < strikesFor);
  bool isThere = isStruck && m_blows <= m_giant.places.strikes;
  bool isCalm = isStruck ? since > hasSwung : since > strikesFor + untilCalm;
  if (m_passed > hasCome && isCalm && m_passed - m_loomedAt < each) return;
  m_loomedAt = m_passed;
  m_backdrop->Clear();
  isStruck ? AddSkyOfBlow(since) : AddPrint();
  AddGround();
  if (isThere) AddStriker(static_cast<float>(since));
}

// Where a point of the print is by now. Its edges stay outside of the screen.
Vec2 SkillScene::Seen(Vec2 point) const {
  constexpr float first = 1.1f, nearer = 0.4f, comesFor = 0.45f, grows = 0.035f, leans = 26;  // per second
  constexpr float leansIn = 0.07f;
  float left = 1 - Clamp01(m_passed / comesFor), since = SinceBlow();
  float size = first + nearer * left * left * left + grows * m_passed +
               leansIn * Ease(since * 12) * std::exp(-2 * since);
  return Vec2{leans * m_passed * m_side, 0} + m_eyes * (1 - size) * 0.2f + point * size;
}

void SkillScene::AddPrint() {
  constexpr float raised = 0.025f, struck = 0.055f;
  float way = m_giant.isMirrored ? 1 : -1,
        turn = raised * Ease(m_passed * 2) - struck * Ease(SinceBlow() * 12);
  Vec2 low = Seen({screen.x, screen.y}), high = Seen({screen.Right(), screen.Top()});
  AddTurned(*m_backdrop, m_print, {low.x, low.y, high.x - low.x, high.y - low.y},
            m_giant.places.shoots ? 0 : turn * way);
}

// All goes dark for a moment. Then there is light above, towards which lines run as before.
void SkillScene::AddSkyOfBlow(double since) {
  constexpr double flashes = 0.05;
  constexpr float ofColour = 0.5f, ofLines = 0.64f, behindGround = 40;
  if (m_staging.sky.high > 127) return m_backdrop->Add(screen, m_inks.light);
  if (since < flashes) return m_backdrop->Add(screen, Dark(m_inks.ink, 0.5f));
  float low = std::clamp(EdgeOfGround() - behindGround, screen.y, screen.Top());
  AddBand(*m_backdrop, low, screen.Top(), m_inks.ink, Dark(m_inks.colour, ofColour));
  Color lines = Dark(m_inks.colour, ofLines);
  m_staging.sky.lines == Staging::Lines::Streaks ? AddStreaks(*m_backdrop, lines)
                                                 : AddRays(*m_backdrop, m_eyes, lines);
}

float SkillScene::EdgeOfGround() const {
  constexpr float below = 20;  // what is drawn there
  constexpr float behind = 2;  // those who are struck
  Vec3 eye = m_camera->GetCamera()->Owner()->Position();
  float down = eye.y / (Dot(m_middle - eye, m_forward) + behind), slope = m_shot.slope;
  return (slope - down) / (1 + slope * down) / halfHeight * (1 + Larger()) * screen.height / 2 - below;
}

// It lies there from the beginning until all who are struck do.
void SkillScene::AddGround() {
  constexpr int teeth = 24;
  constexpr float deepest = 30;  // of its edge
  float end = EdgeOfGround();
  auto add = [&](float high, float seed, Color color) {
    AddNet(*m_backdrop, teeth, 1, nullptr, [&](int column, int row) {
      float x = screen.x + screen.width * static_cast<float>(column) / teeth,
            turn = static_cast<float>(column) * seed;
      float torn = 7 * std::sin(turn) + 4 * std::sin(turn * 2.3f) - 0.00004f * x * x;
      return Vertex{{x, row ? high + torn : high - deepest}, {}, color};
    });
  };
  Color line = Dark(m_inks.ink, 0.4f), far = Lerp(m_inks.ink, m_inks.colour, 0.5f);
  add(end + 7, 1.9f, line);
  add(end, 1.9f, far);
  m_backdrop->Add({screen.x, screen.y, screen.width, end - deepest - screen.y},
                  far);  // hides what lies below
  float middle = Lerp(screen.y, end, 0.45f);
  Color near = Lerp(m_inks.ink, m_inks.colour, 0.3f);
  add(middle, 0.7f, near);
  m_backdrop->Add({screen.x, screen.y, screen.width, middle - deepest - screen.y}, near);
}

// He himself storms in behind those whom he strikes, in his own colours. Meanwhile there is nothing else, so
// it costs no more.
void SkillScene::AddStriker(float since) {
  constexpr float comes = 0.05f, far = 1300, largest = 1.8f;
  bool isBack = m_blows > 1;  // he comes once more, from the other side
  float before = 1 - Clamp01(since / comes);
  const Staging::Giant& giant = m_staging.giant;
  float larger = 1 + Larger(), size = giant.size * larger;
  Vec2 eyes = m_eyes * larger;
  if (isBack) eyes.x = -eyes.x;
  m_gaze->SetLocalPosition({eyes.x, eyes.y, 0});
  m_gaze->SetLocalScale(Vec3{1, 1, 1} * std::min(size, largest));
  m_gaze->SetActive(true);
  eyes = eyes + Vec2{giant.enters.x * (isBack ? -m_side : m_side), giant.enters.y} * (far * before * before);
  m_striker->DrawPinned(*m_backdrop, {Pinned(), eyes, size, m_giant.isMirrored != isBack}, since);
}

float SkillScene::SinceBlow() const {
  return m_flashedAt > 0 ? static_cast<float>(Clock::UnscaledTime() - m_flashedAt) : 0;
}

float SkillScene::LeftUntilLastBlow() const {
  if (IsLastBlow()) return 0;
  return UntilLastBlow() - (m_blows ? m_passed - m_struckAt : 0);
}

bool SkillScene::Strike(const BattleHeroEntity& whom, double time) {
  constexpr double row = 0.5;  // one flash is enough for all
  if (Clock::UnscaledTime() - m_flashedAt > row) m_flashedAt = Clock::UnscaledTime();
  if (!m_blows) m_blows = 1, m_struckAt = m_passed;
  for (Struck& struck : m_struck) {
    if (struck.hero.Get() != &whom || struck.since >= 0) continue;
    struck.since = m_passed;
    struck.isSlain = GameClient::isSlain(whom.m_heroID);
    if (m_staging.Throws() || m_staging.gladdens) Throw(struck, time);
  }
  if (IsShown()) Loom();
  return m_struck.size() > 1 && m_staging.apart > 0;
}

// The first of two blows only bends him back.
void SkillScene::Throw(const Struck& struck, double time) const {
  const char* movement = IsLastBlow() || m_staging.flight.isPressed ? struck.flies : "Generic_Hit";
  struck.hero->SetHeroSkillNow(struck.hero->m_isBoss ? "Generic_HeavyHit" : movement, time);
}

// One feels it as the first one, though it costs nobody anything.
void SkillScene::StrikeAgain() {
  constexpr float held = 0.12f, ahead = 0.1f;  // seconds; so far he has flown: he doesn't stand up for it
  ++m_blows;
  m_flashedAt = Clock::UnscaledTime();
  for (Struck& struck : m_struck) {
    if (struck.since < 0) continue;
    struck.since = m_passed - ahead;
    if (!m_staging.flight.isPressed || struck.hero->m_isBoss) Throw(struck, m_time + m_passed);
  }
  m_camera->Frame().Shake(1);
  PubMethod::PlaySound("BattleSound/Battle_Fall");
  Clock::Hold(held / std::max(Clock::TimeScale(), 1.f));
}

void SkillScene::Whiten(bool isWhite) const {
  constexpr float white = 6;
  float usual = ShaderPropertyDefaultValueMap::m_floatProperties["_Hit"];
  for (const Struck& struck : m_struck) struck.hero->SetFloatProperty("_Hit", isWhite ? white : usual);
}

void SkillScene::End(bool isUndone) {
  if (!IsShown()) return;
  shown = nullptr;
  Whiten(false);
  Vec2 middle = m_shot.at;
  constexpr float chest = 0.2f;
  if (auto camera = m_camera->GetCamera(); camera && isUndone) {
    m_end->Show({camera->Keep(),
                 {middle.x * screen.width / 2, (middle.y + chest) * screen.height / 2},
                 m_side < 0,
                 m_inks},
                m_giant.places.ending);
  }
  for (const Struck& struck : std::exchange(m_struck, {})) {
    struck.hero->Stage({});
    // On the field he falls while one sees it again.
    if (struck.since >= 0 && m_staging.Throws())
      struck.hero->SetHeroSkillNow(struck.isSlain ? "Generic_Landed" : struck.hero->WayDown(),
                                   m_time + m_passed);
  }
  m_print = m_giant.drawing = nullptr;
  m_striker->SetMainTexture(nullptr);
  m_gaze->SetActive(false);
  m_camera->ShowInstead(nullptr);
  m_camera->Frame().MagnifyBy(0);
  m_camera->ResetCameraPara();
}
