// The player's artifact: the weapon that grows with its level.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

class GameObject;

namespace Artifact {

inline List<Text> GetResPath(int, int) {  // the weapon's templates, by profession and level
  NotBuilt("Artifact::GetResPath");
  return List<Text>::New();
}

// Replaces the profession's weapons on a model; a level below 0 leaves them.
inline void PlayerChangeArtifact(int /*proId*/, Ref<GameObject> /*model*/, int /*level*/) {
  NotBuilt("Artifact::PlayerChangeArtifact");
}

}  // namespace Artifact

namespace ArtifactSys {

inline int GetMyArtifactLv() {  // -1 while there is none
  NotBuilt("ArtifactSys::GetMyArtifactLv");
  return -1;
}

}  // namespace ArtifactSys
