// Tune: a short sound made up for a name, of a few notes in the scale of the music that is heard.
#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/Music.h"

class Tune {
 public:
  struct Voice {
    Instrument instrument = Instrument::Zither;
    std::vector<int> steps;  // of the scale
    float pause = 0.1f;      // seconds from tone to tone
    float strength = 0.8f;   // of the last tone
    float first = strength;  // and of the first one
    float wait = 0;
  };

  explicit Tune(const Text& name);

  float GetLength() const;                                // seconds
  float GetMusicBeside() const { return m_musicBeside; }  // see AudioClip
  AudioClip::Samples Play(const Scale& scale) const;

 private:
  std::vector<Voice> m_voices;
  float m_fades = 0;  // seconds after the last tone
  float m_musicBeside = 1;
  int m_higher = 0;  // in steps
};
