// MineCameraInfo: how cameras look at the mine.
#pragma once

#include "engine/base/Math.h"

namespace MineCameraInfo {

struct CameraValue {
  Vec3 m_fov;  // the smallest, a middle and the largest field of view
  Vec3 m_pos, m_rot;
};

inline CameraValue PlunderPlaceInfo() {
  return {{20, 33, 46}, {0, 6.4f, 14}, {17, -180, 0}};
}

}  // namespace MineCameraInfo
