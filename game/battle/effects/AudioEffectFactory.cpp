/*
 * Lends a fixed set of players to sounds: PlayAudio moves one from the idle list to the playing
 * list, and only StopAudio moves it back, even if its clip has long ended. Clips are kept by name
 * until Uninitiate.
 */
#include "game/battle/effects/AudioEffectFactory.h"

#include "engine/audio/AudioSource.h"
#include "engine/stage/Camera.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

float SideOf(const Ref<GameObject>& object) {
  Ref<Camera> camera = Camera::Main();
  // The viewport runs from 0 to 1: x = 0.75 gives 2 * 0.75 - 1 = 0.5, and what is off the screen
  // is held at its edge.
  return object && camera ? Clamp(2 * camera->WorldToViewport(object->Position()).x - 1, -1.f, 1.f) : 0;
}

AudioEffectFactory::AudioEffectFactory(List<Text> audioEffects)
    : m_audioFactory(GameObject::Create("AudioFactory")) {
  constexpr int players = 20;
  for (int i = 0; i < players; ++i) {
    auto player = GameObject::Create("AudioSource", m_audioFactory);
    player->Add<AudioSource>();
    m_inplayingAudios.Add(player);
  }
  for (const Text& name : audioEffects) GetClip(name);
}

Ref<AudioClip> AudioEffectFactory::GetClip(const Text& name) {
  if (auto clip = m_audioClips.Find(name)) return clip;
  auto clip = VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<AudioClip>(name);
  // A failed load isn't kept, so the next call asks again.
  if (clip) m_audioClips.Add(name, clip);
  return clip;
}

Ref<GameObject> AudioEffectFactory::PlayAudio(Text audioName, float volume, const Ref<GameObject>& from) {
  auto clip = GetClip(audioName);
  if (!clip) return nullptr;
  // Stopping the oldest puts it among the idle, so that First() below finds one.
  if (!m_inplayingAudios.Count()) StopAudio(m_playingAudios.First());
  auto player = m_inplayingAudios.First();
  m_inplayingAudios.RemoveAt(0);
  m_playingAudios.Add(player);
  auto source = player->Get<AudioSource>();
  source->SetClip(clip);
  source->SetVolume(volume);
  source->SetSide(SideOf(from));
  source->Play();
  return player;
}

void AudioEffectFactory::StopAudio(Ref<GameObject> go) {
  // Remove fails for what isn't playing, so no player gets into the idle list twice.
  if (!go || !m_playingAudios.Remove(go)) return;
  go->Get<AudioSource>()->Stop();
  m_inplayingAudios.Add(go);
}

void AudioEffectFactory::Uninitiate() {
  m_inplayingAudios.Clear();
  m_playingAudios.Clear();
  Destroy(m_audioFactory);
  for (auto clip : m_audioClips.Values()) clip->Unload();
  m_audioClips.Clear();
}
