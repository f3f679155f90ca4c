/*
 * Drives one pet model. Its clips arrive asynchronously and feed an animator controller, while the
 * follower on the model decides when to walk, halt or show off and reports back through its
 * notifiers. OnNew comes first, as it adds that follower; SetFollowTarget then adds the navigation
 * agent, without which MoveTo and StopMove do nothing. They share one pet state, and
 * ChangePetState is the way to set it, because it also plays the matching clip.
 */
#include "game/pets/figures/PetCharacter.h"

#include "engine/motion/Animator.h"
#include "engine/motion/TweenPath.h"
#include "engine/stage/NavAgent.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/pets/figures/PetFollower.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/UIBase.h"

PetCharacter::PetCharacter(Ref<PetCharacterInfo> info, Ref<GameObject> pet) : m_info(info), m_petGo(pet) {}
PetCharacter::~PetCharacter() {
  Destroy();
}

void PetCharacter::OnNew() {
  if (!m_info || !m_petGo) return;
  // Seen from the front a beast hides its body and its tail.
  constexpr float halfTurned = -36;
  if (m_petGo->Find("Pet Head")) m_petGo->Turn(halfTurned);
  PetFactory::ReplaceMaterials(m_petGo, m_info->RealMaterials());
  m_animator = m_petGo->GetOrAdd<Animator>();
  // The state may change before the clips are there; TakeClips then plays the one that is current
  // by that time.
  PetFactory::GetPetAnimationClipList(m_info->RealResName(), {this, &PetCharacter::TakeClips});
  m_petFollower = m_petGo->GetOrAdd<PetFollower>();
  if (!m_info->showName) return;
  m_nameUi = New<UIBase>(Text("PetSys/PetNameLabel"));
  if (auto label = m_nameUi->GetRoot() ? m_nameUi->GetRoot()->First<Label>() : nullptr)
    label->SetText(m_info->name);
}

void PetCharacter::TakeClips(List<Ref<Clip>> clips) {
  if (m_animator) m_vnAnimator = New<VNAnimatorController>(m_animator, clips, Text("TemplateController"));
  Play();
}

void PetCharacter::Destroy() {
  // Each reference is emptied before its object is released, so the destructor can run this again
  // after the owner has done so.
  if (auto animator = std::exchange(m_vnAnimator, nullptr)) animator->ReleaseAnimatorController();
  if (auto name = std::exchange(m_nameUi, nullptr)) name->Destroy();
  ::Destroy(m_petGo);
  m_petGo = nullptr;
}

// --- What it does.

void PetCharacter::Play() {
  // Until the clips have come there is no controller, and only the state is remembered.
  if (m_vnAnimator && m_petGo) m_vnAnimator->play(PetFactory::ClipName(m_info->RealResName(), m_petState));
}

void PetCharacter::ChangePetState(EPetState state) {
  m_petState = state;
  Play();
}

void PetCharacter::GoOnAs(EPetState state) {
  ChangePetState(state);
  if (auto tween = m_petGo ? m_petGo->Get<TweenPath>() : nullptr) tween->SetEnabled(true);
}

void PetCharacter::MoveTo(Vec3 target) {
  if (!m_petGo || !m_agent) return;
  m_agent->SetEnabled(true);
  m_agent->SetDestination(target);
  bool wasRunning = m_petState == EPetState::Run;
  // A new destination on the way leaves the run clip going instead of starting it afresh.
  if (!wasRunning) ChangePetState(EPetState::Run);
  // Ends a show that is under way. Otherwise Act would wake up later and put the walking pet into
  // Idle.
  m_petFollower->StopTask(std::exchange(m_acting, -1));
}

void PetCharacter::StopMove() {
  if (!m_petGo || !m_agent) return;
  m_agent->SetEnabled(false);
  ChangePetState(EPetState::Idle);
}

void PetCharacter::Acting(Callback<> end) {
  if (!m_petGo || !m_petGo->IsActiveInHierarchy() || m_petState == EPetState::Show) return;
  ChangePetState(EPetState::Show);
  m_acting = m_petFollower->StartTask({this, [=, this] { return Act(end); }});
}

Task PetCharacter::Act(Callback<> end) {
  // The animator takes up the new clip within the frame; asked at once, it could still give the
  // length of the one before.
  co_await EndOfFrame();
  double length = m_animator ? m_animator->GetState(0).length : 0;
  co_await Seconds(length);
  ChangePetState(EPetState::Idle);
  // For the follower this is ActingEnd, which starts the next quiet time.
  end();
}

// --- Where it is.

void PetCharacter::SetFollowTarget(Ref<GameObject> target) {
  constexpr float speed = 9, acceleration = 1200, angularSpeed = 4000;
  if (!m_petGo || !target) return;
  m_petFollower->m_target = target;
  // Assigned and not added, so a second call for another target does not notify this pet twice.
  m_petFollower->MoveToNotify = {this, &PetCharacter::MoveTo};
  m_petFollower->StopMoveNotify = {this, &PetCharacter::StopMove};
  m_petFollower->ActingNotify = {this, &PetCharacter::Acting};
  m_agent = m_petGo->GetOrAdd<NavAgent>();
  // The agent is off while the pet stands; MoveTo switches it on and StopMove off again.
  m_agent->SetEnabled(false);
  m_agent->speed = speed;
  m_agent->acceleration = acceleration;
  m_agent->angularSpeed = angularSpeed;
}

PosAndRotation PetCharacter::GetPosAndRotation() const {
  return m_petGo ? PosAndRotation{m_petGo->Position(), m_petGo->Rotation()} : PosAndRotation();
}
void PetCharacter::SetPosAndRotation(const PosAndRotation& place) {
  if (!m_petGo) return;
  m_petGo->SetPosition(place.position);
  m_petGo->SetRotation(place.rotation);
}

Vec3 PetCharacter::PlaceBeside(Vec3 target) const {
  return m_petGo ? m_petFollower->PlaceBeside(target) : target;
}

void PetCharacter::SetPos(Vec3 position, Ref<GameObject> parent) {
  if (!m_petGo) return;
  // The parent comes first, since the position below is counted from it.
  if (parent) m_petGo->SetParent(parent, false);
  m_petGo->SetLocalPosition(position);
}

void PetCharacter::RotateRoleModel(float x) {
  if (m_petGo) m_petGo->Turn(-x);
}

void PetCharacter::SetActive(bool active) {
  if (m_petGo) m_petGo->SetActive(active);
  if (m_nameUi) m_nameUi->Enable(active);
}

void PetCharacter::RefreshNamePos() {
  if (!m_nameUi || !m_petGo) return;
  PlaceOverScene(m_nameUi->GetRoot(), CommonBuildingsMgr::GetInstance()->Get3DCamera(), m_petGo->Position());
}
