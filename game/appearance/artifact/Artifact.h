// Artifact: the artifact on a figure of the player: it takes the place of the profession's own weapons.
#pragma once

#include "engine/scene/GameObject.h"

namespace Artifact {

List<Text> GetResPath(int proId, int level);  // its templates

// With the star of its level: odd ones have one. Below 0 there is none.
void PlayerChangeArtifact(int proId, Ref<GameObject> model, int level);

}  // namespace Artifact
