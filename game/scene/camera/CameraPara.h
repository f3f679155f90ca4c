// One view of a camera.
#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

// Holds position, rotation and field of view together in one shared object, filled on
// construction.
struct CameraPara : Shared {
  CameraPara(Vec3 position, Quat rotation, float fov)
      : m_position(position), m_rotation(rotation), m_fov(fov) {}

  Vec3 m_position;
  Quat m_rotation;
  float m_fov;
};
