/*
 * Keeps the battle camera on a parent object that takes the place and turn of a view point, while
 * clips move the parent or the camera itself. Effects play such a clip, hang the camera on another
 * object, or both, and most raise m_animationEffectCount. Each end goes through
 * ReduceCameraEffect, and when none is left ResetCameraPara stops the clips and puts the camera
 * back. The constructor makes the whole rig, so the view point table has to be there for the first
 * reset to place it.
 */
#include "game/battle/flow/VNCameraMgr.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/VNCameraParaMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourcePathStore.h"
#include "game/scene/camera/CameraAdapter.h"

VNCameraMgr::VNCameraMgr()
    : m_cameraParent(GameObject::Create("CameraParent")),
      m_cameraGO(GameObject::Create("BattleCamera", m_cameraParent)),
      m_zero(GameObject::Create("camaraZero")),
      m_mask(GameObject::Create("CameraMask", m_cameraGO)),
      m_attachPoint(GameObject::Create("attachPoint", m_cameraGO)) {
  m_camera = m_cameraGO->Add<Camera>();
  m_camera->clear = CameraClear::Color;
  m_framing = New<Framing>(m_camera);
  // Writes through m_camera without a check, so it comes after the camera was added.
  SetCameraBgColor({0, 0, 0, 1});
  m_cameraGO->Add<CameraAdapter>()->RefreshCameraRect();
  m_animation = m_cameraGO->Add<ClipPlayer>();
  m_parentAnimation = m_cameraParent->Add<ClipPlayer>();

  auto mask = m_mask->Add<MeshRenderer>();
  mask->shape = Solid::Card;
  mask->size = {16, 9, 0};
  m_mask->SetLocalPosition({0, 0, 7.5f});
  m_mask->SetActive(false);
  m_attachPoint->SetLocalPosition({0, 0, 1});
  // The last two steps need both clip players: AddClips fills them, and the reset stops them.
  AddClips();
  ResetCameraPara();
}

// A clip is known by what follows the last slash of its path: "a/b/Shake" is played as "Shake".
// Clips of type ParentCameraAnim go to the parent's player, those of the other three types to the
// camera's own.
void VNCameraMgr::AddClips() {
  auto paths = VNLocalDataManager::GetLocalDataMap<ResourcePathStore>();
  if (!paths) return;
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (auto [path, type] : paths->m_paths) {
    bool isParents = type == ResourceType::ParentCameraAnim;
    if (!isParents && type != ResourceType::CameraAnimResource && type != ResourceType::ZeroAnimation &&
        type != ResourceType::CameraHeroResource)
      continue;
    if (auto clip = resources->GetResourceByPath<Clip>(path)) {
      (isParents ? m_parentAnimation : m_animation)->Add(clip, path.Sub(path.FindLast("/") + 1));
    }
  }
}

void VNCameraMgr::UninitiateCamera() {
  // The camera is named beside its parent because an effect may have hung it on a hero or on
  // m_zero.
  for (auto object : {m_cameraGO, m_cameraParent, m_zero}) Destroy(object);
}

void VNCameraMgr::EnableCamera(bool enable) {
  if (m_camera) m_camera->SetEnabled(enable);
}
void VNCameraMgr::SetCameraBgColor(Color color) {
  m_camera->background = color;
}

Framing& VNCameraMgr::Frame() const {
  return *m_framing;
}

void VNCameraMgr::UpdateFrame() {
  m_framing->Update(m_animationEffectCount > 0);
}

// --- Where it looks from.

void VNCameraMgr::HandleCameraCmd(std::uint8_t cameraID) {
  m_viewPoint = cameraID;
  ResetCameraPara();
}

void VNCameraMgr::ResetCameraPara() {
  auto viewPoints = VNLocalDataManager::GetLocalDataMap<VNCameraParaMap>();
  // With an index past the table's end nothing changes: clips, place and count stay as they are.
  if (!m_camera || !viewPoints || m_viewPoint >= viewPoints->m_cameraParas.Count()) return;
  // Clips stop first, or they could go on moving what is placed below.
  m_animation->Stop();
  m_parentAnimation->Stop();
  Ref<CameraPara> view = viewPoints->m_cameraParas[m_viewPoint];
  m_cameraParent->SetPosition(view->m_position);
  m_cameraParent->SetRotation(view->m_rotation);
  // Takes the camera off a hero, a bone or m_zero, whichever an effect had hung it on.
  PutUnder(m_cameraParent);
  m_camera->fieldOfView = view->m_fov;
  // Undoes the 4 that AttachToHeroBone sets.
  m_camera->detail = 1;
  m_animationEffectCount = 0;
}

void VNCameraMgr::StandAt(Vec3 eye, Vec3 target, float fov) {
  if (!m_camera) return;
  // Only the parent moves and the count stays, so the next reset undoes this.
  m_cameraParent->SetPosition(eye);
  m_cameraParent->SetRotation(Quat::Looking(target - eye));
  m_camera->fieldOfView = fov;
}

void VNCameraMgr::ShowInstead(const Ref<DrawList>& backdrop) {
  if (!m_camera) return;
  auto place = static_cast<std::int32_t>(LayerMask({"Scenes01"}));
  // A backdrop takes the Scenes01 layer out of what the camera draws, and none puts it in again;
  // other layers keep their bits.
  m_camera->mask = backdrop ? m_camera->mask & ~place : m_camera->mask | place;
  m_camera->backdrop = backdrop;
}

void VNCameraMgr::PutUnder(const Ref<GameObject>& parent) {
  m_cameraGO->SetParent(parent, false);
  m_cameraGO->ResetPlacement();
}

bool VNCameraMgr::IsParent(const Ref<GameObject>& heroGO) const {
  return heroGO && m_cameraGO && m_cameraGO->IsBelow(heroGO);
}

// --- Effects.

void VNCameraMgr::PlayAnimation(const Text& name) {
  if (!m_camera) return;
  m_animation->Play(name);
  ++m_animationEffectCount;
}

void VNCameraMgr::ParentPlayAnimation(const Text& name) {
  if (!m_camera) return;
  // The reset has to come before the count goes up, since it clears it: with two effects running,
  // the count goes from 2 to 0 and then to 1.
  ResetCameraPara();
  m_parentAnimation->Play(name);
  ++m_animationEffectCount;
}

void VNCameraMgr::PlayZeroAnimation(const Text& name, bool localAttack) {
  if (!m_camera) return;
  // Turned before the camera hangs on it; afterwards the turn would swing the camera round as
  // well.
  m_zero->SetRotation(Quat::FromEuler({0, localAttack ? 0.f : 180.f, 0}));
  m_cameraGO->SetParent(m_zero, true);
  m_animation->Play(name);
  ++m_animationEffectCount;
}

void VNCameraMgr::AttachToHero(const Ref<BattleHeroEntity>& hero) {
  if (!m_camera) return;
  // Leaves the count at 0. An effect started while the camera hangs here makes it 1, and the end
  // of that effect takes the camera off the hero too.
  ResetCameraPara();
  m_cameraGO->SetParent(hero->GetGameObject(), true);
}

void VNCameraMgr::AttachToHeroBone(const Ref<BattleHeroEntity>& hero, float fov) {
  if (!m_camera) return;
  ResetCameraPara();
  PutUnder(hero->GetEffectAttachPoint(EffectAttachPoint::CameraBone));
  // Comes after the reset, which writes the view point's own angle. 0 becomes 1, and 120 becomes
  // 100.
  m_camera->fieldOfView = Clamp(fov, 1.f, 100.f);
  m_camera->detail = 4;  // one looks at him closely
  ++m_animationEffectCount;
}

void VNCameraMgr::ReduceCameraEffect() {
  // Of two effects the first end leaves 1 and returns; the second reaches 0 and resets. An end
  // that comes after a reset makes -1, which is set to 0 again.
  if (--m_animationEffectCount > 0) return;
  m_animationEffectCount = 0;
  ResetCameraPara();
}

// --- Before the lens.

void VNCameraMgr::StartMask(const Text& materialName) {
  auto material = VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<Material>(materialName);
  // An unknown material leaves the mask as it was, shown or hidden.
  if (!m_mask || !material) return;
  m_mask->Get<MeshRenderer>()->SetSharedMaterial(material);
  m_mask->SetActive(true);
}
void VNCameraMgr::StopMask() {
  if (m_mask) m_mask->SetActive(false);
}

void VNCameraMgr::AttackToCamera(const Ref<GameObject>& obj, Vec3 relativePos, Vec3 relativeRotation) {
  obj->SetParent(m_attachPoint, false);
  // Counted from the attach point, which is itself 1 before the camera.
  obj->SetLocalPosition(relativePos);
  obj->SetLocalEuler(relativeRotation);
}
void VNCameraMgr::DetachFromCamera(const Ref<GameObject>& obj) {
  if (obj) obj->SetParent(nullptr, true);
}
