/*
 * Keeps a clock for sounds that stands still in a pause, one volume for all, and the listener
 * enabled last, from which distances are measured.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/Mixer.h"
#include "engine/scene/Clock.h"

COMPONENT(AudioListener);

static AudioListener* s_listener = nullptr;
static bool s_paused = false;
static float s_volume = 1;
static double s_time = 0;  // when it was paused, or else how much longer the program runs than sounds do

void AudioListener::SetPaused(bool paused) {
  if (paused == s_paused) return;
  // One subtraction serves both ways. Paused at 10 when 2 behind, it holds the time, 8. Resumed at
  // 15 it holds 7, so time goes on from 8.
  s_time = Clock::UnscaledTime() - s_time;
  s_paused = paused;
  Mixer::SetPaused(paused);
}

void AudioListener::SetVolume(float volume) {
  s_volume = Clamp01(volume);
}

float AudioListener::GetVolume() {
  return s_volume;
}

double AudioListener::Time() {
  return s_paused ? s_time : Clock::UnscaledTime() - s_time;
}

float AudioListener::DistanceTo(Vec3 position) {
  return s_listener ? Distance(s_listener->Owner()->Position(), position) : 0;
}

void AudioListener::OnEnabled() {
  s_listener = this;
}

void AudioListener::OnDisabled() {
  if (s_listener == this) s_listener = nullptr;
}

void AudioListener::OnPause(bool paused) {
  Mixer::SetPaused(paused || s_paused);
}
