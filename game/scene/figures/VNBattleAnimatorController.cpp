/*
 * Leads a hero's animator through an override controller, whose placeholder clips are gathered by
 * skill type in the constructor. SetInteger swaps in a skill's real clip just before the skill
 * starts; most other calls go straight to the animator. For a boss there is no override and the
 * map stays empty, so the same calls work on the controller he came with. The animator is used
 * without a null check, so ReleaseAnimatorController must come last.
 */
#include "game/scene/figures/VNBattleAnimatorController.h"

#include "engine/base/Numbers.h"
#include "engine/motion/Animator.h"
#include "engine/motion/OverrideController.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"

template <class T>
static Ref<T> Load(const Text& path) {
  return VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<T>(path);
}

VNBattleAnimatorController::VNBattleAnimatorController(Ref<Animator> animator, Text heroName, bool isBoss)
    : m_ctrAnimator(animator) {
  if (isBoss) return;
  Text name = Str("Battle_", heroName);
  Ref<AnimatorController> base = animator->GetController();
  // A controller that already has the hero's name is kept as the base; otherwise it is loaded by
  // path.
  if (!base || !(base->GetName() == name)) base = Load<AnimatorController>(Str("Controller/", name));
  m_overrideController = New<OverrideController>(base);
  animator->SetController(m_overrideController);
  for (auto clip : m_overrideController->GetPlaceholders()) AddSkill(clip->GetName());
}

// "templateClip-20-Skill20": what stands in for the clip Skill20 until skill 20 is used.
void VNBattleAnimatorController::AddSkill(const Text& placeholder) {
  if (!placeholder.Contains("templateClip")) return;
  auto words = placeholder.Split("-");
  // The example gives type 20 with clip "Skill20". Names with fewer than three words or without a
  // number in the middle are skipped, and the first placeholder of a type wins. A clip name with a
  // "-" in it would be cut at that point.
  auto skillType = words.Count() >= 3 ? ParseInt32(words[1]) : std::nullopt;
  if (skillType && !m_skillClips.Contains(*skillType)) m_skillClips.Add(*skillType, {placeholder, words[2]});
}

void VNBattleAnimatorController::SetInteger(Text paraName, int paraValue) {
  // Any parameter whose name contains "SkillType" counts, and a value without an entry is simply
  // passed on.
  if (paraName.Contains("SkillType") && m_skillClips.Contains(paraValue)) {
    SkillClip skill = m_skillClips[paraValue];
    m_overrideController->Override(skill.placeholder, Load<Clip>(Str("BattleAnimationClips/", skill.clip)));
    // Without its entry the skill isn't loaded again, and later uses only set the parameter.
    m_skillClips.Remove(paraValue);
    // Advancing by no time lets the animator take up the new clip before the parameter below can
    // start the skill.
    m_ctrAnimator->Advance(0);
  }
  m_ctrAnimator->SetInt(paraName, paraValue);
}

void VNBattleAnimatorController::SetFloat(Text paraName, float paraValue) {
  m_ctrAnimator->SetFloat(paraName, paraValue);
}
void VNBattleAnimatorController::SetBool(Text paraName, bool paraValue) {
  m_ctrAnimator->SetBool(paraName, paraValue);
}
void VNBattleAnimatorController::SetLayerWeight(int layerIdx, float weight) {
  m_ctrAnimator->SetLayerWeight(layerIdx, weight);
}
void VNBattleAnimatorController::SetSpeed(float speed) {
  m_ctrAnimator->SetSpeed(speed);
}
void VNBattleAnimatorController::Update() {
  m_ctrAnimator->Advance(0);
}
bool VNBattleAnimatorController::IsInTransition(int layerIdx) const {
  return m_ctrAnimator->IsInTransition(layerIdx);
}
void VNBattleAnimatorController::EnableAnimator(bool enable) {
  m_ctrAnimator->SetEnabled(enable);
}
void VNBattleAnimatorController::SetLookAt(Vec3 place, float weight) {
  m_ctrAnimator->SetLookAt(place, weight);
}

// Looks at layer 0 only, so states of other layers aren't seen.
bool VNBattleAnimatorController::Shows(const char* state) const {
  return m_ctrAnimator->GetState(0).Is(state);
}

void VNBattleAnimatorController::ReleaseAnimatorController() {
  m_ctrAnimator = nullptr;
  m_overrideController = nullptr;
  m_skillClips.Clear();
}
