/*
 * Settles what a clip is when it is made: a recording, a short tune or a band's endless music, by
 * whether a file was found and whether the name contains BG. Its length and its samples follow
 * from that. Samples of recordings and bands are kept until Unload.
 */
#include "engine/audio/AudioClip.h"

#include <limits>

#include "engine/assets/Assets.h"
#include "engine/audio/Band.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Recording.h"
#include "engine/audio/Tune.h"
#include "engine/device/Files.h"

static Ref<AudioClip> Load(const Text& path) {
  return Recording::Find(path).IsNone() ? nullptr : New<AudioClip>(path);
}
static Ref<AudioClip> MakeUp(const Text& path) {
  return New<AudioClip>(path);
}
static const AssetKind<AudioClip> clips(&Load, &MakeUp);

AudioClip::AudioClip(const Text& path) : m_name(Files::Name(path)), m_file(Recording::Find(path)) {
  constexpr float besideSpeech = 0.4f;  // which wants to be understood
  if (path.Contains("Voice/")) m_musicBeside = besideSpeech;
  if (HasTune()) {
    Tune tune(m_name);
    m_length = tune.GetLength();
    m_musicBeside = tune.GetMusicBeside();
  } else {
    m_length =
        HasBand() ? std::numeric_limits<float>::infinity() : GetSamples()->size() / 2 / float(Mixer::Rate);
  }
}

std::shared_ptr<const AudioClip::Samples> AudioClip::GetSamples() {
  constexpr int silence = 1 << 13;  // in whole pieces for the device, each of which glides to its loudness
  // Made anew at each call and not kept, since the scale of the music heard last may have changed.
  if (HasTune()) return std::make_shared<Samples>(Tune(m_name).Play(Band::HeardScale()));
  if (!m_samples)
    m_samples = std::make_shared<Samples>(HasBand() ? Samples(silence) : Recording::Read(m_file));
  return m_samples;
}

Band* AudioClip::GetBand() const {
  return HasBand() ? &Band::For(m_name) : nullptr;
}
