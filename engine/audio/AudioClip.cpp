#include "engine/audio/AudioClip.h"

#include "engine/assets/Assets.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Tune.h"
#include "engine/device/Files.h"

static Ref<AudioClip> Load(const Text& path) {
  return Assets::File("sounds", path, ".wav").IsNone() ? nullptr : New<AudioClip>(path);
}
static Ref<AudioClip> MakeUp(const Text& path) {
  return New<AudioClip>(path);
}
static const AssetKind<AudioClip> clips(&Load, &MakeUp);

AudioClip::AudioClip(const Text& path)
    : m_name(Files::Name(path)), m_file(Assets::File("sounds", path, ".wav")) {
  m_length = m_file.IsNone() ? Tune(m_name).GetLength() : GetSamples()->size() / float(Mixer::Rate);
}

std::shared_ptr<const AudioClip::Samples> AudioClip::GetSamples() {
  if (!m_samples) {
    m_samples = std::make_shared<Samples>(m_file.IsNone() ? Tune(m_name).Play() : Mixer::ReadFile(m_file));
  }
  return m_samples;
}
