#include "engine/audio/Mixer.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <span>
#include <utility>

#include "engine/audio/Band.h"
#include "engine/audio/Orchestra.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

struct Channel {
  const void* player = nullptr;
  const AudioClip* clip = nullptr;
  std::shared_ptr<const AudioClip::Samples> samples;  // kept while they are heard
  Mix_Chunk* chunk = nullptr;
  double begun = 0;  // as the clock tells
  std::atomic<float> loudness = 0;
  float reached = 0;  // by the device's own thread
  float left = 1, right = 1;
  Band* band = nullptr;  // which that asks for what is heard
};
// Never destroyed: the device plays to the program's very end.
auto& channels = *new std::array<Channel, 48>();
bool isOpen = false;
std::atomic<bool> isLost = false;    // which SDL tells
std::atomic<bool> isPaused = false;  // which the device's own thread asks for

// The one on which the player is heard, or -1.
int Find(const void* player) {
  for (int i = 0; isOpen && i < static_cast<int>(channels.size()); ++i) {
    if (channels[i].player == player && Mix_Playing(i)) return i;
  }
  return -1;
}

// Whether another player has begun it in this frame.
bool HasBegun(const AudioClip& clip) {
  return std::any_of(channels.begin(), channels.end(), [&](const Channel& channel) {
    return channel.player && channel.clip == &clip && channel.begun == Clock::UnscaledTime();
  });
}

std::span<std::int16_t> SamplesIn(void* bytes, int size) {
  return {static_cast<std::int16_t*>(bytes), size / sizeof(std::int16_t)};
}

// A jump in loudness would be heard as a click. All are mixed at half their loudness, so that what is loud
// together has room, and is softened.
void Glide(int at, void* played, int size, void*) {
  Channel& channel = channels[at];
  auto samples = SamplesIn(played, size);
  float wanted = isPaused ? 0 : channel.loudness / 2, step = 2 * (wanted - channel.reached) / samples.size();
  if (channel.band && (wanted > 0 || channel.reached > 0)) channel.band->Play(samples);
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    channel.reached += step;
    samples[i] = static_cast<std::int16_t>(samples[i] * channel.reached * channel.left);
    samples[i + 1] = static_cast<std::int16_t>(samples[i + 1] * channel.reached * channel.right);
  }
  channel.reached = wanted;
}

void Rest(int at, void*) {
  if (Band* band = channels[at].band) band->Rest();
}

void Soften(void*, Uint8* mixed, int size) {
  constexpr float loud = 0.5f, room = 1 - loud;
  for (std::int16_t& sample : SamplesIn(mixed, size)) {
    float wanted = sample / 16384.f, over = std::abs(wanted) - loud;
    if (over > 0) wanted = std::copysign(loud + over * room / (over + room), wanted);
    sample = static_cast<std::int16_t>(wanted * 32767);
  }
}

int Watch(void*, SDL_Event* event) {
  bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && event->adevice.which;  // others have no number
  if (isOurs) isLost = true;
  return 0;
}

bool TryToOpen() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
  constexpr int asItIs = 0;  // another form would be played too fast
  isOpen = Mix_OpenAudioDevice(Mixer::Rate, AUDIO_S16SYS, 2, 1024, nullptr, asItIs) == 0;
  if (isOpen) {
    Mix_AllocateChannels(channels.size());
    Mix_SetPostMix(&Soften, nullptr);
  } else {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  return isOpen;
}

// A sound server may start after the game, or anew. Each try can take a frame, so they become rare.
void Regain() {
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::seconds soon(2), rarely(60);
  static Clock::time_point next;
  static std::chrono::seconds wait = soon;
  if (!isLost || Clock::now() < next) return;
  if (std::exchange(isOpen, false)) {
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());  // another would keep it from the server
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    wait = soon;
  }
  isLost = !TryToOpen();
  next = Clock::now() + wait;
  wait = std::min(wait * 2, rarely);
}

}  // namespace

namespace Mixer {

void Open() {
  isLost = true;
  Regain();
  if (isLost) EngineLog(LogLevel::Warning, Str("no sound: ", SDL_GetError()));
  SDL_AddEventWatch(&Watch, nullptr);
  World::On(Phase::Input, &Regain);
}

void Play(const void* player, AudioClip& clip, bool loops, float volume, float side) {
  if (!isOpen) return;
  Orchestra::Gather();
  Stop(player);
  if (isPaused) return;
  if (!loops && HasBegun(clip)) return;  // several who fall at once would only be louder
  int at = Mix_GroupAvailable(-1);
  if (at < 0) return;
  Channel& channel = channels[at];
  if (channel.chunk) Mix_FreeChunk(channel.chunk);
  channel.player = player;
  channel.clip = &clip;
  channel.samples = clip.GetSamples();
  channel.begun = Clock::UnscaledTime();
  auto* bytes = reinterpret_cast<Uint8*>(const_cast<std::int16_t*>(channel.samples->data()));
  channel.chunk = Mix_QuickLoad_RAW(bytes, channel.samples->size() * 2);
  channel.loudness = volume;
  channel.band = clip.GetBand();
  channel.reached = channel.band ? 0 : volume / 2;  // a band goes on amid a tone
  constexpr float farthest = 0.6f;                  // so that one ear misses nothing of what is at the other
  channel.left = channel.band ? 1 : std::sqrt((1 - farthest * side) / 2);
  channel.right = channel.band ? 1 : std::sqrt((1 + farthest * side) / 2);
  Mix_RegisterEffect(at, &Glide, &Rest, nullptr);
  Mix_PlayChannel(at, channel.chunk, loops || channel.band ? -1 : 0);
}

bool IsHeard(const void* player) {
  return Find(player) >= 0;
}

void SetVolume(const void* player, float volume) {
  if (int at = Find(player); at >= 0) channels[at].loudness = volume;
}

void Stop(const void* player) {
  constexpr int untilSilent = 50;  // milliseconds
  int at = Find(player);
  if (at < 0) return;
  channels[at].player = nullptr;
  channels[at].loudness = 0;
  Mix_ExpireChannel(at, untilSilent);
}

void SetPaused(bool paused) {
  isPaused = paused;
}

}  // namespace Mixer
