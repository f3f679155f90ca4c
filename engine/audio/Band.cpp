/*
 * Feeds made-up music to the orchestra, quaver by quaver, until the piece of sound asked for is
 * full. The bands share the orchestra: the first to play holds it until its Rest, and meanwhile
 * the others leave their samples untouched.
 */
#include "engine/audio/Band.h"

#include <algorithm>
#include <atomic>
#include <map>

#include "engine/audio/Mixer.h"

namespace {

Band* playing = nullptr;
std::atomic<Scale> heard = Scale();

}  // namespace

Band& Band::For(const Text& name) {
  static auto& bands = *new std::map<Text, Band*>();
  Band*& band = bands[name];
  if (!band) band = new Band(Music(name, Random()));
  return *band;
}

Scale Band::HeardScale() {
  return heard;
}

void Band::Play(std::span<std::int16_t> samples) {
  Orchestra* orchestra = Orchestra::ForMusic();
  if (!playing) playing = this;
  if (!orchestra || playing != this) return;
  while (!samples.empty()) {
    if (m_left < 1) {
      for (const Note& note : m_music.NextQuaver()) orchestra->Begin(note);
      // Added, not set, so that the part of a sample left over isn't lost: at 76 beats a minute a
      // quaver has 17407.9 samples.
      m_left += m_music.QuaverLength() * Mixer::Rate;
      heard = m_music.GetScale();
    }
    std::size_t count = std::min(samples.size() / 2, static_cast<std::size_t>(m_left));
    orchestra->Play(samples.first(2 * count), m_music.Volume());
    samples = samples.subspan(2 * count);
    m_left -= count;
  }
}

void Band::Rest() {
  if (playing != this) return;
  playing = nullptr;
  if (Orchestra* orchestra = Orchestra::ForMusic()) orchestra->FallSilent();
}
