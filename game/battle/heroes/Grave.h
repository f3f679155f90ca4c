// What is left of a fallen hero (GamePlayerPrefab/Ghost): his own weapon stands in the ground, below his
// name.
#pragma once

#include "engine/scene/GameObject.h"

void PlantWeapon(const Ref<GameObject>& hero, const Ref<GameObject>& grave);  // in place of a common sword
