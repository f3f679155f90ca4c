/*
 * Plays the animations of one figure with the effects that belong to them, and turns it under the
 * player's finger. Both constructors gather clips and their names, then SetAvatar finds the attach
 * points and builds the animation controller. PlayAnim starts a clip and its effects, an update
 * each frame moves these on, and ReleaseCRCMgr gives everything back at the end.
 */
#include "game/login/CRCharacterMgr.h"

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/UICamera.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/login/CreateRoleEffects.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/pubmethod/Looks.h"

namespace {

// The third clip is the one in which it stands idle.
constexpr const char* idleState = "State2";

}  // namespace

// Loads the clips by the names listed for the profession; name and clip are added together, so
// both lists share their indices.
CRCharacterMgr::CRCharacterMgr(int profession, Ref<GameObject> avatarObj) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (const char* name : PubMethod::GetProfession(profession).CreateRoleAnimList) {
    m_animNameList.Add(name);
    m_animClipList.Add(resources->GetResourceByPath<Clip>(name));
  }
  SetAvatar(avatarObj);
  if (Ref<GameObject> shadow = avatarObj->ChildByPath("ShadowFBX")) shadow->SetActive(false);
}

CRCharacterMgr::CRCharacterMgr(Ref<GameObject> avatarObj, List<Ref<Clip>> animationClipList,
                               Ref<GameObject> avatarPoint)
    : m_animClipList(animationClipList) {
  // Here the clips come loaded and give their own names, so none of them may be null.
  for (const auto& clip : animationClipList) m_animNameList.Add(clip->GetName());
  if (avatarObj && avatarPoint) {
    avatarObj->SetParent(avatarPoint, false);
    avatarObj->ResetPlacement();
  }
  SetAvatar(avatarObj);
}

void CRCharacterMgr::SetAvatar(Ref<GameObject> avatarObj) {
  // Made even without an avatar, since PlayAnim and SetCRCMgrActive use it unchecked.
  m_effectMgr = New<CreateRoleEffectMgr>();
  m_avatarObj = avatarObj;
  if (!avatarObj) return;
  for (int i = 0; i < ToInt(EffectAttachPoint::COUNT); ++i) {
    Text name = NameOf(static_cast<EffectAttachPoint>(i));
    Ref<GameObject> point;  // of several the last one
    avatarObj->Walk(false, [&](GameObject& part) {
      if (part.Name() == name && &part != avatarObj.Get()) point = &part;
      return false;
    });
    // A point that the figure lacks is entered too, as null.
    m_effectAttachPoints.Add(name, point);
  }
  m_animator = avatarObj->GetOrAdd<Animator>();
  m_vnAnimCtr = New<VNAnimatorController>(m_animator, m_animClipList, "TemplateController");
}

float CRCharacterMgr::GetAnimLength(Text animName) const {
  int index = m_animClipList.FindIndex([&](auto& clip) { return clip && clip->GetName() == animName; });
  // -1 tells that no loaded clip has this name.
  return index < 0 ? -1 : m_animClipList[index]->GetLength();
}

void CRCharacterMgr::PlayAnim(Text animName, Ref<Camera> camera) {
  if (m_vnAnimCtr) m_vnAnimCtr->play(animName);
  // Comes before the early return, so the former effects end even if the new animation has none.
  m_effectMgr->CeateRoleAnimEnd();
  auto table = VNLocalDataManager::GetLocalDataMap<VNCreateRoleInfoContainer>();
  if (!table || !m_animNameList.Contains(animName)) return;
  if (auto effects = table->m_animEffects.Find(animName)) {
    m_effectMgr->SetSkillEffect(effects, {m_avatarObj, m_effectAttachPoints, camera});
  }
}

void CRCharacterMgr::UpdatePlayer(double time) {
  UpdatePlayerInExpeditionSys(time);
  RotateAvatar();
}

// Moves only the effects on, without turning by touch; after ReleaseCRCMgr it does nothing.
void CRCharacterMgr::UpdatePlayerInExpeditionSys(double time) {
  if (m_effectMgr) m_effectMgr->Update(time);
}

// A degree for each pixel.
void CRCharacterMgr::RotateAvatar() {
  // The figure turns only while it stands idle and exactly one finger is down.
  if (!m_animator || !m_animator->GetState(0).Is(idleState) || Input::TouchCount() != 1) return;
  Touch touch = Input::GetTouch(0);
  if (touch.phase == TouchPhase::Began) {
    Ref<GameObject> widget = UICamera::HoveredWidget();
    m_isTurned = !widget || !widget->Get<TextInput>();  // who selects letters means them
  }
  // A finger going from x 100 to 110 turns it by -10 degrees.
  if (touch.phase == TouchPhase::Moved && m_isTurned) m_avatarObj->Turn(m_lastTouchX - touch.position.x);
  // Noting where the touch began keeps the first move from being measured against an earlier
  // touch.
  if (touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Began) m_lastTouchX = touch.position.x;
}

void CRCharacterMgr::SetCRCMgrActive(bool active) {
  m_effectMgr->CeateRoleAnimEnd();
  if (m_avatarObj) m_avatarObj->SetActive(active);
}

void CRCharacterMgr::ReleaseCRCMgr() {
  m_effectMgr->CeateRoleAnimEnd();
  m_effectMgr = nullptr;
  if (m_vnAnimCtr) m_vnAnimCtr->ReleaseAnimatorController();
  m_vnAnimCtr = nullptr;
  if (m_avatarObj) m_avatarObj->DestroyNow();
  // The clips go last, after the controller and the avatar that used them.
  VornCore::GetInstance()->GetResourceMgr()->ForceClearRes(m_animNameList);
}
