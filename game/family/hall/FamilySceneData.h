// The family's home, and how its camera looks at it.
#pragma once

#include "game/pvp/mines/MineCameraInfo.h"

namespace FamilySceneData {

constexpr const char* m_homeSceneNameStr = "Scene_Home";
inline const MineCameraInfo::CameraValue m_cameraValue = {{60, 60, 60}, {-4, 5.7f, 6.2f}, {16.5f, 180, 0}};

}  // namespace FamilySceneData
