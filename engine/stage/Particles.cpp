/*
 * Moves, ages and emits spots, and gives them to the ScenePicture. In a frame those in flight go
 * on first; then m_time decides whether the run waits, ends or emits, and m_due gathers the spots
 * that are owed. Stop ends the emitting while the spots live out their time, whereas a pause holds
 * them as well.
 */
#include "engine/stage/Particles.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(Particles)
    .Base<Renderer>()
    .Field("startDelay", &Particles::startDelay)
    .Field("duration", &Particles::duration)
    .Field("loop", &Particles::loop)
    .Field("playsWhenShown", &Particles::playsWhenShown)
    .Field("emits", &Particles::emits)
    .Field("playbackSpeed", &Particles::playbackSpeed)
    .Field("rate", &Particles::rate)
    .Field("lifetime", &Particles::lifetime)
    .Field("startSpeed", &Particles::startSpeed)
    .Field("startSize", &Particles::startSize)
    .Field("spread", &Particles::spread)
    .Field("startColor", &Particles::startColor);

void Particles::OnEnabled() {
  Listed::OnEnabled();
  m_spots.clear();  // those of the last time, elsewhere
  if (playsWhenShown) Play();
}

void Particles::Play() {
  // After a pause in a run the time goes on where it was; otherwise the run begins again, even if
  // it is playing.
  if (!std::exchange(m_paused, false) || !m_playing) m_time = 0;
  m_playing = true;
}

void Particles::Stop() {
  m_playing = m_paused = false;
  m_time = 0;
}

void Particles::Pause(bool withChildren) {
  m_paused = true;
  if (!withChildren) return;
  // Play has no such choice, so each of these must be played again by itself.
  for (const Ref<Particles>& below : Owner()->All<Particles>()) below->m_paused = true;
}

// They have their own chance, so that what is only for the eye changes nothing in the game.
void Particles::OnFrame() {
  if (m_paused) return;
  static Random chance(7);
  float step = Clock::Delta() * playbackSpeed;
  for (Spot& spot : m_spots) spot.age += step, spot.place += spot.way * step;
  std::erase_if(m_spots, [this](const Spot& spot) { return spot.age > lifetime; });
  if (!m_playing) return;
  m_time += step;
  // In a loop m_time simply runs on, so startDelay is waited for once and not before each round.
  if (m_time > startDelay + duration && !loop) return Stop();
  if (m_time < startDelay || !emits || !areShown) return;
  float scale = GetScale();
  // Parts of a spot are carried over: a rate of 12 gives 0.2 in a sixtieth of a second, so one
  // comes in about five frames. The cap of 50 keeps a long frame from bringing a flood.
  for (m_due = std::min(m_due + step * rate, 50.f); m_due >= 1; --m_due) {
    auto any = [&](float most) { return chance.Float(-most, most); };
    Vec3 aside = {any(spread), any(spread) / 2, any(spread)};
    Vec3 way = Vec3{any(0.5f), 1, any(0.5f)} * startSpeed;
    m_spots.push_back({Owner()->Position() + aside * scale, way * scale, 0});
  }
}

float Particles::GetScale() const {
  return std::abs(Owner()->WorldScale().x);
}

// Where the material has a running time, a gleam passes over them from left to right, once in a twentieth of
// it: what lies below it is larger.
void Particles::Draw(ScenePicture& picture) const {
  Color color = Paint(startColor);
  Ref<Material> material = GetSharedMaterial();
  bool hasGleam = material && material->Has("_UntiyTime");
  // Runs from -2 to 2, where 1 is the spread's rim, so it comes in and goes out beyond where spots
  // begin. A time of 0.03 gives 0.6 * 4 - 2 = 0.4.
  float gleam = hasGleam ? std::fmod(material->GetFloat("_UntiyTime") * 20, 1.f) * 4 - 2 : 0;
  float scale = GetScale();
  for (const Spot& spot : m_spots) {
    float left = 1 - spot.age / lifetime;
    float aside = (spot.place.x - Owner()->Position().x) / std::max(spread * scale, 0.01f);
    // Twice the size right under the gleam, 1.5 times at a quarter of the spread from it, and as
    // usual from half on.
    float grown = hasGleam ? 1 + std::max(0.f, 1 - std::abs(aside - gleam) * 2) : 1;
    picture.AddSpot(spot.place, startSize * scale * grown * (0.4f + 0.6f * left),
                    {color.r, color.g, color.b, color.a * left});
  }
}
