// PetCharacter: a pet as it is seen. It stands, runs and shows off, may follow somebody, and may carry its
// name. Its owner destroys it; one that nobody refers to any more goes by itself. Made without a model it
// does nothing, which is harmless.
#pragma once

#include "engine/scene/Task.h"
#include "game/pets/figures/PetFactory.h"

class Animator;
class Clip;
class NavAgent;
class PetFollower;
class UIBase;
class VNAnimatorController;

struct PosAndRotation {
  Vec3 position;
  Quat rotation;
};

class PetCharacter : public Shared {
 public:
  PetCharacter(Ref<PetCharacterInfo> info, Ref<GameObject> pet);
  ~PetCharacter() override;

  EPetState GetPetState() const { return m_petState; }
  void SetFollowTarget(Ref<GameObject> target);
  void MoveTo(Vec3 target);
  void StopMove();
  // Shows off once, then stands and calls back; walking ends it without that. Nothing while it does so
  // already.
  void Acting(Callback<> end);
  void ChangePetState(EPetState state);
  // On the farm a tween leads it, which a touch has stopped.
  void ChangeFarmPetStateIdle() { GoOnAs(EPetState::Idle); }
  void ChangeFarmPetStateRun() { GoOnAs(EPetState::Run); }

  PosAndRotation GetPosAndRotation() const;
  void SetPosAndRotation(const PosAndRotation& place);
  Vec3 PlaceBeside(Vec3 target) const;                 // where it stands when whom it follows stands there
  void SetPos(Vec3 position, Ref<GameObject> parent);  // local; none keeps the parent
  void RotateRoleModel(float x);
  void SetActive(bool active);
  void RefreshNamePos();
  void Destroy();

  Ref<GameObject> GetPetGo() const { return m_petGo; }

 protected:
  void OnNew() override;

 private:
  void TakeClips(List<Ref<Clip>> clips);
  void Play();
  void GoOnAs(EPetState state);
  Task Act(Callback<> end);

  Ref<PetCharacterInfo> m_info;
  Ref<GameObject> m_petGo;
  Ref<Animator> m_animator;
  Ref<VNAnimatorController> m_vnAnimator;
  Ref<PetFollower> m_petFollower;
  Ref<NavAgent> m_agent;
  int m_acting = -1;  // the task
  Ref<UIBase> m_nameUi;
  EPetState m_petState = EPetState::Idle;
};
