// RankingSysPredefine: how ranks look on all boards: medals and colours for the first three.
#pragma once

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

namespace RankingSysPredefine {

Text RankSprite(int rank);  // "" from the fourth on
Color RankColor(int rank);
// On "Rank_Icon" and "Label_Rank"; below 1 the text that says there is none.
void ShowRank(const Ref<GameObject>& row, int rank, const Text& none);

}  // namespace RankingSysPredefine
