#include "engine/audio/Tune.h"

#include <algorithm>

#include "engine/audio/Mixer.h"
#include "engine/base/Numbers.h"

namespace {

// What a word in a sound's name calls for; the first one that fits does.
struct Motif {
  const char* word;
  Instrument instrument;
  std::vector<int> steps;
  float pause;            // seconds from tone to tone
  float strength = 0.8f;  // less for what is heard all the time
};
const Motif motifs[] = {
    {"Win", Instrument::Dulcimer, {1, 3, 4, 6, 8}, 0.12f},
    {"Lose", Instrument::LongFlute, {5, 3, 2, 0}, 0.2f},
    {"Fight", Instrument::GreatDrum, {-7, -7, -4}, 0.15f},
    {"Fail", Instrument::Lute, {0, -3}, 0.12f},
    {"Money", Instrument::Bells, {11, 9, 11}, 0.05f},
    {"Cost", Instrument::Bells, {13, 11}, 0.06f},
    {"Star", Instrument::Harp, {6, 8, 11}, 0.07f},
    {"Up", Instrument::Zither, {1, 2, 4, 6}, 0.06f},
    {"Succ", Instrument::Dulcimer, {1, 4, 6}, 0.08f},
    {"Reward", Instrument::Dulcimer, {9, 11, 13}, 0.08f},  // above a success, with which it is often heard
    {"Strengthen", Instrument::Drum, {-4}, 0.08f},
    {"Press", Instrument::Lute, {4}, 0.02f, 0.65f},
    {"Tab", Instrument::Lute, {9}, 0.02f, 0.65f},
    {"Btn", Instrument::Lute, {6}, 0.02f, 0.65f},
    {"Drum", Instrument::GreatDrum, {-7, -7, -7}, 0.22f},
};

}  // namespace

Tune::Tune(const Text& name) {
  for (const Motif& known : motifs) {
    if (!name.Contains(known.word)) continue;
    m_instrument = known.instrument;
    m_steps = known.steps;
    m_pause = known.pause;
    m_strength = known.strength;
    return;
  }
  Random chance(static_cast<std::uint32_t>(std::hash<Text>()(name)));
  m_steps = {chance.Int(-1, 4), chance.Int(2, 7)};
}

float Tune::GetLength() const {
  return m_pause * (m_steps.size() + 4);  // until it has faded
}

AudioClip::Samples Tune::Play(const Scale& scale) const {
  AudioClip::Samples samples(2 * static_cast<std::size_t>(GetLength() * Mixer::Rate));
  Orchestra* orchestra = Orchestra::ForSounds();
  if (!orchestra) return samples;
  for (int i = 0; int step : m_steps)
    orchestra->Begin({m_instrument, scale.ToneOf(step), m_pause * i++, GetLength(), m_strength});
  orchestra->Play(samples, 2);
  orchestra->FallSilent();
  for (std::size_t i = 0; i < samples.size(); ++i) {
    float fade = std::min(1.f, 4.f * (samples.size() - i) / samples.size());
    samples[i] = static_cast<std::int16_t>(samples[i] * fade);
  }
  return samples;
}
