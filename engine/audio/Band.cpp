#include "engine/audio/Band.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/Mixer.h"

Band& Band::For(const Text& name) {
  static auto& bands = *new std::map<Text, Band*>();
  Band*& band = bands[name];
  if (!band) band = new Band(Music(name, Random()));
  return *band;
}

template <class Parts, class... Timbres>
void Band::Begin(Parts& parts, const Note& note, const Timbres&... timbre) {
  auto free =
      std::find_if(parts.begin(), parts.end(), [](const auto& part) { return part.time >= part.end; });
  if (free == parts.end()) return;
  free->instrument.Begin(440 * std::exp2((note.tone - 69) / 12.f), timbre...);
  free->time = -static_cast<int>(note.wait * Mixer::Rate);
  free->end = static_cast<int>((note.length + free->instrument.fades) * Mixer::Rate);
  free->volume = note.volume;
}

void Band::BeginQuaver() {
  for (const Note& note : m_music.NextQuaver()) {
    switch (note.player) {
      case Note::Zither:
        Begin(m_players->strings, note);
        break;
      case Note::Drum:
        Begin(m_players->drums, note);
        break;
      default:
        Begin(m_players->held, note, note.player == Note::Flute ? flute : fiddle);
    }
  }
  m_left += m_music.QuaverLength() * Mixer::Rate;
}

void Band::Play(std::span<std::int16_t> samples) {
  if (!m_players) m_players.emplace();
  while (!samples.empty()) {
    if (m_left < 1) BeginQuaver();
    std::array<float, 256> mixed = {};
    std::size_t count = std::min({samples.size(), mixed.size(), static_cast<std::size_t>(m_left)});
    auto add = [&](auto& parts) {
      for (auto& [instrument, time, end, volume] : parts) {
        constexpr float aSample = 1.f / Mixer::Rate;
        float rise = aSample / instrument.rises, fade = aSample / instrument.fades;
        for (std::size_t i = 0; i < count && time < end; ++i) {
          if (time++ < 0) continue;
          mixed[i] += instrument.Next() * volume * std::min({1.f, time * rise, (end - time) * fade});
        }
      }
    };
    add(m_players->strings), add(m_players->held), add(m_players->drums);
    for (std::size_t i = 0; i < count; ++i) {
      float sound = mixed[i] + m_players->room.Answer(mixed[i]) / 10;
      samples[i] = static_cast<std::int16_t>(std::clamp(sound, -1.f, 1.f) * 32767);
    }
    samples = samples.subspan(count);
    m_left -= count;
  }
}
