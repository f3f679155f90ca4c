// VNAnimationMgr: plays clips of an object's ClipPlayer one after another, forwards or backwards, once or
// again and again. A sequence that begins before the last one has ended takes its place in the end call only.
#pragma once

#include "engine/scene/Component.h"

class VNAnimationMgr : public Component {
 public:
  using PlayAllAnimationEndDelegate = Callback<>;
  using PlayAnimationEndDelegate = Callback<bool, int, int>;  // backwards, sequence, clip

  void PlayAnimation(Text animName, bool loops);
  void PlayAnimationLoop(Text strAnimName);
  void PlayAnimationWithCallBack(Text animName, PlayAllAnimationEndDelegate allAnimPlayDone);  // backwards
  void BeginAnimations(int startIndex, List<Text> animationNames, bool bLoop,
                       PlayAllAnimationEndDelegate allAnimPlayDone);
  void BeginAnimationsReverse(int startIndex, List<Text> animationNames,
                              PlayAllAnimationEndDelegate allAnimPlayDone);
  void EndAnimations();

  // The steps of a sequence.
  void PlayAnimationOnce(bool bReverse, int callNumber, int animNameIndex,
                         PlayAnimationEndDelegate endAnimationDelegate);
  void PlayAnimationDone(bool bReverse, int callNumber, int animNameIndex);

  Ref<GameObject> m_charater;  // the one with the ClipPlayer

 protected:
  void DropReferences() override { m_allAnimPlayDone = nullptr; }

 private:
  void Begin(bool reverse, int startIndex, const List<Text>& names, bool loop,
             PlayAllAnimationEndDelegate done);
  Task DoPlayAnimationOnce(bool reverse, int callNumber, int index, PlayAnimationEndDelegate done);

  List<Text> m_animationNames = List<Text>::New();
  bool m_playing = false, m_bLoop = false;
  Listeners<> m_allAnimPlayDone;
  int m_callNumber = 0;
};
