// GameAudioMgr: plays all sounds and the music, as Sound events (AudioEventData) ask for them. Each sound has
// one source, which starts anew when it is asked for again; music has one source for all: a change fades the
// old out and the new in. The settings switch sounds and music off apart from each other.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/core/TimerHelper.h"
#include "game/scene/sound/AudioType.h"

class AudioSource;
class GameObject;

class GameAudioMgr : public Shared, public IEventHandler {
 public:
  GameAudioMgr();

  AudioType CurMusic() const { return m_curMusic; }
  Ref<GameObject> AudioRootObj() const { return m_audioRootObj; }

  void PlaySound(AudioType audioType);
  void PlaySound(Text resPath, float volume);            // below 0: the usual volume
  void FadeMusic(float part);                            // of its usual volume, until music is chosen again
  void PlayFanfare(AudioType fanfare, AudioType music);  // in place of the music; the new one follows it
  void CloseSound(List<AudioType> closeAudoiList);
  void CloseSound(Text resPath);
  void ClearSound();  // lets go of all sounds; one that plays may finish
  void PauseSound(AudioType audioType);
  void SetVloume(AudioType type, float volume);  // of the living source
  bool AudioState = true;                        // while false, nothing begins to play
  float GetAudioVloume(AudioType type) const;    // as the tables say
  float GetAudioCurVloume(AudioType type) const;
  bool IsPlaying(AudioType sound) const;

  void EnableAudio(bool enable);
  void EnableMusic(bool enable);
  void EnableByPreserveSetting();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent> evt) override { return evt->EvtType == EventMainType::Sound; }

 private:
  void PlayEffect(AudioType type);
  void PlayMusic(AudioType type);
  void StartMusicFade();
  void MusicFadeIn();
  void EndMusicFade();
  void CheckMute();
  Ref<AudioSource> MusicNamed(AudioType type) const;

  Ref<GameObject> m_listenerGo, m_audioRootObj, m_musicRootObj;
  Ref<GameObject> m_audioInFightGo;  // the battle scene's own sounds
  Map<AudioType, Ref<GameObject>> m_audioObjDic = Map<AudioType, Ref<GameObject>>::New();
  Map<Text, Ref<GameObject>> m_audioObjByNameDic = Map<Text, Ref<GameObject>>::New();
  Ref<GameObject> m_musicObj;  // named after the music that it holds
  Timer m_timeId;
  float m_fadeIn = 1, m_fadeOut = 0;
  AudioType m_curMusic = AudioType::LoginBG, m_lastMusic = AudioType::LoginBG;
};
