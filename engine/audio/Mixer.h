// Mixer: the sound device. Until it is opened, and on a machine without one, all of this is silent and
// harmless.
#pragma once

#include "engine/audio/AudioClip.h"

namespace Mixer {

constexpr int Rate = 44100;

void Open();

// One sound for each player, who is only told apart.
void Play(const void* player, AudioClip& clip, bool loops, float volume, float side);
bool IsHeard(const void* player);  // nobody is any more once the device was lost, and is there again
void SetVolume(const void* player, float volume);  // 0 to 1
void Stop(const void* player);
void SetPaused(bool paused);  // all of them fall silent; none begins meanwhile

}  // namespace Mixer
