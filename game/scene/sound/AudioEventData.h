// Sounds and music are asked for by Sound events on the core's bus; GameAudioMgr plays them. Features begin
// and end one by PubMethod::PlaySound and CloseSound (game/ui/pubmethod/Prompts.h).
//
//   AudioEventData::Send(AudioEventData::CreateAudioSetVolumeEvent(AudioType::FightWin, 0.5f));
#pragma once

#include "game/core/GameEvent.h"
#include "game/scene/sound/AudioType.h"

ENUM(AudioSwitch, std::uint8_t, On = 0, Off = 1, Pause = 2, SetVolume = 3, ClearSound = 4, OnByPath = 5,
     OffByPath = 6, MaxCount = 7)

struct AudioEventData : Shared {
  static Ref<GameEvent> CreateAudioOnEvent(AudioType audioType);
  static Ref<GameEvent> CreateAudioOffEvent(List<AudioType> audioCloseList);
  static Ref<GameEvent> CreateAudioPauseEvent(AudioType audioType);
  static Ref<GameEvent> CreateAudioSetVolumeEvent(AudioType audioType, float volume);
  static Ref<GameEvent> CreateAudioClearSoundEvent();  // what no longer plays is let go
  static Ref<GameEvent> CreateAudioOnByPathEvent(Text path);
  static Ref<GameEvent> CreateAudioOffByPathEvent(Text path);

  static void Send(Ref<GameEvent> evt);

  AudioType m_audioType = AudioType::LoginBG;
  AudioSwitch m_audioSwitch = AudioSwitch::On;
  List<AudioType> m_closeAudoiList;
  float m_audioVolume = 0;
  Text m_audioPath;
};
