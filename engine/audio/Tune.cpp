#include "engine/audio/Tune.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/Mixer.h"
#include "engine/base/Math.h"

namespace {

constexpr int kDrum = -100;  // in place of a tone

// What a word in a sound's name calls for.
struct Motif {
  const char* word;
  std::vector<int> tones;
  float step;  // seconds from tone to tone
};
const Motif motifs[] = {
    {"Drum", {kDrum, kDrum, kDrum}, 0.22f},
    {"Lose", {7, 5, 3, 0}, 0.2f},
    {"Fail", {4, 1}, 0.12f},
    {"Btn", {10}, 0.02f},
    {"Tab", {12}, 0.02f},
    {"Press", {8}, 0.02f},
    {"Win", {5, 7, 8, 10, 12}, 0.12f},
    {"Reward", {8, 10, 13}, 0.08f},
    {"Succ", {5, 8, 10}, 0.08f},
    {"Up", {5, 6, 8, 10}, 0.06f},
    {"Star", {10, 12, 15}, 0.07f},
    {"Money", {15, 13, 15}, 0.05f},
    {"Fight", {kDrum, kDrum, 5}, 0.15f},
};

float PitchOf(int tone) {
  constexpr int halfTones[] = {0, 2, 4, 7, 9};
  int octave = static_cast<int>(std::floor(tone / 5.f));
  return 146.8f * std::exp2(octave + halfTones[tone - octave * 5] / 12.f);
}

// A string goes round in a loop that takes away its high tones, as plucking leaves it.
std::vector<float> Pluck(float pitch, Random& chance) {
  std::vector<float> string(static_cast<int>(Mixer::Rate / pitch)), sound(Mixer::Rate * 3 / 2);
  for (float& point : string) point = chance.Float(-1, 1);
  std::size_t at = 0;
  for (float& sample : sound) {
    std::size_t next = at + 1 < string.size() ? at + 1 : 0;
    sample = string[at];
    string[at] = 0.498f * (string[at] + string[next]);
    at = next;
  }
  return sound;
}

std::vector<float> Drum() {
  std::vector<float> sound(Mixer::Rate / 2);
  for (std::size_t i = 0; i < sound.size(); ++i) {
    float time = i / float(Mixer::Rate);
    sound[i] = 2 * std::exp(-9 * time) * std::sin(420 * time + 12 * (1 - std::exp(-20 * time)));
  }
  return sound;
}

// Keeps loud places within -1 and 1, nearly as tanh does, in a fraction of its time.
float Soften(float sample) {
  float x = Clamp(sample, -3.f, 3.f);
  return x * (27 + x * x) / (27 + 9 * x * x);
}

}  // namespace

Tune::Tune(const Text& name) : m_chance(static_cast<std::uint32_t>(std::hash<Text>()(name))) {
  name.Contains("BG") ? MakeMusic(name) : MakeSound(name);
}

void Tune::MakeSound(const Text& name) {
  Motif motif = {"", {m_chance.Int(3, 8), m_chance.Int(6, 11)}, 0.1f};
  for (const Motif& known : motifs) {
    if (name.Contains(known.word)) motif = known;
  }
  for (int tone : motif.tones) {
    m_notes.push_back({m_length, tone, 0.6f});
    m_length += motif.step;
  }
  m_length += motif.step * 4;  // until it has faded
}

// Four lines of four bars, the third one different; each walks up and down and rests on the ground tone.
void Tune::MakeMusic(const Text& name) {
  bool isBattle = name.Contains("Fight") || name.Contains("War") || name.Contains("Army");
  float beat = 60.f / (isBattle ? m_chance.Int(112, 132) : m_chance.Int(66, 84));
  auto makeLine = [&] {
    std::vector<Note> line;
    int tone = m_chance.Int(7, 12);
    for (float at = 0; at < 14;) {
      line.push_back({at, tone, m_chance.Float(0.35f, 0.5f)});
      at += m_chance.Int(0, 3) ? 1 : isBattle ? 0.5f : 2;
      tone = Clamp(tone + m_chance.IntIncl(-2, 2), 5, 15);
    }
    line.push_back({14, 10, 0.45f});
    for (float bar = 0; bar < 16; bar += 4) {
      line.push_back({bar, 0, 0.5f});
      line.push_back({bar + 2, m_chance.Int(1, 4), 0.35f});
      for (float hit = 0; isBattle && hit < 4; hit += hit == 2 ? 0.5f : 1)
        line.push_back({bar + hit, kDrum, 0.3f});
    }
    return line;
  };
  std::vector<Note> usual = makeLine(), other = makeLine();
  for (int line = 0; line < 4; ++line) {
    for (Note note : line == 2 ? other : usual) {
      note.start = (note.start + line * 16) * beat;
      m_notes.push_back(note);
    }
  }
  m_length = 64 * beat;
  m_loops = true;
}

AudioClip::Samples Tune::Play() const {
  std::vector<float> mixed(static_cast<std::size_t>(m_length * Mixer::Rate));
  Random chance = m_chance;
  std::map<int, std::vector<float>> sounds;  // by tone
  for (const Note& note : m_notes) {
    std::vector<float>& sound = sounds[note.tone];
    if (sound.empty()) sound = note.tone == kDrum ? Drum() : Pluck(PitchOf(note.tone), chance);
    std::size_t start = static_cast<std::size_t>(note.start * Mixer::Rate);
    std::size_t count = std::min(sound.size(), mixed.size() - start);
    for (std::size_t i = 0; i < count; ++i) mixed[start + i] += sound[i] * note.volume;
    // What is left at the end of a loop is heard at its start.
    for (std::size_t i = count; m_loops && i < sound.size(); ++i) mixed[i - count] += sound[i] * note.volume;
  }
  AudioClip::Samples samples(mixed.size());
  for (std::size_t i = 0; i < mixed.size(); ++i) {
    float fade = m_loops ? 1 : std::min(1.f, 4.f * (mixed.size() - i) / mixed.size());
    samples[i] = static_cast<std::int16_t>(Soften(mixed[i] * 1.8f) * fade * 30000);
  }
  return samples;
}
