// A pet that follows somebody.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/pets/PetCharacterInfo.h"

// Position and rotation as one value, so that what GetPosAndRotation returns can be handed to
// SetPosAndRotation whole. It is returned by value: changing the result moves nothing.
struct PosAndRotation {
  Vec3 position;
  Quat rotation;
};

// Holds no fields, and each member passes its own name to NotBuilt, which makes the call at fault
// easy to tell.
class PetCharacter : public Shared {
 public:
  PetCharacter(Ref<PetCharacterInfo>, Ref<GameObject>) { NotBuilt("PetCharacter"); }
  void SetFollowTarget(Ref<GameObject>) { NotBuilt("PetCharacter::SetFollowTarget"); }
  PosAndRotation GetPosAndRotation() const { return NotBuilt("PetCharacter::GetPosAndRotation"); }
  void SetPosAndRotation(const PosAndRotation&) { NotBuilt("PetCharacter::SetPosAndRotation"); }
  Vec3 GeneratePosAroundTarget() const { return NotBuilt("PetCharacter::GeneratePosAroundTarget"); }
  void SetPos(float, float, float, Ref<GameObject> /*parent*/) { NotBuilt("PetCharacter::SetPos"); }
  void SetActive(bool) { NotBuilt("PetCharacter::SetActive"); }
  void RefreshNamePos() { NotBuilt("PetCharacter::RefreshNamePos"); }
  void Destroy() { NotBuilt("PetCharacter::Destroy"); }
};
