#include "engine/audio/Instruments.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Mixer.h"

constexpr float fullTurn = 6.2831853f;

void PluckedString::Begin(float pitch) {
  constexpr float pluckedAt = 0.2f;          // of its length
  m_kept = std::exp(-1.5f / pitch);          // in each round
  float round = Mixer::Rate / pitch - 0.5f;  // in samples; the mean of two neighbours lies half a one back
  m_size = static_cast<int>(round - 0.1f);
  for (int i = 0; i < m_size; ++i) m_shape[i] = i < m_size * (1 - pluckedAt) ? pluckedAt : pluckedAt - 1;
  // An all-pass filter waits for the part of a sample that is still missing, else high tones would be sharp.
  float missing = round - m_size;
  m_turn = (1 - missing) / (1 + missing);
  m_at = 0;
  m_before = m_meanBefore = m_passed = 0;
}

float PluckedString::Next() {
  float& point = m_shape[m_at];
  if (++m_at == m_size) m_at = 0;
  float mean = m_kept * (point + m_before) / 2;
  m_before = point;
  m_passed = m_turn * (mean - m_passed) + m_meanBefore;
  m_meanBefore = mean;
  return point = m_passed;
}

const Timbre flute = {{1, 0.25f, 0.08f}, 0.09f};
const Timbre fiddle = {{1, 1 / 2.f, 1 / 3.f, 1 / 4.f, 1 / 5.f, 1 / 6.f, 1 / 7.f}, 0.2f};

void HeldTone::Begin(float pitch, const Timbre& timbre) {
  m_timbre = &timbre;
  m_pitch = pitch;
  m_round = 0;
  m_time = 0;
}

// It comes from a little below, and shakes once it has stood for a while.
void HeldTone::Turn() {
  constexpr int atOnce = 64;  // samples with the same pitch
  if (m_time++ % atOnce) return;
  float time = m_time / float(Mixer::Rate);
  float below = 0.33f * std::max(0.f, 1 - time / 0.1f);
  float shaken = m_timbre->shakes * std::min(1.f, time / 0.6f) * std::sin(fullTurn * 5.2f * time);
  float step = m_pitch * std::exp2((shaken - below) / 12) / Mixer::Rate;
  m_sine = std::sin(fullTurn * m_round), m_cosine = std::cos(fullTurn * m_round);
  m_sineStep = std::sin(fullTurn * step), m_cosineStep = std::cos(fullTurn * step);
  m_round += step * atOnce;
  m_round -= std::floor(m_round);
}

// Each partial follows from the two before it.
float HeldTone::Next() {
  Turn();
  float sound = 0, before = 0, partial = m_sine;
  for (float loudness : m_timbre->partials) {
    sound += loudness * partial;
    float next = 2 * m_cosine * partial - before;
    before = partial;
    partial = next;
  }
  float sine = m_sine * m_cosineStep + m_cosine * m_sineStep;
  m_cosine = m_cosine * m_cosineStep - m_sine * m_sineStep;
  m_sine = sine;
  return sound;
}

void Drum::Begin(float pitch) {
  constexpr struct {
    float height, loudness, fades;  // the last a second
  } ways[] = {{1, 1, 9}, {1.59f, 0.4f, 14}, {2.3f, 0.3f, 22}, {4.3f, 0.5f, 45}};
  for (std::size_t i = 0; i < m_swings.size(); ++i) {
    float step = fullTurn * pitch * ways[i].height / Mixer::Rate;
    float kept = std::exp(-ways[i].fades / Mixer::Rate);
    m_swings[i] = {0, ways[i].loudness, kept * std::sin(step), kept * std::cos(step)};
  }
}

float Drum::Next() {
  float sound = 0;
  for (auto& [sine, cosine, sineStep, cosineStep] : m_swings) {
    float next = sine * cosineStep + cosine * sineStep;
    cosine = cosine * cosineStep - sine * sineStep;
    sound += sine = next;
  }
  return sound;
}

template <int size>
float Room::Wall<size>::Echo(float sound) {
  float& point = heard[at];
  if (++at == size) at = 0;
  float echo = point;
  dull += 0.6f * (echo - dull);
  point = sound + 0.8f * dull;
  return echo;
}

template <int size>
float Room::Wall<size>::Spread(float sound) {
  constexpr float share = 0.7f;
  float& point = heard[at];
  if (++at == size) at = 0;
  float before = point;
  point = sound + share * before;
  return before - share * point;
}

float Room::Answer(float sound) {
  float echoes = m_first.Echo(sound) + m_second.Echo(sound) + m_third.Echo(sound) + m_fourth.Echo(sound);
  return m_far.Spread(m_near.Spread(echoes));
}
