// VNCameraMgr: the camera of a battle. It looks from one of the table's view points, unless effects move it:
// those that run are counted, and after the last one it is back in its place.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class BattleHeroEntity;
class Camera;
class ClipPlayer;
class DrawList;
class Framing;

class VNCameraMgr : public Shared {
 public:
  VNCameraMgr();
  void UninitiateCamera();

  Ref<Camera> GetCamera() const { return m_camera; }
  Framing& Frame() const;  // how its picture lies on the screen
  void UpdateFrame();
  void EnableCamera(bool enable);
  void SetCameraBgColor(Color color);
  void HandleCameraCmd(std::uint8_t cameraID);  // the view point
  int GetViewPoint() const { return m_viewPoint; }
  void StandAt(Vec3 eye, Vec3 target, float fov);      // until it is reset
  void ResetCameraPara();                              // back to it; no effect runs any more
  void ShowInstead(const Ref<DrawList>& backdrop);     // of the place, behind all who fight; none: it is there again
  bool IsParent(const Ref<GameObject>& heroGO) const;  // the camera hangs on it

  // --- Effects, each with its end.
  void PlayAnimation(const Text& name);
  void StopAnimation() { ReduceCameraEffect(); }
  void ParentPlayAnimation(const Text& name);
  void ParentStopAnimation() { ReduceCameraEffect(); }
  void PlayZeroAnimation(const Text& name,
                         bool localAttack);  // round the middle of the field; the enemy's mirrored
  void StopZeroAnimation() { ReduceCameraEffect(); }
  void AttachToHero(const Ref<BattleHeroEntity>& hero);  // isn't counted itself
  void DetachFromHero() { ReduceCameraEffect(); }
  void AttachToHeroBone(const Ref<BattleHeroEntity>& hero, float fov);
  void DetachFromHeroBone() { ReduceCameraEffect(); }
  void ReduceCameraEffect();

  // --- Before the lens.
  void StartMask(const Text& materialName);
  void StopMask();
  void AttackToCamera(const Ref<GameObject>& obj, Vec3 relativePos, Vec3 relativeRotation);
  void DetachFromCamera(const Ref<GameObject>& obj);

 private:
  void AddClips();
  void PutUnder(const Ref<GameObject>& parent);

  Ref<Camera> m_camera;
  Ref<Framing> m_framing;
  Ref<GameObject> m_cameraParent, m_cameraGO, m_zero, m_mask, m_attachPoint;
  Ref<ClipPlayer> m_animation, m_parentAnimation;
  int m_viewPoint = 0;
  int m_animationEffectCount = 0;
};
