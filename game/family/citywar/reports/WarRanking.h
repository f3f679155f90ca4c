// The rows of the city war's rankings: the first three have a medal, and texts of their own colour.
#pragma once

#include "engine/scene/GameObject.h"

// The row has a "Label_Rank" and a "Sprite_Rank" besides these labels.
void ShowWarRank(const Ref<GameObject>& row, int rank, std::initializer_list<const char*> labels);
