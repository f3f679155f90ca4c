/*
 * Lets movement clips start sounds by path or by clip. A path is turned into a clip by the
 * resource manager, and both ways end in PlayAudioClipWithSource, which alone asks whether the
 * player has sound on. The operations use their own object's AudioSource, while the static forms
 * take the caller's.
 */
#include "game/battle/effects/AnimationEventOpr.h"

#include "engine/audio/AudioSource.h"
#include "game/battle/effects/AudioEffectFactory.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

COMPONENT(AnimationEventOpr)
    .Operation("PlayAudio", &AnimationEventOpr::PlayAudio)
    .Operation("PlayAudioClip", &AnimationEventOpr::PlayAudioClip);

void AnimationEventOpr::PlayAudio(Text audioPath) {
  PlayAudioWithSource(audioPath, Owner()->Get<AudioSource>());
}
void AnimationEventOpr::PlayAudioClip(Ref<AudioClip> audioClip) {
  PlayAudioClipWithSource(audioClip, Owner()->Get<AudioSource>());
}

void AnimationEventOpr::PlayAudioWithSource(Text audioPath, Ref<AudioSource> audioSource) {
  if (!audioSource || audioPath.IsEmpty()) return;
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  PlayAudioClipWithSource(resources->GetResourceByPath<AudioClip>(audioPath), audioSource);
}
void AnimationEventOpr::PlayAudioClipWithSource(Ref<AudioClip> audioClip, Ref<AudioSource> audioSource) {
  if (!audioClip || !audioSource || !PreserveSetting::GetInstance()->GameAudioOpen) return;
  audioSource->SetClip(audioClip);
  // Taken once, before it plays: who walks on while it sounds doesn't shift it.
  audioSource->SetSide(SideOf(audioSource->Owner()));
  audioSource->Play();
}
