/*
 * Puts clips into the numbered states of a template controller and keeps a map from clip name to
 * state, through which clips are played by name. The constructor fills the states from its list,
 * and PlayClip adds clips that come later. After ReleaseAnimatorController the animator is gone,
 * and the play calls do nothing.
 */
#include "game/scene/figures/VNAnimatorController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/OverrideController.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

static constexpr int stateCount = 21;

static Text StateName(int index) {
  return Str("State", index);
}

VNAnimatorController::VNAnimatorController(Ref<Animator> animtor, List<Ref<Clip>> overrideClipList,
                                           Text realCtrName) {
  // With 21 clips or more nothing is set up: m_ctrAnimator stays null, so the play calls have no
  // effect.
  if (overrideClipList.Count() >= stateCount) return;
  m_clipCount = overrideClipList.Count();
  m_ctrAnimator = animtor;
  m_ctrName = realCtrName;
  m_overrideController = New<OverrideController>(
      VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<AnimatorController>(
          Str("Controller/", realCtrName)));
  for (int i = 0; i < m_clipCount; ++i) {
    Ref<Clip> clip = overrideClipList[i];
    // The state follows the place in the list, so a null or repeated clip leaves its state empty.
    // Run, Run, Idle fill State0 and State2, and the next clip of PlayClip takes State3.
    if (clip && !m_overrideClipToStateMap.Contains(clip->GetName())) Take(i, clip);
  }
  m_ctrAnimator->SetController(m_overrideController);
}

void VNAnimatorController::Take(int state, const Ref<Clip>& clip) {
  m_overrideController->Override(StateName(state), clip);
  m_overrideClipToStateMap.Add(clip->GetName(), StateName(state));
}

// The animator ignores "", the state of an unknown clip.
Text VNAnimatorController::StateOf(Text animName) const {
  bool isKnown = m_overrideClipToStateMap.Contains(animName);
  return isKnown ? m_overrideClipToStateMap[animName] : "";
}

void VNAnimatorController::play(Text animName) {
  if (m_ctrAnimator) m_ctrAnimator->Play(StateOf(animName));
}

void VNAnimatorController::CrossFade(Text animName, float duration) {
  if (m_ctrAnimator) m_ctrAnimator->CrossFade(StateOf(animName), duration);
}

void VNAnimatorController::PlayClip(Ref<Clip> aClip) {
  if (!m_ctrAnimator || !aClip) return;
  if (!m_overrideClipToStateMap.Contains(aClip->GetName())) {
    // After 20 clips from the constructor, one more takes State20; further new names are ignored,
    // while known ones still play.
    if (m_clipCount >= stateCount) return;
    Take(m_clipCount++, aClip);
  }
  play(aClip->GetName());
}

void VNAnimatorController::ReleaseAnimatorController() {
  if (m_ctrAnimator) m_ctrAnimator->SetController(nullptr);
  m_ctrAnimator = nullptr;
  m_overrideController = nullptr;
  VornCore::GetInstance()->GetResourceMgr()->ReleaseResource(m_ctrName);
}
