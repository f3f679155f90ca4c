// AudioClip: a sound or a piece of music, an asset. One without a file gets a few notes of its own, made up
// from its name and the same each time. Music ("...BG") without a file is made up by a band while it is
// heard: it never ends, and who plays it again hears it go on.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Band;

class AudioClip : public Shared {
 public:
  // 44100 a second, each a left and a right one.
  using Samples = std::vector<std::int16_t>;

  explicit AudioClip(const Text& path);  // content/sounds/NAME.wav or .ogg

  Text GetName() const { return m_name; }  // the last part of its path
  bool IsRecorded() const { return !m_file.IsNone(); }
  bool IsMusic() const { return m_name.Contains("BG"); }
  float GetMusicBeside() const { return m_musicBeside; }  // the part of its loudness that music keeps
  float GetLength() const { return m_length; }            // seconds, above 0
  std::shared_ptr<const Samples> GetSamples();
  Band* GetBand() const;  // which plays over the samples, that are silent then; or none
  // Lets go of the samples, which come back when they are asked for.
  void Unload() { m_samples = nullptr; }

 private:
  bool HasBand() const { return IsMusic() && !IsRecorded(); }
  bool HasTune() const { return !IsMusic() && !IsRecorded(); }

  Text m_name, m_file;
  float m_musicBeside = 1;
  float m_length;
  std::shared_ptr<const Samples> m_samples;
};
