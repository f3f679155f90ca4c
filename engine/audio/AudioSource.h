// AudioSource: plays a clip where its object is; the farther from the listener, the softer. Nothing plays by
// itself. What plays stops when its object is hidden; what loops goes on, from its start, when that is shown
// again.
//
// Music steps back beside some clips, such as speech, and returns softly.
//
// What it tells of itself is the same without a sound device: then it only keeps the time.
#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

class AudioSource : public Component {
 public:
  Ref<AudioClip> GetClip() const { return m_clip; }
  void SetClip(Ref<AudioClip> clip);  // stops the one before
  bool IsLooping() const { return m_looping; }
  void SetLooping(bool looping) { m_looping = looping; }  // before it plays
  float GetVolume() const { return m_volume; }
  void SetVolume(float volume);                // 0 to 1
  void SetSide(float side) { m_side = side; }  // from -1, the left, to 1; before it plays

  void Play();  // from the start, unless a band makes it up
  void Stop();
  void Pause() { Stop(); }
  bool IsPlaying() const;

  void OnLateFrame() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  FIELDS(AudioSource);

  void MakeRoom();
  float GetLoudness() const;

  Ref<AudioClip> m_clip;
  bool m_looping = false;
  float m_volume = 1, m_side = 0;
  float m_room = 0;      // that music makes for what is heard beside it; from 1 on it has stepped back
  float m_beside = 1;    // the part of its loudness that it keeps then
  double m_start = -1;   // by the listener's time; below 0: stopped
  bool m_waits = false;  // to be shown, and plays then
};
