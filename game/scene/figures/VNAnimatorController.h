// VNAnimatorController: plays clips by name on any animator, through one controller for all
// ("TemplateController") whose states are free places for clips.
//
//   auto controller = New<VNAnimatorController>(animator, clips, "TemplateController");
//   controller->play("Player_Boy01_Run");
//
// It takes up to 20 clips, and PlayClip one more. Whoever drops it calls ReleaseAnimatorController.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

class Animator;
class Clip;
class OverrideController;

class VNAnimatorController : public Shared {
 public:
  VNAnimatorController(Ref<Animator> animtor, List<Ref<Clip>> overrideClipList, Text realCtrName);

  void play(Text animName);
  void CrossFade(Text animName, float duration);  // within a part of the clip's length
  void PlayClip(Ref<Clip> aClip);                 // one of a new name takes the next free state
  void ReleaseAnimatorController();

 private:
  Text StateOf(Text animName) const;
  void Take(int state, const Ref<Clip>& clip);

  Ref<Animator> m_ctrAnimator;
  Ref<OverrideController> m_overrideController;
  int m_clipCount = 0;
  Text m_ctrName;
  Map<Text, Text> m_overrideClipToStateMap = Map<Text, Text>::New();
};
