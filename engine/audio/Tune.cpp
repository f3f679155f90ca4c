#include "engine/audio/Tune.h"

#include <algorithm>

#include "engine/audio/Mixer.h"
#include "engine/base/Numbers.h"

namespace {

// What a word in a sound's name calls for; the first one that fits does.
struct Motif {
  const char* word;
  std::vector<Tune::Voice> voices;
  float fades = 0;        // seconds after the last tone; else four pauses
  float musicBeside = 1;  // the part of its loudness that music keeps
};

// A card comes to rest, and its stars one after the other.
std::vector<Tune::Voice> Lands(int stars) {
  constexpr int steps[] = {11, 13, 16, 18};
  std::vector<int> rung(steps, steps + stars);
  return {{Instrument::Drum, {1}, 0, 0.6f},
          {Instrument::Bells, rung, 0.12f, 0.75f, 0.65f, 0.2f},
          {Instrument::Dulcimer, rung, 0.12f, 0.75f, 0.65f, 0.2f}};
}

const Motif motifs[] = {
    {"Win", {{Instrument::Dulcimer, {1, 3, 4, 6, 8}, 0.12f}}},
    {"Lose", {{Instrument::LongFlute, {5, 3, 2, 0}, 0.2f}}},
    {"Fight", {{Instrument::GreatDrum, {-7, -7, -4}, 0.15f}}},
    {"Fail", {{Instrument::Lute, {0, -3}, 0.12f}}},
    {"Money", {{Instrument::Bells, {11, 9, 11}, 0.05f}}},
    {"Cost", {{Instrument::Bells, {13, 11}, 0.06f}}},
    {"Star", {{Instrument::Harp, {6, 8, 11}, 0.07f}}},
    {"Up", {{Instrument::Zither, {1, 2, 4, 6}, 0.06f}}},
    {"Succ", {{Instrument::Dulcimer, {1, 4, 6}, 0.08f}}},
    {"Reward", {{Instrument::Dulcimer, {9, 11, 13}, 0.08f}}},  // above a success, often heard with it
    {"Strengthen", {{Instrument::Drum, {-4}, 0.08f}}},
    {"Press", {{Instrument::Lute, {4}, 0.02f, 0.65f}}},  // less for what is heard all the time
    {"Tab", {{Instrument::Lute, {9}, 0.02f, 0.65f}}},
    {"Btn", {{Instrument::Lute, {6}, 0.02f, 0.65f}}},
    {"Drum", {{Instrument::GreatDrum, {-7, -7, -7}, 0.22f}}},
    // A great skill: its caster storms in, and its name is struck letter by letter.
    {"Skill_Begins",
     {{Instrument::Kettledrum, {-6, -6, -6, -6, -6}, 0.04f, 0.7f, 0.25f},
      {Instrument::Cymbal, {0}, 0, 0.5f, 0.5f, 0.19f}},
     0.9f},
    {"Skill_Letter", {{Instrument::GreatDrum, {-7}, 0, 0.65f}, {Instrument::WoodBlock, {0}, 0, 0.65f}}, 0.5f},
    {"Skill_Name",
     {{Instrument::GreatDrum, {-9}, 0, 0.75f},
      {Instrument::WoodBlock, {0}, 0, 0.65f},
      {Instrument::Drum, {-4}, 0, 0.6f},
      {Instrument::Gong, {-6}, 0, 0.55f}},
     1.2f},
    // A draw: the scroll comes, may turn purple or gold, and opens, and cards land. Things turn softly,
    // higher and higher; what is precious rings, and so does a seal that breaks. Of a great hero it is asked
    // who he is: all holds its breath, his sign is struck, light runs along his weapon, and he is there,
    // louder than all before. At last his card lands, and his stars, which ring above his voice.
    {"LotteryCard_Op", {{Instrument::Zither, {1, 6}, 0.08f, 0.65f}}, 0.5f, 0.6f},
    {"LotteryCard_Fall", {{Instrument::Zither, {4, 8}, 0.06f, 0.7f}, {Instrument::Drum, {4}, 0, 0.6f}}, 0.8f},
    {"LotteryCard_End", {{Instrument::Zither, {8, 6, 4, 6}, 0.08f, 0.7f}}, 0.6f},
    {"CardShow", {{Instrument::Zither, {1, 4, 6}, 0.05f, 0.7f, 0.5f}}, 0.5f},
    {"Draw_Deal_One",
     {{Instrument::Drum, {4}, 0, 0.7f, 0.7f, 0.38f}, {Instrument::WoodBlock, {0}, 0, 0.6f, 0.6f, 0.38f}},
     0.4f,
     0.4f},
    {"Draw_Deal_Ten",
     {{Instrument::Drum, {4, 5, 6, 7, 8, 5, 6, 7, 8, 9}, 0.045f, 0.65f, 0.5f, 0.36f},
      {Instrument::WoodBlock, std::vector<int>(10, 0), 0.045f, 0.5f, 0.4f, 0.36f}},
     0.4f,
     0.4f},
    {"Draw_Told_Fragments",
     {{Instrument::Drum, {1}, 0, 0.6f},
      {Instrument::Zither, {1, 4, 6, 8}, 0.05f, 0.7f, 0.5f},
      {Instrument::Dulcimer, {6, 9, 11}, 0.07f, 0.65f, 0.5f, 0.5f}},
     0.6f,
     0.4f},
    // A card breaks open, and what lay in it flies in and strikes.
    {"Draw_Comes",
     {{Instrument::Zither, {11, 9, 8, 6, 4, 2}, 0.035f, 0.7f, 0.5f}, {Instrument::Drum, {1}, 0, 0.5f}},
     0.4f,
     0.3f},
    {"Draw_Strikes",
     {{Instrument::GreatDrum, {-7}, 0, 0.8f},
      {Instrument::Dulcimer, {1, 6, 9}, 0.05f, 0.7f, 0.6f},
      {Instrument::WoodBlock, {2, 2}, 0.2f, 0.6f, 0.6f, 0.15f}},
     0.8f,
     0.3f},
    // It comes to lie on its cushion, and some of it flies to whom it raises.
    {"Draw_Told",
     {{Instrument::Drum, {1}, 0, 0.7f},
      {Instrument::Zither, {1, 4, 6, 8, 11}, 0.045f, 0.75f, 0.5f},
      {Instrument::Drum, {-4}, 0, 0.6f, 0.6f, 0.64f}},
     0.6f,
     0.4f},
    {"Draw_Gain",
     {{Instrument::Drum, {1}, 0, 0.7f},
      {Instrument::Zither, {1, 4, 6, 8, 11}, 0.045f, 0.75f, 0.5f},
      {Instrument::Drum, {-4}, 0, 0.6f, 0.6f, 0.64f},
      {Instrument::Dulcimer, {4, 6, 8, 9, 11}, 0.07f, 0.65f, 0.4f, 0.96f},
      {Instrument::Bells, {13, 16}, 0.08f, 0.6f, 0.6f, 1.26f}},
     0.8f,
     0.4f},
    {"Draw_Glimmer", {{Instrument::Bells, {8, 11}, 0.05f, 0.85f, 0.7f}}, 0.5f, 0.4f},
    {"Draw_Lantern", {{Instrument::Bells, {4, 8}, 0.07f, 0.95f, 0.85f}}, 0.8f, 0.5f},
    {"Draw_Joins",
     {{Instrument::Zither, {6, 9}, 0.05f, 0.6f}, {Instrument::WoodBlock, {0}, 0, 0.4f}},
     0.4f,
     0.4f},
    {"Draw_Thing", {{Instrument::Lute, {1, 4}, 0.05f, 0.6f}}, 0.4f, 0.4f},
    {"Draw_Precious",
     {{Instrument::Harp, {6, 8, 11, 13}, 0.05f, 1, 0.8f}, {Instrument::Bells, {13}, 0, 0.6f, 0.6f, 0.28f}},
     0.7f,
     0.4f},
    {"Draw_Seal",
     {{Instrument::GreatDrum, {-7}, 0, 0.6f}, {Instrument::Dulcimer, {4, 6, 9}, 0.06f, 0.6f, 0.5f}},
     0.6f,
     0.3f},
    {"Draw_Lands_1", Lands(1), 0.6f},
    {"Draw_Lands_2", Lands(2), 0.6f},
    {"Draw_Lands_3", Lands(3), 0.7f},
    {"Draw_Lands_4", Lands(4), 0.8f},
    {"Draw_Opens", {{Instrument::Zither, {1, 2, 4, 6, 7, 9, 11}, 0.04f, 0.7f, 0.4f}}, 1.1f, 0.4f},
    {"Draw_Hope", {{Instrument::Harp, {3, 5, 8, 10, 13}, 0.06f}}, 0.6f, 0.4f},
    {"Draw_Gold",
     {{Instrument::Gong, {-6}, 0, 0.5f},
      {Instrument::GreatDrum, {-7, -9}, 0.12f, 0.55f, 0.7f},
      {Instrument::Bells, {6, 8, 11, 13}, 0.08f, 0.6f, 0.85f}},
     1.4f,
     0},
    {"Draw_Night",
     {{Instrument::Kettledrum, std::vector<int>(9, -6), 0.1f, 0.8f, 0.45f},
      {Instrument::Strings, {-4}, 0, 0.6f}},
     1,
     0},
    {"Draw_Sign",
     {{Instrument::GreatDrum, {-9}, 0, 0.9f},
      {Instrument::Kettledrum, {-6}, 0, 0.8f},
      {Instrument::Gong, {-6}, 0, 0.6f}},
     1.9f,  // until he comes
     0},
    {"Draw_Gleam",
     {{Instrument::Zither, {8, 9, 10, 11, 12, 13, 14, 16}, 0.035f, 0.7f, 0.25f},
      {Instrument::Bells, {16}, 0, 0.6f, 0.6f, 0.26f}},
     0.4f,
     0},
    {"Draw_Rare",
     {{Instrument::Gong, {-6}, 0, 0.65f},
      {Instrument::GreatDrum, {-7, -7}, 0.14f, 0.8f},
      {Instrument::Dulcimer, {1, 4, 6, 9}, 0.08f, 0.8f}},
     1.4f,
     0.25f},
    {"Draw_Great",
     {{Instrument::Gong, {-6}, 0, 0.9f},
      {Instrument::Cymbal, {0}, 0, 0.8f},
      {Instrument::GreatDrum, {-7, -7}, 0.14f, 0.9f},
      {Instrument::Strings, {-4, 1, 6}, 0, 0.45f},
      {Instrument::Dulcimer, {1, 4, 6, 9, 11, 14}, 0.08f, 0.8f}},
     1.4f,
     0.25f},
    // The last fragment of a hero.
    {"Fragments_Full",
     {{Instrument::Dulcimer, {4, 6, 8, 11}, 0.09f, 0.8f, 0.6f},
      {Instrument::Bells, {11, 13}, 0.1f, 0.7f, 0.6f, 0.27f}},
     0.8f},
};

}  // namespace

// Behind a plus its name may say by how many steps it is higher.
Tune::Tune(const Text& name) {
  auto parts = name.Split("+");
  if (parts.Count() > 1) m_higher = ParseInt32(parts[1]).value_or(0);
  for (const Motif& known : motifs) {
    if (!name.Contains(known.word)) continue;
    m_voices = known.voices;
    m_fades = known.fades;
    m_musicBeside = known.musicBeside;
    break;
  }
  if (m_voices.empty()) {
    Random chance(static_cast<std::uint32_t>(std::hash<Text>()(name)));
    m_voices = {{.steps = {chance.Int(-1, 4), chance.Int(2, 7)}}};
  }
  if (!m_fades) m_fades = 5 * m_voices[0].pause;
}

float Tune::GetLength() const {
  float length = 0;
  for (const Voice& voice : m_voices) {
    length = std::max(length, voice.wait + voice.pause * static_cast<float>(voice.steps.size() - 1));
  }
  return length + m_fades;
}

AudioClip::Samples Tune::Play(const Scale& scale) const {
  AudioClip::Samples samples(2 * static_cast<std::size_t>(GetLength() * Mixer::Rate));
  Orchestra* orchestra = Orchestra::ForSounds();
  if (!orchestra) return samples;
  for (const Voice& voice : m_voices) {
    const int last = static_cast<int>(voice.steps.size()) - 1;
    for (int i = 0; i <= last; ++i) {
      float strength = Lerp(voice.first, voice.strength, last ? static_cast<float>(i) / last : 1);
      orchestra->Begin({voice.instrument, scale.ToneOf(voice.steps[i] + m_higher),
                        voice.wait + voice.pause * i, GetLength(), strength});
    }
  }
  orchestra->Play(samples, 2);
  orchestra->FallSilent();
  for (std::size_t i = 0; i < samples.size(); ++i) {
    float fade = std::min(1.f, 4.f * (samples.size() - i) / samples.size());
    samples[i] = static_cast<std::int16_t>(samples[i] * fade);
  }
  return samples;
}
