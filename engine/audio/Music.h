// Music: what is played in a place, quaver by quaver and without an end. Written melodies follow each other;
// who sings them, in which key and over what is made up meanwhile, so that nobody tires of it within an hour.
#pragma once

#include <vector>

#include "engine/audio/Orchestra.h"
#include "engine/base/Numbers.h"

// The five tones to which melodies and short sounds keep.
struct Scale {
  int key = 62;  // its first tone
  bool isDark = false;

  int ToneOf(int step) const;  // 1 is the first one, 6 the same an octave higher
};

struct Place;
struct Singer;
struct Melody;

class Music {
 public:
  // Chance decides with which melody it begins, and how exactly it is played.
  Music(const Text& name, Random chance);

  float QuaverLength() const;  // seconds
  float Volume() const;
  Scale GetScale() const { return m_scale; }
  // What begins within the next one. Allocates nothing.
  const std::vector<Note>& NextQuaver();

 private:
  void BeginPart();
  void BeginBar(int chord);
  void Accompany(int bar, int quaver);
  void Sing(int quaver);
  void Sing(int step, float wait, float quavers);
  void Add(Instrument instrument, int tone, float wait, float quavers, float strength, int from = 0);
  int Nearest(int tone) const;

  const Place& m_place;
  std::vector<const Melody*> m_melodies;
  Random m_chance;
  std::vector<Note> m_notes;
  int m_part = 0, m_quaver = 0;

  const Melody* m_melody = nullptr;
  bool m_isSung = false;
  const Singer* m_singer = nullptr;
  int m_sung = 0;  // the last tone
  Scale m_scale;
  float m_swell = 1;  // from part to part
  float m_below = 1;  // how loud the others are: who plucks is drowned sooner than who blows or bows
  int m_figure = 0;
  std::array<int, 5> m_chord = {};  // the ground, the fifth and the octave, and two tones above
};
