// AudioEffectFactory: plays the sounds of skills, up to 20 at a time; one more cuts the oldest off.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class AudioClip;

// Where the camera shows it: from -1, the left edge of the screen, to 1.
float SideOf(const Ref<GameObject>& object);

class AudioEffectFactory : public Shared {
 public:
  explicit AudioEffectFactory(List<Text> audioEffects);  // the sounds' names

  // From where that object is. What plays it, or none.
  Ref<GameObject> PlayAudio(Text audioName, float volume, const Ref<GameObject>& from);
  void StopAudio(Ref<GameObject> go);  // harmless for what plays nothing
  void Uninitiate();

 private:
  Ref<AudioClip> GetClip(const Text& name);

  List<Ref<GameObject>> m_inplayingAudios = List<Ref<GameObject>>::New();  // idle
  List<Ref<GameObject>> m_playingAudios = List<Ref<GameObject>>::New();    // the oldest first
  Map<Text, Ref<AudioClip>> m_audioClips = Map<Text, Ref<AudioClip>>::New();
  Ref<GameObject> m_audioFactory;
};
