#include "engine/audio/Orchestra.h"

#include <fluidsynth.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/audio/Mixer.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"

namespace {

constexpr char fontFile[] = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";

// Each has a channel of his own, in the order of Instrument.
struct Seat {
  int program;
  float side;       // from -1, the left, to 1
  float loudness;   // of a tone, in decibels; here all are made equally loud
  float early = 0;  // so many seconds a slow one begins ahead, to be there in time
  int key = 0;      // of what has one tone only, in the font's set of drums
  int lower = 0;    // half tones
};
constexpr Seat seats[] = {
    {107, -0.4f, -27},           // Zither: koto
    {106, 0.4f, -34},            // Lute: shamisen
    {15, 0.3f, -34},             // Dulcimer
    {46, -0.5f, -27},            // Harp
    {73, 0.1f, -21, 0.06f},      // Flute
    {77, -0.1f, -23, 0.06f},     // LongFlute: shakuhachi
    {79, 0, -18.5f, 0.02f},      // Ocarina
    {110, 0.2f, -23, 0.05f},     // Fiddle
    {111, 0.1f, -21},            // Shawm: shanai
    {20, -0.3f, -26, 0.03f},     // MouthOrgan: reed organ
    {48, 0.3f, -26, 0.08f},      // Strings
    {14, 0.5f, -25},             // Bells: tubular bells
    {116, 0, -28},               // GreatDrum: taiko
    {117, -0.2f, -31},           // Drum: tom
    {47, 0.2f, -28},             // Kettledrum
    {0, -0.5f, -34, 0, 76},      // WoodBlock
    {0, 0.3f, -29, 0, 52},       // Cymbal: a Chinese one
    {0, -0.3f, -29, 0, 52, 14},  // Gong: the same cymbal, far lower
};

constexpr int polyphony = 64;

std::atomic<Orchestra*> forMusic = nullptr, forSounds = nullptr;

}  // namespace

Orchestra* Orchestra::ForMusic() {
  return forMusic;
}
Orchestra* Orchestra::ForSounds() {
  return forSounds;
}

void Orchestra::Gather() {
  static bool isAsked = false;
  if (std::exchange(isAsked, true)) return;
  if (!Files::Exists(fontFile)) return EngineLog(LogLevel::Warning, Str("no music: there is no ", fontFile));
  New<Worker>([] {
    forMusic = new Orchestra(fontFile, true);
    forSounds = new Orchestra(fontFile, false);  // which would reach into the next one
  });
}

Orchestra::Orchestra(const char* font, bool hasEchoes) {
  fluid_settings_t* settings = new_fluid_settings();
  fluid_settings_setnum(settings, "synth.sample-rate", Mixer::Rate);
  fluid_settings_setint(settings, "synth.midi-channels", 32);
  fluid_settings_setint(settings, "synth.polyphony", polyphony);
  fluid_settings_setnum(settings, "synth.gain", 1);
  fluid_settings_setint(settings, "synth.dynamic-sample-loading", true);  // only what is played here
  fluid_settings_setint(settings, "synth.lock-memory", false);
  fluid_settings_setint(settings, "synth.threadsafe-api", false);
  fluid_settings_setint(settings, "synth.chorus.active", false);
  fluid_settings_setint(settings, "synth.reverb.active", hasEchoes);
  m_synth = new_fluid_synth(settings);
  int id = fluid_synth_sfload(m_synth, font, false);
  if (id < 0) throw std::runtime_error("can't read the sound font");
  constexpr int drums = 128, volume = 7, side = 10, echo = 91;
  constexpr float softest = -34;
  for (int at = 0; const Seat& seat : seats) {
    fluid_synth_set_channel_type(m_synth, at, seat.key ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
    fluid_synth_program_select(m_synth, at, id, seat.key ? drums : 0, seat.program);
    fluid_synth_cc(m_synth, at, volume, std::lround(127 * std::pow(10, (softest - seat.loudness) / 40)));
    fluid_synth_cc(m_synth, at, side, std::lround(64 + 63 * seat.side));
    fluid_synth_cc(m_synth, at, echo, 60);
    fluid_synth_pitch_wheel_sens(m_synth, at, 24);
    fluid_synth_pitch_bend(m_synth, at, 8192 - 8192 * seat.lower / 24);
    ++at;
  }
  fluid_synth_set_reverb_group_roomsize(m_synth, -1, 0.6);
  fluid_synth_set_reverb_group_damp(m_synth, -1, 0.3);
  fluid_synth_set_reverb_group_width(m_synth, -1, 0.8);
  fluid_synth_set_reverb_group_level(m_synth, -1, 0.6);
}

void Orchestra::Begin(const Note& note) {
  auto free = std::find_if(m_tones.begin(), m_tones.end(), [](const Tone& tone) { return tone.left <= 0; });
  if (free == m_tones.end()) return;
  const Seat& seat = seats[static_cast<int>(note.instrument)];
  free->wait = static_cast<int>(std::max(0.f, note.wait - seat.early) * Mixer::Rate);
  free->left = static_cast<int>(note.length * Mixer::Rate);
  free->note = note;
  free->beside = 0;
  if (seat.key) free->note.tone = seat.key;
}

void Orchestra::Start(Tone& tone) {
  for (Tone& other : m_tones) {  // on the same string
    bool isSame = other.note.instrument == tone.note.instrument && other.note.tone == tone.note.tone;
    if (isSame && &other != &tone && other.wait < 0) other.left = 0;
  }
  fluid_synth_noteon(m_synth, static_cast<int>(tone.note.instrument), tone.note.tone,
                     std::lround(127 * tone.note.strength));
  if (tone.note.from) Glide(tone, tone.note.from);
}

// Only this tone: a channel's wheel would bend its neighbours as well.
void Orchestra::Glide(Tone& tone, float beside) {
  std::array<fluid_voice_t*, polyphony> voices;
  fluid_synth_get_voicelist(m_synth, voices.data(), voices.size(), -1);
  for (fluid_voice_t* voice : voices) {
    if (!voice) break;
    bool isOurs = fluid_voice_get_channel(voice) == static_cast<int>(tone.note.instrument) &&
                  fluid_voice_get_key(voice) == tone.note.tone && fluid_voice_is_on(voice);
    if (!isOurs) continue;
    float tuned = fluid_voice_gen_get(voice, GEN_FINETUNE);
    fluid_voice_gen_set(voice, GEN_FINETUNE, tuned + 100 * (beside - tone.beside));
    fluid_voice_update_param(voice, GEN_FINETUNE);
  }
  tone.beside = beside;
}

void Orchestra::FallSilent() {
  constexpr int reckonedAtOnce = 64;  // of which a part may be left, and would begin what comes next
  std::array<float, 2 * reckonedAtOnce> left;
  fluid_synth_all_sounds_off(m_synth, -1);
  fluid_synth_write_float(m_synth, reckonedAtOnce, left.data(), 0, 2, left.data(), 1, 2);
  m_tones = {};
}

void Orchestra::Play(std::span<std::int16_t> samples, float volume) {
  constexpr int atOnce = 128;  // so exactly tones begin and end
  while (!samples.empty()) {
    std::array<float, 2 * atOnce> mixed;
    int count = std::min<int>(samples.size() / 2, atOnce);
    for (Tone& tone : m_tones) {
      if (tone.left <= 0) continue;
      constexpr float glidesFor = 0.12f;  // seconds
      if (tone.wait >= 0) {
        if ((tone.wait -= count) < 0) Start(tone);
      } else if ((tone.left -= count) <= 0) {
        fluid_synth_noteoff(m_synth, static_cast<int>(tone.note.instrument), tone.note.tone);
      } else if (tone.beside) {
        float step = tone.note.from * count / (glidesFor * Mixer::Rate);
        Glide(tone, std::abs(step) < std::abs(tone.beside) ? tone.beside - step : 0);
      }
    }
    fluid_synth_write_float(m_synth, count, mixed.data(), 0, 2, mixed.data(), 1, 2);
    for (int i = 0; i < 2 * count; ++i)
      samples[i] = static_cast<std::int16_t>(std::clamp(mixed[i] * volume, -1.f, 1.f) * 32767);
    samples = samples.subspan(2 * count);
  }
}
