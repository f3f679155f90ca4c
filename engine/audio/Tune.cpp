#include "engine/audio/Tune.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "engine/audio/Mixer.h"
#include "engine/base/Math.h"

namespace {

constexpr int kDrum = -100;  // in place of a tone

// --- Short sounds.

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
    {"Tab", {12}, 0.02f},
    {"Btn", {10}, 0.02f},
    {"Drum", {kDrum, kDrum, kDrum}, 0.22f},
};

// --- Music: lines of four bars, each with its chords.

using Chord = std::array<int, 3>;  // its ground first
constexpr Chord D = {0, 2, 3}, E = {1, 3, 4}, A = {-2, 0, 1}, B = {-1, 0, 2};
constexpr Chord lines[][4] = {{D, B, E, A}, {D, E, A, D}, {B, D, E, B}, {B, E, D, A}, {E, B, A, D}};
// No two lines follow each other twice, wherever it ends and begins anew.
constexpr int order[] = {0, 1, 2, 3, 4, 2, 1, 3};
constexpr int arch[] = {0, 2, 1, 0};  // how high each bar of a line begins

struct Step {
  float beats;
  int up;  // from the bar's first tone
};
using Figure = std::vector<Step>;  // what is sung in a bar

struct Mood {
  int slowest, fastest;  // beats a minute
  float volume;          // of the strings
  std::vector<Figure> figures;
  std::vector<float> drums;  // when they are beaten in a bar
};
const Mood calm = {
    .slowest = 66,
    .fastest = 80,
    .volume = 0.3f,
    .figures = {{{2, 0}, {1, 1}, {1, 2}},
                {{1, 0}, {1, 1}, {2, -1}},
                {{1.5f, 0}, {0.5f, 1}, {2, 2}},
                {{1, 0}, {1, -1}, {1, -2}, {1, -1}},
                {{3, 0}, {1, -1}}},
    .drums = {},
};
const Mood battle = {
    .slowest = 112,
    .fastest = 128,
    .volume = 0.27f,
    .figures = {{{1, 0}, {0.5f, 1}, {0.5f, 2}, {1, 1}, {1, 0}},
                {{0.5f, 0}, {0.5f, 1}, {1, 2}, {0.5f, 1}, {0.5f, 0}, {1, -1}},
                {{1.5f, 0}, {0.5f, -1}, {1, 1}, {1, 2}},
                {{1, 0}, {1, 2}, {0.5f, 1}, {0.5f, 0}, {1, 1}}},
    .drums = {0, 1, 2, 2.5f, 3},
};

// The chord's tone, in whichever octave, that is nearest.
int Nearest(int tone, const Chord& chord) {
  auto isIn = [&](int tone) {
    return std::any_of(chord.begin(), chord.end(), [&](int own) { return (tone - own) % 5 == 0; });
  };
  int away = 0;
  while (!isIn(tone + away) && !isIn(tone - away)) ++away;
  return isIn(tone + away) ? tone + away : tone - away;
}

// Two bars alike, another one, and a tone to rest on; below them the chord's strings one by one.
std::vector<Tune::Note> MakeLine(const Chord (&chords)[4], const Mood& mood, int usual, Random& chance) {
  int figures = mood.figures.size();
  const Figure& other = mood.figures[(usual + chance.Int(1, figures)) % figures];
  const Figure bars[] = {mood.figures[usual], mood.figures[usual], other, {{4, 0}}};
  std::vector<Tune::Note> line;
  int low = chance.Int(6, 10);
  for (int bar = 0; bar < 4; ++bar) {
    float at = bar * 4;
    for (int beat = 0; beat < 4; ++beat)
      line.push_back({at + beat, chords[bar][beat == 3 ? 1 : beat], mood.volume / (beat ? 2 : 1)});
    for (float beat : mood.drums) line.push_back({at + beat, kDrum, 0.15f});
    int first = Nearest(low + arch[bar], chords[bar]);
    for (auto [beats, up] : bars[bar]) {
      line.push_back({at, first + up, mood.volume});
      at += beats;
    }
  }
  return line;
}

// --- What they are played on.

float PitchOf(int tone) {
  constexpr int halfTones[] = {0, 2, 4, 7, 9};
  int octave = static_cast<int>(std::floor(tone / 5.f));
  return 146.8f * std::exp2(octave + halfTones[tone - octave * 5] / 12.f);
}

// A string that is plucked near its end: its shape goes round in a loop that takes away the high tones.
std::vector<float> Pluck(float pitch) {
  constexpr float begins = 0.003f, rings = 2, fades = 0.5f;  // seconds
  constexpr float pluckedAt = 0.2f;                          // of its length
  float kept = std::exp(-1.5f / pitch);                      // in each round
  float round = Mixer::Rate / pitch - 0.5f;  // in samples; the mean of two neighbours lies half a one back
  std::vector<float> string(static_cast<std::size_t>(round - 0.1f));
  for (std::size_t i = 0; i < string.size(); ++i)
    string[i] = i < string.size() * (1 - pluckedAt) ? pluckedAt : pluckedAt - 1;
  // An all-pass filter waits for the part of a sample that is still missing, else high tones would be sharp.
  float missing = round - string.size(), turn = (1 - missing) / (1 + missing);
  float before = 0, meanBefore = 0, passed = 0;
  std::vector<float> sound(static_cast<std::size_t>(rings * Mixer::Rate));
  for (std::size_t i = 0; i < sound.size(); ++i) {
    float& point = string[i % string.size()];
    float mean = kept * (point + before) / 2;
    before = point;
    passed = turn * (mean - passed) + meanBefore;
    meanBefore = mean;
    point = passed;
    float time = i / float(Mixer::Rate);
    sound[i] = passed * std::min({1.f, time / begins, (rings - time) / fades});
  }
  return sound;
}

// High enough to be heard from small loudspeakers.
std::vector<float> Drum() {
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

Tune::Tune(const Text& name) : m_chance(static_cast<std::uint32_t>(std::hash<Text>()(name))) {
  name.Contains("BG") ? MakeMusic(name.Contains("Fight")) : MakeSound(name);
}

void Tune::MakeSound(const Text& name) {
  Motif motif = {"", {m_chance.Int(3, 8), m_chance.Int(6, 11)}, 0.1f};
  for (const Motif& known : motifs) {
    if (!name.Contains(known.word)) continue;
    motif = known;
    break;
  }
  for (int tone : motif.tones) {
    m_notes.push_back({m_length, tone, 0.33f});
    m_length += motif.step;
  }
  m_length += motif.step * 4;  // until it has faded
}

// As many lines as a minute takes.
void Tune::MakeMusic(bool isBattle) {
  const Mood& mood = isBattle ? battle : calm;
  float beat = 60.f / m_chance.Int(mood.slowest, mood.fastest);
  std::vector<std::vector<Note>> sung;
  int figures = mood.figures.size();
  int usual = m_chance.Int(0, figures);  // another for each line, else some would be alike
  for (const auto& chords : lines) sung.push_back(MakeLine(chords, mood, usual++ % figures, m_chance));
  for (int line : order) {
    for (Note note : sung[line]) {
      note.start = m_length + note.start * beat;
      m_notes.push_back(note);
    }
    m_length += 16 * beat;
    if (m_length >= 60) break;
  }
  m_loops = true;
}

AudioClip::Samples Tune::Play() const {
  std::vector<float> mixed(static_cast<std::size_t>(m_length * Mixer::Rate));
  std::map<int, std::vector<float>> sounds;  // by tone
  for (const Note& note : m_notes) {
    std::vector<float>& sound = sounds[note.tone];
    if (sound.empty()) sound = note.tone == kDrum ? Drum() : Pluck(PitchOf(note.tone));
    std::size_t start = static_cast<std::size_t>(note.start * Mixer::Rate);
    std::size_t count = std::min(sound.size(), mixed.size() - start);
    for (std::size_t i = 0; i < count; ++i) mixed[start + i] += sound[i] * note.volume;
    // What is left at the end of a loop is heard at its start.
    for (std::size_t i = count; m_loops && i < sound.size(); ++i) mixed[i - count] += sound[i] * note.volume;
  }
  AudioClip::Samples samples(mixed.size());
  for (std::size_t i = 0; i < mixed.size(); ++i) {
    float fade = m_loops ? 1 : std::min(1.f, 4.f * (mixed.size() - i) / mixed.size());
    samples[i] = static_cast<std::int16_t>(Clamp(mixed[i], -1.f, 1.f) * fade * 32000);
  }
  return samples;
}
