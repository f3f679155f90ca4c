// AudioClip: a sound or a piece of music, an asset. One without a file gets a few notes of its own, made up
// from its name and the same each time.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class AudioClip : public Shared {
 public:
  // One channel, 44100 a second.
  using Samples = std::vector<std::int16_t>;

  explicit AudioClip(const Text& path);  // content/sounds/NAME.wav

  Text GetName() const { return m_name; }  // the last part of its path
  bool IsRecorded() const { return !m_file.IsNone(); }
  float GetLength() const { return m_length; }  // seconds, above 0
  std::shared_ptr<const Samples> GetSamples();
  // Lets go of the samples, which come back when they are asked for.
  void Unload() { m_samples = nullptr; }

 private:
  Text m_name, m_file;
  float m_length;
  std::shared_ptr<const Samples> m_samples;
};
