#include "engine/audio/AudioClip.h"

#include "engine/audio/Mixer.h"
#include "engine/audio/Tune.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

AudioClip::AudioClip(const Text& path)
    : m_name(Files::Name(path)), m_file(Str(Paths::Packaged(), "/sounds/", path, ".wav")) {
  if (Files::Exists(m_file)) {
    m_length = GetSamples()->size() / float(Mixer::Rate);
  } else {
    m_file = nullptr;
    m_length = Tune(m_name).GetLength();
  }
}

std::shared_ptr<const AudioClip::Samples> AudioClip::GetSamples() {
  if (!m_samples) {
    m_samples = std::make_shared<Samples>(m_file.IsNone() ? Tune(m_name).Play() : Mixer::ReadFile(m_file));
  }
  return m_samples;
}
