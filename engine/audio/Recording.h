// Recording: what was recorded, read from content/sounds/: a WAV file, or Ogg Vorbis. It needs no sound
// device.
#pragma once

#include "engine/audio/AudioClip.h"

namespace Recording {

Text Find(const Text& name);  // the file of that name, whatever folder it is asked for in; or none
AudioClip::Samples Read(const Text& file);  // throws when it can't be read

}  // namespace Recording
