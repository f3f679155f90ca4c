/*
 * Keeps the time of a clip by the listener's clock and has the mixer play it for this object. Each
 * late frame restarts a loop that the mixer has dropped and sets the loudness from volume,
 * distance and room. All sources share one speaker, the last to play a clip that wants softer
 * music, and music watches it to step back.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>

#include "engine/audio/AudioListener.h"
#include "engine/audio/Mixer.h"
#include "engine/scene/Clock.h"

FIELDS_OF(AudioSource)
    .Field("clip", &AudioSource::m_clip)
    .Field("loop", &AudioSource::m_looping)
    .Field("volume", &AudioSource::m_volume);

static const AudioSource* s_speaker = nullptr;  // for whom music made room last

void AudioSource::SetClip(Ref<AudioClip> clip) {
  if (clip == m_clip) return;
  Stop();
  m_clip = clip;
}

void AudioSource::SetVolume(float volume) {
  m_volume = Clamp01(volume);
  Mixer::SetVolume(this, GetLoudness());
}

void AudioSource::Play() {
  if (!m_clip) return;
  // Of what is asked for while this isn't running only a loop is remembered, and OnEnabled plays
  // it.
  m_waits = !IsRunning() && m_looping;
  if (!IsRunning()) return;
  m_start = AudioListener::Time();
  if (m_clip->GetMusicBeside() < 1) s_speaker = this;
  Mixer::Play(this, *m_clip, m_looping, GetLoudness(), m_side);
}

void AudioSource::Stop() {
  m_start = -1;
  m_waits = false;
  if (s_speaker == this) s_speaker = nullptr;
  Mixer::Stop(this);
}

void AudioSource::OnEnabled() {
  if (m_waits) Play();
}

void AudioSource::OnDisabled() {
  bool playsOn = m_looping && IsPlaying();
  Stop();
  // Set after Stop, which clears it.
  m_waits = playsOn;
}

bool AudioSource::IsPlaying() const {
  return m_start >= 0 && m_clip && (m_looping || AudioListener::Time() - m_start < m_clip->GetLength());
}

void AudioSource::OnLateFrame() {
  if (!IsPlaying()) return;
  if (m_clip->IsMusic()) MakeRoom();
  if (m_looping && !Mixer::IsHeard(this)) Mixer::Play(this, *m_clip, true, GetLoudness(), m_side);
  Mixer::SetVolume(this, GetLoudness());
}

void AudioSource::MakeRoom() {
  constexpr float toStepBack = 0.3f, toReturn = 1.5f;  // seconds
  constexpr float aMomentLonger = 1.2f;
  bool isWanted = s_speaker && s_speaker->IsPlaying();
  if (isWanted) m_beside = s_speaker->m_clip->GetMusicBeside();
  float passed = Clock::UnscaledDelta();
  // Music has stepped back after 0.3 seconds. The room then grows on to 1.2, so a gap of 0.3
  // seconds in speech leaves music as soft as it was.
  m_room = std::clamp(m_room + (isWanted ? passed / toStepBack : -passed / toReturn), 0.f, aMomentLonger);
}

float AudioSource::GetLoudness() const {
  constexpr float heardUpTo = 500;
  return AudioListener::GetVolume() * m_volume * Lerp(1, m_beside, Clamp01(m_room)) *
         Clamp01(1 - AudioListener::DistanceTo(Owner()->Position()) / heardUpTo);
}
