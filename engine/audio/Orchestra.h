// Orchestra: recorded instruments that play notes. Those of old China are played by their nearest relatives
// in a sound font of Debian's; where that is missing, all is silent.
#pragma once

#include <array>
#include <cstdint>
#include <span>

enum class Instrument : std::uint8_t {
  Zither,
  Lute,
  Dulcimer,
  Harp,
  Flute,
  LongFlute,
  Ocarina,
  Fiddle,
  Shawm,
  MouthOrgan,
  Strings,
  Bells,
  GreatDrum,
  Drum,
  Kettledrum,
  WoodBlock,
  Cymbal,
  Gong,
};

struct Note {
  Instrument instrument;
  int tone;            // half tones; 69 is the A of 440 Hz
  float wait, length;  // seconds
  float strength;      // with which it is struck, blown or bowed: up to 1
  int from = 0;        // half tones away, where it begins to glide to its own
};

class Orchestra {
 public:
  // Reads the font on a thread of its own. Until that is done, and where there is none, both are none.
  static void Gather();
  static Orchestra* ForMusic();   // for the sound device's thread alone
  static Orchestra* ForSounds();  // for the main thread

  // These allocate nothing.
  void Begin(const Note& note);
  void Play(std::span<std::int16_t> samples, float volume);  // left and right by turns
  void FallSilent();

 private:
  struct Tone {
    int wait = 0, left = 0;  // samples until it begins, and then until it ends
    Note note{};
    float beside = 0;  // half tones that are left of the glide
  };
  void Start(Tone& tone);
  void Glide(Tone& tone, float beside);

  Orchestra(const char* font, bool hasEchoes);

  struct _fluid_synth_t* m_synth;
  std::array<Tone, 64> m_tones;
};
