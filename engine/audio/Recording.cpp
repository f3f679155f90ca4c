/*
 * Finds the sound file that belongs to a name and turns it into stereo samples of 16 bits at the
 * mixer's rate. Reading goes in three steps: a WAV or Ogg reader fills a Recorded, InOneForm makes
 * its bytes 16-bit with one or two channels, and AtOurRate changes the rate of each channel by
 * itself. Read then weaves the channels together, left first.
 */
#include "engine/audio/Recording.h"

#include <SDL2/SDL_audio.h>
#include <vorbis/vorbisfile.h>

#include <array>
#include <cstring>
#include <numeric>

#include "engine/assets/Assets.h"
#include "engine/audio/Mixer.h"
#include "engine/device/Files.h"

namespace {

struct Recorded {
  SDL_AudioFormat format = AUDIO_S16SYS;
  int channels = 1, rate = Mixer::Rate;
  std::vector<Uint8> bytes;
};

bool ReadWav(const Text& file, Recorded& recorded) {
  SDL_AudioSpec spec;
  Uint8* bytes = nullptr;
  Uint32 size = 0;
  if (!SDL_LoadWAV(file.CStr(), &spec, &bytes, &size)) return false;
  recorded = {spec.format, spec.channels, spec.freq, {bytes, bytes + size}};
  SDL_FreeWAV(bytes);
  return true;
}

// Leaves the format at its default, which fits the signed words of two bytes in the machine's
// order that are asked for here. A negative count is an error in the stream, and the whole file
// then counts as unread.
bool ReadOgg(const Text& file, Recorded& recorded) {
  constexpr int bigEndian = SDL_BYTEORDER == SDL_BIG_ENDIAN, wordSize = 2, isSigned = 1;
  OggVorbis_File ogg;
  if (ov_fopen(file.CStr(), &ogg) != 0) return false;
  const vorbis_info* info = ov_info(&ogg, -1);
  recorded.channels = info->channels;
  recorded.rate = static_cast<int>(info->rate);
  char piece[4096];
  long count = 0;
  int stream = 0;
  while ((count = ov_read(&ogg, piece, sizeof piece, bigEndian, wordSize, isSigned, &stream)) > 0)
    recorded.bytes.insert(recorded.bytes.end(), piece, piece + count);
  ov_clear(&ogg);
  return count == 0;
}

// Samples of two bytes, at the rate of the recording.
AudioClip::Samples InOneForm(Recorded& recorded, int channels) {
  SDL_AudioCVT convert;
  SDL_BuildAudioCVT(&convert, recorded.format, recorded.channels, recorded.rate, AUDIO_S16SYS, channels,
                    recorded.rate);
  // Set before the buffer grows, as only this much is sound. If nothing needs converting, len_cvt
  // keeps this size and the samples are copied as they are.
  convert.len = convert.len_cvt = static_cast<int>(recorded.bytes.size());
  // SDL converts in place, so the buffer needs room for the largest stage in between.
  recorded.bytes.resize(recorded.bytes.size() * std::max(convert.len_mult, 1));
  convert.buf = recorded.bytes.data();
  if (convert.needed) SDL_ConvertAudio(&convert);
  AudioClip::Samples samples(convert.len_cvt / 2);
  std::memcpy(samples.data(), convert.buf, samples.size() * 2);
  return samples;
}

// Between its samples a sound goes on as sine waves do. SDL reckons six times as long, and somebody who
// speaks would cost a long frame.
AudioClip::Samples AtOurRate(const AudioClip::Samples& samples, int channels, int channel, int rate) {
  constexpr int reach = 5;  // samples on each side
  constexpr float pi = 3.14159265f;
  // At half the mixer's rate step is 1 and steps is 2: two samples come out for each that goes in.
  const int common = std::gcd(rate, Mixer::Rate), step = rate / common, steps = Mixer::Rate / common;
  std::vector<std::array<float, 2 * reach>> weights(steps);
  for (int between = 0; between < steps; ++between) {
    for (int i = 0; i < 2 * reach; ++i) {
      // The fade reaches zero five samples away, so the sine is not cut off abruptly.
      float x = pi * (i + 1 - reach - between / static_cast<float>(steps)), fade = std::cos(x / (2 * reach));
      weights[between][i] = (x == 0 ? 1 : std::sin(x) / x) * fade * fade;
    }
  }
  std::size_t count = samples.size() / channels, at = 0;
  // Silence on both sides lets the window reach beyond the first and last sample.
  std::vector<float> heard(count + 2 * reach);
  for (std::size_t i = 0; i < count; ++i) heard[i + reach - 1] = samples[i * channels + channel];
  AudioClip::Samples result(count * steps / step);
  int between = 0;
  for (std::int16_t& sample : result) {
    float sum = std::inner_product(weights[between].begin(), weights[between].end(), heard.begin() + at, 0.f);
    sample = static_cast<std::int16_t>(Clamp(sum, -32768.f, 32767.f));
    for (between += step; between >= steps; between -= steps) ++at;
  }
  return result;
}

}  // namespace

Text Recording::Find(const Text& name) {
  for (const char* ending : {".wav", ".ogg"}) {
    Text file = Assets::File("sounds", Files::Name(name), ending);
    if (!file.IsNone()) return file;
  }
  return nullptr;
}

AudioClip::Samples Recording::Read(const Text& file) {
  Recorded recorded;
  bool isRead = file.EndsWith(".ogg") ? ReadOgg(file, recorded) : ReadWav(file, recorded);
  if (!isRead || recorded.bytes.empty()) Throw(Str("can't read the sound ", file).String());
  int channels = std::min(recorded.channels, 2);
  AudioClip::Samples heard = InOneForm(recorded, channels), side, samples;
  for (int ear = 0; ear < 2; ++ear) {
    // With one channel, side still holds the left ear's samples in the second round, so both ears
    // hear the same.
    if (ear < channels) side = AtOurRate(heard, channels, ear, recorded.rate);
    samples.resize(2 * side.size());
    for (std::size_t i = 0; i < side.size(); ++i) samples[2 * i + ear] = side[i];
  }
  return samples;
}
