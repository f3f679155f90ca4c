// The player's artifact: the weapon that grows with its level.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace Artifact {

inline List<Text> GetResPath(int, int) {  // the weapon's templates, by profession and level
  NotBuilt("Artifact::GetResPath");
  return List<Text>::New();
}

}  // namespace Artifact

namespace ArtifactSys {

inline int GetMyArtifactLv() {  // -1 while there is none
  NotBuilt("ArtifactSys::GetMyArtifactLv");
  return -1;
}

}  // namespace ArtifactSys
