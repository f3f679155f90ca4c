// Tune: a short sound made up for a name, of the five tones of old Chinese music, on a plucked string and a
// drum.
#pragma once

#include "engine/audio/AudioClip.h"

class Tune {
 public:
  explicit Tune(const Text& name);

  float GetLength() const;  // seconds
  AudioClip::Samples Play() const;

 private:
  std::vector<int> m_tones;  // five to an octave
  float m_step = 0.1f;       // seconds from tone to tone
};
