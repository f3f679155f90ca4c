// Band: plays the music that is made up for a name. It stops where nobody hears it any more, and goes on from
// there.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/audio/Instruments.h"
#include "engine/audio/Music.h"

class Band {
 public:
  // The one for this name, which stays to the program's end, since the sound device may still ask it.
  static Band& For(const Text& name);
  explicit Band(Music music) : m_music(std::move(music)) {}

  // Called by the sound device's own thread: allocates nothing and waits for nobody.
  void Play(std::span<std::int16_t> samples);

 private:
  template <class Instrument>
  struct Part {
    Instrument instrument;
    int time = 0, end = 0;  // samples; it waits below 0
    float volume = 0;
  };
  template <class Parts, class... Timbres>
  void Begin(Parts& parts, const Note& note, const Timbres&... timbre);
  void BeginQuaver();

  struct Players {
    std::array<Part<PluckedString>, 20> strings;
    std::array<Part<HeldTone>, 8> held;
    std::array<Part<Drum>, 8> drums;
    Room room;
  };

  Music m_music;
  std::optional<Players>
      m_players;      // from the first Play() on: fresh memory takes a while, and nobody waits for it there
  double m_left = 0;  // samples of this quaver
};
