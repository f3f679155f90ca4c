/*
 * Wraps requests for sounds and music as Sound events; nothing is played here. The Create
 * functions go through Make, setting what their switch needs, and Send puts the event on the
 * core's bus, where GameAudioMgr reads it.
 */
#include "game/scene/sound/AudioEventData.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

namespace {

// The defaults only fill the fields: LoginBG in an event that goes by path, list or nothing asks
// for no music, since the handler reads just what belongs to the switch.
Ref<GameEvent> Make(AudioSwitch what, AudioType type = AudioType::LoginBG, float volume = 0,
                    Text path = nullptr, List<AudioType> close = nullptr) {
  Ref<AudioEventData> data = New<AudioEventData>();
  data->m_audioSwitch = what;
  data->m_audioType = type;
  data->m_audioVolume = volume;
  data->m_audioPath = path;
  data->m_closeAudoiList = close;
  return New<GameEvent>(EventMainType::Sound, data);
}

}  // namespace

Ref<GameEvent> AudioEventData::CreateAudioOnEvent(AudioType audioType) {
  return Make(AudioSwitch::On, audioType);
}
Ref<GameEvent> AudioEventData::CreateAudioOffEvent(List<AudioType> audioCloseList) {
  // A copy, so that the caller may go on changing his list after sending; null becomes an empty
  // list, which closes nothing.
  return Make(AudioSwitch::Off, AudioType::LoginBG, 0, nullptr,
              audioCloseList ? audioCloseList.Copy() : List<AudioType>::New());
}
Ref<GameEvent> AudioEventData::CreateAudioPauseEvent(AudioType audioType) {
  return Make(AudioSwitch::Pause, audioType);
}
Ref<GameEvent> AudioEventData::CreateAudioSetVolumeEvent(AudioType audioType, float volume) {
  return Make(AudioSwitch::SetVolume, audioType, volume);
}
Ref<GameEvent> AudioEventData::CreateAudioClearSoundEvent() {
  return Make(AudioSwitch::ClearSound);
}
Ref<GameEvent> AudioEventData::CreateAudioOnByPathEvent(Text path) {
  return Make(AudioSwitch::OnByPath, AudioType::LoginBG, 0, path);
}
Ref<GameEvent> AudioEventData::CreateAudioOffByPathEvent(Text path) {
  // This has to be the path the sound was begun with, as it is found by that.
  return Make(AudioSwitch::OffByPath, AudioType::LoginBG, 0, path);
}

void AudioEventData::Send(Ref<GameEvent> evt) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(evt);
}
