// ShowStars: as many of a row's stars as there are to show, by their names: "Sprite_Star0", "Sprite_Star1"...
#pragma once

#include "engine/scene/GameObject.h"

// Those after them are hidden; an icon replaces the stars' picture. A grid "StarInfo" below the row lines up
// anew.
void ShowStars(const Ref<GameObject>& row, int count, const Text& icon = "");
