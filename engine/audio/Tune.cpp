#include "engine/audio/Tune.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Instruments.h"
#include "engine/audio/Mixer.h"
#include "engine/base/Math.h"
#include "engine/base/Numbers.h"

namespace {

constexpr int kDrum = -100;  // in place of a tone

// What a word in a sound's name calls for; the first one that fits does.
struct Motif {
  const char* word;
  std::vector<int> tones;
  float step;  // seconds from tone to tone
};
const Motif motifs[] = {
    {"Win", {5, 7, 8, 10, 12}, 0.12f},
    {"Lose", {9, 7, 6, 4}, 0.2f},
    {"Fight", {kDrum, kDrum, 5}, 0.15f},
    {"Fail", {4, 1}, 0.12f},
    {"Money", {15, 13, 15}, 0.05f},
    {"Cost", {17, 15}, 0.06f},
    {"Star", {10, 12, 15}, 0.07f},
    {"Up", {5, 6, 8, 10}, 0.06f},
    {"Succ", {5, 8, 10}, 0.08f},
    {"Reward", {13, 15, 17}, 0.08f},  // above a success, with which it is often heard
    {"Strengthen", {kDrum}, 0.08f},
    {"Press", {8}, 0.02f},
    {"Tab", {13}, 0.02f},
    {"Btn", {10}, 0.02f},
    {"Drum", {kDrum, kDrum, kDrum}, 0.22f},
};

float PitchOf(int tone) {
  constexpr int halfTones[] = {0, 2, 4, 7, 9};
  int octave = static_cast<int>(std::floor(tone / 5.f));
  return 146.8f * std::exp2(octave + halfTones[tone - octave * 5] / 12.f);
}

std::vector<float> Pluck(float pitch) {
  constexpr float begins = 0.003f, rings = 2, fades = 0.5f;  // seconds
  PluckedString string;
  string.Begin(pitch);
  std::vector<float> sound(static_cast<std::size_t>(rings * Mixer::Rate));
  for (std::size_t i = 0; i < sound.size(); ++i) {
    float time = i / float(Mixer::Rate);
    sound[i] = string.Next() * std::min({1.f, time / begins, (rings - time) / fades});
  }
  return sound;
}

// High enough to be heard from small loudspeakers.
std::vector<float> Beat() {
  constexpr float rings = 0.5f;
  std::vector<float> sound(static_cast<std::size_t>(rings * Mixer::Rate));
  for (std::size_t i = 0; i < sound.size(); ++i) {
    float time = i / float(Mixer::Rate);
    sound[i] =
        (1 - time / rings) * std::exp(-12 * time) * std::sin(1250 * time + 12 * (1 - std::exp(-40 * time)));
  }
  return sound;
}

}  // namespace

Tune::Tune(const Text& name) {
  for (const Motif& known : motifs) {
    if (!name.Contains(known.word)) continue;
    m_tones = known.tones;
    m_step = known.step;
    return;
  }
  Random chance(static_cast<std::uint32_t>(std::hash<Text>()(name)));
  m_tones = {chance.Int(3, 8), chance.Int(6, 11)};
}

float Tune::GetLength() const {
  return m_step * (m_tones.size() + 4);  // until it has faded
}

AudioClip::Samples Tune::Play() const {
  std::vector<float> mixed(static_cast<std::size_t>(GetLength() * Mixer::Rate));
  for (std::size_t note = 0; note < m_tones.size(); ++note) {
    std::vector<float> sound = m_tones[note] == kDrum ? Beat() : Pluck(PitchOf(m_tones[note]));
    std::size_t start = static_cast<std::size_t>(note * m_step * Mixer::Rate);
    std::size_t count = std::min(sound.size(), mixed.size() - start);
    for (std::size_t i = 0; i < count; ++i) mixed[start + i] += sound[i] * 0.33f;
  }
  AudioClip::Samples samples(mixed.size());
  for (std::size_t i = 0; i < mixed.size(); ++i) {
    float fade = std::min(1.f, 4.f * (mixed.size() - i) / mixed.size());
    samples[i] = static_cast<std::int16_t>(Clamp(mixed[i], -1.f, 1.f) * fade * 32000);
  }
  return samples;
}
