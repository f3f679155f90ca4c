// Band: plays the music that is made up for a name. It stops where nobody hears it any more, and goes on from
// there. The orchestra plays for one of them at a time.
#pragma once

#include <cstdint>
#include <span>

#include "engine/audio/Music.h"

class Band {
 public:
  // The one for this name, which stays to the program's end, since the sound device may still ask it.
  static Band& For(const Text& name);
  explicit Band(Music music) : m_music(std::move(music)) {}

  // Called by the sound device's own thread: these allocate nothing and wait for nobody.
  void Play(std::span<std::int16_t> samples);  // left and right by turns
  void Rest();

  static Scale HeardScale();  // of the music that was heard last

 private:
  Music m_music;
  double m_left = 0;  // samples of this quaver
};
