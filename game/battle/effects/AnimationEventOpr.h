// AnimationEventOpr: stands on characters, so that the clips of their movements can play sounds:
//
//   <call at="0.3" operation="PlayAudio" text="BattleSound/Battle_Swing"/>
#pragma once

#include "engine/scene/Component.h"

class AudioClip;
class AudioSource;

class AnimationEventOpr : public Component {
 public:
  // With the object's own source; without one nothing is heard.
  void PlayAudio(Text audioPath);
  void PlayAudioClip(Ref<AudioClip> audioClip);

  static void PlayAudioWithSource(Text audioPath, Ref<AudioSource> audioSource);
  static void PlayAudioClipWithSource(Ref<AudioClip> audioClip, Ref<AudioSource> audioSource);
};
