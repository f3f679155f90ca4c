// Tune: notes made up for a name: a loop of music for what is called "...BG", else a short sound. They keep
// to the five tones of old Chinese music, on a plucked string and a drum.
#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/base/Numbers.h"

class Tune {
 public:
  struct Note {
    float start;
    int tone;  // five to an octave
    float volume;
  };

  explicit Tune(const Text& name);

  float GetLength() const { return m_length; }  // seconds
  AudioClip::Samples Play() const;

 private:
  void MakeSound(const Text& name);
  void MakeMusic(bool isBattle);

  Random m_chance;
  std::vector<Note> m_notes;
  float m_length = 0;
  bool m_loops = false;
};
