/*
 * Plays a list of clips as a chain of tasks. Begin stores the list and the end call,
 * PlayAnimationOnce starts a task that plays one clip and waits for its length, and
 * PlayAnimationDone starts the next or ends the chain. Each chain carries the number that
 * m_callNumber had when it began, while list, loop flag and end call are shared by all chains of
 * the object.
 */
#include "game/scene/figures/VNAnimationMgr.h"

#include "engine/motion/ClipPlayer.h"

COMPONENT(VNAnimationMgr).Field("m_charater", &VNAnimationMgr::m_charater);

static Ref<ClipPlayer> PlayerOf(const Ref<GameObject>& object) {
  return object ? object->Get<ClipPlayer>() : nullptr;
}

void VNAnimationMgr::PlayAnimation(Text animName, bool loops) {
  Ref<ClipPlayer> player = PlayerOf(Owner());
  if (!player) return;
  player->SetLoops(loops);
  player->Play(animName);
}

void VNAnimationMgr::PlayAnimationLoop(Text strAnimName) {
  Ref<ClipPlayer> player = PlayerOf(m_charater);
  if (!player) return;
  player->SetLoops(true);
  player->CrossFade(strAnimName, 0.1f);
}

// --- Sequences.

void VNAnimationMgr::PlayAnimationWithCallBack(Text animName, PlayAllAnimationEndDelegate allAnimPlayDone) {
  BeginAnimationsReverse(0, {animName}, allAnimPlayDone);
}

void VNAnimationMgr::BeginAnimations(int startIndex, List<Text> animationNames, bool bLoop,
                                     PlayAllAnimationEndDelegate allAnimPlayDone) {
  if (!m_charater) m_charater = Owner();
  Begin(false, startIndex, animationNames, bLoop, allAnimPlayDone);
}

void VNAnimationMgr::BeginAnimationsReverse(int startIndex, List<Text> animationNames,
                                            PlayAllAnimationEndDelegate allAnimPlayDone) {
  Begin(true, startIndex, animationNames, false, allAnimPlayDone);
}

void VNAnimationMgr::Begin(bool reverse, int startIndex, const List<Text>& names, bool loop,
                           PlayAllAnimationEndDelegate done) {
  m_playing = true;
  m_bLoop = loop;
  // A copy, so the caller may change its list while the chain still reads names from it by index.
  m_animationNames = names.Copy();
  m_allAnimPlayDone = done;
  PlayAnimationOnce(reverse, ++m_callNumber, startIndex, {this, &VNAnimationMgr::PlayAnimationDone});
}

void VNAnimationMgr::EndAnimations() {
  m_playing = false;
  if (!m_charater) m_charater = Owner();
  m_allAnimPlayDone = nullptr;
  ++m_callNumber;
}

void VNAnimationMgr::PlayAnimationOnce(bool bReverse, int callNumber, int animNameIndex,
                                       PlayAnimationEndDelegate endAnimationDelegate) {
  // This also ends an empty list or a bad start index: no clip plays, and the end call doesn't
  // come.
  if (animNameIndex < 0 || animNameIndex >= m_animationNames.Count()) return;
  StartTask({this, [=, this] {
               return DoPlayAnimationOnce(bReverse, callNumber, animNameIndex, endAnimationDelegate);
             }});
}

Task VNAnimationMgr::DoPlayAnimationOnce(bool reverse, int callNumber, int index,
                                         PlayAnimationEndDelegate done) {
  Ref<ClipPlayer> player = PlayerOf(m_charater);
  Ref<ClipState> clip = player ? player->Find(m_animationNames[index]) : nullptr;
  // Without a player or a clip of that name the chain stops here, with no end call.
  if (!clip) co_return;
  // The sign of the speed is the direction. Turning a clip of 2 seconds and speed 1 backwards
  // gives speed -1 and time 2, since from time 0 it would have nothing left to play. If the sign
  // fits already, the time is left as it is.
  if (reverse != (clip->speed < 0)) {
    clip->speed = -clip->speed;
    clip->time = reverse ? clip->GetLength() : 0;
  }
  // Each clip runs once even in a looping sequence, because the repeat is made in
  // PlayAnimationDone.
  clip->loops = false;
  player->Play(clip->name);
  co_await Seconds(clip->GetLength());
  done(reverse, callNumber, index);
}

void VNAnimationMgr::PlayAnimationDone(bool bReverse, int callNumber, int animNameIndex) {
  if (!m_playing) return;
  int next = animNameIndex + 1;
  if (next >= m_animationNames.Count()) {
    if (!m_bLoop) {
      // Only the chain begun last may report the end; an older one that gets here has a lower
      // number and stops silently.
      if (callNumber == m_callNumber) m_allAnimPlayDone();
      return;
    }
    // Repeats start at the first clip, not at startIndex: four clips begun at 2 play 2, 3, 0, 1,
    // 2.
    next = 0;
  }
  PlayAnimationOnce(bReverse, callNumber, next, {this, &VNAnimationMgr::PlayAnimationDone});
}
