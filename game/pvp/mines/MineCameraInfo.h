// MineCameraInfo: how cameras look at the mine.
#pragma once

#include "engine/base/Math.h"

namespace MineCameraInfo {

struct CameraValue {
  Vec3 m_fov;  // the smallest, a middle and the largest field of view
  Vec3 m_pos, m_rot;
};

inline CameraValue PlunderPlaceInfo() {
  return {{20, 45, 60}, {0, 8, 9}, {35, -180, 0}};
}

}  // namespace MineCameraInfo
