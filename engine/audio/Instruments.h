// Instruments: a plucked string, what is blown or bowed, and a drum. They give a tone sample by sample, at
// full loudness, and allocate nothing, so that the sound device's own thread can play them.
#pragma once

#include <array>

// Its shape goes round in a loop that takes away the high tones.
class PluckedString {
 public:
  static constexpr float rises = 0.003f, fades = 0.25f;  // seconds
  void Begin(float pitch);                               // 65 Hz or more
  float Next();

 private:
  std::array<float, 700> m_shape;
  int m_size = 1, m_at = 0;
  float m_kept = 0, m_turn = 0, m_before = 0, m_meanBefore = 0, m_passed = 0;
};

// What makes a flute or a fiddle of a tone that is held.
struct Timbre {
  std::array<float, 7> partials;
  float shakes;  // half tones up and down
};
extern const Timbre flute, fiddle;

class HeldTone {
 public:
  static constexpr float rises = 0.07f, fades = 0.08f;
  void Begin(float pitch, const Timbre& timbre);
  float Next();

 private:
  void Turn();

  const Timbre* m_timbre = &flute;
  float m_pitch = 0, m_round = 0;  // of 1
  int m_time = 0;                  // samples
  float m_sine = 0, m_cosine = 0, m_sineStep = 0, m_cosineStep = 0;
};

// A skin swings in several ways at once, the higher the shorter.
class Drum {
 public:
  static constexpr float rises = 0.001f, fades = 0.1f;
  void Begin(float pitch);
  float Next();

 private:
  struct Swing {
    float sine, cosine, sineStep, cosineStep;
  };
  std::array<Swing, 4> m_swings;
};

// Echoes from the walls.
class Room {
 public:
  float Answer(float sound);

 private:
  template <int size>
  struct Wall {
    std::array<float, size> heard = {};
    int at = 0;
    float dull = 0;
    float Echo(float sound);
    float Spread(float sound);  // makes single echoes smooth
  };
  Wall<1543> m_first;
  Wall<1853> m_second;
  Wall<2207> m_third;
  Wall<2467> m_fourth;
  Wall<225> m_near;
  Wall<556> m_far;
};
