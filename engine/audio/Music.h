// Music: what is played in a place, quaver by quaver and without an end. Written melodies follow each other;
// who sings them, in which key and over what is made up meanwhile, so that nobody tires of it within an hour.
#pragma once

#include <vector>

#include "engine/base/Numbers.h"

struct Note {
  enum Player { Zither, Flute, Fiddle, Drum } player;
  int tone;            // half tones; 69 is the A of 440 Hz
  float wait, length;  // seconds
  float volume;
};

struct Place;
struct Theme;

class Music {
 public:
  // Chance decides with which melody it begins, and how exactly it is played.
  Music(const Text& name, Random chance);

  float QuaverLength() const;  // seconds
  // What begins within the next one. Allocates nothing.
  const std::vector<Note>& NextQuaver();

 private:
  void BeginPart();
  void BeginBar(int chord);
  void Accompany(int quaver);
  void Sing(int quaver);
  void Sing(int step, float wait, float quavers);
  void Add(Note::Player player, int tone, float wait, float quavers, float volume);
  int ToneOf(int step) const;
  int Nearest(int tone) const;

  const Place& m_place;
  std::vector<const Theme*> m_themes;
  Random m_chance;
  std::vector<Note> m_notes;
  int m_part = 0, m_quaver = 0;

  const Theme* m_theme = nullptr;
  bool m_isSung = false;
  Note::Player m_singer = Note::Zither;
  int m_key = 0;
  float m_swell = 1;  // from part to part
  int m_pattern = 0;
  std::array<int, 5> m_chord = {};  // the ground, the fifth and the octave, and two tones above
  int m_held = 0;
};
