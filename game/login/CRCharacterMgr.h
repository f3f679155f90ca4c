// CRCharacterMgr: a model on a stage, with its own clips and what shows and sounds during each of them. A
// finger turns it while it stands idle.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class Animator;
class Camera;
class Clip;
class CreateRoleEffectMgr;
class VNAnimatorController;

class CRCharacterMgr : public Shared {
 public:
  CRCharacterMgr(int profession, Ref<GameObject> avatarObj);
  CRCharacterMgr(Ref<GameObject> avatarObj, List<Ref<Clip>> animationClipList, Ref<GameObject> avatarPoint);

  List<Text> AnimNameList() const { return m_animNameList; }
  float GetAnimLength(Text animName) const;          // seconds; -1 without such a clip
  void PlayAnim(Text animName, Ref<Camera> camera);  // the camera may ride on the model meanwhile
  void UpdatePlayer(double time);
  void UpdatePlayerInExpeditionSys(double time);  // can't be turned
  void SetCRCMgrActive(bool active);
  void ReleaseCRCMgr();  // the model goes with it

 private:
  void SetAvatar(Ref<GameObject> avatarObj);
  void RotateAvatar();

  Ref<GameObject> m_avatarObj;
  Ref<Animator> m_animator;
  Ref<VNAnimatorController> m_vnAnimCtr;
  Ref<CreateRoleEffectMgr> m_effectMgr;
  Map<Text, Ref<GameObject>> m_effectAttachPoints = Map<Text, Ref<GameObject>>::New();
  List<Ref<Clip>> m_animClipList = List<Ref<Clip>>::New();
  List<Text> m_animNameList = List<Text>::New();
  float m_lastTouchX = 0;
  bool m_isTurned = false;  // by the finger that is down
};
