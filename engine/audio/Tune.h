// Tune: a short sound made up for a name, of a few notes in the scale of the music that is heard.
#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/Music.h"

class Tune {
 public:
  explicit Tune(const Text& name);

  float GetLength() const;  // seconds
  AudioClip::Samples Play(const Scale& scale) const;

 private:
  Instrument m_instrument = Instrument::Zither;
  std::vector<int> m_steps;  // of the scale
  float m_pause = 0.1f;      // seconds from tone to tone
  float m_strength = 0.8f;
};
