// What kind of asset a path stands for: which class it is loaded as, and under which folder the bundles know
// it.
#pragma once

#include "engine/base/Enum.h"

ENUM(AssetType, std::int32_t, AT_None = 0, AT_Atlas = 1, AT_Texture = 2, AT_Controller = 3, AT_Material = 4,
     AT_Clip = 5, AT_Fxb = 6, AT_Player = 7, AT_Pet = 8, AT_Opera = 9, AT_Riding = 10, AT_Weapon = 11,
     AT_Wings = 12, AT_Audio = 13, AT_Scenes = 14, AT_Ui = 15, AT_Effect = 16, AT_Npc = 17, AT_Prefab = 18)
